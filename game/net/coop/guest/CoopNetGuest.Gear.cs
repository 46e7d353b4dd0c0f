using System.Text.Json;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Net;

// The gear that this device's hero finds in the host's run lands in its own bag; and what the host's rooms do to gear is done here.
public sealed partial class CoopNetGuest
{
    private const string GiftPrefix = "gift.";

    /// <summary>More than an evening brings, for all of it may wait until a full disk has room.</summary>
    private const int MostGiftsRemembered = 400;

    /// <summary>Stands for the bag as the host was last told of it; none when it must be told again.</summary>
    private int? m_ToldBag;

    /// <summary>Gifts of which the host hears once they are on the disk, or it would not give them again after a crash.</summary>
    private readonly Queue<(uint Nonce, uint Key, double Time)> m_KeptGifts = [];

    /// <summary>The host has taken something of the player's gear.</summary>
    private bool m_IsSaveDue;

    /// <summary>What the player has last agreed to: the operation, and the number of the item.</summary>
    private readonly HashSet<(byte Operation, long Uid)> m_Agreed = [];

    /// <param name="key">0 for a gift that the host does not wait for.</param>
    private void OnGear(uint nonce, uint key, string json)
    {
        // The profile itself remembers its gifts, so that neither a lost connection nor a crash brings one twice.
        string mark = $"{GiftPrefix}{nonce}.{key}";
        bool isKept = key != 0 && Profile.Data.HasFlag(mark);
        var item = isKept || ReadGift(json) is not { } gift || IsSpare(gift) ? null : gift;
        if ((item is null || Keep(item, key == 0 ? null : mark)) && key != 0)
            m_KeptGifts.Enqueue((nonce, key, Clock.PreciseRealTime));
    }

    private static ItemInstance? ReadGift(string json)
    {
        try
        {
            return NetItem.Read(json);
        }
        catch (JsonException exception)
        {
            Log.Warning($"[Net] Bad gear from the host: {exception.Message}");
            return null;
        }
    }

    /// <summary>A full bag takes an item that nothing replaces, but only the first of its kind.</summary>
    private bool IsSpare(ItemInstance gift) =>
        Profile.Data.BagOf(ItemMath.KeeperOf(gift, m_ClassId)) is var bag && bag.Count >= Profile.Data.InventoryCapacity && ContentDB.Items.TryGet(gift.DefId, out var def)
        && ItemMath.IsIrreplaceable(def) && bag.Exists(held => held.DefId == gift.DefId);

    /// <summary>False when the bag has refused it. The host then gives it again to a guest who comes back.</summary>
    private bool Keep(ItemInstance item, string? mark)
    {
        item.Uid = 0;
        item.AcquiredUtc = Profile.UtcNow;
        if (m_Run?.MakeWayFor(item) is { } kept && ContentDB.Items.TryGet(kept.DefId, out var def))
        {
            if (mark is not null)
                Remember(mark);
            Profile.MarkDirty();
            Toast(Loc.T("ui.net.find_kept", Loc.T(def.NameKey)));
            return true;
        }

        string keeperId = ItemMath.KeeperOf(item, m_ClassId);
        bool isInBag = NetRefs.Ask<IInventoryService, bool>(bag => bag.AddFor(keeperId, item, allowOverflow: false), "Could not keep the gear", false);

        // What a full bag has turned into shards had its number all the same.
        if (!isInBag && item.Uid == 0)
            return false;

        if (mark is not null)
            Remember(mark);
        m_Run?.NoteFind(item, isInBag);
        Publish(new ItemFoundEvent(item, m_Hero));
        Profile.MarkDirty();
        if (isInBag)
            NetRefs.Tell<IUIService>(ui => ui.ShowItemPickup(item), "Pickup banner");
        return true;
    }

    private static void Remember(string mark)
    {
        var flags = Profile.Data.Flags;
        if (flags.Count(static flag => flag.StartsWith(GiftPrefix, StringComparison.Ordinal)) >= MostGiftsRemembered)
            flags.RemoveAt(flags.FindIndex(static flag => flag.StartsWith(GiftPrefix, StringComparison.Ordinal)));
        flags.Add(mark);
    }

    private void SaveGear()
    {
        if (m_IsSaveDue)
            Profile.SaveNow();
        m_IsSaveDue = false;
        while (m_KeptGifts.TryPeek(out var gift) && Profile.IsSavedUpTo(gift.Time))
        {
            m_KeptGifts.Dequeue();
            var body = Begin(CoopMessage.GearAck);
            body.VarUInt(gift.Nonce);
            body.VarUInt(gift.Key);
            Send(NetChannel.Reliable);
        }
    }

