/*
 * Drives one shared run until time is up, progress is stuck or the run has ended. Each pass steps
 * the tester, sends the friend away once if the moment named in the options has come, and
 * otherwise may close the game. The loop itself does not step the friend; it only tells them when
 * to leave.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Flow;

namespace Veyldrift.Playtest;

/// <summary>Two players on one device play one run.</summary>
internal sealed class LocalCoopPlay(Session session, PlayOptions options)
{
    private const double PictureGapSeconds = 5;

    // What is left over shows within this time.
    private const double SecondsAlone = 60;

    public string Play()
    {
        // Every second pair goes to the shop and to everybody else before its run, unless it keeps closing the game.
        bool goesRoundTown = options.Leaves == "town" || (options.CloseSeconds is null && options.Seed % 2 == 0);
        var tester = new Tester(session, options) { GoesRoundTown = goesRoundTown };
        var friend = new Friend(session, options.Seed + 3) { Hammers = options.IsWild };
        using var watch = new PairWatch(session);
        var table = new RunTable(session);
        var closings = new Closings(session, options, new Rng(options.Seed + 4));
        double nextPicture = 0;
        double end = options.Minutes * 60;
        bool hasLeft = false;
        while (session.Seconds < end && !session.Progress.IsStuck && !HasEnded(table))
        {
            tester.Step();
            if (!hasLeft && IsMomentToLeave())
            {
                hasLeft = true;
                // The departure sets a new end in place of the old one: with 10 minutes, a friend
                // who leaves at second 590 gives the tester until 650.
                end = session.Seconds + SecondsAlone;
                friend.Leave(byPlug: options.Seed % 2 == 0 || options.Leaves == "door");
            }

            // A closing may put another table in place of this one. A using variable cannot be
            // passed by ref, so the table is disposed by hand after the loop.
            if (!hasLeft)
                closings.CloseWhenDue(ref table);
            if (session.Seconds >= nextPicture)
            {
                nextPicture += PictureGapSeconds;
                session.TakePicture(session.State.ToString().ToLowerInvariant());
            }
        }

        // A name that IsMomentToLeave does not know ends up here too.
        if (options.Leaves is { } moment && !hasLeft)
            session.Findings.Add($"The moment '{moment}' never came");
        table.Dispose();
        return $"{table}\n{session.Costs}\nclosed {closings.Count} times\n{session.Place}";
    }

    private static bool IsFighting() => GameServices.Get<IDungeonService>() is DungeonService { Floor: { } floor } && floor.Rooms.Exists(room => room.InCombat);

    /// <summary>
    /// Without a friend's hero no moment counts, whatever the options name.
    /// </summary>
    private bool IsMomentToLeave() => Friend.Hero.OrNone() is { } hero && options.Leaves switch
    {
        "town"   => hero.IsHubMode,
        "fight"  => IsFighting(),
        "screen" => !hero.IsHubMode && GameServices.Get<IUIService>() is { RunChoiceOpen: true },
        "door"   => !hero.IsHubMode && FlowRuntime.Overlay.OrNone()?.Alpha > 0.5f,
        "fallen" => hero.IsDown,
        "alone"  => Party.Own.AwaitsHelp,
        _        => false,
    };

    /// <summary>
    /// With one act wanted, the play ends at the results of a real run or as soon as act 2 is
    /// reached.
    /// </summary>
    private bool HasEnded(RunTable table) =>
        (table.Result is { Mode: not RunMode.Tutorial } && session.State == GameState.Results) || table.ReachedAct > options.Acts;
}
