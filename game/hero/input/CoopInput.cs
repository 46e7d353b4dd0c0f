using Veyldrift.Contracts;

namespace Veyldrift.Player;

/// <summary>Keeps the host's gamepad apart from that of a second hero on the same device.</summary>
public static class CoopInput
{
    private static int? s_SettledFrame;
    private static Gamepad? s_HostPad;

    // The button with which a friend has left is no sign that the host now plays with that pad.
    private static Gamepad? s_PadThatLeft;

    /// <summary>The pad of a friend on this device.</summary>
    public static Gamepad? FriendPad { get; private set; }

    public static Gamepad? LastHostPad { get; private set; }

    /// <summary>
    /// Nobody has taken these up. Both shoulder buttons together are a friend's who wants to join, and must drink nothing of the host's.
    /// </summary>
    internal static List<Gamepad> FreePads { get; } = new(4);

    /// <summary>The pad that drives the host's hero; settled once a frame.</summary>
    public static Gamepad? HostPad
    {
        get
        {
            if (s_SettledFrame != Clock.Frame)
                s_HostPad = SettleHostPad(Gamepads.Current);
            s_SettledFrame = Clock.Frame;
            return s_HostPad;
        }
    }

    /// <summary>The pad of whoever is asked. A host who plays alone may take up any; so may both players, when both are asked.</summary>
    public static Gamepad? PadOf(Asked asked) => FriendPad is not { IsConnected: true } ? HostPad : asked switch
    {
        Asked.Host      => HostPad,
        Asked.Friend => FriendPad,
        _               => Gamepads.Current,
    };

    /// <summary>The host's keys answer. A friend who has gone leaves all questions to the host.</summary>
    public static bool HasHostsKeys(Asked asked) => asked != Asked.Friend || FriendPad is not { IsConnected: true };

    /// <summary>Gives a pad to the friend.</summary>
    /// <param name="pad">The friend's from now on.</param>
    /// <param name="hosts">What the host goes on with, if that was the host's own pad until now.</param>
    internal static void Seat(Gamepad pad, Gamepad? hosts)
    {
        FriendPad = pad;
        FreePads.Remove(pad);
        s_PadThatLeft = null;
        s_SettledFrame = null;
        if (LastHostPad is null || LastHostPad == pad)
            LastHostPad = hosts;
    }

    /// <summary>The friend has left.</summary>
    internal static void Release()
    {
        s_PadThatLeft = FriendPad;
        FriendPad = null;
        s_SettledFrame = null;
    }

    internal static void ResetStatics()
    {
        FreePads.Clear();
        FriendPad = LastHostPad = s_HostPad = s_PadThatLeft = null;
        s_SettledFrame = null;
    }

    private static Gamepad? SettleHostPad(Gamepad? current)
    {
        if (FriendPad is { IsConnected: true } && (current is null || current == FriendPad))
            return LastHostPad is { IsConnected: true } && LastHostPad != FriendPad ? LastHostPad : null;

        if (current is not null && current == s_PadThatLeft && LastHostPad is { IsConnected: true } hosts
            && hosts != current && (DeviceWatch.IsUsed(hosts) || !DeviceWatch.IsUsed(current)))
        {
            return hosts;
        }

        // A host who plays with the keys has no other. Let go, the pad may be taken up.
        if (current is not null && current == s_PadThatLeft && current.IsHeld(PadButton.Select))
            return null;

        s_PadThatLeft = null;

        // The host's own pad stays theirs when another is unplugged.
        if (current is null && LastHostPad is { IsConnected: true } own)
            return own;

        LastHostPad = current ?? LastHostPad;
        return current;
    }
}
