namespace Veyldrift.Contracts;

// What the friend has of the host's run, and hears of it.
public static partial class Party
{
    /// <summary>The friend has a part in the run from now on.</summary>
    public static event Action? SeatOpened;

    /// <summary>Raised while the friend still has their <see cref="Member.Run"/>.</summary>
    public static event Action? SeatClosed;

    public static event Action<IPlayer>? FriendSpawned;

    /// <summary>Experience that the host has gained and the friend shares.</summary>
    public static event Action<long>? XpShared;

    /// <summary>A profile flag that the run revealed and the friend's profile should record too.</summary>
    public static event Action<string>? FlagShared;

    /// <summary>The friend at this device has chosen a hero in the town.</summary>
    public static event Action<string>? ClassChosen;

    public static void OpenSeat(RunState? run)
    {
        if (run is null || run == Friend.Run)
            return;

        CloseSeat();
        Friend.Take(run);
        SeatOpened.Deliver();
    }

    public static void CloseSeat()
    {
        if (Friend.Run is null)
            return;

        SeatClosed.Deliver();
        Friend.Take(null);
    }

    public static void RaiseFriendSpawned(IPlayer? hero)
    {
        if (hero.Exists() && Friend.Run is not null)
            FriendSpawned.Deliver(hero);
    }

    public static void ShareXp(long raw)
    {
        if (raw > 0 && IsPair)
            XpShared.Deliver(raw);
    }

    public static void ShareFlag(string? flag)
    {
        if (!string.IsNullOrEmpty(flag) && IsPair)
            FlagShared.Deliver(flag);
    }

    public static void ChooseClass(string classId) => ClassChosen.Deliver(classId);

    internal static void ResetStatics()
    {
        Own.Reset();
        Friend.Reset();
        s_Acting = Own;
        s_Turns = 0;
        SeatOpened = SeatClosed = null;
        FriendSpawned = null;
        XpShared = null;
        FlagShared = null;
        ClassChosen = null;
    }
}
