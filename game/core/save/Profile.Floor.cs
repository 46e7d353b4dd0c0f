using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Save;

// Whoever quits a run plays its floor again from the start, and then the profile, too, must be what it was there. So what passes between
// the two counts at once, but for good only when the floor is left. Outside a run there is no ledger, and all is for good.
public static partial class Profile
{
    /// <summary>Stands before what a friend's game has marked. That could be anything, so own runs do not heed it.</summary>
    public const string AmongFriends = "friends.";

    private const string UndoReason = "floor_undone";

    /// <summary>Whether something has come that comes once for each profile.</summary>
    public static bool IsMarked(string mark) => Data.HasFlag(mark) || Data.Floor?.Marks.ContainsKey(mark) == true;

    /// <summary>The same, be it in an own run or in a friend's.</summary>
    public static bool IsMarkedAnywhere(string mark) => IsMarked(mark) || Data.HasFlag(AmongFriends + mark);

    /// <summary>True only when the mark is new.</summary>
    /// <param name="isShared">It goes into the profile of an online guest as well.</param>
    public static bool Mark(string mark, bool isShared = false)
    {
        if (GuestSeat.Active ? IsMarkedAnywhere(mark) : IsMarked(mark))
            return false;

        if (GuestSeat.Active)
            Data.SetFlag(AmongFriends + mark);
        else if (Data.Floor is { } floor)
            floor.Marks[mark] = isShared;
        else
            Data.SetFlag(mark);
        MarkDirty();
        return true;
    }

    /// <summary>A find of the run has been put on and lies in a bag now.</summary>
    public static void NoteFind(long uid) => Data.Floor?.Finds.Add(uid);

    /// <summary>Takes an item out of its bag for good; but whoever begins the floor anew has it again.</summary>
    /// <param name="shards">What it has become; none where a room has taken it.</param>
    public static void GiveAway(ItemInstance item, int shards = 0)
    {
        string? classId = Data.OwnerOf(item.Uid);
        Data.BagOf(classId).Remove(item);

        // When the run ends, nobody looks for it in a ledger, from which it may still come back.
        TakeBackLent(item);
        LedgerFor(item)?.Salvaged.Add(new SalvagedItem { ClassId = classId, Item = item, Shards = shards });
    }

    /// <summary>Takes off the levels that a run's smith has lent to the piece.</summary>
    public static void TakeBackLent(ItemInstance item)
    {
        if (Data.RunSmithLevels.Remove(item.Uid, out int levels))
            item.Upgrade = Math.Max(0, item.Upgrade - Math.Max(0, levels));
    }

    /// <summary>Call it in the same save that stores the run. What the floor before has brought stays.</summary>
    public static void BeginFloor()
    {
        KeepFloor();
        Data.Floor = NewLedger();
    }

    public static FloorLedger NewLedger() => new()
    {
        Worn = Data.Classes.Where(static hero => hero.Value is not null).ToDictionary(
            static hero => hero.Key, static hero => new Dictionary<GearSlot, long>(hero.Value.Equipped)),
    };

    /// <summary>The floor has been left, or the run has ended.</summary>
    public static void KeepFloor()
    {
        if (Data.Floor is not { } floor)
            return;

        Data.Floor = null;

        // What a friend's floor has brought may still have to go back there.
        foreach (var sale in floor.Salvaged)
        {
            if (sale.Item is { } item)
                LedgerFor(item)?.Salvaged.Add(sale);
        }

        foreach (var (mark, isShared) in floor.Marks)
        {
            Data.SetFlag(mark);
            if (isShared)
                Party.ShareFlag(mark);
        }

        foreach (string mark in Party.Friend.Run?.Marks ?? [])
            Party.ShareFlag(mark);
        MarkDirty();
    }

    /// <summary>The saved run begins its floor anew.</summary>
    public static void UndoFloor()
    {
        if (Data.Floor is not { } floor)
            return;

        Data.Floor = null;
        UndoSales(floor);
        foreach (long uid in floor.Finds)
            Data.BagOf(Data.OwnerOf(uid)).RemoveAll(item => item?.Uid == uid);
        foreach (var (classId, worn) in floor.Worn)
            Data.GetClass(classId).Equipped = worn;
        MarkDirty();
        Loaded.Deliver();
    }

    /// <summary>
    /// A friend begins a floor anew on which this player was a guest, perhaps days ago. What was found there may be worn and improved by now,
    /// and stays.
    /// </summary>
    internal static void UndoFriendsFloor(FloorLedger floor)
    {
        UndoSales(floor);
        MarkDirty();
        Loaded.Deliver();
    }

    /// <summary>That of the floor on which the item was sold, or else found. An own run may rest while this player is a friend's guest.</summary>
    private static FloorLedger? LedgerFor(ItemInstance item) =>
        GuestSeat.InRun ? Data.GuestRuns.LastOrDefault()?.Floor
        : Data.Floor ?? Data.GuestRuns.Find(run => run.Floor.Finds.Contains(item.Uid))?.Floor;

    private static void UndoSales(FloorLedger floor)
    {
        foreach (var sale in floor.Salvaged)
        {
            if (sale.Item is { } item)
                Data.BagOf(sale.ClassId).Add(item);
        }

        Add(CurrencyType.Shards, -floor.Salvaged.Sum(static sale => (long)sale.Shards), UndoReason);
    }
}
