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

    /// <summary>A fresh material for the art registry; none where the program does not work, so that its users fall back.</summary>
    public static Material? MaterialOn(ShaderProgram program, string name) => program.IsSupported ? new Material(program, name) : null;

    internal static void ResetStatics()
    {
        foreach (var program in (ShaderProgram[])[SpriteLit, SpriteFlash, SpriteUnlit, SpriteAdditive, CineUIBlend])
            ShaderProgram.Register(program);
        Material.Default = new Material(SpriteLit, "SpriteDefault");
    }
}
