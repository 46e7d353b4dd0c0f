/*
 * Keeps one BlessingService for the companion's seat while it is open. Opening builds it, restores
 * it from the companion's run and registers it with CoopSeat; a spawn reapplies its boons to the
 * new body, and closing clears and unregisters it.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Meta;

/// <summary>Gives the companion's seat boons of its own, for as long as it is open.</summary>
public static class CompanionSeatServices
{
    private static BlessingService? s_Blessings;

    public static void Install()
    {
        CoopSeat.SeatOpened += OnSeatOpened;
        CoopSeat.SeatClosed += OnSeatClosed;
        CoopSeat.CompanionSpawned += OnCompanionSpawned;
    }

    internal static void ResetStatics() => s_Blessings = null;

    private static void OnSeatOpened()
    {
        // Clears the run of a service still held from an earlier opening before it is replaced.
        OnSeatClosed();
        s_Blessings = new BlessingService(isCompanion: true);
        s_Blessings.RestoreActive(CoopSeat.CompanionRun);
        CoopSeat.SetCompanionService<IBlessingService>(s_Blessings);
    }

    private static void OnSeatClosed()
    {
        s_Blessings?.ClearRun();
        s_Blessings = null;
        CoopSeat.SetCompanionService<IBlessingService>(null);
    }

    private static void OnCompanionSpawned(IPlayer companion)
    {
        using (CoopSeat.Act(companion))
            s_Blessings?.ReapplyTo(companion);
    }
}
