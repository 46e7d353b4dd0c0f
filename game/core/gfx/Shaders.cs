namespace Veyldrift.Gfx;

/// <summary>The game's shader programs. The guest of a co-op game finds them by these names.</summary>
public static class Shaders
{
    public static ShaderProgram SpriteLit { get; } = new("Veyldrift/SpriteLitFX", SpriteShading.Lit);

    public static ShaderProgram SpriteFlash { get; } = new("Veyldrift/SpriteFlash", SpriteShading.Lit);

    public static ShaderProgram SpriteUnlit { get; } = new("Veyldrift/SpriteUnlitFX", SpriteShading.Unlit);

    public static ShaderProgram SpriteAdditive { get; } = new("Veyldrift/SpriteAdditive", SpriteShading.Additive);

    /// <summary>For canvas images of the cinematics, whose materials set the two blend factors.</summary>
    public static ShaderProgram CineUIBlend { get; } = new(
        "Cinematics/CineUIBlend", "canvas_blend",
        ShaderProperty.Float("_SrcBlend", (float)BlendFactor.One),
        ShaderProperty.Float("_DstBlend", (float)BlendFactor.OneMinusSourceAlpha));

    /// <summary>The art of the ending, for a small render target: pass 0 the converging shards, pass 1 the dawn.</summary>
    public static ShaderProgram CineProcedural { get; } = new(
        "Cinematics/CineProcedural", "ending", ShaderProperty.Vector("_Cine"), ShaderProperty.Vector("_Ember"))
    {
        Passes = ["Converge", "Dawn"],
    };

    /// <summary>Mist and veil (mode 0), water light (1) and the fog's passes, whose undeclared inputs never reach a guest.</summary>
    public static ShaderProgram Atmosphere { get; } = new(
        "Veyldrift/Atmosphere", "atmosphere",
        [
            ShaderProperty.Texture("_MainTex", Color.White),
            ShaderProperty.Texture("_NoiseTex", Color.White),
            ShaderProperty.Texture("_FogTex", Color.Clear),
            ShaderProperty.Texture("_CausticTex", Color.Clear),
            ShaderProperty.Float("_Mode"),
            ShaderProperty.Float("_SrcBlend", (float)BlendFactor.One),
            ShaderProperty.Float("_DstBlend", (float)BlendFactor.OneMinusSourceAlpha),
            ShaderProperty.Color("_Color", Color.White),
            .. Vectors("_Scale", "_Wind", "_Sway", "_Shape", "_Look", "_Light", "_Flow", "_Breath"),
        ])
    {
        PassProperty = "_Mode",
        Passes =
        [
            "Mist", "Caustics",
            "FieldVelocity", "FieldCurl", "FieldVorticity", "FieldDivergence", "FieldJacobi", "FieldProject", "FieldState",
        ],
    };

    public static ShaderProgram LightShaft { get; } = new(
        "Veyldrift/LightShaft", "light_shaft",
        [
            ShaderProperty.Texture("_MainTex", Color.White),
            ShaderProperty.Texture("_NoiseTex", Color.White),
            ShaderProperty.Float("_Mode"),
            ShaderProperty.Float("_SrcBlend", (float)BlendFactor.One),
            ShaderProperty.Float("_DstBlend", (float)BlendFactor.OneMinusSourceAlpha),
            ShaderProperty.Color("_Tint", Color.White),
            ShaderProperty.Float("_Intensity", 1.4f),
            ShaderProperty.Float("_TopFade", 0.3f),
            .. Vectors("_Close", "_Lanes", "_Rays", "_Shimmer", "_Twinkle", "_Life", "_WaveSides", "_WaveBreath", "_WaveFlicker"),
        ])
    {
        PassProperty = "_Mode",
        Passes = ["Shaft", "Pool", "Ray", "Source"],
    };

    /// <summary>A fresh material for the art registry; none where the program does not work, so that its users fall back.</summary>
    public static Material? MaterialOn(ShaderProgram program, string name) => program.IsSupported ? new Material(program, name) : null;

    internal static void ResetStatics()
    {
        ShaderProgram[] programs =
            [SpriteLit, SpriteFlash, SpriteUnlit, SpriteAdditive, CineUIBlend, CineProcedural, Atmosphere, LightShaft];
        foreach (var program in programs)
            ShaderProgram.Register(program);
        Material.Default = new Material(SpriteLit, "SpriteDefault");
    }

    private static IEnumerable<ShaderProperty> Vectors(params string[] names) => names.Select(name => ShaderProperty.Vector(name));
}
