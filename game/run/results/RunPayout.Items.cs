using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Run;

public static partial class RunPayout
{
    /// <summary>
    /// Moves the items into the class's bag, or into that of the only class that can wear them, since in a party one may buy what is for the
    /// other. What no longer fits becomes shards, and the inventory says so.
    /// </summary>
    private static void GrantItems(List<ItemInstance> items, string classId)
    {
        foreach (var item in items)
        {
            // One with a uid was put on during the run, and is the player's to keep or to sell ever since.
            if (item is { Uid: 0 })
                RunRefs.Try(() => Grant(item, ItemMath.KeeperOf(item, classId)), $"Storing run item {item.DefId}");
        }
    }

    private static void Grant(ItemInstance item, string classId)
    {
        if (GameServices.Get<IInventoryService>() is { } inventory)
            inventory.AddFor(classId, item, allowOverflow: false);
        else
            GrantWithoutInventory(item, classId);
    }

    private static void GrantWithoutInventory(ItemInstance item, string classId)
    {
        var bag = Profile.Data.BagOf(classId);
        if (bag.Count >= Profile.Data.InventoryCapacity)
        {
            Profile.Add(CurrencyType.Shards, ItemMath.RefundValue(item), Reason);
            return;
        }

        item.Uid = Profile.Data.NextItemUid++;
        item.IsNew = true;
        item.AcquiredUtc = item.AcquiredUtc == 0 ? Profile.UtcNow : item.AcquiredUtc;
        bag.Add(item);
    }
}
