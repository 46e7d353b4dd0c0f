/*
 * Builds the rolled part of a weapon from its base definition. Create settles the rarity first,
 * because the affixes and the chance of an option both depend on it, then rolls the affixes that
 * AffixFits lets through, and last takes the base's fixed option or perhaps rolls one. The draws
 * come from one generator, so their order decides what a given seed yields.
 */
using System.Diagnostics.CodeAnalysis;
using Veyldrift.Combat;
using Veyldrift.Meta;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Data;

// What is rolled on a new weapon.
public static partial class WeaponRolls
{
    /// <summary>Only rift weapons are Mythic.</summary>
    [return: NotNullIfNotNull(nameof(weapon))]
    public static WeaponInstance? Create(WeaponDef? weapon, Rarity rarity, int itemLevel, Rng? rng, float extraOptionChance = 0f)
    {
        if (weapon is null)
            return null;

        rng ??= Rng.Shared;
        // The result is never below the base's own rarity, and only a Mythic base stays Mythic: a
        // Common roll on an Epic base gives Epic, a Mythic roll on a Rare base gives Legendary.
        rarity = LootRoller.Max(rarity, weapon.Rarity);
        var roll = new WeaponInstance
        {
            DefId = weapon.Base.Id,
            Rarity = rarity > Rarity.Legendary && weapon.Rarity < Rarity.Mythic ? Rarity.Legendary : rarity,
            ItemLevel = Math.Max(1, itemLevel),
        };
        AffixRoller.RollWeapon(roll.Affixes, roll.Rarity, roll.ItemLevel, affix => AffixFits(affix, weapon), rng);

        float optionChance = MetaTuning.RarityFactor(MetaTuning.WeaponOptionChance, roll.Rarity);
        roll.OptionKey = FixedOptionOf(weapon);
        // A fixed option skips this draw. A rarity whose own chance is 0 gets no option, however
        // large the extra; otherwise 0.3 with an extra 0.9 makes 1.2, clamped to 1.
        if (roll.OptionKey is null && optionChance > 0f && rng.Chance(Maths.Clamp01(optionChance + extraOptionChance)))
            roll.OptionKey = RollOption(weapon, rng);
        return roll;
    }

    /// <summary>Whether the weapon can make anything of the affix.</summary>
    private static bool AffixFits(AffixDef affix, WeaponDef weapon) => affix.Stat switch
    {
        StatType.MaxHealth or StatType.MaxShield or StatType.MaxEnergy => false,
        StatType.ProjectileSpeed => weapon.Attack is AttackKind.Shoot or AttackKind.Charge or AttackKind.Boomerang,
        StatType.Knockback => weapon.Attack != AttackKind.Beam && weapon.Knockback > 0f,
        StatType.AttackSpeed => !weapon.IsHeldUpByFlight,
        StatType.AreaSize => weapon.IsMelee,
        StatType.StatusChance => InflictsStatus(weapon),
        StatType.StatusPower => InflictsStatus(weapon) && StatusRules.DefaultPower(weapon.Status) > 0f,
        StatType.EnergyCostReduction => weapon.EnergyCost > 0f,
        >= StatType.FireDamage and <= StatType.ArcaneDamage => affix.Stat == StatRules.ElementStat(weapon.Element),
        _ => true,
    };

    private static bool InflictsStatus(WeaponDef weapon) => weapon.Status != StatusType.None && weapon.StatusChance > 0f;

    /// <summary>
    /// Null when nothing is picked, and the weapon then stays without an option.
    /// </summary>
    private static string? RollOption(WeaponDef weapon, Rng rng)
    {
        var fitting = ContentDB.WeaponOptions.All.Where(option => option.Weight > 0f && option.Fits(weapon)).ToList();
        return rng.PickWeighted(fitting, static option => option.Weight)?.Id;
    }
}
