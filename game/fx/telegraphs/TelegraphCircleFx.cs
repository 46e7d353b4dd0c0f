/*
 * Draws a round warning from four stacked sprites: a dark shade, a growing fill, a faint core of
 * full size and a ring. Play picks the sprites and scales for the radius and then hands over to
 * Begin in the base class. Begin draws at once, and each tick after it ends in DrawWarning until
 * the time is up, then in DrawFlash. Both use the scales that Play stored, so those must be set
 * before Begin runs.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>The floor that a blast will cover: a disc grows inside a ring.</summary>
internal sealed class TelegraphCircleFx : TelegraphFx
{
    private const float SmallestRadius = 0.15f;
    private const float LargestRadius = 30f;

    private SpriteRenderer m_Shade = null!;
    private SpriteRenderer m_Fill = null!;
    private SpriteRenderer m_Core = null!;
    private SpriteRenderer m_Ring = null!;
    private float m_DiscScale;
    private float m_RingScale;

    public float Radius { get; private set; }

    protected override float FlashSeconds => 0.12f;

    protected override float Brightening => 0.45f;

    protected override (float AtFirst, float More) Pulses => (2.5f, 6.5f);

    public void Play(Vector2 center, float radius, float seconds, Color color, IPaced? attacker, bool follows)
    {
        // The clamped value also replaces the parameter, so the sprites, the scales and the public
        // Radius agree: 50 becomes 30 in all of them.
        Radius = radius = Maths.Clamp(radius, SmallestRadius, LargestRadius);
        m_Ring.Sprite = RoundShapes.Ring(radius);
        m_Shade.Sprite = m_Fill.Sprite = m_Core.Sprite = RoundShapes.Disc(radius);
        m_RingScale = RoundShapes.Scale(m_Ring.Sprite, radius);
        m_DiscScale = RoundShapes.Scale(m_Fill.Sprite, radius);
        m_Core.Transform.LocalScale = Vector2.One * m_DiscScale;
        // The factor (radius + DarkEdge) / radius gives a border of the same breadth at any
        // radius. The clamp above keeps the divisor at 0.15 or more.
        m_Shade.Transform.LocalScale = Vector2.One * (m_DiscScale * (radius + DarkEdge) / radius);
        Begin(center, 0f, seconds, color, attacker, follows);
    }

    protected override void OnCreated()
    {
        m_Shade = AddPart("Shade", order: 29);
        m_Fill = AddPart("Fill", order: 30);
        m_Core = AddPart("Core", order: 31);
        m_Ring = AddPart("Ring", order: 32);
    }

    protected override void DrawWarning(float progress, float fadeIn, float pulse, Color rim)
    {
        m_Shade.Color = Shade.WithAlpha(fadeIn * Shade.A);
        // Starts at 12% of the full size, so that something shows at once; halfway it is at 0.12 +
        // 0.44 = 0.56.
        m_Fill.Transform.LocalScale = Vector2.One * (m_DiscScale * (0.12f + 0.88f * progress));
        m_Fill.Color = Color.WithAlpha(fadeIn * (0.26f + 0.12f * progress));
        m_Core.Color = Color.WithAlpha(fadeIn * (0.1f + 0.06f * pulse));
        m_Ring.Transform.LocalScale = Vector2.One * (m_RingScale * (1f + 0.15f * (1f - fadeIn)));
        m_Ring.Color = rim.WithAlpha(fadeIn * (0.65f + 0.3f * pulse));
    }

    protected override void DrawFlash(float left)
    {
        // In the heroes' colour it marks where to stand, and there nothing goes off.
        bool isShelter = Color == HeroColors.Alone;
        m_Shade.Color = Shade.WithAlpha(left * Shade.A);
        // The last warning frame may have stopped short of progress 1, so the full size is set
        // here.
        m_Fill.Transform.LocalScale = Vector2.One * m_DiscScale;
        m_Fill.Color = isShelter ? Color.WithAlpha(0.38f * left) : Bright.WithAlpha(0.55f * left);
        m_Core.Color = Color.Clear;
        m_Ring.Color = (isShelter ? Color : Color.White).WithAlpha(0.9f * left);
    }
}
