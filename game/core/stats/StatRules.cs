using static Veyldrift.Stats.StatType;

namespace Veyldrift.Stats;

/// <summary>What each stat starts at, how it adds up and where it stops.</summary>
public static partial class StatRules
{
    /// <summary>Luck has no use of its own: each point of it helps to find rarer things.</summary>
    public const float MagicFindPerLuck = 0.05f;

    private const float NoLimit = float.PositiveInfinity;

    /// <summary>However many penalties pile up, a tenth of the thing remains.</summary>
    private const float WorstPenalty = -0.9f;

    // In the order of StatType.
    private static readonly Rule[] s_Rules =
    [
        Amount (MaxHealth,             start: 0f,    min: 1f),
        Amount (MaxShield,             start: 0f,    min: 0f),
        Amount (ShieldRegenPerSec,     start: 1f),
        Amount (ShieldRegenDelay,      start: 3f,    min: 0.5f),
        Percent(DamageReduction,                     min: 0f,    max: 0.75f),
        Percent(DodgeChance,                         min: 0f,    max: 0.6f),
        Amount (HealthRegenPerSec,     start: 0f),
        Percent(HealingReceived),
        Percent(Lifesteal,                           min: 0f,    max: 0.3f),
        Amount (Thorns,                start: 0f),
        Percent(Damage),
        Percent(AttackSpeed,                         min: -0.8f),
        Percent(CritChance,            start: 0.05f, min: 0f,    max: 1f),
        Amount (CritDamage,            start: 1.5f),
        Percent(SkillDamage),
        Percent(CooldownReduction,                   min: 0f,    max: 0.6f),
        Percent(ProjectileSpeed),
        Amount (ExtraProjectiles,      start: 0f),
        Amount (Pierce,                start: 0f),
        Percent(Knockback),
        Percent(AreaSize,                                        max: 0.5f, bonusCap: 0.5f),
        Percent(StatusChance),
        Percent(StatusPower),
        Percent(FireDamage),
        Percent(IceDamage),
        Percent(LightningDamage),
        Percent(PoisonDamage),
        Percent(HolyDamage),
        Percent(ShadowDamage),
        Percent(ArcaneDamage),
        Percent(BossDamage),
        Percent(EliteDamage),
        Amount (MaxEnergy,             start: 100f),
        Amount (EnergyRegenPerSec,     start: 2f),
        Percent(EnergyCostReduction,                 min: 0f,    max: 0.6f),
        Amount (MoveSpeed,             start: 4.9f,  min: 1f,    max: 9f),
        Percent(DashCooldownReduction,               min: 0f,    max: 0.6f),
        Amount (PickupRadius,          start: 2.8f),
        Percent(GoldFind),
        Percent(MagicFind),
        Percent(XpGain),
        Percent(PotionPower),
        Amount (FlaskCharges,          start: 1f),
        Percent(LightRadius,                                     max: 1f,   bonusCap: 1f),
        Amount (Luck,                  start: 0f),
        Percent(FlaskStrength),
    ];

    private static readonly Rule s_UnknownStat = Amount(default, start: 0f);

    /// <summary>Writes the bases that are not zero and leaves the others as they are.</summary>
    public static void ApplyDefaults(Span<float> bases)
    {
        foreach (var rule in s_Rules)
        {
            if (rule.Start != 0f)
                bases[(int)rule.Stat] = rule.Start;
        }
    }

    /// <summary>The stat is a fraction and is shown as a percentage.</summary>
    public static bool IsPercent(StatType stat) => RuleOf(stat).IsPercent;

    /// <summary>A percentage that starts at zero: there is nothing to multiply, so flat and percent modifiers simply add.</summary>
    public static bool IsAdditivePercent(StatType stat) => RuleOf(stat) is { IsPercent: true, Start: 0f };

    /// <summary>The most that all bonuses together can give; penalties still count in full below it.</summary>
    public static float PositiveCap(StatType stat) => RuleOf(stat).BonusCap;

    public static bool HasPositiveCap(StatType stat) => float.IsFinite(PositiveCap(stat));

    public static float Clamp(StatType stat, float value) => Maths.Clamp(value, RuleOf(stat).Min, RuleOf(stat).Max);

    private static Rule RuleOf(StatType stat) => (uint)stat < s_Rules.Length ? s_Rules[(int)stat] : s_UnknownStat;

    private static Rule Amount(StatType stat, float start, float min = -NoLimit, float max = NoLimit) =>
        new(stat, IsPercent: false, start, min, max, NoLimit);

    private static Rule Percent(StatType stat, float start = 0f, float min = WorstPenalty, float max = NoLimit, float bonusCap = NoLimit) =>
        new(stat, IsPercent: true, start, min, max, bonusCap);

    private sealed record Rule(StatType Stat, bool IsPercent, float Start, float Min, float Max, float BonusCap);
}
