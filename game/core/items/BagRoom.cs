using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Data;

/// <summary>What becomes shards when the bag at home is full. It is never what the player would miss.</summary>
public static class BagRoom
{
    // However much a friend's game gives away, a bag ends somewhere.
    public const int MostTimesCapacity = 3;

    /// <summary>Neither locked nor worn; and of sets and items with a power of their own, only what the bag holds a better copy of.</summary>
    public static IEnumerable<ItemInstance> SpareOf(IInventoryService inventory, IReadOnlyList<ItemInstance> bag)
    {
        var best = bag.GroupBy(static item => item.DefId).Select(kind => kind.MaxBy(inventory.ItemPower)).ToHashSet();
        return bag.Where(item => !item.Locked && inventory.DefOf(item) is var def && !ItemMath.IsIrreplaceable(def)
            && (!ItemMath.IsSpecial(def) || !best.Contains(item)) && !inventory.IsEquippedByAnyone(item.Uid));
    }

    /// <summary>Whether the bag takes the find in. If not, the find itself becomes shards.</summary>
    /// <param name="goes">
    /// What makes room: the weakest, if the find is better, else a worse copy. A find that would be missed lies on top.
    /// </param>
    public static bool Takes(IInventoryService inventory, IReadOnlyList<ItemInstance> bag, ItemInstance find, out ItemInstance? goes)
    {
        goes = null;
        var def = inventory.DefOf(find);
        if (bag.Count < inventory.Capacity || ItemMath.IsIrreplaceable(def))
            return true;

        var spare = SpareOf(inventory, [.. bag, find]).OrderBy(item => (inventory.ItemPower(item), item != find)).ToList();
        if (spare.FirstOrDefault() == find)
            return false;

        goes = spare.Find(item => inventory.ItemPower(item) < inventory.ItemPower(find) || ItemMath.IsSpecial(inventory.DefOf(item)));
        return goes is not null || bag.Count < MostTimesCapacity * inventory.Capacity;
    }
}
