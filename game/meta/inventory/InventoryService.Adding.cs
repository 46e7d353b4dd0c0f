using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Meta;

// New items, and what a full bag does with them.
public sealed partial class InventoryService
{
    private const string AutoSalvage = "auto_salvage";

    // What full bags have turned into shards in one frame, to be told in one toast.
    private int m_SalvagedCount;
    private int m_SalvagedShards;
    private int m_SalvagedFrame;
    private ItemInstance? m_SalvagedBest;

    public bool Add(ItemInstance? item) => AddFor(null, item, allowOverflow: false);

    public bool AddUnchecked(ItemInstance? item) => AddFor(null, item, allowOverflow: true);

    public bool AddFor(string? classId, ItemInstance? item, bool allowOverflow)
    {
        if (string.IsNullOrEmpty(item?.DefId) || Owns(item))
            return false;

        if (DefOf(item) is not { } def)
        {
            Log.Warning($"[Meta] Inventory.Add: unknown item def '{item.DefId}'");
            return false;
        }

        Normalise(item, def);
        item.Uid = NewUid();
        item.Locked = false;
        item.IsNew = true;
        if (item.AcquiredUtc < 1)
            item.AcquiredUtc = Profile.UtcNow;

        var bag = Profile.Data.BagOf(string.IsNullOrEmpty(classId) ? MetaRefs.BagClassId : classId);
        if (MetaRefs.LootBag?.Contains(item) == true)
            Profile.NoteFind(item.Uid);

        ItemInstance? goes = null;
        bool fits = allowOverflow || BagRoom.Takes(this, bag, item, out goes);

        // A friend's game could take back what it gives, and what had made room for it would be gone. So the find lies on top.
        if (goes is not null && GuestSeat.IsLoot?.Invoke(goes) == false)
        {
            goes = null;
            fits = bag.Count < BagRoom.MostTimesCapacity * Capacity;
        }

        if (goes is not null)
            NoteSalvaged(goes, Remove(goes, AutoSalvage));
        if (fits)
        {
            bag.Add(item);
            LootRoller.MarkSecretRelicKept(def);
        }
        else
        {
            int shards = ItemMath.SalvageValue(item);
            Pay(item, shards, AutoSalvage);
            NoteSalvaged(item, shards);
        }

        AnnounceChange();
        return fits;
    }

    /// <summary>The loot service calls this once a frame, after everything that may add items.</summary>
    public void FlushPendingToasts()
    {
        if (m_SalvagedBest is not { } best)
            return;

        string? name = DefOf(best) is { } def ? MetaText.ColoredName(def, best.Rarity) : best.DefId;
        string text = m_SalvagedCount == 1
            ? Loc.T("msg.meta.inventory_full_salvaged", name, m_SalvagedShards)
            : Loc.T("msg.meta.inventory_full_salvaged_many", m_SalvagedCount, m_SalvagedShards, name);
        m_SalvagedBest = null;
        m_SalvagedCount = m_SalvagedShards = 0;
        Cue.Tell(text, Art.TrySprite(ShardIcon), MetaColors.Ember);
        Cue.UiSound("sfx.ui_salvage");
    }

    /// <summary>Whatever made the item, it enters the bag as one that could have dropped.</summary>
    private static void Normalise(ItemInstance item, ItemDef def)
    {
        item.Rarity = def.FixedRarity ? def.Rarity : LootRoller.Max(item.Rarity, def.Rarity);
        if (item.Rarity > Rarity.Legendary && def.Rarity < Rarity.Mythic)
            item.Rarity = Rarity.Legendary;
        item.ItemLevel = Math.Max(1, item.ItemLevel);
        item.Upgrade = Math.Clamp(item.Upgrade, 0, ItemMath.MaxUpgrade);
    }

    private static long NewUid()
    {
        var data = Profile.Data;
        data.NextItemUid = Math.Max(1, data.NextItemUid);
        while (data.FindItem(data.NextItemUid) is not null)
            data.NextItemUid++;
        return data.NextItemUid++;
    }

    private void NoteSalvaged(ItemInstance item, int shards)
    {
        if (m_SalvagedFrame != Clock.Frame)
            FlushPendingToasts();
        m_SalvagedFrame = Clock.Frame;
        if (m_SalvagedBest is not { } best || WorthOf(item).CompareTo(WorthOf(best)) > 0)
            m_SalvagedBest = item;
        m_SalvagedCount++;
        m_SalvagedShards += shards;
    }

    /// <summary>What its owner would miss most has the most.</summary>
    private (bool IsSpecial, Rarity Rarity, int Power) WorthOf(ItemInstance item) =>
        (ItemMath.IsSpecial(DefOf(item)), item.Rarity, ItemPower(item));
}
