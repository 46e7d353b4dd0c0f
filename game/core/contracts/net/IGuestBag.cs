using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Contracts;

/// <summary>What event rooms may do with the online guest's gear, beyond <see cref="IInventoryService"/>.</summary>
public interface IGuestBag
{
    /// <summary>Empties the list and fills it with the loot of the run that the guest does not wear.</summary>
    void UnwornLoot(List<ItemInstance> into, Rarity maxRarity, bool includeExclusives);

    void Take(ItemInstance item);

    /// <summary>The run's smith has improved the item.</summary>
    void RunUpgrade(ItemInstance item);
}
