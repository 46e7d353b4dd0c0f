/*
 * Lets a tester play step by step until the wanted part of the game is done, time is up or
 * progress is stuck, and takes pictures on the way.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Playtest;

/// <summary>From the game's start, through the tutorial of a new profile, to the end of one run.</summary>
internal sealed class RunPlay(Session session, PlayOptions options)
{
    private const double PictureGapSeconds = 5;

    public string Play()
    {
        var tester = new Tester(session, options);
        using var table = new RunTable(session);
        double nextPicture = 0;
        while (session.Seconds < options.Minutes * 60 && !session.Progress.IsStuck && !HasEnded(table))
        {
            tester.Step();
            if (session.Seconds >= nextPicture)
            {
                // Adds to the due time and not to the present one, so after a long step the next
                // passes catch up with one picture each.
                nextPicture += PictureGapSeconds;
                session.TakePicture(session.State.ToString().ToLowerInvariant());
            }
        }

        return $"{table}\n{session.Costs}\n{session.Muzzles}\n{session.Blows}\n{session.Place}";
    }

    /// <summary>
    /// Zero acts stop at the hub, before any run. With 2, the results of a real run or reaching act
    /// 3 end it; the tutorial's results do not count.
    /// </summary>
    private bool HasEnded(RunTable table) =>
        options.Acts == 0
            ? session.State == GameState.Hub
            : (table.Result is { Mode: not RunMode.Tutorial } && session.State == GameState.Results) || table.ReachedAct > options.Acts;
}
