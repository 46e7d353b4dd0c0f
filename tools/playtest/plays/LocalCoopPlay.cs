using Veyldrift.Contracts;

namespace Veyldrift.Playtest;

/// <summary>Two players on one device play one run.</summary>
internal sealed class LocalCoopPlay(Session session, PlayOptions options)
{
    private const double PictureGapSeconds = 5;

    public string Play()
    {
        var tester = new Tester(session, options);
        _ = new Friend(session, options.Seed + 3);
        using var table = new RunTable(session);
        double nextPicture = 0;
        while (session.Seconds < options.Minutes * 60 && !session.Progress.IsStuck && !HasEnded(table))
        {
            tester.Step();
            if (session.Seconds >= nextPicture)
            {
                nextPicture += PictureGapSeconds;
                session.TakePicture(session.State.ToString().ToLowerInvariant());
            }
        }

        return $"{table}\n{session.Costs}\n{session.Place}";
    }

    private bool HasEnded(RunTable table) =>
        (table.Result is { Mode: not RunMode.Tutorial } && session.State == GameState.Results) || table.ReachedAct > options.Acts;
}
