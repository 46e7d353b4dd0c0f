namespace Veyldrift.Engine;

/// <summary>
/// The values and switches of a font's material. Lengths are in effect units of 0.4 em: a width of 0.25 is one pixel of the main font.
/// </summary>
public static class TextEffects
{
    /// <summary>On in the fonts' own materials, so that a width is all that an outline needs.</summary>
    public const string OutlineSwitch = "OUTLINE";

    public const string UnderlaySwitch = "UNDERLAY";

    public static readonly PropertyId OutlineColor = "_OutlineColor";
    public static readonly PropertyId OutlineWidth = "_OutlineWidth";

    /// <summary>Fattens the letters by what it exceeds half the outline's width.</summary>
    public static readonly PropertyId FaceDilate = "_FaceDilate";

    public static readonly PropertyId UnderlayColor = "_UnderlayColor";
    public static readonly PropertyId UnderlayOffsetX = "_UnderlayOffsetX";
    public static readonly PropertyId UnderlayOffsetY = "_UnderlayOffsetY";

    /// <summary>How far from the letter the middle of the underlay's fading edge lies.</summary>
    public static readonly PropertyId UnderlayDilate = "_UnderlayDilate";

    /// <summary>The width over which the underlay fades.</summary>
    public static readonly PropertyId UnderlaySoftness = "_UnderlaySoftness";

    internal static ShaderProgram Program { get; } = new(
        "UI/Text",
        "text",
        ShaderProperty.Color(OutlineColor, Color.Black),
        ShaderProperty.Range(OutlineWidth),
        ShaderProperty.Range(FaceDilate),
        ShaderProperty.Color(UnderlayColor, Color.Black.WithAlpha(0.5f)),
        ShaderProperty.Range(UnderlayOffsetX),
        ShaderProperty.Range(UnderlayOffsetY),
        ShaderProperty.Range(UnderlayDilate),
        ShaderProperty.Range(UnderlaySoftness));

    internal static Material NewMaterial(string name)
    {
        var material = new Material(Program, name);
        material.SetKeyword(OutlineSwitch, true);
        return material;
    }
}
