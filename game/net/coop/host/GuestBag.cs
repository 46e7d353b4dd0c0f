using System.Text.Json;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Net;

/// <summary>
/// The online guest's gear, as the host's shops and smiths see it while the guest's seat acts. The items are copies: the guest is asked for
/// every change, and answers with its whole bag.
/// </summary>
/// <param name="send">Asks the guest for one of the <see cref="NetBagOp"/> on the item of that uid.</param>
public sealed partial class GuestBag(Action<byte, long> send) : IGuestBag
{
    public const byte FWorn = 1;
    public const byte FWornByAnyone = 2;

    /// <summary>Found in this run, and worn by nobody.</summary>
    public const byte FRunLoot = 4;

    public const int Most = 255;

    private const int UsualCapacity = 60;
    private const int UsualCount = 64;

    /// <summary>A guest could send bad ones for ever.</summary>
    private const int MostReports = 5;

    private readonly List<Entry> m_Entries = new(UsualCount);
    private readonly List<ItemInstance> m_Items = new(UsualCount);
    private string m_ClassId = "";
    private int m_Capacity;
    private int m_Reports;

    /// <param name="flags">Those of an item that <see cref="Read"/> finds again.</param>
    /// <param name="slot">Where the guest's class wears an item.</param>
    public static void Write(
        NetWriter writer, string? classId, int capacity, IReadOnlyList<ItemInstance?>? items,
        Func<ItemInstance, byte> flags, Func<ItemInstance, GearSlot> slot)
    {
        writer.String(classId);
        writer.VarUInt((uint)Math.Max(0, capacity));
        int count = Math.Min(items?.Count ?? 0, Most);
        writer.VarUInt((uint)count);
        for (int i = 0; i < count; i++)
        {
            var item = items![i];
            writer.String(item is null ? null : NetItem.Write(item));
            writer.Byte(item is null ? (byte)0 : flags(item));
            writer.Byte(item is null ? (byte)0 : (byte)slot(item));
        }
    }

    /// <summary>Takes the guest's bag as it is now. What the game does not know is left out.</summary>
    public void Read(NetReader reader)
    {
        string classId = reader.String();
        int capacity = (int)Math.Min(reader.VarUInt(), int.MaxValue);
        int count = reader.Count(Most);
        var entries = new List<Entry>(count);
        for (int i = 0; i < count; i++)
        {
            var item = ReadItem(reader.String());
            byte flags = reader.Byte();
            var slot = (GearSlot)reader.Byte();
            if (item is { Uid: not 0 })
                entries.Add(new Entry(item, flags, slot));
        }

        m_ClassId = classId;
        m_Capacity = capacity;
        m_Entries.Clear();
        m_Entries.AddRange(entries);
        Rebuild();
    }

    public void UnwornLoot(List<ItemInstance> into, Rarity maxRarity, bool includeExclusives)
    {
        into.Clear();
        foreach (var (item, flags, _) in m_Entries)
        {
            bool isUnwornLoot = (flags & (FWornByAnyone | FRunLoot)) == FRunLoot && !item.Locked;
            if (isUnwornLoot && item.Rarity <= maxRarity && (includeExclusives || DefOf(item) is not { IsExclusive: true }))
                into.Add(item);
        }
    }

    public void Take(ItemInstance item)
    {
        if (Drop(item))
            send(NetBagOp.Take, item.Uid);
    }

    public void RunUpgrade(ItemInstance item)
    {
        if (IndexOf(item.Uid) >= 0)
            send(NetBagOp.RunUpgrade, item.Uid);
    }

    private ItemInstance? ReadItem(string json)
    {
        try
        {
            return NetItem.Read(json);
        }
        catch (JsonException exception)
        {
            if (m_Reports++ < MostReports)
                Log.Warning($"[Net] Bad bag piece from the guest: {exception.Message}");
            return null;
        }
    }

    private int IndexOf(long uid) => uid == 0 ? -1 : m_Entries.FindIndex(entry => entry.Item.Uid == uid);

    private bool Drop(ItemInstance? item)
    {
        int index = IndexOf(item?.Uid ?? 0);
        if (index < 0)
            return false;

        m_Entries.RemoveAt(index);
        Rebuild();
        return true;
    }

    private void Rebuild()
    {
        m_Items.Clear();
        foreach (var (item, flags, _) in m_Entries)
        {
            if ((flags & FRunLoot) == 0)
                m_Items.Add(item);
        }

        Changed.Deliver();
    }

    private readonly record struct Entry(ItemInstance Item, byte Flags, GearSlot Slot);
}
