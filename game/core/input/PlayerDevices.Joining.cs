namespace Veyldrift.Contracts;

// How a pad becomes the friend's, and the host's again:
// - Both its shoulder buttons are held, where a friend may join, and the host plays with something else.
// - The friend leaves: from then on it is the host's, who has not taken it up yet.
// - It is unplugged, or its battery is empty: plugged in again within a minute of play, it is the friend's again.
// - The game is closed: nobody has taken up anything, and whoever continues the run joins again.
public static partial class PlayerDevices
{
    /// <summary>Whoever stays away for longer has gone home, and somebody else may take the pad up.</summary>
    public const float PatienceSeconds = 60f;

    /// <summary>Whoever used another pad so lately still sits there.</summary>
    private const double PresentSeconds = 30;

    /// <summary>The pad that a friend has lost, and those that were left.</summary>
    private static (Gamepad Pad, Gamepad[] Others)? s_Awaited;
    private static Countdown s_Patience;

    /// <summary>How the friend uses a pad that has come back. None for one with which they have joined by themselves.</summary>
    private static PadUse? s_Returned;

    /// <summary>Whether a friend may join now. The service that seats the friend says so.</summary>
    public static FriendsPlace FriendsPlace { get; internal set; }

    /// <summary>A friend has lost their pad, and is expected back.</summary>
    public static bool IsFriendAwaited
    {
        get
        {
            Look();
            return s_Awaited is not null;
        }
    }

    /// <summary>The pad is the friend's from now on, and the host goes on with what they have used besides.</summary>
    public static void Seat(Gamepad pad)
    {
        s_Returned = pad == FindReturned() ? new PadUse(pad) : null;
        OfFriend = pad;
        FriendsPlace = FriendsPlace.Taken;
        s_Left = null;
        s_Awaited = null;
        s_HostsPads.RemoveAll(use => use.Pad == pad);
        if (s_Host is null || s_Host == pad)
            s_Host = FindLatest(besides: pad)?.Pad;
    }

    /// <summary>The friend has left, or has lost the pad.</summary>
    public static void Release()
    {
        if (OfFriend is not { } pad)
            return;

        if (!pad.IsConnected)
        {
            s_Awaited = (pad, Gamepads.All.ToArray());
            s_Patience = new Countdown(PatienceSeconds);
        }

        s_Left = pad;
        OfFriend = null;
        s_Returned = null;
    }

    /// <summary>Somebody else has taken the friend's place.</summary>
    public static void AwaitNobody() => s_Awaited = null;

    /// <summary>The friend's pad, plugged in again. Nobody has to press a button of it.</summary>
    public static Gamepad? FindReturned()
    {
        if (!IsFriendAwaited || s_Awaited is not var (lost, others))
            return null;

        foreach (var pad in Gamepads.All)
        {
            if (pad.MayBe(lost) && !others.Contains(pad))
                return pad;
        }

        return null;
    }

    /// <summary>The pad on which both shoulder buttons are held; of several, one that may join.</summary>
    public static Gamepad? FindAsking()
    {
        Gamepad? asking = null;
        foreach (var pad in Gamepads.All)
        {
            if (pad.IsHeld(PadButton.LeftShoulder) && pad.IsHeld(PadButton.RightShoulder) && (asking is null || !MayJoin(asking)))
                asking = pad;
        }

        return asking;
    }

    /// <summary>The host plays with something else, maybe with another pad, while a friend has only tried this one.</summary>
    public static bool MayJoin(Gamepad pad) =>
        IsFree(pad) || (FindLatest(besides: pad) is { } other && Clock.PreciseRealTime - other.UsedAt < PresentSeconds);

    /// <summary>The host has used something else since the pad was plugged in or used last, so it may be there for a friend.</summary>
    public static bool IsSpare(Gamepad pad)
    {
        Look();
        return UseOf(pad)?.IdleSince < OthersUsedAt(pad);
    }

    /// <summary>The host has played with it for so long that nobody else can have taken it up.</summary>
    public static bool IsKnown(Gamepad pad) => UseOf(pad) is { IsKnown: true };

    /// <summary>The host has used another device since the game was started.</summary>
    public static bool HasUsedOther(Gamepad pad) => OthersUsedAt(pad) > PadUse.Never;

    /// <summary>
    /// A shoulder button that goes down now may be half of a friend's wish to join, also when the hero is back before they know of it.
    /// Whoever plays alone with a pad drinks at once.
    /// </summary>
    internal static bool MayAskToJoin(PadUse use) => InputFocus.HeroesHear && FriendsPlace switch
    {
        FriendsPlace.Open   => !use.IsKnown || MayJoin(use.Pad),
        FriendsPlace.Closed => !use.IsKnown && IsFree(use.Pad),
        _                   => use == s_Returned && use.IsNew,
    };

    /// <summary>Whoever looks for a battery may pause meanwhile.</summary>
    private static void TickPatience()
    {
        if (GameServices.Get<ITimeService>() is not { IsPaused: true })
            s_Patience.Tick(Clock.RealDeltaTime);

        // When the host's own pad has gone as well, nobody can tell whose comes back.
        if (s_Patience.IsOver || s_Host is { IsConnected: false })
            s_Awaited = null;
    }

    /// <summary>The host has not taken the pad up, or has put it down for another device.</summary>
    private static bool IsFree(Gamepad pad)
    {
        Look();
        double usedAt = UseOf(pad)?.UsedAt ?? PadUse.Never;
        return usedAt == PadUse.Never || usedAt < OthersUsedAt(pad);
    }

    private static double OthersUsedAt(Gamepad pad) => Math.Max(s_KeysUsedAt, FindLatest(besides: pad)?.UsedAt ?? PadUse.Never);

    /// <summary>None when the host has used no other.</summary>
    private static PadUse? FindLatest(Gamepad besides)
    {
        PadUse? latest = null;
        foreach (var use in s_HostsPads)
        {
            if (use.Pad != besides && use.UsedAt > (latest?.UsedAt ?? PadUse.Never))
                latest = use;
        }

        return latest;
    }
}
