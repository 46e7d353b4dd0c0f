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
    /// What makes room: a worse copy if there is one, else the weakest plain item. A find that would be missed lies on top.
    /// </param>
    public static bool Takes(IInventoryService inventory, IReadOnlyList<ItemInstance> bag, ItemInstance find, out ItemInstance? goes)
    {
        goes = null;
        var def = inventory.DefOf(find);
        if (bag.Count < inventory.Capacity || ItemMath.IsIrreplaceable(def))
            return true;

        bool IsPlain(ItemInstance item) => !ItemMath.IsSpecial(inventory.DefOf(item));
        var first = SpareOf(inventory, [.. bag, find]).MinBy(item => (IsPlain(item), inventory.ItemPower(item), item != find));
        if (first == find)
            return false;

        if (first is not null && (!IsPlain(first) || inventory.ItemPower(first) < inventory.ItemPower(find)))
            goes = first;
        return goes is not null || bag.Count < MostTimesCapacity * inventory.Capacity;
    }
}
