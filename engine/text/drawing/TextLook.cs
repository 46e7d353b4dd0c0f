/*
 * Reads a material's effect settings into three plain layers, from which TextQuads builds its
 * quads and by whose values it tells whether they are still current. An effect whose keyword is
 * off becomes a default layer, whose alpha of 0 makes TextQuads skip it.
 */
namespace Veyldrift.Engine;

/// <summary>What a material makes of a text: its three layers, from back to front.</summary>
internal readonly record struct TextLook(TextLayer Underlay, TextLayer Outline, TextLayer Face)
{
    public static TextLook Of(Material material, Color faceColor, bool hasBands)
    {
        float width = material.HasKeyword(TextEffects.OutlineSwitch) ? MathF.Max(0f, material.GetFloat(TextEffects.OutlineWidth)) : 0f;

        // An outline never eats into the letter.
        float faceEdge = MathF.Max(0f, material.GetFloat(TextEffects.FaceDilate) - width / 2f);
        var face = new TextLayer(hasBands ? GlyphShading.BandedFace : GlyphShading.Face, faceColor, faceEdge);
        // Dilate 0.3 and width 0.2 end the face at 0.2 and the outline at 0.4. With dilate 0 the
        // face stays at 0, and the outline ends at 0.2.
        var outline = width > 0f
            ? new TextLayer(GlyphShading.Outline, material.GetColor(TextEffects.OutlineColor), faceEdge + width) { InnerEdge = faceEdge }
            : default;
        return new(material.HasKeyword(TextEffects.UnderlaySwitch) ? UnderlayOf(material) : default, outline, face);
    }

    private static TextLayer UnderlayOf(Material material) =>
        new(GlyphShading.Underlay, material.GetColor(TextEffects.UnderlayColor), material.GetFloat(TextEffects.UnderlayDilate))
        {
            Softness = MathF.Max(0f, material.GetFloat(TextEffects.UnderlaySoftness)),
            Offset = new(material.GetFloat(TextEffects.UnderlayOffsetX), material.GetFloat(TextEffects.UnderlayOffsetY)),
        };
}
