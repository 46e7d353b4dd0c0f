namespace Veyldrift.Engine;

/// <summary>A corner of a quad on a canvas. Four in a row make one, going round it: lower left, upper left, upper right, lower right.</summary>
internal struct CanvasVertex
{
    /// <summary>The <see cref="Source"/> of a quad that the text program shades.</summary>
    public const float Glyph = -1f;

    /// <summary>In the space of the element.</summary>
    public Vector2 Position;

    public Vector2 Uv;

    /// <summary>Straight alpha; cut to 0..1 only after the texture is multiplied in.</summary>
    public Color Color;

    /// <summary>The same at all four corners. Images: the texels that may be read. Glyphs: whatever the text program wants.</summary>
    public Vector4 Data;

    /// <summary>Where the picture comes from; the same at all four corners.</summary>
    public float Source;
}
