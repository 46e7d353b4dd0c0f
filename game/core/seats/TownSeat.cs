namespace Veyldrift.Contracts;

/// <summary>
/// Who uses something in the town, and whether they may. The online guest is a visitor: its panels, its purse and its story are on its own
/// device, and the town's people know the host alone. A friend at this device plays with the host's profile, but has a hero of their own.
/// </summary>
public static class TownSeat
{
    public static bool IsFriends => Party.Friend.IsActing && !Party.Friend.IsOnline;

    /// <summary>The host starts the run for both. On a guest's own device, too, no other run can begin.</summary>
    public static bool MayStartRun => !Party.IsGuestActing && !GuestSeat.Active;
}
