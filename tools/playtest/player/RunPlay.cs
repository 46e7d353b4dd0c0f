/*
 * Steps a tester until the time is up or a run has reached its results, taking pictures on the
 * way, and returns the place with the number of findings.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Playtest;

/// <summary>From the game's start to the end of one run.</summary>
internal sealed class RunPlay(Session session, PlayOptions options)
{
    private const double PictureGapSeconds = 5;

    public string Play()
    {
        var tester = new Tester(session);
        double nextPicture = 0;
        bool hasPlayed = false;
        while (session.Seconds < options.Minutes * 60)
        {
            tester.Step();
            // Results end the loop only once a run was seen.
            hasPlayed |= session.State == GameState.Run;
            if (hasPlayed && session.State == GameState.Results)
                break;

            if (session.Seconds >= nextPicture)
            {
                // Counted from the last due time, not from now, so late pictures are caught up one
                // per pass.
                nextPicture += PictureGapSeconds;
                session.TakePicture(session.State.ToString().ToLowerInvariant());
            }
        }

        return $"{session.Place}: {session.Findings.Count} findings";
    }
}
