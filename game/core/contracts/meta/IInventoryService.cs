using System.Diagnostics.CodeAnalysis;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Contracts;

/// <summary>The profile's gear: a bag for every class, and what each class wears.</summary>
public interface IInventoryService
{
    event Action? Changed;

    /// <summary>The selected class's bag.</summary>
    IReadOnlyList<ItemInstance> Items { get; }

    IReadOnlyList<ItemInstance> BagOf(string classId);

    int Capacity { get; }

    /// <summary>A full bag salvages its weakest item, which may be the new one.</summary>
    bool Add(ItemInstance? item);

    /// <summary>Adds even to a full bag.</summary>
    bool AddUnchecked(ItemInstance? item);

    /// <summary>No class means the selected one.</summary>
    bool AddFor(string? classId, ItemInstance? item, bool allowOverflow);

    ItemDef? DefOf(ItemInstance? item);

    ItemInstance? Equipped(string? classId, GearSlot slot);

    bool CanEquip(string? classId, ItemInstance? item, out string? reasonLocKey);

    bool Equip(string? classId, long uid);

    void Unequip(string? classId, GearSlot slot);

    bool IsEquippedByAnyone(long uid);

    bool TryGetWearer(long uid, [NotNullWhen(true)] out string? classId, out GearSlot slot);

    /// <summary>A new list, the caller's to keep.</summary>
    List<StatMod> ItemMods(ItemInstance? item);

    int ItemPower(ItemInstance? item);

    /// <summary>The gold, and the shards, of the next upgrade.</summary>
    CurrencyCost UpgradeCost(ItemInstance? item, out int shardCost);

    float UpgradeSuccessChance(ItemInstance? item);

    /// <summary>True when the attempt was paid for and made; whether it worked is in <paramref name="success"/>.</summary>
    bool TryUpgrade(ItemInstance? item, out bool success);

    /// <summary>In shards.</summary>
    int SalvageValue(ItemInstance? item);

    /// <summary>Returns the shards gained.</summary>
    int Salvage(ItemInstance? item);

    void SetLocked(ItemInstance? item, bool locked);

    /// <summary>The item no longer counts as new.</summary>
    void MarkSeen(ItemInstance? item);

    IReadOnlyList<SetBonusState> ActiveSets(string? classId);

    string Describe(ItemInstance? item, bool includeCompareWithEquipped);

    Sprite? Icon(ItemInstance? item);
}
