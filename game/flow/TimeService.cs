using Veyldrift.Contracts;

namespace Veyldrift.Flow;

/// <summary>Composes pauses, hit-stops and slow motion into the one time scale. Its own timers run on real time.</summary>
public sealed class TimeService : Component, ITimeService
{
    private const float MaxHitStop = 0.5f;
    private const float SlowMoEaseOut = 0.25f;
    private const float MinSlowScale = 0.05f;
    private const float MaxDebugScale = 4f;

    private static readonly object s_AnonymousOwner = new();

    private readonly HashSet<object> m_PauseOwners = new(ReferenceEqualityComparer.Instance);
    private readonly float m_BaseFixedDelta = Clock.FixedStep;
    private double m_HitStopEnd;
    private float m_SlowScale = 1f;
    private double m_SlowHoldEnd = double.NegativeInfinity;
    private float m_AppliedScale = -1f;

    public bool IsPaused => m_PauseOwners.Count > 0;

    public bool IsHitStopped => Now < m_HitStopEnd;

    public int PauseOwnerCount => m_PauseOwners.Count;

    /// <summary>A factor of the development tools, on top of everything else.</summary>
    public float DebugScale
    {
        get;
        set
        {
            field = Maths.Clamp(value, MinSlowScale, MaxDebugScale);
            Apply();
        }
    } = 1f;

    private static double Now => Clock.PreciseRealTime;

    /// <summary>True also while the slow motion eases out.</summary>
    private bool IsSlowMo => Now < m_SlowHoldEnd + SlowMoEaseOut;

    public void PushPause(object? owner)
    {
        if (m_PauseOwners.Add(owner ?? s_AnonymousOwner))
            Apply();
    }

    public void PopPause(object? owner)
    {
        if (m_PauseOwners.Remove(owner ?? s_AnonymousOwner))
            Apply();
    }

    public void HitStop(float realSeconds)
    {
        if (realSeconds is not > 0f)
            return;

        m_HitStopEnd = Math.Max(m_HitStopEnd, Now + MathF.Min(realSeconds, MaxHitStop));
        Apply();
    }

    /// <summary>Begins after a running hit-stop. Of requests that overlap, the slowest scale and the latest end hold.</summary>
    public void SlowMo(float scale, float realSeconds)
    {
        if (realSeconds is not > 0f || float.IsNaN(scale))
            return;

        float slowest = Now < m_SlowHoldEnd ? m_SlowScale : 1f;
        m_SlowScale = Maths.Clamp(scale, MinSlowScale, slowest);
        m_SlowHoldEnd = Math.Max(m_SlowHoldEnd, Math.Max(Now, m_HitStopEnd) + realSeconds);
        Apply();
    }

    /// <summary>Ends every pause, hit-stop and slow motion; the debug scale stays.</summary>
    public void ResetAll()
    {
        if (IsPaused && App.IsDevelopment)
            Log.Info($"[Flow] TimeService: clearing {PauseOwnerCount} pause owner(s) on transition.");

        m_PauseOwners.Clear();
        (m_HitStopEnd, m_SlowHoldEnd) = (0, double.NegativeInfinity);
        Apply();
    }

    protected override void OnCreated() => Apply();

    protected override void OnTick(float deltaTime) => Apply();

    protected override void OnDestroyed() => (Clock.TimeScale, Clock.FixedStep) = (1f, m_BaseFixedDelta);

    private void Apply()
    {
        float scale = ComputeScale();
        if (scale == m_AppliedScale)
            return;

        // A shorter step keeps the physics at the same number of steps a real second, so that slow motion stays smooth.
        Clock.TimeScale = m_AppliedScale = scale;
        Clock.FixedStep = m_BaseFixedDelta * (scale > 0f ? Maths.Clamp(scale, MinSlowScale, 1f) : 1f);
    }

    private float ComputeScale()
    {
        if (IsPaused)
            return 0f;

        // To an online guest the host's hit-stops would feel like lag.
        if (Party.Friend.IsOnline && Party.IsPair)
            return DebugScale;
        if (IsHitStopped)
            return 0f;
        if (!IsSlowMo)
            return DebugScale;

        float eased = Maths.SmoothStep((float)(Now - m_SlowHoldEnd) / SlowMoEaseOut);
        return Maths.Lerp(m_SlowScale, 1f, eased) * DebugScale;
    }
}
