/*
 * Builds the weapon definition that a rolled instance stands for. Resolve looks up the content
 * row, clones it and folds the roll into the clone in a fixed order: rarity and item level,
 * affixes, option, upgrades, and last the energy cost. FoldsIntoWeapon decides where an affix
 * belongs: Resolve folds those it accepts, while HeroMods hands the others to the hero's stats, so
 * no affix counts twice. Improve changes the roll itself, not a definition already resolved from
 * it.
 */
using Veyldrift.Combat;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Data;

/// <summary>Folds what was rolled on a weapon into its numbers.</summary>
public static partial class WeaponRolls
{
    public const int MaxUpgrade = 5;

    private const float DamagePerUpgrade = 0.08f;
    private const float EnergyExponent = 0.85f;
    /// <summary>
    /// For a weapon with MinAct 3 the count starts at item level 17, so level 27 gives 10 × 0.004 =
    /// 0.04 more damage.
    /// </summary>
    private const int ItemLevelsPerAct = 8;
    private const float DamagePerItemLevel = 0.004f;
    /// <summary>
    /// Reached 30 item levels above the start of the count.
    /// </summary>
    private const float MaxItemLevelBonus = 0.12f;
    /// <summary>
    /// Limits each affix by itself, so one affix leaves at least 40% of the cost.
    /// </summary>
    private const float MaxEnergySaving = 0.6f;
    private const float MaxArcDegrees = 300f;

    /// <summary>
    /// An upgrade out of range counts as the nearest end: -2 gives 1, and 9 gives 1.4 like 5.
    /// </summary>
    public static float UpgradeFactor(int upgrade) => 1f + DamagePerUpgrade * Math.Clamp(upgrade, 0, MaxUpgrade);

    public static bool CanImprove(WeaponInstance? roll) => roll is { Upgrade: < MaxUpgrade };

    /// <summary>One step by the run's smith; false for a weapon that cannot get better.</summary>
    public static bool Improve(WeaponInstance? roll)
    {
        if (roll is null || !CanImprove(roll))
            return false;

        // A negative upgrade counts as none, so the first step always leads to 1.
        roll.Upgrade = Math.Max(0, roll.Upgrade) + 1;
        roll.Invalidate();
        return true;
    }

    /// <summary>A stronger weapon costs more energy, but the cost grows more slowly than the damage.</summary>
    public static float EnergyPowerFactor(float power) => MathF.Pow(MathF.Max(1f, power), EnergyExponent);

    /// <summary>
    /// Null for an option that is unknown or does not fit, which lets Resolve fall back on the
    /// rolled one.
    /// </summary>
    public static string? FixedOptionOf(WeaponDef weapon) =>
        ContentDB.WeaponOptions.TryGet(weapon.FixedOption, out var option) && option.Fits(weapon) ? weapon.FixedOption : null;

    /// <summary>Whether the affix changes the weapon's own numbers rather than its bearer's stats.</summary>
    public static bool FoldsIntoWeapon(AffixDef affix, WeaponDef weapon) =>
        affix.Stat is StatType.Damage or StatType.AttackSpeed or StatType.CritChance or StatType.ProjectileSpeed or StatType.Knockback
            or StatType.AreaSize or StatType.StatusChance or StatType.StatusPower or StatType.EnergyCostReduction
        || (weapon.Element != Element.Physical && affix.Stat == StatRules.ElementStat(weapon.Element));

    /// <summary>A new definition with the whole roll applied; none for a weapon that no longer exists.</summary>
    public static WeaponDef? Resolve(WeaponInstance? roll)
    {
        if (roll is null || !ContentDB.Weapons.TryGet(roll.DefId, out var row))
            return null;

        // All that follows multiplies in place; done on the row itself, it would pile up with each
        // call.
        var weapon = row.Clone();
        (weapon.Instance, weapon.BaseDef, weapon.OptionKey) = (roll, row, null);
        // A roll can raise the rarity of the row but never lower it.
        weapon.Rarity = roll.Rarity > row.Rarity ? roll.Rarity : row.Rarity;

        // Only the rise above the row's own rarity counts: a Rare row rolled as Epic gets 1.3 /
        // 1.18, about 1.10.
        float rarityFactor = row.IsExclusive ? 1f : RarityDamage(weapon.Rarity) / RarityDamage(row.Rarity);
        weapon.Damage *= row.IsExclusive
            ? RiftTuning.WeaponScale(roll.ItemLevel)
            : rarityFactor * (1f + ItemLevelBonus(row, roll.ItemLevel));
        foreach (var (affixId, value) in roll.Affixes)
        {
            if (ContentDB.Affixes.TryGet(affixId, out var affix) && FoldsIntoWeapon(affix, weapon))
                Fold(weapon, affix, value);
        }

        // Comes after the affixes, so the option's minimums are compared with values that the
        // affixes have already changed.
        if (ContentDB.WeaponOptions.TryGet(FixedOptionOf(row) ?? roll.OptionKey, out var option))
            ApplyOption(weapon, option);
        weapon.Damage *= UpgradeFactor(roll.Upgrade);
        // Only rarity and upgrades raise the cost. A Common row rolled as Rare with 5 upgrades has
        // 1.18 × 1.4 = 1.652 times the damage from these, but costs about 1.53 times the energy.
        weapon.EnergyCost *= EnergyPowerFactor(rarityFactor * UpgradeFactor(roll.Upgrade));
        return weapon;
    }

