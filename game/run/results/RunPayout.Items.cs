using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Run;

public static partial class RunPayout
{
    /// <summary>Moves the items into the class's bag, or into that of the only class that can wear them, and returns how many were turned into shards instead.</summary>
    private static int GrantItems(List<ItemInstance> items, string classId)
    {
        int salvaged = 0;
        foreach (var item in items)
        {
            // One with a uid was put on during the run, and is the player's to keep or to sell ever since.
            if (item.Uid == 0)
                RunRefs.Try(() => salvaged += Grant(item, OwnerOf(item) ?? classId) ? 1 : 0, $"Storing run item {item.DefId}");
        }

        return salvaged;
    }

    /// <summary>A friend on the same device finds gear for another class than the host's.</summary>
    private static string? OwnerOf(ItemInstance item) =>
        ContentDB.Items.TryGet(item.DefId, out var def) && !string.IsNullOrEmpty(def.ClassId) ? def.ClassId : null;

    /// <summary>True when the item was turned into shards.</summary>
    private static bool Grant(ItemInstance item, string classId)
    {
        if (GameServices.Get<IInventoryService>() is not { } inventory)
            return GrantWithoutInventory(item, classId);

        // The inventory also refuses items that it does not know, and pays nothing for those.
        long shards = Profile.Get(CurrencyType.Shards);
        return !inventory.AddFor(classId, item, allowOverflow: false) && Profile.Get(CurrencyType.Shards) > shards;
    }

    private static bool GrantWithoutInventory(ItemInstance item, string classId)
    {
        var bag = Profile.Data.BagOf(classId);
        if (bag.Count >= Profile.Data.InventoryCapacity)
        {
            Profile.Add(CurrencyType.Shards, ItemMath.RefundValue(item), Reason);
            return true;
        }

        item.Uid = Profile.Data.NextItemUid++;
        item.IsNew = true;
        item.AcquiredUtc = item.AcquiredUtc == 0 ? Profile.UtcNow : item.AcquiredUtc;
        bag.Add(item);
        return false;
    }
}
