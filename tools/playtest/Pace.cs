using System.Diagnostics;

namespace Veyldrift.Playtest;

/// <summary>Keeps a game at the speed of the wall clock, since two players on a network share no other.</summary>
/// <param name="speed">How many seconds of the game pass in one of the clock's.</param>
internal sealed class Pace(double frameSeconds, double speed)
{
    // While the game loads on a busy machine, its clock stands still: at many times the speed, minutes would pass at the title.
    private const double LongestFrame = 1;

    private readonly Stopwatch m_Watch = Stopwatch.StartNew();
    private double m_LastFrame;

    /// <summary>Waits for the next frame and tells how long it has taken.</summary>
    public double NextFrame()
    {
        double wait = m_LastFrame + frameSeconds / speed - m_Watch.Elapsed.TotalSeconds;
        if (wait > 0)
            Thread.Sleep(TimeSpan.FromSeconds(wait));

        double now = m_Watch.Elapsed.TotalSeconds;
        double length = Math.Min(now - m_LastFrame, LongestFrame);
        m_LastFrame = now;
        return length * speed;
    }
}
