/*
 * Opens a chest by id and pays its contents: gear first, then gold and shards. OpenChest guards
 * the opening for callers, while TryGrant reaches OpenChestInto directly for chest rewards. Both
 * paths fill a list with what the player got, and end in a counter, an event and a tracking call.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Meta;

// Chests that are opened in the town, out of a menu.
public sealed partial class RewardService
{
    private const string UsualChestReason = "chest";
    private const int MostItems = 10;

    public List<RewardDef> OpenChest(string? chestId, string? reason)
    {
        List<RewardDef> granted = [];
        MetaRefs.Guard.Safe(
            () => OpenChestInto(granted, chestId, string.IsNullOrEmpty(reason) ? UsualChestReason : reason), $"the opening of chest '{chestId}'");
        // Runs whether or not the opening came to its end, since pieces stored before a failure
        // are already in the bag and in the list.
        Profile.MarkDirty();
        return granted;
    }

    private static void OpenChestInto(List<RewardDef> granted, string? chestId, string reason)
    {
        var chest = ContentDB.Chests.TryGet(chestId, out var known) ? known : UnknownChest(chestId);
        int count = Math.Clamp(chest.Items, 0, MostItems);
        for (int i = 0; i < count; i++)
        {
            // The guaranteed rarity holds for the first piece alone. A boss chest of three rolls
            // one piece from Rare upwards and two from Common upwards.
            if (Store(RollItem(chest.Odds, i == 0 ? chest.GuaranteedMin : Rarity.Common), allowOverflow: false) is { } piece)
                AddTo(granted, piece);
        }

        // Currency comes after the gear, so that shards from salvaged pieces and the chest's own
        // shards end up in one entry of the list.
        GrantCurrency(granted, RewardDef.Gold(Roll(chest.Gold)), reason);
        GrantCurrency(granted, RewardDef.Shards(Roll(chest.Shards)), reason);
        Profile.Data.AddCounter("chests_opened", 1);
        EventBus.Publish(new ChestOpenedEvent(string.IsNullOrEmpty(chestId) ? ChestTiers.Wood : chestId, Vector2.Zero, Party.Acting.Hero));
        MetaRefs.Track("chest_opened", ("chest", chestId), ("items", count), ("reason", reason));
    }

    /// <summary>A chest that the content does not know has no odds of its own, and rolls like a drop.</summary>
    private static ChestDef UnknownChest(string? id) => id switch
    {
        ChestTiers.Boss => NewChest(3, Rarity.Rare,     (300, 500), (20, 40)),
        ChestTiers.Gold => NewChest(2, Rarity.Rare,     (150, 300), (10, 20)),
        ChestTiers.Iron => NewChest(1, Rarity.Uncommon, (80, 160),  (5, 10)),
        _               => NewChest(1, Rarity.Common,   (40, 90),   (2, 5)),
    };

    /// <summary>
    /// The empty odds are what sends RollItem to the rarity roll of ordinary drops.
    /// </summary>
    private static ChestDef NewChest(int items, Rarity least, (int, int) gold, (int, int) shards) =>
        new() { Items = items, GuaranteedMin = least, Gold = gold, Shards = shards, Odds = [] };

    private static ItemInstance? RollItem(IReadOnlyList<float> odds, Rarity least)
    {
        int act = LootRoller.ProfileAct();
        var rarity = odds.Count > 0
            ? LootRoller.RollFromOdds(odds, least, Rng.Shared)
            : LootRoller.RollRarity(Rng.Shared, act, magicFind: 0f, least, gloomTier: 0);
        var ceiling = MetaTuning.RollCeiling(act);
        string classId = MetaRefs.BagClassId;
        // The act's ceiling is applied after the roll and wins over the guarantee: a roll of Rare
        // under a ceiling of Uncommon gives Uncommon.
        return LootRoller.RollGearOfRarity(classId, LootRoller.ProfileItemLevel(classId), rarity < ceiling ? rarity : ceiling, Rng.Shared);
    }

    private static void GrantCurrency(List<RewardDef> granted, RewardDef reward, string reason)
    {
        // A roll of zero leaves no entry in the list and does not touch the profile.
        if (reward.Amount < 1)
            return;

        Profile.Add(reward.Currency, reward.Amount, reason);
        AddTo(granted, reward);
    }

    /// <summary>The two ends may be the wrong way round.</summary>
    private static int Roll((int Min, int Max) range)
    {
        // A range of (20, 10) is read as 10 to 20, and the + 1 below lets 20 itself come up. A
        // negative lower end counts as 0, and a range with nothing above 0 gives 0 without a roll.
        int most = Math.Max(range.Min, range.Max);
        int least = Math.Max(0, Math.Min(range.Min, range.Max));
        return most < 1 ? 0 : Rng.Shared.Range(least, most + 1);
    }
}
