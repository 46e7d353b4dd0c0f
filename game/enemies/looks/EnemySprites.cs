using Veyldrift.Gfx;

namespace Veyldrift.Enemies;

/// <summary>The marks that any enemy can carry, drawn in code, and the materials of their bodies. Glows use the fight's own materials.</summary>
public static class EnemySprites
{
    private const float OpacitySteps = 4f;

    // Large foes carry them several times as large.
    private const int Fineness = 4;

    private static readonly Drawn<Sprite> s_Shadow = Keep("enemy_shadow", 24, 12, ShadowAlpha);
    private static readonly Drawn<Sprite> s_Glow   = Keep("enemy_glow",   32, 32, GlowAlpha);
    private static readonly Drawn<Sprite> s_Bubble = Keep("enemy_bubble", 32, 32, BubbleAlpha);
    private static readonly Drawn<Sprite> s_Ring   = Keep("enemy_ring",   32, 32, RingAlpha);
    private static readonly Drawn<Sprite> s_Mote   = Keep("enemy_mote",   4,  4,  GlowAlpha);
    private static readonly Drawn<Sprite> s_White  = Keep("enemy_white",  1,  1,  _ => 1f);

    private static Material? s_OutlinedBody;

    public static Sprite Shadow => s_Shadow.Value;

    public static Sprite Glow => s_Glow.Value;

    public static Sprite Bubble => s_Bubble.Value;

    public static Sprite Ring => s_Ring.Value;

    public static Sprite Mote => s_Mote.Value;

    /// <summary>A single pixel, for bars.</summary>
    public static Sprite White => s_White.Value;

    /// <summary>For a body that must not stand out, as a chest among chests.</summary>
    public static Material? BodyMaterialPlain => (Art.Registry?.FlashMaterial).OrNone() ?? (Art.Registry?.SpriteLitMaterial).OrNone();

    /// <summary>With the thin pale outline that tells every enemy from the floor. All bodies share it.</summary>
    public static Material? BodyMaterial => s_OutlinedBody.OrNone() ?? Outlined(BodyMaterialPlain);

    internal static void ResetStatics() => s_OutlinedBody = null;

    private static Material? Outlined(Material? plain)
    {
        if (!plain.Exists() || !plain.Has(SpriteProperties.OutlineSize) || !plain.Has(SpriteProperties.OutlineColor))
            return plain;

        s_OutlinedBody = plain.Copy("EnemyBody (outline)");
        s_OutlinedBody.Set(SpriteProperties.OutlineSize, 1f);
        s_OutlinedBody.Set(SpriteProperties.OutlineColor, EnemyTuning.CommonOutline);
        return s_OutlinedBody;
    }

    private static Drawn<Sprite> Keep(string name, int width, int height, Func<float, float> alphaAt) =>
        new(() => new PixelCanvas(Fineness * width, Fineness * height)
            .FillWhite(at => Stepped(alphaAt(at.Length)))
            .ToGrowingSprite(name, Fineness * Sprite.ArtPixelsPerUnit));

    /// <summary>Few levels of opacity, as the art has few colours.</summary>
    private static float Stepped(float alpha) => MathF.Round(OpacitySteps * alpha) / OpacitySteps;

    private static float ShadowAlpha(float radius) => Maths.Clamp01(2.2f * (1f - radius));

    private static float GlowAlpha(float radius) => Square(Maths.Clamp01(1f - radius));

    private static float RingAlpha(float radius) => radius > 1f ? 0f : Square(Maths.Clamp01(1f - 9f * MathF.Abs(radius - 0.88f)));

    private static float BubbleAlpha(float radius) =>
        radius > 1f ? 0f : 0.18f + 0.82f * Square(Maths.Clamp01(1f - 7f * MathF.Abs(radius - 0.86f)));

    private static float Square(float value) => value * value;
}
