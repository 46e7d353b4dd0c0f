using Veyldrift.CombatSystems;
using Veyldrift.Enemies;
using Veyldrift.Gfx;

namespace Veyldrift.Bosses;

/// <summary>The marks of a boss that are drawn in code, white, to be tinted.</summary>
internal static class BossSprites
{
    private const float LostRoundHeroes = 0.55f;

    private static readonly Drawn<Sprite> s_Shadow = new(() => new PixelCanvas(32, 16).FillWhite(ShadowAlpha).ToSprite("boss_shadow"));

    private static readonly Drawn<Sprite> s_Bubble =
        new(() => new PixelCanvas(128, 128).FillWhite(BubbleAlpha).ToGrowingSprite("boss_bubble", pixelsPerUnit: 64f));

    private static readonly Drawn<Sprite> s_Beam = new(() => new Sprite(
        new PixelCanvas(8, 8).FillWhite(BeamAlpha).ToTexture("boss_beam"), new Vector2(0f, 0.5f), pixelsPerUnit: 8f));

    /// <summary>Two units wide and one high.</summary>
    public static Sprite Shadow => s_Shadow.Value;

    /// <summary>A disc two units across.</summary>
    public static Sprite Bubble => s_Bubble.Value;

    /// <summary>One unit long, and hung up at its left end.</summary>
    public static Sprite Beam => s_Beam.Value;

    public static Material Additive => CombatMaterials.Additive;

    public static Material? Lit => EnemySprites.BodyMaterialPlain;

    /// <summary>Draws a glowing line around a sprite.</summary>
    /// <param name="brightness">A factor on the colour; above 1 it blooms.</param>
    /// <param name="pixels">The width of the line.</param>
    public static void ApplyOutline(SpriteRenderer renderer, Color color, float brightness, float pixels)
    {
        if (color.A <= 0.01f || color.R + color.G + color.B < 0.3f)
            color = Color.White;

        // To the third power, a pale colour keeps its hue at that brightness, and stays apart from the heroes' paler ones.
        var values = new PropertyBlock();
        renderer.ReadBlock(values);
        values.Set(SpriteProperties.OutlineColor, (color * color * color).Scaled(brightness).WithAlpha(1f));
        values.Set(SpriteProperties.OutlineSize, pixels);
        renderer.WriteBlock(values);
    }

    /// <summary>Whoever stands within a lord must be seen at a glance, and so must the lord's raised weapon.</summary>
    public static void ClearRoundHeroes(SpriteRenderer renderer)
    {
        var values = new PropertyBlock();
        renderer.ReadBlock(values);
        values.Set(SpriteProperties.Clearing, LostRoundHeroes);
        renderer.WriteBlock(values);
    }

    private static float ShadowAlpha(Vector2 at) => at.Length switch
    {
        <= 0.72f => 1f,
        <= 1f    => 150f / 255f,
        _        => 0f,
    };

    private static float BubbleAlpha(Vector2 at) => at.Length switch
    {
        > 1f => 0f,
        > 0.9f => 1f,
        _ when (at - new Vector2(-0.4f, 0.45f)).LengthSquared < 0.025f => 230f / 255f,
        > 0.82f => 150f / 255f,
        var radius => (40f + 50f * radius * radius) / 255f,
    };

    /// <summary>Brighter along its middle.</summary>
    private static float BeamAlpha(Vector2 at) => MathF.Abs(at.Y) switch
    {
        > 0.8f => 110f / 255f,
        > 0.6f => 190f / 255f,
        _      => 1f,
    };
}
