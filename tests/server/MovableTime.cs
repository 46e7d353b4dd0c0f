/*
 * Gives tests a clock whose timestamp and date move ahead together by m_Ahead. That is counted in
 * timestamp ticks and changed atomically, so a test can advance the clock while server threads
 * read it.
 */
namespace Veyldrift.Server.Tests;

/// <summary>The real time, or one that stands still, but one can put it forward.</summary>
internal sealed class MovableTime(bool standsStill = false) : TimeProvider
{
    private readonly (long Timestamp, DateTimeOffset Date)? m_Stands = standsStill ? (System.GetTimestamp(), System.GetUtcNow()) : null;
    private long m_Ahead;

    public void Advance(double seconds) => Interlocked.Add(ref m_Ahead, (long)(seconds * TimestampFrequency));

    public override long GetTimestamp() => (m_Stands?.Timestamp ?? base.GetTimestamp()) + Interlocked.Read(ref m_Ahead);

    public override DateTimeOffset GetUtcNow() =>
        (m_Stands?.Date ?? base.GetUtcNow()) + TimeSpan.FromSeconds((double)Interlocked.Read(ref m_Ahead) / TimestampFrequency);
}
