/*
 * Runs a closing ring as a small state machine. Start works out the sizes from the arena's
 * intensity and creates the RingLook, then Tick goes through Warn, Close, Hold and Open, moving
 * m_Radius and redrawing on each call. Rage hurts heroes and throws sparks during Close and Hold
 * only, so warning and opening do no harm. Stop ends the event, whether called from outside or by
 * Tick once the ring has opened. The RingTheme decides damage, status, sounds and colours.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>A ring closes in from beyond the walls, holds around the middle of the room, and opens again. Outside it hurts.</summary>
internal sealed class RingEvent(RingTheme theme) : ArenaEvent
{
    private const float WarnSeconds = 1.3f;
    private const float CloseSeconds = 2.2f;
    private const float OpenSeconds = 0.9f;
    private const float HurtSeconds = 0.5f;
    private const float SparkSeconds = 0.05f;

    private Stage m_Stage;
    /// <summary>
    /// Seconds since the current stage began; Enter sets it back to zero, so the limits in Tick are
    /// per stage.
    /// </summary>
    private float m_Time;
    private float m_Radius;
    private float m_OpenRadius;
    private float m_SafeRadius;
    private float m_HoldSeconds;
    private Interval m_Hurt = new(HurtSeconds);
    private Interval m_Sparks = new(SparkSeconds);
    /// <summary>
    /// Also tells whether a ring is running: while it is null, Tick does nothing.
    /// </summary>
    private RingLook? m_Look;

    private enum Stage { Warn, Close, Hold, Open }

    /// <summary>The circle that will be safe is shown from the start.</summary>
    public override void Start()
    {
        // Has to come first: it destroys the look of a ring that is still running, which would
        // stay in the scene once m_Look is overwritten below.
        Stop();
        Busy = true;
        Enter(Stage.Warn);
        m_Hurt.DueIn(0f);
        float intensity = Arena.Intensity;
        // Harder fights get a smaller circle for longer: intensity 0 gives radius 4.4 for 5
        // seconds, intensity 1 gives 3.5 for 6.5 seconds.
        m_SafeRadius = 4.4f - 0.9f * intensity;
        m_HoldSeconds = 5f + 1.5f * intensity;
        var (center, area) = (Arena.Center, Arena.Area);
        // Half a unit beyond the farther of the area's two corners: with these 9 and 10 away, the
        // ring starts at 10.5.
        m_OpenRadius = MathF.Max(Vector2.Distance(center, area.Min), Vector2.Distance(center, area.Max)) + 0.5f;
        m_Radius = m_OpenRadius;
        m_Look = new RingLook(Arena.Root, center, Arena.Plan.Rect);

        // Lasts 3.5 seconds, so the marked circle stays until the ring has closed onto it.
        Arena.WarnAround(center, m_SafeRadius, WarnSeconds + CloseSeconds, HeroColors.Alone);
        Cue.Sfx("sfx.telegraph", center, volume: 0.7f);
        Cue.Sfx(theme.SfxKey, center, volume: 0.8f);
        Cue.LightFlash(center, theme.Tint, intensity: 1f, radius: 2f * m_SafeRadius, seconds: 0.6f);
    }

    public override void Tick(float deltaTime)
    {
        if (m_Look is not { } look)
            return;

        m_Time += deltaTime;
        switch (m_Stage)
        {
            case Stage.Warn:
                look.Draw(m_Radius, Maths.Clamp01(m_Time / 0.4f), veil: 0f);
                if (m_Time >= WarnSeconds)
                    Enter(Stage.Close);
                break;

            case Stage.Close:
                float closed = Maths.SmoothStep(m_Time / CloseSeconds);
                m_Radius = Maths.Lerp(m_OpenRadius, m_SafeRadius, closed);
                look.Draw(m_Radius, ring: 1f, closed);
                Rage(deltaTime);
                if (m_Time >= CloseSeconds)
                    Hold(look);
                break;

            case Stage.Hold:
                look.Draw(m_Radius, 0.85f + 0.15f * MathF.Sin(7f * m_Time), veil: 1f);
                Rage(deltaTime);
                if (m_Time < m_HoldSeconds)
                    break;

                Cue.Sfx(theme.SfxKey, Arena.Center, volume: 0.5f);
                Enter(Stage.Open);
                break;

            case Stage.Open:
                float left = 1f - Maths.Clamp01(m_Time / OpenSeconds);
                // Squaring makes the ring leave fast and then slow down: halfway through, left is
                // 0.5 and the ring is already three quarters open.
                m_Radius = Maths.Lerp(m_OpenRadius, m_SafeRadius, left * left);
                look.Draw(m_Radius, left, left);
                if (left <= 0f)
                    Stop();
                break;
        }
    }

    public override void Stop()
    {
        base.Stop();
        m_Look?.Destroy();
        m_Look = null;
    }

    private void Enter(Stage stage)
    {
        m_Stage = stage;
        m_Time = 0f;
    }

    private void Hold(RingLook look)
    {
        Enter(Stage.Hold);
        Arena.Shake(0.18f);
        Cue.Sfx(theme.SfxKey, Arena.Center, volume: 0.7f);
        look.LightUp(1.6f * m_SafeRadius);
    }

    private void Rage(float deltaTime)
    {
        if (m_Hurt.Tick(deltaTime))
            HurtOutside();
        if (!m_Sparks.Tick(deltaTime))
            return;

        // Sparks sit anywhere on the ring's line, but those beyond the room's area are dropped, so
        // few show while the ring is still wide.
        var at = Arena.Center + m_Radius * Vector2.FromAngle(SharedRandom.Range(0f, 360f));
        if (Arena.Area.Contains(at))
            Cue.Fx(theme.SparkKey, at + new Vector2(0f, theme.SparkLift), scale: theme.SparkScale, tint: theme.SparkTint);
    }

    private void HurtOutside()
    {
        foreach (var hero in Party.Standing)
        {
            // The small margin spares a hero standing on the line: at radius 3.5, damage starts
            // beyond 3.55.
            if (Vector2.Distance(hero.Position, Arena.Center) <= m_Radius + 0.05f)
                continue;

            // Read before the hit, so that the spark shows where the hero stood when struck.
            var at = hero.Position;
            if (ArenaHazards.HitHero(hero, Arena.Hit(theme.Damage, theme.Element, theme.Status, duration: theme.StatusSeconds, dot: true)).Landed)
                Cue.Fx(theme.SparkKey, at + new Vector2(0f, 0.5f), scale: 0.5f, tint: theme.Tint);
        }
    }
}
