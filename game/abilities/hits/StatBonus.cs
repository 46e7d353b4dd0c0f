using Veyldrift.Stats;

namespace Veyldrift.Abilities;

internal static class StatBonus
{
    /// <summary>0.1 adds 10 points to a stat that is a percentage, and 10 % to any other.</summary>
    public static StatMod Of(StatType stat, float fraction) =>
        StatRules.IsPercent(stat) ? StatMod.Flat(stat, fraction) : StatMod.Pct(stat, fraction);
}
