using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Data;

/// <summary>What becomes shards when the bag at home is full. It is never what the player would miss.</summary>
public static class BagRoom
{
    // However much a friend's game gives away, a bag ends somewhere.
    private const int MostTimesCapacity = 3;

    /// <summary>Neither locked nor worn, no piece of a set and without a power of its own.</summary>
    public static bool IsSpare(IInventoryService inventory, ItemInstance item) =>
        !item.Locked && !ItemMath.IsSpecial(inventory.DefOf(item)) && !inventory.IsEquippedByAnyone(item.Uid);

    /// <summary>Whether the bag takes the find in. If not, the find itself becomes shards.</summary>
    /// <param name="goes">
    /// The item that makes room for a better one. A find that would be missed needs none: it lies on top, unless the bag holds one of its
    /// kind that is as good.
    /// </param>
    public static bool Takes(IInventoryService inventory, IReadOnlyList<ItemInstance> bag, ItemInstance find, out ItemInstance? goes)
    {
        goes = null;
        var def = inventory.DefOf(find);
        if (bag.Count < inventory.Capacity || ItemMath.IsIrreplaceable(def))
            return true;

        int power = ItemMath.Power(find, def);
        if (bag.Where(held => IsSpare(inventory, held)).MinBy(inventory.ItemPower) is { } weakest && inventory.ItemPower(weakest) < power)
            goes = weakest;
        return goes is not null || (ItemMath.IsSpecial(def) && bag.Count < MostTimesCapacity * inventory.Capacity
            && !bag.Any(held => held.DefId == find.DefId && inventory.ItemPower(held) >= power));
    }
}
