/*
 * Links elements and statuses to the stats that strengthen them. HeroStatusPower turns a status's
 * base power into its final one and takes the damage share of it from StatusDamagePool.
 */
using Veyldrift.Combat;

namespace Veyldrift.Stats;

public static partial class StatRules
{
    /// <summary>
    /// Keeps a tenth of the damage when penalties add up: Damage and FireDamage at -0.9 each would
    /// give a factor of -0.8.
    /// </summary>
    private const float SmallestDamagePool = 0.1f;

    /// <summary>The stat that boosts an element's damage.</summary>
    public static StatType ElementStat(Element element) => element switch
    {
        Element.Fire => StatType.FireDamage,
        Element.Ice => StatType.IceDamage,
        Element.Lightning => StatType.LightningDamage,
        Element.Poison => StatType.PoisonDamage,
        Element.Holy => StatType.HolyDamage,
        Element.Shadow => StatType.ShadowDamage,
        Element.Arcane => StatType.ArcaneDamage,
        _ => StatType.Damage,
    };

    /// <summary>The factor that a hero's damage stats put on a status; 1 for a status that deals no damage.</summary>
    public static float StatusDamagePool(StatSheet? stats, StatusType status)
    {
        if (stats is null)
            return 1f;

        // General and elemental bonuses are added, not multiplied: 0.2 Damage and 0.3 FireDamage
        // give Burn a factor of 1.5. Bleed has no element and uses the general part alone.
        float general = 1f + stats.Get(StatType.Damage);
        return MathF.Max(SmallestDamagePool, status switch
        {
            StatusType.Burn => general + stats.Get(StatType.FireDamage),
            StatusType.Poison => general + stats.Get(StatType.PoisonDamage),
            StatusType.Shock => general + stats.Get(StatType.LightningDamage),
            StatusType.Bleed => general,
            _ => 1f,
        });
    }

    /// <summary>
    /// A base power of 10 with 0.5 StatusPower and a pool of 1.5 gives 22.5. Without stats, or with
    /// a base of zero or less, the base comes back unchanged.
    /// </summary>
    public static float HeroStatusPower(StatSheet? stats, StatusType status, float basePower) =>
        stats is null || basePower <= 0f
            ? basePower
            : MathF.Max(0f, 1f + stats.Get(StatType.StatusPower)) * basePower * StatusDamagePool(stats, status);
}
