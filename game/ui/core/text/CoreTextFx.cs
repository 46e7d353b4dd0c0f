namespace Veyldrift.UI;

/// <summary>Keeps a text readable over busy pixel art.</summary>
public static class CoreTextFx
{
    private const float GlowReach = 0.6f;

    /// <summary>An outline with a soft light behind it. Lengths are those of <see cref="TextEffects"/>.</summary>
    /// <returns>False if the text's material knows no such effects, so that copies of the text had to stand in.</returns>
    public static bool Glow(
        CanvasText? text, Color outline, Color glow, float outlineWidth = 0.18f, float softness = 0.6f, Vector2 offset = default)
    {
        if (!text.Exists())
            return false;

        if (!text.Material.Has(TextEffects.OutlineWidth) || !text.Material.Has(TextEffects.UnderlayColor))
        {
            CoreTextShadow.Attach(text, outline, glow);
            return false;
        }

        var material = text.OwnMaterial();
        material.Set(TextEffects.OutlineColor, outline);
        material.Set(TextEffects.OutlineWidth, outlineWidth);
        material.Set(TextEffects.FaceDilate, outlineWidth / 2f);
        material.SetKeyword(TextEffects.UnderlaySwitch, true);
        material.Set(TextEffects.UnderlayColor, glow);
        material.Set(TextEffects.UnderlayOffsetX, offset.X);
        material.Set(TextEffects.UnderlayOffsetY, offset.Y);
        material.Set(TextEffects.UnderlayDilate, GlowReach);
        material.Set(TextEffects.UnderlaySoftness, softness);
        return true;
    }

    /// <summary>A hard outline, for small letters over a floor of any colour.</summary>
    public static void Outline(CanvasText? text, Color outline) => CoreTextShadow.Attach(text, outline, Color.Clear);

    /// <summary>A hard shadow, one art pixel down and to the right.</summary>
    public static void DropShadow(CanvasText? text, Color shadow) => CoreTextShadow.Attach(text, shadow, Color.Clear, dropOnly: true);
}
