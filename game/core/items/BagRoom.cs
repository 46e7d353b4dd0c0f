using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Data;

/// <summary>What becomes shards when the bag at home is full. It is never what the player would miss.</summary>
public static class BagRoom
{
    // However much a friend's game gives away, a bag ends somewhere.
    public const int MostTimesCapacity = 3;

    /// <summary>Whether the bag takes the find in. If not, the find itself becomes shards.</summary>
    /// <param name="goes">The weakest item, for a stronger find. A weaker find that would be missed needs no room and lies on top.</param>
    public static bool Takes(IInventoryService inventory, IReadOnlyList<ItemInstance> bag, ItemInstance find, out ItemInstance? goes)
    {
        goes = null;
        if (bag.Count < inventory.Capacity || ItemMath.IsIrreplaceable(inventory.DefOf(find)))
            return true;

        var spare = SpareOf(inventory, [.. bag, find]);
        goes = spare.FindAll(item => inventory.ItemPower(item) < inventory.ItemPower(find)).MinBy(inventory.ItemPower);
        return goes is not null || (!spare.Contains(find) && bag.Count < MostTimesCapacity * inventory.Capacity);
    }

    /// <summary>What nobody wears and no lock protects. Of uniques and set pieces the strongest copy would be missed, but not the others.</summary>
    private static List<ItemInstance> SpareOf(IInventoryService inventory, List<ItemInstance> items)
    {
        var strongest = items.GroupBy(static item => item.DefId).Select(copies => copies.MaxBy(inventory.ItemPower)).ToHashSet();
        return items.FindAll(item => !item.Locked && !inventory.IsEquippedByAnyone(item.Uid) && !WouldBeMissed(item));

        bool WouldBeMissed(ItemInstance item)
        {
            var def = inventory.DefOf(item);
            return ItemMath.IsIrreplaceable(def) || (ItemMath.IsSpecial(def) && strongest.Contains(item));
        }
    }
}
