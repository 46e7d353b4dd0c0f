/*
 * Turns a boss's authored phases into the list it fights through, filling gaps with defaults.
 * Build sorts them by health, highest first, and Make takes them in that order, since it reads the
 * index and the last threshold from the list built so far. Restless may then add a sharper copy of
 * the last phase.
 */
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>One phase that a boss fights through.</summary>
internal sealed record BossRuntimePhase
{
    private const int GloomOfExtraPhase = 8;
    /// <summary>
    /// An interval must lie above this to count: 0.05, zero or less gives UsualInterval, so an
    /// unset value can't make a boss attack without pause.
    /// </summary>
    private const float LowestInterval = 0.05f;
    private const float UsualInterval = 1.4f;

    private static readonly Color s_Restless = new(1f, 0.55f, 0.6f);

    /// <summary>Counted from 0.</summary>
    public required int Index { get; init; }

    /// <summary>The share of health at which it begins.</summary>
    public required float Threshold { get; init; }

    public required IReadOnlyList<BossAttackDef> Attacks { get; init; }
    public required float MoveSpeed { get; init; }

    /// <summary>Seconds between two attacks.</summary>
    public required float AttackInterval { get; init; }

    public required Color Tint { get; init; }
    public required string? LineKey { get; init; }

    /// <summary>The phase that only the highest tiers of gloom add.</summary>
    public bool IsExtra { get; init; }

    /// <summary>The phases of the boss's row, with what they lack taken from the <see cref="BossDefaults"/>.</summary>
    public static List<BossRuntimePhase> Build(BossDef boss, int gloomTier)
    {
        // Needed even when the boss has phases of its own, as one without attacks borrows them
        // from here.
        var defaults = BossDefaults.Phases(boss);
        var source = boss.Phases.Count > 0 ? boss.Phases : defaults;
        var phases = new List<BossRuntimePhase>(source.Count + 1);
        foreach (var phase in source.OrderByDescending(phase => phase.HealthThreshold))
            phases.Add(Make(phase, phases, defaults));
        if (gloomTier >= GloomOfExtraPhase)
            phases.Add(Restless(phases[^1]));
        return phases;
    }

    private static BossRuntimePhase Make(BossPhaseDef phase, List<BossRuntimePhase> before, IReadOnlyList<BossPhaseDef> defaults)
    {
        int index = before.Count;
        // The first phase begins at full health whatever its row says. Defaults are matched by
        // place: with two of them, a third phase borrows from the second.
        return new()
        {
            Index = index,
            Threshold = index == 0 ? 1f : ThresholdAfter(before[^1].Threshold, phase.HealthThreshold),
            Attacks = phase.Attacks.Count > 0 ? phase.Attacks : defaults[Math.Min(index, defaults.Count - 1)].Attacks,
            MoveSpeed = MathF.Max(0f, phase.MoveSpeed),
            AttackInterval = phase.AttackInterval > LowestInterval ? phase.AttackInterval : UsualInterval,
            Tint = phase.Tint.A > 0.01f ? phase.Tint : Color.White,
            LineKey = phase.EnterLineKey,
        };
    }

    /// <summary>Two phases never begin at the same health.</summary>
    private static float ThresholdAfter(float previous, float wanted)
    {
        float threshold = Maths.Clamp(wanted, 0.02f, 0.99f);
        // Three phases that all want 0.5 after the first begin at 0.5, 0.3 and 0.18.
        return threshold < previous ? threshold : 0.6f * previous;
    }

    /// <summary>
    /// A last phase at 0.3 with 1.4 seconds between attacks gives one at 0.135 with 1.05 seconds;
    /// its attacks stay the same.
    /// </summary>
    private static BossRuntimePhase Restless(BossRuntimePhase last) => last with
    {
        Index = last.Index + 1,
        Threshold = MathF.Max(0.03f, 0.45f * last.Threshold),
        MoveSpeed = 1.15f * last.MoveSpeed,
        AttackInterval = 0.75f * last.AttackInterval,
        Tint = Color.Lerp(last.Tint, s_Restless, 0.45f),
        LineKey = "ui.bosses.restless",
        IsExtra = true,
    };
}
