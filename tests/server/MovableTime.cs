namespace Veyldrift.Server.Tests;

/// <summary>The real time, but one can put it forward.</summary>
internal sealed class MovableTime : TimeProvider
{
    private long m_Ahead;

    public void Advance(double seconds) => Interlocked.Add(ref m_Ahead, (long)(seconds * TimestampFrequency));

    public override long GetTimestamp() => base.GetTimestamp() + Interlocked.Read(ref m_Ahead);

    public override DateTimeOffset GetUtcNow() =>
        base.GetUtcNow() + TimeSpan.FromSeconds((double)Interlocked.Read(ref m_Ahead) / TimestampFrequency);
}