    private static float RarityDamage(Rarity rarity) => MetaTuning.RarityFactor(MetaTuning.WeaponRarityDamage, rarity);

    /// <summary>Counted from the first item level of the act in which the weapon begins to drop.</summary>
    private static float ItemLevelBonus(WeaponDef row, int itemLevel) =>
        Math.Clamp(DamagePerItemLevel * (itemLevel - 1 - ItemLevelsPerAct * (Math.Max(1, row.MinAct) - 1)), 0f, MaxItemLevelBonus);

    private static void Fold(WeaponDef weapon, AffixDef affix, float value)
    {
        float factor = 1f + value;
        switch (affix.Stat)
        {
            case StatType.AttackSpeed:         weapon.AttacksPerSecond *= factor; break;
            // Added as it is, without the limit of 1 that the status chance has.
            case StatType.CritChance:          weapon.CritChance += value; break;
            case StatType.ProjectileSpeed:     weapon.ProjectileSpeed *= factor; break;
            case StatType.Knockback:           weapon.Knockback *= factor; break;
            case StatType.StatusChance:        weapon.StatusChance = Maths.Clamp01(weapon.StatusChance + value); break;
            case StatType.EnergyCostReduction: weapon.EnergyCost *= 1f - Math.Clamp(value, 0f, MaxEnergySaving); break;
            case StatType.AreaSize:
                weapon.Range *= factor;
                weapon.AoeRadius *= factor;
                break;
            case StatType.StatusPower:
                // Without a power of its own the weapon starts from the default of its status,
                // since a factor on zero would do nothing.
                weapon.StatusPower = (weapon.StatusPower > 0f ? weapon.StatusPower : StatusRules.DefaultPower(weapon.Status)) * factor;
                break;
            // Takes Damage and the stat of the weapon's own element. A stat newly accepted by
            // FoldsIntoWeapon also ends here unless it gets its own case.
            default:
                weapon.Damage *= factor;
                break;
        }
    }

    private static void ApplyOption(WeaponDef weapon, WeaponOptionDef option)
    {
        weapon.OptionKey = option.Id;
        weapon.Damage *= option.DamageMult;
        weapon.AttacksPerSecond *= option.RateMult;
        weapon.Knockback *= option.KnockbackMult;
        weapon.Range *= option.RangeMult;

        // A thrust or a straight shot stays one: only real arcs and real fans widen.
        if (!Maths.NearlyEqual(option.ArcMult, 1f) && weapon.Arc > 5f)
            weapon.Arc = MathF.Min(weapon.Arc * option.ArcMult, MaxArcDegrees);
        // A count of 0 is taken as one shot, so 2 more make 3.
        if (option.AddProjectiles > 0)
            weapon.ProjectileCount = Math.Max(1, weapon.ProjectileCount) + option.AddProjectiles;

        weapon.Pierce += option.AddPierce;
        weapon.Bounce += option.AddBounce;
        weapon.CanDeflect |= option.GrantDeflect;
        weapon.EndsAtFirstHit |= option.EndsAtFirstHit;
        // The minimum gives a radius even to a weapon that had none to multiply.
        weapon.AoeRadius = MathF.Max(weapon.AoeRadius * option.AoeMult, option.MinAoe);
        // From here on the larger value wins instead of the sum, so an option never weakens what
        // the weapon already has.
        weapon.Homing = MathF.Max(weapon.Homing, option.MinHoming);
        weapon.ShockwaveRadius = MathF.Max(weapon.ShockwaveRadius, option.ShockwaveRadius);
        weapon.WaveDamage = MathF.Max(weapon.WaveDamage, option.WaveDamage);
        weapon.SplitCount = Math.Max(weapon.SplitCount, option.SplitCount);
        weapon.ChainCount = Math.Max(weapon.ChainCount, option.ChainCount);
        // HeroMods later passes this on to the hero as a flat stat.
        weapon.Lifesteal = MathF.Max(weapon.Lifesteal, option.Lifesteal);
    }
}
