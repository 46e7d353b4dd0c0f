/*
 * Upgrades and salvages items that lie in the profile's bags. TryUpgrade checks ownership and both
 * balances, spends gold and shards, then rolls; each failure raises a counter kept under the
 * item's uid, which lifts the next chance until a success removes it. Salvage guards the player's
 * request, while Remove and Pay do the work without those guards and leave it to their callers to
 * announce the change.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Meta;

// Upgrades and salvage.
public sealed partial class InventoryService
{
    /// <summary>
    /// Added once per counted failure: with a base chance of 0.40, two failures give 0.40 + 0.15 ×
    /// 2 = 0.70. The sum is clamped to 0..1.
    /// </summary>
    private const float ChancePerFailure = 0.15f;
    private const string ShardIcon = "ui.icon_shard";

    public CurrencyCost UpgradeCost(ItemInstance? item, out int shardCost)
    {
        shardCost = ItemMath.UpgradeShards(item);
        return CurrencyCost.Gold(ItemMath.UpgradeGold(item));
    }

    public float UpgradeSuccessChance(ItemInstance? item)
    {
        if (item is null || !ItemMath.CanUpgrade(item))
            return 0f;

        // NewUid hands out uids from 1, so an item with 0 has no failures to look up.
        long failures = item.Uid == 0 ? 0 : Profile.Data.Counter(ItemMath.PityKey(item.Uid));
        return Maths.Clamp01(ItemMath.BaseUpgradeChance(item.Upgrade) + ChancePerFailure * failures);
    }

    /// <summary>
    /// Returns true once an attempt has been paid for, even if the roll fails; only success tells
    /// the outcome.
    /// </summary>
    public bool TryUpgrade(ItemInstance? item, out bool success)
    {
        success = false;
        if (!Owns(item) || !ItemMath.CanUpgrade(item))
        {
            Cue.UiSound("sfx.ui_error");
            return false;
        }

        int gold = UpgradeCost(item, out int shards).Amount;
        string goldId = CurrencyIds.Of(CurrencyType.Gold), shardsId = CurrencyIds.Of(CurrencyType.Shards);
        // Both balances are checked before either is spent, so a lack of shards cannot cost the
        // gold.
        if (!Profile.CanAfford(goldId, gold) || !Profile.CanAfford(shardsId, shards))
        {
            Cue.Tell(Loc.T("msg.meta.not_enough_materials"), Art.TrySprite(ShardIcon), MetaColors.Bad);
            Cue.UiSound("sfx.ui_error");
            return false;
        }

        float chance = UpgradeSuccessChance(item);
        Profile.TrySpend(goldId, gold, "upgrade");
        Profile.TrySpend(shardsId, shards, "upgrade");
        // A full chance succeeds without drawing a random number.
        success = chance >= 1f || SharedRandom.Value < chance;
        if (success)
        {
            item.Upgrade++;
            Profile.Data.Counters.Remove(ItemMath.PityKey(item.Uid));
        }
        else
        {
            Profile.Data.AddCounter(ItemMath.PityKey(item.Uid), 1);
        }

        item.IsNew = false;
        Cue.UiSound(success ? "sfx.ui_upgrade" : "sfx.ui_upgrade_fail");
        EventBus.Publish(new ItemUpgradedEvent(item.Uid, item.Upgrade, success));
        MetaRefs.Track("item_upgrade", ("item", item.DefId), ("level", item.Upgrade), ("success", success));
        AnnounceChange();
        return true;
    }

    public int SalvageValue(ItemInstance? item) => ItemMath.SalvageValue(item);

    public int Salvage(ItemInstance? item)
    {
        if (!Owns(item) || item.Locked || IsEquippedByAnyone(item.Uid))
        {
            Cue.UiSound("sfx.ui_error");
            return 0;
        }

        int shards = Remove(item, "salvage");
        Cue.UiSound("sfx.ui_salvage");
        AnnounceChange();
        return shards;
    }

    /// <summary>Turns an item of some bag into shards, and returns how many.</summary>
    private static int Remove(ItemInstance item, string reason)
    {
        int shards = ItemMath.SalvageValue(item);
        Profile.GiveAway(item, shards);
        // The failure counter goes with the item, or it would stay in the save under a uid that is
        // gone.
        Profile.Data.Counters.Remove(ItemMath.PityKey(item.Uid));
        Pay(item, shards, reason);
        return shards;
    }

    /// <summary>
    /// Apart from Remove because AddFor also pays for a find that never entered a bag.
    /// </summary>
    private static void Pay(ItemInstance item, int shards, string reason)
    {
        Profile.Add(CurrencyType.Shards, shards, reason);
        EventBus.Publish(new ItemSalvagedEvent(item.Uid, shards));
    }
}
