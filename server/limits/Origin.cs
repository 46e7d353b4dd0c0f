using System.Net;

namespace Veyldrift.Server;

/// <summary>All that the server knows about one address: how much it has asked and sent of late.</summary>
internal sealed class Origin(IPAddress address, ServerLimits limits, TimeProvider time)
{
    private const double SecondsOfDatagramsAtOnce = 2;

    private static readonly TimeSpan s_Forgotten = TimeSpan.FromMinutes(10);

    private int m_Refused;

    public IPAddress Address => address;

    public Allowance Questions { get; } = new(limits.Questions, limits.Questions / 60.0, time);

    public Allowance Datagrams { get; } = new(SecondsOfDatagramsAtOnce * limits.Datagrams, limits.Datagrams, time);

    /// <summary>Whoever has a link, a game on the list or a connection says something more often.</summary>
    public bool IsForgotten => Questions.Idle > s_Forgotten && Datagrams.Idle > s_Forgotten;

    /// <summary>How often it was refused something since <see cref="TakeRefusals"/>.</summary>
    public int Refused => Volatile.Read(ref m_Refused);

    public void CountRefusal() => Interlocked.Increment(ref m_Refused);

    /// <summary>Counts anew.</summary>
    public int TakeRefusals() => Interlocked.Exchange(ref m_Refused, 0);
}
