namespace Veyldrift.Combat;

/// <summary>The stagger bar of a heavy foe. Its owner feeds it hits, breaks it when it is full and decides what the break does.</summary>
public sealed class GuardMeter
{
    private const float SmallestThresholdScale = 0.1f;
    private const float ShortestPhaseSeconds = 0.1f;
    private const float SmallestShownValue = 0.0001f;

    private Countdown m_Idle;
    private Countdown m_PhaseTime;

    /// <summary>The points that fill the meter.</summary>
    public float Threshold { get; set; } = 1f;

    public float Value { get; set; }

    public GuardPhase Phase { get; set; }

    public GuardKind Kind { get; set; }

    public float BreakSeconds { get; set; } = GuardTuning.BreakSecondsOf(GuardKind.None);

    public float CooldownSeconds { get; set; } = GuardTuning.CooldownSecondsOf(GuardKind.None);

    public bool Enabled => Kind != GuardKind.None;

    public float Fill01 => Threshold > 0f ? Maths.Clamp01(Value / Threshold) : 0f;

    /// <summary>The share of the break or the cooldown that is left.</summary>
    public float TimerFraction => 1f - m_PhaseTime.Progress;

    public bool IsFull => Enabled && Phase == GuardPhase.Building && Value >= Threshold;

    public bool IsBroken => Enabled && Phase == GuardPhase.Broken;

    /// <summary>The bar has something to show.</summary>
    public bool HasContent => Enabled && (Phase != GuardPhase.Building || Value > SmallestShownValue);

    public void Configure(GuardKind kind, float maxHealth, float thresholdScale = 1f)
    {
        Kind = kind;
        BreakSeconds = GuardTuning.BreakSecondsOf(kind);
        CooldownSeconds = GuardTuning.CooldownSecondsOf(kind);
        Threshold = MathF.Max(1f, GuardTuning.ThresholdFraction(kind) * maxHealth * MathF.Max(SmallestThresholdScale, thresholdScale));
        Reset();
    }

    public void Reset()
    {
        Value = 0f;
        Phase = GuardPhase.Building;
        m_Idle.Stop();
        m_PhaseTime.Stop();
    }

    /// <summary>True for the one hit that fills the meter.</summary>
    public bool AddHit(in DamageInfo info, float amount)
    {
        float points = GuardTuning.PointsFor(info, amount);
        if (!Enabled || Phase != GuardPhase.Building || !GuardTuning.CountsForGuard(info) || points <= 0f)
            return false;

        bool wasFull = IsFull;
        m_Idle.Start(GuardTuning.IdleSecondsOf(Kind));
        Value = MathF.Min(Threshold, Value + MathF.Min(points, GuardTuning.LargestGainOf(Kind) * Threshold));
        return IsFull && !wasFull;
    }

    public void BeginBreak()
    {
        if (Enabled)
            Enter(GuardPhase.Broken, Threshold, BreakSeconds);
    }

    /// <summary>True when there was a break to end.</summary>
    public bool ForceEndBreak()
    {
        if (Phase != GuardPhase.Broken)
            return false;

        Enter(GuardPhase.Cooldown, 0f, CooldownSeconds);
        return true;
    }

    /// <summary>True in the one tick in which a break ends.</summary>
    public bool Tick(float deltaTime)
    {
        if (!Enabled)
            return false;

        if (Phase == GuardPhase.Building)
        {
            Drain(deltaTime);
            return false;
        }

        m_PhaseTime.Tick(deltaTime);
        if (m_PhaseTime.IsRunning)
            return false;

        if (Phase == GuardPhase.Cooldown)
            Reset();
        return ForceEndBreak();
    }

    private void Enter(GuardPhase phase, float value, float seconds)
    {
        Phase = phase;
        Value = value;
        m_PhaseTime.Start(MathF.Max(ShortestPhaseSeconds, seconds));
    }

    /// <summary>A full meter waits for its owner to break it.</summary>
    private void Drain(float deltaTime)
    {
        m_Idle.Tick(deltaTime);
        if (m_Idle.IsOver && Value < Threshold)
            Value = MathF.Max(0f, Value - GuardTuning.DrainPerSecond * Threshold * deltaTime);
    }
}
