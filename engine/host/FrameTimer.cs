namespace Veyldrift.Engine;

/// <summary>Measures the real time from frame to frame, and notices when the machine has slept in between.</summary>
internal sealed class FrameTimer(double firstFrameSeconds)
{
    // A longer gap is a sleeping machine, not a slow frame, and must not count as time played.
    private const double MaxFrameSeconds = 30;

    private double m_ProcessTime = Clock.ProcessTime - firstFrameSeconds;

    // On some systems the process clock sleeps with the machine, and only the calendar shows the gap.
    private DateTimeOffset m_Date = App.Options.Time.GetUtcNow();

    /// <summary>The seconds since the last call; none after a sleep.</summary>
    public double? Lap()
    {
        var (processTime, date) = (Clock.ProcessTime, App.Options.Time.GetUtcNow());
        double seconds = processTime - m_ProcessTime;
        bool hasSlept = Math.Max(seconds, (date - m_Date).TotalSeconds) > MaxFrameSeconds;
        (m_ProcessTime, m_Date) = (processTime, date);
        return hasSlept ? null : seconds;
    }
}
