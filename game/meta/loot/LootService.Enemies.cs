/*
 * Rolls the loot of a slain enemy once per seat, in DropKill: gold, energy, heart, potion, key,
 * gear and, for mimics, an extra reward. The short Drop methods at the end each join a roll to its
 * spawn and serve the chests as well. Checks that short-circuit decide whether a draw is made at
 * all, so reordering a condition shifts the later results just as reordering the drops does. The
 * rounding remainder in m_OwedGold is the state that lasts from one kill to the next.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

// What a slain enemy leaves. The order of the draws is part of a run's seed.
public sealed partial class LootService
{
    private const int EliteGoldFactor = 3;
    private const float EnergyChance = 0.3f;
    private const float HeartChance = 0.012f;
    private const float EliteHeartChance = 0.1f;
    private const float ElitePotionFactor = 2f;
    private const float EliteKeyChance = 0.15f;
    private const float EliteGearChance = 0.45f;
    private const float MimicWeaponChance = 0.35f;
    private const float MimicOptionBonus = 0.25f;

    /// <summary>What rounding has kept from each of the two heroes so far: a few percent more would otherwise never make a coin.</summary>
    private readonly float[] m_OwedGold = new float[2];

    public void DropEnemyLoot(Vector2 position, EnemyDef? def, bool elite)
    {
        if (def is not null)
            ForEachSeat(() => DropKill(position, def, elite, MetaRefs.LootRng));
    }

    private void DropKill(Vector2 position, EnemyDef def, bool elite, Rng rng)
    {
        if (RollGold(def.Gold, rng) is { } gold)
        {
            // Slot 0 is the host's and slot 1 the friend's. The ref makes the assignment below
            // write back into the array.
            ref float owed = ref m_OwedGold[Party.Friend.IsActing ? 1 : 0];
            float due = gold * GoldMultiplier() * (elite ? EliteGoldFactor : 1) + owed;
            // Keeps the rounding error, which may be negative. With 3 gold and a multiplier of
            // 1.08, the first kill is due 3.24 and pays 3, the second 3.48 and pays 3, the third
            // 3.72 and pays 4, leaving -0.28.
            owed = due - Maths.RoundToInt(due);
            // A foe that carries gold pays at least 1, even if a poor gold find rounds the sum to
            // 0.
            int amount = Math.Max(1, Maths.RoundToInt(due));
            DropCoins(position, amount, coins: elite ? rng.Range(4, 7) : rng.Range(1, 4));
        }

        // An elite skips the draw, since its energy is certain.
        if (elite || rng.Chance(EnergyChance))
            DropEnergy(position, rng);

        // Scales hearts and potions by act. At 0.5 an elite's heart chance falls from 0.1 to 0.05.
        float healing = MetaTuning.KillHealing(CurrentAct());
        if (rng.Chance((elite ? EliteHeartChance : HeartChance) * healing))
            SpawnCurrency(PickupKind.Health, 0, null, position, burst: true);
        if (rng.Chance(healing * (elite ? ElitePotionFactor : 1f) * def.PotionDropChance))
            DropPotion(position, rng);
        if (elite && rng.Chance(EliteKeyChance))
            DropKey(position);

        float gearChance = elite ? EliteGearChance : def.GearDropChance;
        // A foe with no gear chance takes no draw here.
        if (gearChance > 0f && rng.Chance(gearChance))
            DropGear(position, GearContext(elite ? Rarity.Uncommon : Rarity.Common, elite));
        if (def.Archetype == EnemyArchetype.Mimic)
            DropMimicReward(position, rng);
    }

    /// <summary>None for a foe without gold, which takes no draw.</summary>
    private static int? RollGold((int Min, int Max) gold, Rng rng)
    {
        // Mends odd ranges: (5, 2) becomes 5 to 5, and (-3, 4) becomes 0 to 4. A range with
        // nothing above 0 gives null.
        int least = Math.Max(0, gold.Min);
        int most = Math.Max(least, gold.Max);
        return most > 0 ? rng.Range(least, most + 1) : null;
    }

    private void DropMimicReward(Vector2 position, Rng rng)
    {
        // The mimic's own weapon is tried first, and the chance is drawn only if there is one.
        // Otherwise an ordinary weapon is rolled. Both ways use a Rare floor and the same option
        // bonus.
        var weapon = LootRoller.MimicWeapon() is { } bite && rng.Chance(MimicWeaponChance)
            ? WeaponRolls.Create(
                bite, WeaponRolls.RollRarity(rng, CurrentAct(), HeroStat(StatType.MagicFind), Rarity.Rare, MetaRefs.GloomTier),
                CurrentItemLevel(), rng, MimicOptionBonus)
            : RollWeaponInstance(CurrentAct(), Rarity.Rare, rng, MimicOptionBonus);
        DropWeaponInstance(position, weapon, burst: true);
        DropGear(position, GearContext(Rarity.Rare, elite: true));
    }

    private void DropEnergy(Vector2 position, Rng rng) =>
        SpawnCurrency(PickupKind.Energy, RollEnergy(rng), null, position, burst: true);

    private void DropKey(Vector2 position) => SpawnCurrency(PickupKind.Key, 1, null, position, burst: true);

    private void DropPotion(Vector2 position, Rng rng) => SpawnPotion(position, RollPotion(rng), burst: true);

    private void DropGear(Vector2 position, in LootContext context) => SpawnGear(position, RollGear(context), burst: true);

    /// <summary>
    /// Passes on the exclusive roll as it is, without the Epic fallback that DropReliquary has.
    /// </summary>
    private void DropRelic(Vector2 position, string? riftBiomeId) =>
        SpawnGear(position, LootRoller.RollExclusiveGear(riftBiomeId, GearContext(Rarity.Mythic, elite: true)), burst: true);

    private void DropWeapon(Vector2 position, Rarity minRarity, Rng rng) =>
        DropWeaponInstance(position, RollWeaponInstance(CurrentAct(), minRarity, rng), burst: true);
}
