/*
 * Shows a GuardMeter as a row of one to eight segments on a dark strip, with a white flash over it
 * when the guard breaks. Layout sets the count, width and place and leaves the bar hidden; Tick
 * then reads the meter, fades the bar in or out and repaints it by phase. OnHit and OnBreak just
 * set values that Tick draws and runs down. While the bar is faded out Tick returns early, so
 * those values stand still.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Gfx;

namespace Veyldrift.Enemies;

/// <summary>The segmented stagger bar over a heavy foe: it fills with the meter, drains while the guard is broken and then recovers.</summary>
public sealed class GuardBarView
{
    /// <summary>
    /// One art pixel in world units; the bar's height, frame and gaps are multiples of it.
    /// </summary>
    private const float Pixel = 1f / Sprite.ArtPixelsPerUnit;
    private const float Gap = Pixel;
    private const float Frame = 2f * Pixel;
    private const float BarHeight = 2f * Pixel;
    private const int MaxSegments = 8;
    private const int BaseOrder = 5;
    private const float NearlyFull = 0.75f;
    private const float FadeInPerSecond = 8f;
    private const float FadeOutPerSecond = 3f;

    private static readonly Color s_Fill     = new(1f,    0.72f, 0.22f);
    private static readonly Color s_Near     = new(1f,    0.9f,  0.45f);
    private static readonly Color s_Empty    = new(0.22f, 0.18f, 0.14f, 0.85f);
    private static readonly Color s_Broken   = new(1f,    0.35f, 0.18f);
    private static readonly Color s_Cooldown = new(0.55f, 0.55f, 0.6f,  0.75f);

    private readonly SceneObject m_Root;
    private readonly SpriteRenderer m_Back;
    private readonly SpriteRenderer m_Flash;
    private readonly SpriteRenderer[] m_Segments;

    private int m_Count = 4;
    private float m_Width = 0.9f;
    /// <summary>
    /// Stays 0 until Layout runs, so Layout has to come before the first Tick.
    /// </summary>
    private float m_SegmentWidth;
    private float m_Alpha;
    private float m_HitPulse;
    private float m_BreakFlash;
    private float m_Time;

    public GuardBarView(SceneObject parent)
    {
        m_Root = new SceneObject("GuardBar", parent) { Active = false };
        m_Back = Strip("Bg", CombatMaterials.Unlit, BaseOrder);
        m_Segments = new SpriteRenderer[MaxSegments];
        for (int index = 0; index < MaxSegments; index++)
            m_Segments[index] = Strip("Seg", CombatMaterials.Unlit, BaseOrder + 1);
        m_Flash = Strip("Flash", CombatMaterials.Additive, BaseOrder + 2);
    }

    public void Layout(int segments, float width, Vector2 localPosition)
    {
        // At least one segment, as the count is a divisor below.
        m_Count = Maths.Clamp(segments, 1, MaxSegments);
        m_Width = MathF.Max(0.3f, width);
        // The gaps come off before the width is shared: four segments leave room for three gaps.
        m_SegmentWidth = MathF.Max(Pixel, (m_Width - (m_Count - 1) * Gap) / m_Count);
        m_Root.Transform.LocalPosition = localPosition;
        Place(m_Back, 0f, m_Width + Frame, BarHeight + Frame);
        Place(m_Flash, 0f, m_Width + Frame, BarHeight + Frame);
        // Runs over all the segments, not just m_Count, so that those of a longer earlier layout
        // are switched off.
        for (int index = 0; index < MaxSegments; index++)
            m_Segments[index].Enabled = index < m_Count;
        Hide();
    }

    public void Tick(GuardMeter meter, float deltaTime, bool visible)
    {
        // The break flash holds the bar up even if the meter has nothing left to show.
        bool shows = visible && meter.Enabled && (meter.HasContent || m_BreakFlash > 0f);
        // Fades in within 1/8 second and out within 1/3.
        m_Alpha = Maths.MoveTowards(m_Alpha, shows ? 1f : 0f, (shows ? FadeInPerSecond : FadeOutPerSecond) * deltaTime);
        m_Root.Active = m_Alpha > 0.001f;
        if (!m_Root.Active)
            return;

        m_Time += deltaTime;
        m_HitPulse = Maths.MoveTowards(m_HitPulse, 0f, 6f * deltaTime);
        m_BreakFlash = Maths.MoveTowards(m_BreakFlash, 0f, 2.5f * deltaTime);
        m_Back.Color = Color.Black.WithAlpha(0.7f * m_Alpha);
        // Squared, so the flash drops fast at first: at half its time the alpha is 0.9 * 0.25 =
        // 0.225 of full.
        m_Flash.Color = Color.White.WithAlpha(0.9f * m_Alpha * m_BreakFlash * m_BreakFlash);
        switch (meter.Phase)
        {
            case GuardPhase.Broken:
                Fill(meter.TimerFraction, Color.Lerp(s_Broken, Color.White, Wave(22f)), m_Alpha);
                break;

            case GuardPhase.Cooldown:
                // Takes the rest of the fraction, so a timer that falls empties the bar when
                // broken and fills it here.
                Fill(1f - meter.TimerFraction, s_Cooldown, 0.8f * m_Alpha);
                break;

            default:
                var color = meter.Fill01 >= NearlyFull ? Color.Lerp(s_Fill, s_Near, Wave(14f)) : s_Fill;
                Fill(meter.Fill01, Color.Lerp(color, Color.White, 0.6f * m_HitPulse), m_Alpha);
                break;
        }
    }

    public void OnHit() => m_HitPulse = 1f;

    /// <summary>
    /// Full alpha at once skips the fade-in; the root itself becomes active in the next Tick.
    /// </summary>
    public void OnBreak()
    {
        m_BreakFlash = 1f;
        m_Alpha = 1f;
    }

    public void Hide()
    {
        m_Alpha = m_HitPulse = m_BreakFlash = 0f;
        m_Root.Active = false;
    }

    private static void Place(SpriteRenderer strip, float x, float width, float height)
    {
        strip.Transform.LocalPosition = new Vector2(x, 0f);
        // Turns a world size into a scale in art pixels: a height of 2 * Pixel gives a scale of 2.
        strip.Transform.LocalScale = new Vector2(width, height) / Pixel;
    }

    private SpriteRenderer Strip(string name, Material material, int order)
    {
        var strip = CombatMaterials.NewRenderer(m_Root, name, EnemySprites.White, material, DrawLayers.WorldUI, order);
        strip.Enabled = true;
        return strip;
    }

    /// <summary>Swings between 0 and 1.</summary>
    private float Wave(float speed) => 0.5f + 0.5f * MathF.Sin(speed * m_Time);

    private void Fill(float share, Color color, float alpha)
    {
        for (int index = 0; index < m_Count; index++)
        {
            // Each segment takes its own part of the share: 0.6 of four segments is 2.4, so they
            // get 1, 1, 0.4 and 0.
            float filled = Maths.Clamp01(share * m_Count - index);
            bool isPartial = filled is > 0.001f and < 0.999f;
            // A partial segment shrinks, but not below half a pixel. An empty one keeps its full
            // width and shows the dark colour.
            float width = isPartial ? MathF.Max(Pixel / 2f, filled * m_SegmentWidth) : m_SegmentWidth;
            var shown = filled <= 0.001f ? s_Empty : color;
            m_Segments[index].Color = shown.WithAlpha(shown.A * alpha * (isPartial ? 0.85f : 1f));
            // The position is the strip's middle, so half its width is added to the segment's left
            // edge. That edge stays put while a partial segment grows to the right.
            Place(m_Segments[index], (m_SegmentWidth + Gap) * index + (width - m_Width) / 2f, width, BarHeight);
        }
    }
}
