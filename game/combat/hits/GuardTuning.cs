namespace Veyldrift.Combat;

/// <summary>How much it takes to break a guard, and what the break is worth.</summary>
public static class GuardTuning
{
    /// <summary>The share of a full meter that drains in a second.</summary>
    public const float DrainPerSecond = 0.5f;

    private const float OverTimeWeight = 0.3f;
    private const float ExplosionWeight = 1.5f;
    private const float MeleeWeight = 1.35f;
    private const float SkillFactor = 1.2f;
    private const float CritFactor = 1.25f;
    private const float ThornsFactor = 0.5f;
    private const float StatusFactor = 1.1f;

    private static readonly Row[] s_Rows =
    [
        //                 threshold break cooldown segments vulnerability largest gain idle
        /* None     */ new(0f,       2f,   5f,      4,       1.35f,        0.35f,       1.6f),
        /* Heavy    */ new(0.24f,    2f,   5f,      4,       1.35f,        0.35f,       1.6f),
        /* Elite    */ new(0.27f,    2f,   5f,      4,       1.35f,        0.35f,       1.6f),
        /* MiniBoss */ new(0.42f,    2f,   6f,      6,       1.2f,         0.3f,        1.5f),
    ];

    /// <summary>The share of the owner's health that fills the meter.</summary>
    public static float ThresholdFraction(GuardKind kind) => RowOf(kind).Threshold;

    public static float BreakSecondsOf(GuardKind kind) => RowOf(kind).BreakSeconds;

    public static float CooldownSecondsOf(GuardKind kind) => RowOf(kind).CooldownSeconds;

    public static int SegmentsOf(GuardKind kind) => RowOf(kind).Segments;

    /// <summary>The factor on the damage taken while the guard is broken.</summary>
    public static float VulnerabilityOf(GuardKind kind) => RowOf(kind).Vulnerability;

    /// <summary>The largest share of the meter that one hit can fill.</summary>
    public static float LargestGainOf(GuardKind kind) => RowOf(kind).LargestGain;

    /// <summary>How long after the last hit the meter starts to drain.</summary>
    public static float IdleSecondsOf(GuardKind kind) => RowOf(kind).IdleSeconds;

    public static bool CountsForGuard(in DamageInfo info) => info.SourceTeam == Team.Player && !info.Has(DamageFlags.Hazard);

    public static float PointsFor(in DamageInfo info, float amount)
    {
        if (!(amount > 0f))
            return 0f;

        if (info.Has(DamageFlags.DamageOverTime))
            return OverTimeWeight * amount;

        float weight = info.Has(DamageFlags.Explosion) ? ExplosionWeight : info.Has(DamageFlags.Melee) ? MeleeWeight : 1f;
        if (info.Has(DamageFlags.Skill))
            weight *= SkillFactor;
        if (info.IsCrit)
            weight *= CritFactor;
        if (info.Has(DamageFlags.Thorns))
            weight *= ThornsFactor;
        if (info.Status != StatusType.None && info.StatusChance > 0f)
            weight *= StatusFactor;
        return weight * amount;
    }

    private static Row RowOf(GuardKind kind) => s_Rows[(uint)kind < s_Rows.Length ? (int)kind : 0];

    private sealed record Row(
        float Threshold, float BreakSeconds, float CooldownSeconds, int Segments, float Vulnerability, float LargestGain,
        float IdleSeconds);
}
