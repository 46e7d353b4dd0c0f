namespace Veyldrift.Contracts;

/// <summary>
/// Whose each device is, when two play at one screen. A gamepad is the friend's from <see cref="Seat"/> to <see cref="Release"/>, and all else
/// is the host's: keys, mouse, touch and every other pad, of which any may be taken up at any moment. Nothing else has to be guessed, and
/// whoever waits for a press asks here whether it came from the player who is meant.
/// </summary>
public static partial class PlayerDevices
{
    private const float StillMousePixels = 2f;

    /// <summary>What has just come up under the hands of the other player, who may still be fighting, must not take their presses.</summary>
    private const float SecondsUntilOtherIsHeard = 0.8f;

    private static readonly List<PadUse> s_HostsPads = new(4);

    private static Gamepad? s_Host;

    /// <summary>A friend has just left by one of its buttons, which is no sign that the host plays with it now.</summary>
    private static Gamepad? s_Left;
    private static double s_KeysUsedAt = PadUse.Never;
    private static int? s_SeenFrame;

    /// <summary>The pad of a friend at this screen.</summary>
    public static Gamepad? OfFriend { get; private set; }

    /// <summary>The pad that steers the host's hero: of several, the one that the host has taken up last.</summary>
    public static Gamepad? OfHost
    {
        get
        {
            Look();
            return s_Host is { IsConnected: true } ? s_Host : IsHosts(Gamepads.Current) ? Gamepads.Current : null;
        }
    }

    /// <summary>The pad that steered the host's hero is gone, and the host has taken up nothing else.</summary>
    public static bool HasHostNothingInHand
    {
        get
        {
            Look();
            return s_Host is { IsConnected: false };
        }
    }

    private static bool IsFriendHere => OfFriend is { IsConnected: true };

    private static bool AreKeysInUse =>
        Keyboard.AnyHeld || Mouse.IsHeld(MouseButton.Left) || Mouse.Movement.Length > StillMousePixels || TouchScreen.IsPrimaryDown;

    /// <summary>The pad of whoever is asked; if both are, the one that was used last. A friend who has gone leaves all questions to the host.</summary>
    public static Gamepad? PadOf(Asked asked) => !IsFriendHere ? OfHost : asked switch
    {
        Asked.Host   => OfHost,
        Asked.Friend => OfFriend,
        _            => Gamepads.Current,
    };

    /// <summary>The keys answer for whoever is asked.</summary>
    public static bool HasKeys(Asked asked) => asked != Asked.Friend || !IsFriendHere;

    /// <summary>Whoever is asked has pressed the button of their pad for it.</summary>
    public static bool WasPressed(Asked asked, Deed deed) =>
        (HasKeys(asked) && OfHost?.WasPressed(deed) == true) || (asked != Asked.Host && IsFriendHere && OfFriend!.WasPressed(deed));

    /// <summary>The player has pressed what uses things in the world, and something that lies over it has heard that.</summary>
    public static bool HasScreenHeardUse(Asked player) => !InputFocus.HeroesHear
        && (WasPressed(player, Deed.Interact) || (player == Asked.Host && Array.Exists(Deeds.Of(Deed.Interact).Keys, Keyboard.WasPressed)));

    /// <summary>The host has pressed the button in the world, on whichever pad.</summary>
    public static bool HasHostPressed(PadButton button)
    {
        Look();
        foreach (var use in s_HostsPads)
        {
            if (use.HasPressed(button))
                return true;
        }

        return false;
    }

    /// <summary>The friend has pressed the button of their pad in the world.</summary>
    public static bool HasFriendPressed(Gamepad pad, PadButton button)
    {
        Look();
        return s_Returned?.Pad == pad ? s_Returned.HasPressed(button) : pad.WasPressed(button);
    }

    /// <summary>What lies on top asks this player, alone or with the other.</summary>
    public static bool IsAsked(Asked player) => !IsFriendHere || InputFocus.Asks == Asked.Everyone || InputFocus.Asks == player;

    /// <summary>
    /// Whether the player may point at what lies on top, and close it: at once if it asks them, else after a moment, and never where the other has
    /// a choice to make.
    /// </summary>
    public static bool IsHeard(Asked player) =>
        IsAsked(player) || (!InputFocus.IsPersonal && InputFocus.SecondsOnTop > SecondsUntilOtherIsHeard);

    /// <summary>Notes what the host uses. Once a frame is enough, but no frame may be left out.</summary>
    public static void Look()
    {
        if (s_SeenFrame == Clock.Frame)
            return;

        s_SeenFrame = Clock.Frame;
        TickPatience();
        if (AreKeysInUse)
        {
            s_KeysUsedAt = Clock.PreciseRealTime;

            // The host goes on without the lost pad.
            if (s_Host is { IsConnected: false })
                s_Host = null;
        }

        if (s_Left?.IsHeld(PadButton.Select) == false)
            s_Left = null;

        s_Returned?.Look(isOtherPlayed: false);
        s_HostsPads.RemoveAll(static use => !use.Pad.IsConnected);
        foreach (var pad in Gamepads.All)
        {
            if (IsHosts(pad) && UseOf(pad) is null)
                s_HostsPads.Add(new PadUse(pad));
        }

        foreach (var use in s_HostsPads)
        {
            use.Look(isOtherPlayed: Keyboard.AnyHeld || IsAnyUsed(besides: use));
            if (use.IsTakenUp)
                s_Host = use.Pad;
        }
    }

    internal static void ResetStatics()
    {
        s_HostsPads.Clear();
        OfFriend = s_Host = s_Left = null;
        s_KeysUsedAt = PadUse.Never;
        s_SeenFrame = null;
        s_Awaited = null;
        s_Returned = null;
        FriendsPlace = FriendsPlace.Taken;
    }

    private static bool IsHosts(Gamepad? pad) => pad is not null && pad != OfFriend && pad != s_Left;

    private static bool IsAnyUsed(PadUse besides)
    {
        foreach (var use in s_HostsPads)
        {
            if (use != besides && use.IsUsed)
                return true;
        }

        return false;
    }

    private static PadUse? UseOf(Gamepad pad)
    {
        foreach (var use in s_HostsPads)
        {
            if (use.Pad == pad)
                return use;
        }

        return null;
    }
}
