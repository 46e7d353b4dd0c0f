using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Localization;
using static Veyldrift.FX.ExplicitFxLog;

namespace Veyldrift.FX;

/// <summary>
/// How every blow, kill and heal is answered by itself. What a frame's events ask for is gathered, and <see cref="Flush"/> sends one
/// shake, one hit-stop and the effects that gameplay has not shown already.
/// </summary>
internal sealed partial class CombatFeedback(FxService fx)
{
    private const int MostPending = 48;
    private const float SameEffectReach = 1.2f;
    private const float SameEffectSeconds = 0.12f;
    private const float LeastShake = 0.005f;

    // Time must not stutter: soon after one hit-stop, only a clearly longer one is let through.
    private const float SecondsBetweenHitStops = 0.09f;
    private const float ClearlyLonger = 0.02f;

    private readonly Subscriptions m_Heard = new();
    private readonly VisualResolver m_Bodies = new();
    private readonly List<(FxRequest Request, Group Covered)> m_Pending = new(MostPending);
    private float m_Trauma;
    private float m_HitStop;
    private float m_LastHitStop;
    private double m_LastHitStopEnd = double.NegativeInfinity;

    public void Enable()
    {
        m_Heard.Listen<DamageTakenEvent>(OnDamageTaken);
        m_Heard.Listen<EntityDiedEvent>(OnEntityDied);
        m_Heard.Listen<EnemyKilledEvent>(OnKilled);
        m_Heard.Listen<HealedEvent>(OnHealed);
        m_Heard.Listen<FloorStartedEvent>(_ => m_Bodies.Clear());
    }

    public void Disable() => m_Heard.Clear();

    public void Clear()
    {
        m_Pending.Clear();
        m_Trauma = m_HitStop = 0f;
        m_LastHeals.Clear();
        m_Bodies.Clear();
    }

    public void Flush()
    {
        foreach (var (request, covered) in m_Pending)
        {
            if (!fx.Explicit.HasRecent(covered, request.Position, SameEffectReach, SameEffectSeconds))
                fx.Spawner.Spawn(request);
        }

        m_Pending.Clear();

        // What gameplay has shaken by itself in this frame covers as much of the automatic shake.
        float trauma = m_Trauma - fx.Explicit.TraumaThisFrame;
        if (trauma > LeastShake)
            fx.Feel.AddTrauma(trauma);
        m_Trauma = 0f;

        if (m_HitStop <= 0f)
            return;

        fx.Feel.HitStop(m_HitStop);
        m_LastHitStop = m_HitStop;
        m_LastHitStopEnd = Clock.PreciseRealTime + m_HitStop;
        m_HitStop = 0f;
    }

    private static float AngleOf(Vector2 way) => way.LengthSquared < 0.0001f ? SharedRandom.Range(0f, 360f) : way.Angle;

    /// <param name="request">What to show.</param>
    /// <param name="covered">The kinds of explicit effect beside which it is left out.</param>
    private void Queue(in FxRequest request, Group covered)
    {
        if (m_Pending.Count < MostPending)
            m_Pending.Add((request, covered));
    }

    private void Shake(float trauma) => m_Trauma = MathF.Max(m_Trauma, trauma);

    private void HitStop(float seconds)
    {
        bool isSoon = Clock.PreciseRealTime < m_LastHitStopEnd + SecondsBetweenHitStops;
        if (!isSoon || seconds >= MathF.Max(m_HitStop, m_LastHitStop) + ClearlyLonger)
            HitStopAnyway(seconds);
    }

    /// <summary>Stops time even where the usual limits would not, for what matters more than its even flow.</summary>
    private void HitStopAnyway(float seconds) => m_HitStop = MathF.Max(m_HitStop, seconds);

    private void Flash(in Figure figure, Color color, float seconds) => fx.Sprites.Flash(figure.Body, color, seconds);

    private void Say(in Figure figure, Vector2 offset, string textKey, Color color, float scale) =>
        fx.Text.Popup(figure.Top + offset, Loc.T(textKey), color, scale, figure.Health);
}
