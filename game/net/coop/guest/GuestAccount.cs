using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Net;

/// <summary>What a guest has in the host's run, as its own profile keeps and pays it.</summary>
public static class GuestAccount
{
    private static GuestRunSave? Kept { get => Profile.Data.GuestRun; set => Profile.Data.GuestRun = value; }

    /// <summary>A game that went down in the middle of a friend's run has paid its player nothing yet.</summary>
    public static void Install() => EventBus.Subscribe<GameStateChangedEvent>(static change =>
    {
        if (change.To is GameState.Title or GameState.Hub && Profile.IsLoaded && Kept?.Unpaid is { } result)
            Pay(new RunSummary(result, new RunState { Config = new() { ClassId = result.ClassId! } }, FellToReaper: false), isOver: false);
    });

    /// <summary>The guest has taken a seat.</summary>
    /// <param name="host">The host's game, if the guest has come back to the run that it was in.</param>
    internal static void Open(uint? host)
    {
        // Without a find, nothing has told yet whose game it was.
        if (host is null || (Kept is { Host: not 0 } run && run.Host != host))
            Kept = null;
    }

    internal static void NoteFind(uint host, long uid)
    {
        Kept ??= new GuestRunSave();
        Kept.Host = host;
        Kept.Finds.Add(uid);
    }

    /// <summary>The finds of the run that are still in a bag.</summary>
    internal static IEnumerable<ItemInstance> Finds() => (Kept?.Finds ?? []).Select(Profile.Data.FindItem).OfType<ItemInstance>();

    /// <summary>To be told now and then: what the guest would be paid if it left. It is saved with the next coin or kill that counts.</summary>
    internal static void NoteUnpaid(RunResult result)
    {
        Kept ??= new GuestRunSave();
        if (Kept.Unpaid is null)
            Profile.MarkDirty();
        Kept.Unpaid = result;
    }

    /// <param name="isOver">The run has ended. One that was only left may still take the guest back.</param>
    internal static void Pay(RunSummary account, bool isOver)
    {
        // Out of the profile before anything is paid: no save in between may hold both the debt and the money.
        var (result, seat, fellToReaper) = account;
        if (isOver)
        {
            Kept?.Left.ForEach(RunPayout.Uncount);
            Kept = null;
        }
        else
        {
            Kept ??= new GuestRunSave();
            Kept.Unpaid = null;
            Kept.Left.Add(new RunResult
            {
                ClassId = result.ClassId,
                Kills = result.Kills,
                EliteKills = result.EliteKills,
                BossKills = result.BossKills,
                Seconds = result.Seconds,
            });
        }

        NetRefs.Try(RunService.RevertSmithLevels, "smith levels");
        ReaperRule.MetThisRun = fellToReaper;
        ReaperRule.BeatenThisRun = false;
        NetRefs.Try(() => RunPayout.PayPurseAndRecords(seat, result), "Could not apply the online run's rewards");
        ReaperRule.ResetRun();
        NetRefs.Guard.Safe(() => EventBus.Publish(new RunEndedEvent(result)), "the end of the guest's run");
        Profile.SaveNow();
    }
}
