/*
 * Chooses a base item for a gear drop and turns it into an instance through CreateItem. RollGear
 * tries a boss-linked item, a set piece, a unique, an ordinary piece and at last any non-set piece
 * under the act's ceiling; the first hit wins. RollGearOfRarity starts from a rarity it is given,
 * RollExclusiveGear from a rift biome. Sets, uniques and ordinary pieces are found by Pick, which
 * draws a slot and then an item in it. One generator serves a whole roll, so adding, removing or
 * moving a draw changes what a seed gives from there on.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Meta;

// Which piece of gear drops.
public static partial class LootRoller
{
    private const float BossLinkedChance = 0.2f;
    private const float BossSetChance = 0.15f;
    private const float SetChance = 0.06f;
    /// <summary>
    /// A share of Legendary rolls, not of all drops: it is asked only once the rarity has come out
    /// as Legendary.
    /// </summary>
    private const float UniqueChance = 0.65f;

    /// <summary>None only when nothing in the table fits.</summary>
    public static ItemInstance? RollGear(in LootContext context, int gloomTier)
    {
        var rng = context.Rng ?? Rng.Shared;
        int act = Math.Clamp(context.Act, 1, MetaTuning.GearRarityWeights.Length);
        int itemLevel = Math.Max(1, context.ItemLevel);
        string? classId = context.ClassId;
        var rarity = RollRarity(rng, act, context.MagicFind, context.MinRarity, gloomTier);
        var ceiling = MetaTuning.RollCeiling(act);

        // The chance is drawn only for a boss with an id. A hit that finds no item for the class
        // falls through to the steps below.
        if (context.FromBoss && !string.IsNullOrEmpty(context.BossId) && rng.Chance(BossLinkedChance)
            && PickBossLinked(context.BossId, classId, rng) is { } linked)
            return CreateItem(linked, Max(rarity, linked.Rarity), itemLevel, rng);

        ItemDef? picked = null;
        if (SetsUnlocked(context, gloomTier) && rng.Chance(context.FromBoss ? BossSetChance : SetChance))
            picked = PickSetPiece(itemLevel, ceiling, classId, rng);
        // A unique must suit the item level here. If none does, the Legendary roll is kept and
        // goes on to the ordinary pieces.
        if (picked is null && rarity == Rarity.Legendary && rng.Chance(UniqueChance)
            && Pick(item => IsUnique(item) && item.MinItemLevel <= itemLevel && item.Rarity < Rarity.Mythic, classId, rng) is { } unique)
            return CreateItem(unique, Rarity.Legendary, itemLevel, rng);

        // The last resort ignores the level that an item asks for; CreateItem then raises the
        // instance to that level.
        picked ??= PickOrdinary(rarity, itemLevel, classId, rng)
            ?? Pick(item => !item.IsSet && item.Rarity <= ceiling, classId, rng);
        return picked is null ? null : CreateItem(picked, Max(rarity, picked.Rarity), itemLevel, rng);
    }

    /// <summary>For chests and rewards, which promise a rarity. It never gives pieces of sets.</summary>
    public static ItemInstance? RollGearOfRarity(string? classId, int itemLevel, Rarity rarity, Rng? rng)
    {
        rng ??= Rng.Shared;
        itemLevel = Math.Max(1, itemLevel);
        // Capped before the comparison below, so a request for Mythic counts as Legendary and can
        // give a unique.
        rarity = Min(rarity, Rarity.Legendary);

        ItemDef? picked = null;
        // No level is checked: a unique that needs level 20, rolled at level 5, comes out at level
        // 20.
        if (rarity == Rarity.Legendary && rng.Chance(UniqueChance))
            picked = Pick(item => IsUnique(item) && item.Rarity == Rarity.Legendary, classId, rng);
        picked ??= PickOrdinary(rarity, itemLevel, classId, rng);
        return picked is null ? null : CreateItem(picked, Max(rarity, picked.Rarity), itemLevel, rng);
    }

    /// <summary>A relic of the rift, for whatever class.</summary>
    public static ItemInstance? RollExclusiveGear(string? riftBiomeId, in LootContext context)
    {
        var rng = context.Rng ?? Rng.Shared;
        var relics = ContentDB.Items.All.Where(item => item.IsExclusive && item.ExclusiveTo == riftBiomeId).ToList();
        var relic = rng.PickWeighted(relics, static item => ExclusiveWeight(item.Id, item.DropWeight));
        return relic is null ? null : CreateItem(relic, relic.Rarity, context.ItemLevel, rng);
    }

    /// <summary>"old_gullet_hide" belongs to the boss "old_gullet".</summary>
    public static bool IsBossLinked(ItemDef item, string? bossId) =>
        !string.IsNullOrEmpty(bossId) && item.Id.StartsWith(bossId + "_", StringComparison.Ordinal);

    internal static bool FitsClass(ItemDef item, string? classId) =>
        string.IsNullOrEmpty(classId) || string.IsNullOrEmpty(item.ClassId) || item.ClassId == classId;

    /// <summary>
    /// Unlike Pick, this lets in items with a drop weight of 0; ItemWeight gives them a tiny
    /// weight, so they can still be drawn.
    /// </summary>
    private static ItemDef? PickBossLinked(string bossId, string? classId, Rng rng)
    {
        var relics = ContentDB.Items.All
            .Where(item => IsBossLinked(item, bossId) && !item.IsExclusive && FitsClass(item, classId)).ToList();
        return rng.PickWeighted(relics, ItemWeight);
    }

    private static ItemDef? PickSetPiece(int itemLevel, Rarity ceiling, string? classId, Rng rng) => Pick(
        item => item.IsSet && item.MinItemLevel <= itemLevel && (!item.FixedRarity || item.Rarity <= ceiling), classId, rng);

    /// <summary>When nothing is made for so low a level, the plainer items drop all the same.</summary>
    private static ItemDef? PickOrdinary(Rarity rarity, int itemLevel, string? classId, Rng rng) =>
        Pick(item => !item.IsSet && item.MinItemLevel <= itemLevel && item.Rarity < Rarity.Mythic
            && (item.FixedRarity ? item.Rarity == rarity : item.Rarity <= rarity), classId, rng)
        ?? Pick(item => !item.IsSet && !item.FixedRarity && item.Rarity <= rarity, classId, rng);

    /// <summary>First a slot, then an item of it, so that a slot with many items drops no more often than one with few.</summary>
    private static ItemDef? Pick(Func<ItemDef, bool> fits, string? classId, Rng rng)
    {
        var items = ContentDB.Items.All
            .Where(item => item.DropWeight > 0f && !item.IsExclusive && FitsClass(item, classId) && fits(item)).ToList();
        // Only slots with a fitting item take part, so the second draw cannot come up empty. With
        // equal slot weights, a slot of nine items and a slot of one each get half the drops.
        var slots = GearSlots.Equipment.Where(slot => items.Exists(item => item.Slot == slot)).ToList();
        // Returns before any draw, so a failed search leaves the generator where it was.
        if (slots.Count == 0)
            return null;

        var slot = rng.PickWeighted(slots, static slot => MetaTuning.SlotWeights[(int)slot]);
        return rng.PickWeighted(items.FindAll(item => item.Slot == slot), ItemWeight);
    }

    private static bool IsUnique(ItemDef item) => !item.IsSet && !string.IsNullOrEmpty(item.UniqueKey);

    private static float ItemWeight(ItemDef item) => MathF.Max(item.DropWeight, LeastWeight);
}