    /// <summary>Tells the host what this device's hero carries, if that has changed.</summary>
    private void WatchBag()
    {
        if (!Profile.IsLoaded || GameServices.Get<IInventoryService>() is not { } inventory)
            return;

        int bag = Stamp(inventory);
        if (bag == m_ToldBag)
            return;

        m_ToldBag = bag;
        GuestBag.Write(
            Begin(CoopMessage.BagState), m_ClassId, inventory.Capacity, inventory.BagOf(m_ClassId),
            item => FlagsOf(item, inventory), item => SlotOf(item) ?? default);
        Send(NetChannel.Reliable);
    }

    /// <summary>The same number as long as the host knows all that there is to know.</summary>
    private int Stamp(IInventoryService inventory)
    {
        var stamp = new HashCode();
        stamp.Add(m_ClassId);
        foreach (var item in inventory.BagOf(m_ClassId))
            stamp.Add((item.Uid, item.Upgrade, item.Locked, FlagsOf(item, inventory)));

        return stamp.ToHashCode();
    }

    private byte FlagsOf(ItemInstance item, IInventoryService inventory)
    {
        int worn = (SlotOf(item) is null ? 0 : GuestBag.FWorn) | (inventory.IsEquippedByAnyone(item.Uid) ? GuestBag.FWornByAnyone : 0);
        return worn == 0 && GuestSeat.InRun && m_Run?.IsLoot(item) == true ? GuestBag.FRunLoot : (byte)worn;
    }

    /// <summary>Where the hero wears the item, if it does.</summary>
    private GearSlot? SlotOf(ItemInstance item)
    {
        if (Profile.Data.Classes.TryGetValue(m_ClassId, out var hero))
        {
            foreach (var (slot, uid) in hero.Equipped)
            {
                if (uid == item.Uid && uid != 0)
                    return slot;
            }
        }

        return null;
    }

    /// <summary>
    /// Writes on the cards, in this game's own words, what they take of the player's gear: the host could write anything. Returns how much of
    /// it the run has not brought.
    /// </summary>
    private int NameWhatIsSold(ChoiceOption[] cards)
    {
        int mostFromHome = 0;
        foreach (var card in cards.Where(static card => card.Sells.Length > 0))
        {
            var pieces = card.Sells.Distinct().Select(Profile.Data.FindItem).OfType<ItemInstance>().Where(IsForSale).ToList();
            SmithSale.Describe(card, pieces);
            card.Leaves = false;
            mostFromHome = Math.Max(mostFromHome, pieces.Count(item => m_Run?.IsLoot(item) != true));
        }

        return mostFromHome;
    }

    private static bool IsForSale(ItemInstance item) =>
        GameServices.Get<IInventoryService>() is { } inventory && !item.Locked && !inventory.IsEquippedByAnyone(item.Uid) && !ItemMath.IsSpecial(inventory.DefOf(item));

    private void Agree(ChoiceOption? card)
    {
        m_Agreed.Clear();
        foreach (long uid in card?.Sells ?? [])
            m_Agreed.Add((NetBagOp.Salvage, uid));
        if (card is { Reinforces: not 0 })
            m_Agreed.Add((NetBagOp.RunUpgrade, card.Reinforces));
    }

    /// <summary>The host's rooms may touch what this run has brought, and of all else only what the player has just agreed to.</summary>
    private void OnBagOp(byte operation, long uid)
    {
        m_ToldBag = null;
        if (!Profile.IsLoaded || !GuestSeat.InRun || GameServices.Get<IInventoryService>() is not { } inventory
            || Profile.Data.FindItem(uid) is not { } item || !(m_Run?.IsLoot(item) == true || m_Agreed.Remove((operation, uid))))
        {
            return;
        }

        bool isWorn = inventory.IsEquippedByAnyone(uid);
        switch (operation)
        {
            case NetBagOp.Salvage when !ItemMath.IsSpecial(inventory.DefOf(item)):
                if (inventory.Salvage(item) > 0)
                    m_Run?.Found.Remove(item);
                break;
            case NetBagOp.Take when !isWorn && !item.Locked && m_Run?.Found.Remove(item) == true:
                Profile.GiveAway(item);
                break;
            case NetBagOp.RunUpgrade when SlotOf(item) is { } slot && ItemMath.CanUpgrade(item):
                Reinforce(item, slot);
                break;
            default:
                return;
        }

        m_IsSaveDue = true;
    }

    private void Reinforce(ItemInstance item, GearSlot slot)
    {
        m_Run?.Reinforce(item);
        Publish(new ItemEquippedEvent(m_ClassId, slot, item.Uid));
    }
}
