/*
 * Checks that each rift biome is complete and that its exclusive gear keeps the rules of drops,
 * rarity and ids. CheckRifts goes through the rift biomes first, then through all items and
 * weapons, since ordinary gear has rules here too. Failures are added to the shared m_Errors and
 * checking goes on, so one row can yield several errors.
 */
namespace Veyldrift.Data;

internal sealed partial class ContentCheck
{
    private void CheckRifts()
    {
        foreach (var rift in ContentDB.Biomes.All.Where(biome => biome.IsRift))
            CheckRift(rift);
        Each(ContentDB.Items, CheckRiftItem);
        Each(ContentDB.Weapons, CheckRiftWeapon);
    }

    private void CheckRift(BiomeDef rift)
    {
        string name = $"rift biome {rift.Id}";
        Require(rift.Act == 0, $"{name} has Act {rift.Act} (must be 0, or an act could pick it as its regular biome)");
        foreach (string id in rift.EnemyIds)
        {
            // An unknown id is passed over here because CheckBiome already reports it.
            if (ContentDB.Enemies.TryGet(id, out var enemy))
                Require(enemy.RiftScaled, $"{name}: enemy {id} is not RiftScaled (it would skip the act band)");
        }

        Require(!string.IsNullOrEmpty(rift.MiniBossId), $"{name} has no MiniBossId (its guardian)");
        if (ContentDB.Bosses.TryGet(rift.MiniBossId, out var guardian))
        {
            // The link must hold both ways: the biome names the guardian, and the guardian's
            // BiomeId names the biome.
            Require(RiftTuning.IsRiftGuardian(guardian) && guardian.BiomeId == rift.Id,
                $"{name}: guardian {guardian.Id} must be a non-secret mini-boss of this biome");
        }

        Require(ContentDB.Items.All.Any(item => item.ExclusiveTo == rift.Id), $"{name} has no exclusive gear");
        // A Lifeline rift may do without a weapon of its own, but not without an item.
        Require(rift.Lifeline || ContentDB.Weapons.All.Any(weapon => weapon.ExclusiveTo == rift.Id), $"{name} has no exclusive weapon");
    }

    private void CheckRiftItem(ItemDef item)
    {
        bool hasRiftEffect = EffectKeys.IsOfRifts(item.UniqueKey);
        // Runs before the early return, so that a Mythic item without a rift is caught as well.
        CheckMythic(item, item.Rarity, item.ExclusiveTo);
        if (!item.IsExclusive)
        {
            Require(!hasRiftEffect, $"item {item.Id} carries the rift unique {item.UniqueKey} but is not a rift exclusive");
            return;
        }

        string name = $"rift item {item.Id}";
        Require(item.FixedRarity, $"{name} has no FixedRarity");
        CheckCanDrop(name, item.DropWeight, item.ExclusiveTo);
        Require(hasRiftEffect, $"{name}: UniqueKey '{item.UniqueKey}' is no effect of the rifts");
        CheckExclusiveId(name, item.Id);
    }

    private void CheckRiftWeapon(WeaponDef weapon)
    {
        CheckMythic(weapon, weapon.Rarity, weapon.ExclusiveTo);
        // Checked for ordinary weapons too: a fixed option is optional for them, but one that is
        // named must exist and fit.
        Need(weapon, ContentDB.WeaponOptions, weapon.FixedOption);
        if (ContentDB.WeaponOptions.TryGet(weapon.FixedOption, out var option))
            Require(option.Fits(weapon), $"weapon {weapon.Id}: fixed option {option.Id} does not fit it");
        if (!weapon.IsExclusive)
            return;

        string name = $"rift weapon {weapon.Id}";
        Require(!string.IsNullOrEmpty(weapon.FixedOption), $"{name} has no FixedOption");
        CheckCanDrop(name, weapon.DropWeight, weapon.ExclusiveTo);
        CheckExclusiveId(name, weapon.Id);
    }

    /// <summary>
    /// Compares two yes-or-no answers, so it fails when just one is true: a Mythic row without a
    /// rift, or a Legendary one with a rift.
    /// </summary>
    private void CheckMythic(Def row, Rarity rarity, string? rift) =>
        Require((rarity == Rarity.Mythic) == !string.IsNullOrEmpty(rift),
            $"{row.Prefix} {row.Id}: rarity {rarity} with ExclusiveTo '{rift}' (Mythic and rift-exclusive go together)");

    /// <summary>
    /// Exclusive gear needs a weight above 0, the reverse of a secret relic, whose weight must be
    /// 0.
    /// </summary>
    private void CheckCanDrop(string name, float weight, string? rift)
    {
        Require(weight > 0f, $"{name}: DropWeight {weight} (its rift pool weighs by it: it would never drop)");
        Require(RiftTuning.IsRiftBiome(rift), $"{name}: ExclusiveTo '{rift}' is not a rift biome");
    }

    /// <summary>Other code picks or deletes gear by the shape of its id.</summary>
    private void CheckExclusiveId(string name, string id)
    {
        Require(!id.Contains("mimic"), $"{name}: the id contains 'mimic' (the mimic hoard would pick it)");
        Require(!id.StartsWith("it_w_", StringComparison.Ordinal) && !id.EndsWith("_weapon", StringComparison.Ordinal),
            $"{name}: 'it_w_*' / '*_weapon' ids are deleted by the save migration");
        // The prefix includes the underscore: "auriel_ring" clashes with the boss "auriel", but
        // "aurielle_ring" does not. Without this rule, a rift item could count as a secret boss's
        // relic in CheckSecretMini.
        foreach (var boss in ContentDB.Bosses.All.Where(boss => HasBossPrefix(id, boss.Id)))
            m_Errors.Add($"{name}: the id starts with the boss id '{boss.Id}_' (boss-linked loot)");
    }
}
