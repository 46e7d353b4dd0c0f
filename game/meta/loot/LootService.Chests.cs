/*
 * Pays out a chest: SpawnChestLoot goes through the seats and runs DropChest for each, which picks
 * gold, gear, weapons and extras by the tier's name. Gear contexts and the gold multiplier are
 * read from the acting hero, so the drops have to be rolled inside ForEachSeat. Boss and rift
 * chests have methods of their own, and mimic chests share DropMimicReward with slain mimics. One
 * generator feeds the whole payout, so moving or adding a draw changes what the later lines roll.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Meta;

// What the chests of each tier hold.
public sealed partial class LootService
{
    /// <summary>
    /// Raises the gold but not the number of coins: a roll of 40 becomes 60 before GoldMultiplier
    /// is applied.
    /// </summary>
    private const float RiftGoldFactor = 1.5f;
    private const float ReliquaryWeaponChance = 0.4f;

    public SceneObject? SpawnChest(Vector2 position, string? tier, string? guise = null, string? nameKey = null) =>
        LootChest.Create(this, position, tier, guise: guise, nameKey: nameKey).SceneObject;

    /// <summary>Each hero gets a payout of their own.</summary>
    internal void SpawnChestLoot(LootChest chest)
    {
        var position = chest.LootOrigin;
        ForEachSeat(() => DropChest(position, chest.Tier, chest.Boss, MetaRefs.LootRng));
    }

    private void DropChest(Vector2 position, string tier, BossDef? boss, Rng rng)
    {
        switch (tier)
        {
            case ChestTiers.Iron:
                DropChestGold(position, (15, 30), (4, 7), rng);
                DropGear(position, GearContext(Rarity.Uncommon));
                if (rng.Chance(0.8f))
                    DropWeapon(position, Rarity.Uncommon, rng);
                if (rng.Chance(0.4f))
                    DropPotion(position, rng);
                if (rng.Chance(0.3f))
                    DropEnergy(position, rng);
                if (rng.Chance(0.15f))
                    DropKey(position);
                break;

            case ChestTiers.Gold:
                DropChestGold(position, (25, 50), (6, 10), rng);
                DropGear(position, GearContext(Rarity.Rare, elite: true));
                DropWeapon(position, Rarity.Rare, rng);
                if (rng.Chance(0.5f))
                    DropPotion(position, rng);
                break;

            case ChestTiers.Boss:
                DropBossChest(position, boss, rng);
                break;

            case ChestTiers.Mimic:
                DropChestGold(position, (20, 40), (5, 8), rng);
                DropMimicReward(position, rng);
                break;

            case ChestTiers.Rift:
                DropChestGold(position, (25, 50), (8, 12), rng, RiftGoldFactor);
                DropReliquary(position, rng);
                break;

            // A tier name without a case above ends up here, so an unknown string still pays out,
            // with the smallest gold range.
            default:
                DropChestGold(position, (8, 15), (3, 5), rng);
                if (rng.Chance(0.55f))
                    DropWeapon(position, Rarity.Common, rng);
                if (rng.Chance(0.5f))
                    DropPotion(position, rng);
                if (rng.Chance(0.25f))
                    DropEnergy(position, rng);
                if (rng.Chance(0.3f))
                    DropGear(position, GearContext(Rarity.Common));
                if (rng.Chance(0.08f))
                    DropKey(position);
                break;
        }
    }

    private void DropChestGold(Vector2 position, (int Min, int Max) gold, (int Min, int Max) coins, Rng rng, float factor = 1f)
    {
        // The + 1 lets the upper bound itself be drawn. A roll of 20 on floor 5, with no gold find
        // and a factor of 1, gives 20 * 1.4 = 28 gold. The coin count is drawn after the amount
        // and doesn't change it.
        int amount = Maths.RoundToInt(rng.Range(gold.Min, gold.Max + 1) * factor * GoldMultiplier());
        DropCoins(position, amount, rng.Range(coins.Min, coins.Max + 1));
    }

    private void DropBossChest(Vector2 position, BossDef? boss, Rng rng)
    {
        // Sets the floor for the first piece: Rare without a boss, otherwise the boss's guaranteed
        // rarity, lowered to Legendary if it lies above that.
        var promised = boss is null ? Rarity.Rare : (Rarity)Math.Min((int)boss.GuaranteedDrop, (int)Rarity.Legendary);
        DropGear(position, GearContext(promised, elite: true, fromBoss: true, boss?.Id));
        // Draws 1 or 2, so a boss chest rolls two or three pieces of gear in all.
        int more = rng.Range(1, 3);
        for (int i = 0; i < more; i++)
            DropGear(position, GearContext(Rarity.Uncommon, elite: true, fromBoss: true, boss?.Id));
        DropWeapon(position, Rarity.Rare, rng);
        DropPotion(position, rng);
    }

    private void DropReliquary(Vector2 position, Rng rng)
    {
        // Outside a rift the first rift biome in the content stands in, so exclusive gear can
        // still be rolled. If the content has no rift either, the id is null and the weapon below
        // is an ordinary one.
        var rift = RiftInside() ?? ContentDB.Biomes.All.FirstOrDefault(static biome => biome.IsRift);
        if (LootRoller.RollExclusiveGear(rift?.Id, GearContext(Rarity.Mythic, elite: true)) is { } relic)
            SpawnGear(position, relic, burst: true);
        else
            DropGear(position, GearContext(Rarity.Epic, elite: true));

        // The null check comes first, so no chance is drawn without a rift. A failed chance and an
        // exclusive roll that finds nothing both end in null, and then in a weapon of at least
        // Epic.
        var weapon = rift is not null && rng.Chance(ReliquaryWeaponChance)
            ? WeaponRolls.RollExclusive(rift.Id, CurrentItemLevel(), rng, RiftWeaponId(rift.Id, reliquary: true))
            : null;
        if (weapon is not null)
            DropWeaponInstance(position, weapon, burst: true);
        else
            DropWeapon(position, Rarity.Epic, rng);
        DropPotion(position, rng);
    }
}
