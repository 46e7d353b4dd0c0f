namespace Veyldrift.Engine;

/// <summary>The values that the sprite program takes from a material or a property block.</summary>
public static class SpriteProperties
{
    public static readonly PropertyId MainTexture = "_MainTex";

    /// <summary>Opaque where gear is painted on; usually an extra texture of the sprite.</summary>
    public static readonly PropertyId GearMask = "_GearMask";

    /// <summary>A factor on the renderer's colour.</summary>
    public static readonly PropertyId Tint = "_Color";

    /// <summary>A factor on the finished light; above 1 it blooms.</summary>
    public static readonly PropertyId Intensity = "_Intensity";

    public static readonly PropertyId OutlineColor = "_OutlineColor";

    /// <summary>In pixels of the sprite.</summary>
    public static readonly PropertyId OutlineSize = "_OutlineSize";

    /// <summary>The inner rim: its colour, with the strength as alpha.</summary>
    public static readonly PropertyId RarityColor = "_RarityColor";

    /// <summary>The gleam: shine, period in seconds, whether the hue cycles, phase.</summary>
    public static readonly PropertyId RarityParams = "_RarityParams";

    public static readonly PropertyId GearShineColor = "_GearShineColor";

    /// <summary>The gleam on gear: strength, period in seconds, phase.</summary>
    public static readonly PropertyId GearParams = "_GearParams";

    public static readonly PropertyId FlashColor = "_FlashColor";

    public static readonly PropertyId FlashAmount = "_FlashAmount";

    /// <summary>0 is whole, 1 burnt away.</summary>
    public static readonly PropertyId Dissolve = "_Dissolve";

    public static readonly PropertyId DissolveEdgeColor = "_DissolveEdgeColor";

    public static readonly PropertyId DissolveEdgeWidth = "_DissolveEdgeWidth";

    /// <summary>How much of a sprite with an outline is lost round the two points of the global "_Heroes", so that these stay clear.</summary>
    public static readonly PropertyId Clearing = "_Clearing";

    /// <summary>
    /// A lean by whole pixels: how far to the right the picture lies above its first joint and above its second, and in which rows from
    /// the bottom these are.
    /// </summary>
    public static readonly PropertyId Lean = "_Lean";

    // Each with the last of the three shadings that has it.
    private static readonly (ShaderProperty Property, SpriteShading UpTo)[] s_Table =
    [
        (ShaderProperty.Texture(MainTexture, Color.White),                    SpriteShading.Additive),
        (ShaderProperty.Texture(GearMask, Color.Clear),                       SpriteShading.Lit),
        (ShaderProperty.Color(Tint, Color.White),                             SpriteShading.Additive),
        (ShaderProperty.Float(Intensity, 1f),                                 SpriteShading.Additive),
        (ShaderProperty.Color(OutlineColor, Color.Clear),                     SpriteShading.Unlit),
        (ShaderProperty.Float(OutlineSize),                                   SpriteShading.Unlit),
        (ShaderProperty.Range(Clearing),                                      SpriteShading.Unlit),
        (ShaderProperty.Color(RarityColor, Color.Clear),                      SpriteShading.Lit),
        (ShaderProperty.Vector(RarityParams),                                 SpriteShading.Lit),
        (ShaderProperty.Color(GearShineColor, Color.Clear),                   SpriteShading.Lit),
        (ShaderProperty.Vector(GearParams),                                   SpriteShading.Lit),
        (ShaderProperty.Color(FlashColor, Color.White),                       SpriteShading.Additive),
        (ShaderProperty.Range(FlashAmount),                                   SpriteShading.Additive),
        (ShaderProperty.Range(Dissolve),                                      SpriteShading.Additive),
        (ShaderProperty.Color(DissolveEdgeColor, new Color(4f, 1.6f, 0.4f)),  SpriteShading.Additive),
        (ShaderProperty.Range(DissolveEdgeWidth, 0.12f),                      SpriteShading.Additive),
        (ShaderProperty.Vector(Lean),                                         SpriteShading.Additive),
    ];

    internal static ShaderProperty[] DeclaredBy(SpriteShading shading) =>
        [.. s_Table.Where(row => shading <= row.UpTo).Select(row => row.Property)];
}
