/*
 * Answers inventory questions from the entries that the guest last sent. Worn gear is looked up by
 * the flags and slots in m_Entries, while prices, power and texts are asked of the host's own
 * inventory through Rules, with an empty or zero answer if there is none. Added gear is handed to
 * the guest's screen and not put into the entries here. Salvage removes its entry at once and then
 * asks the guest; wearing, locking and upgrading do nothing.
 */
using System.Diagnostics.CodeAnalysis;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Net;

// The inventory that the guest's seat has on the host. Items are priced and described by the host's own rules.
public sealed partial class GuestBag : IInventoryService
{
    public event Action? Changed;

    public IReadOnlyList<ItemInstance> Items => m_Items;

    public IReadOnlyList<ItemInstance> BagOf(string classId) => m_Items;

    /// <summary>
    /// Until a Read has brought a capacity above 0, 60 is reported; a sent 45 is reported as 45.
    /// </summary>
    public int Capacity => m_Capacity > 0 ? m_Capacity : UsualCapacity;

    /// <summary>The host's own inventory: asked for while the guest acts, the services would answer with this bag.</summary>
    private static IInventoryService? Rules
    {
        get
        {
            using (Party.Act(Party.Own))
                return GameServices.Get<IInventoryService>();
        }
    }

    public bool Add(ItemInstance? item) => Give(item);

    public bool AddUnchecked(ItemInstance? item) => Give(item);

    public bool AddFor(string? classId, ItemInstance? item, bool allowOverflow) => Give(item);

    public ItemDef? DefOf(ItemInstance? item) => ContentDB.Items.TryGet(item?.DefId, out var def) ? def : null;

    /// <summary>
    /// The slots belong to the one class that came with the bag, so classId is not looked at. An
    /// unworn item carries a slot value, too, so the flag must be tested as well.
    /// </summary>
    public ItemInstance? Equipped(string? classId, GearSlot slot)
    {
        foreach (var entry in m_Entries)
        {
            if ((entry.Flags & FWorn) != 0 && entry.Slot == slot)
                return entry.Item;
        }

        return null;
    }

    public bool CanEquip(string? classId, ItemInstance? item, out string? reasonLocKey)
    {
        reasonLocKey = null;
        return false;
    }

    public bool Equip(string? classId, long uid) => false;

    public void Unequip(string? classId, GearSlot slot) { }

    /// <summary>
    /// A piece with only FWornByAnyone, flags 2, counts here and so cannot be salvaged, yet
    /// TryGetWearer finds no wearer for it. Uid 0 or an unknown one gives index -1 and false.
    /// </summary>
    public bool IsEquippedByAnyone(long uid) => IndexOf(uid) is >= 0 and var index && (m_Entries[index].Flags & (FWorn | FWornByAnyone)) != 0;

    public bool TryGetWearer(long uid, [NotNullWhen(true)] out string? classId, out GearSlot slot)
    {
        int index = IndexOf(uid);
        bool isWorn = index >= 0 && (m_Entries[index].Flags & FWorn) != 0;
        classId = isWorn ? m_ClassId : null;
        slot = isWorn ? m_Entries[index].Slot : default;
        return isWorn;
    }

    public List<StatMod> ItemMods(ItemInstance? item) => Rules?.ItemMods(item) ?? [];

    public int ItemPower(ItemInstance? item) => Rules?.ItemPower(item) ?? 0;

    public CurrencyCost UpgradeCost(ItemInstance? item, out int shardCost)
    {
        // Without Rules the call is skipped and would leave the out value unset.
        shardCost = 0;
        return Rules?.UpgradeCost(item, out shardCost) ?? default;
    }

    public float UpgradeSuccessChance(ItemInstance? item) => Rules?.UpgradeSuccessChance(item) ?? 0f;

    public bool TryUpgrade(ItemInstance? item, out bool success) => success = false;

    public int SalvageValue(ItemInstance? item) => Rules?.SalvageValue(item) ?? 0;

    /// <summary>The guest gets the shards from its own inventory.</summary>
    public int Salvage(ItemInstance? item)
    {
        if (item is null || item.Locked || IndexOf(item.Uid) < 0 || IsEquippedByAnyone(item.Uid))
            return 0;

        // Once dropped, the item fails the guard above, so a second call with it yields 0 and
        // sends nothing.
        int shards = SalvageValue(item);
        Drop(item);
        send(NetBagOp.Salvage, item.Uid);
        return shards;
    }

    public void SetLocked(ItemInstance? item, bool locked) { }

    public void MarkSeen(ItemInstance? item) { }

    public IReadOnlyList<SetBonusState> ActiveSets(string? classId) => [];

    /// <summary>
    /// Never compares, since Rules knows the gear that the host wears, not the guest's.
    /// </summary>
    public string Describe(ItemInstance? item, bool includeCompareWithEquipped) =>
        Rules?.Describe(item, includeCompareWithEquipped: false) ?? "";

    public Sprite? Icon(ItemInstance? item) => Rules?.Icon(item);

    private static bool Give(ItemInstance? item)
    {
        if (item is null || Party.Friend.Screen is not { } guest)
            return false;

        guest.GiveGear(item);
        return true;
    }
}
