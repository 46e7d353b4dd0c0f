/*
 * Plays until enough runs are done, the time is up or the session is stuck. After each step of the
 * tester it looks at the run table for a finished run, then at the hero for a fresh fall, and
 * either may move the next closing. Closings comes last in the pass, since it restarts the session
 * and puts a new table in place of the old one.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Playtest;

/// <summary>Run after run with one profile: between them it goes round the town, and now and then it ends the game and comes back.</summary>
internal sealed class CareerPlay(Session session, PlayOptions options)
{
    private const float RestartChance = 0.3f;
    private const double QuickestRestartSeconds = 30;
    private const double SlowestRestartSeconds = 600;

    // Whoever falls may well have had enough for the day.
    private const float RageQuitChance = 0.3f;
    private const float RageQuitSeconds = 2.5f;

    public string Play()
    {
        var rng = new Rng(options.Seed + 1);
        var tester = new Tester(session, options) { GoesRoundTown = options.CloseSeconds is null };
        if (options.IsLocal)
            _ = new Friend(session, options.Seed + 3);
        using var pair = options.IsLocal ? new PairWatch(session) : null;
        var table = new RunTable(session);
        var closings = new Closings(session, options, rng);
        int runs = 0;
        bool wasFallen = false;
        var story = new System.Text.StringBuilder();
        while (runs < options.Runs && session.Seconds < options.Minutes * 60 && !session.Progress.IsStuck)
        {
            tester.Step();
            if (table.Result is { Mode: not RunMode.Tutorial } result)
            {
                runs++;
                story.AppendLine($"{runs}: {result.ClassId} reached floor {result.GlobalFloorReached}, {(result.Won ? "won" : "killed by " + result.KilledBy)}");
                // The old table would still show its result on the next pass and the run would be
                // counted again.
                table.Dispose();
                table = new RunTable(session);
                // Without CloseSeconds the closings have no date of their own, and this is what
                // sets one: a run that ends at 1000 seconds may bring a restart between 1030 and
                // 1600.
                if (rng.Chance(RestartChance))
                    closings.NextAt = session.Seconds + rng.Range((float)QuickestRestartSeconds, (float)SlowestRestartSeconds);
            }

            bool hasFallen = Party.Own.Hero.OrNone() is { IsAlive: false };
            // Rolled once per fall, at the step where the hero goes from standing to fallen, and
            // not again while it lies there.
            if (options.CloseSeconds is not null && hasFallen && !wasFallen && rng.Chance(RageQuitChance))
                closings.NextAt = session.Seconds + rng.Range(0f, RageQuitSeconds);
            wasFallen = hasFallen;
            closings.CloseWhenDue(ref table);
        }

        table.Dispose();
        return $"{story}{session.Costs}\nclosed {closings.Count} times\n{session.Place}";
    }
}
