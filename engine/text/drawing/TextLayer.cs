namespace Veyldrift.Engine;

/// <summary>One coat of paint over all glyphs of a text. Lengths are in effect units.</summary>
/// <param name="Edge">How far outside the drawn letter it ends.</param>
internal readonly record struct TextLayer(GlyphShading Shading, Color Color, float Edge)
{
    /// <summary>Where the face over an outline ends.</summary>
    public float InnerEdge { get; init; }

    public float Softness { get; init; }

    public Vector2 Offset { get; init; }

    public bool IsFace => Shading is GlyphShading.Face or GlyphShading.BandedFace;
}
