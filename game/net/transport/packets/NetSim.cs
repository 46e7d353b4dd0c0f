namespace Veyldrift.Net;

/// <summary>A made-up bad network: every datagram is late, some come in bursts, and some never.</summary>
public sealed class NetSim
{
    private const double BurstSpreadSeconds = 0.002;

    private readonly Random m_Random = new(1);
    private double m_HoldUntil;

    public bool Active { get; set; } = true;

    /// <summary>In seconds, one way.</summary>
    public double Latency { get; set; } = 0.045;

    public double Jitter { get; set; } = 0.04;

    /// <summary>How likely a datagram is to stop all traffic for <see cref="HoldSeconds"/>.</summary>
    public double HoldChance { get; set; } = 0.02;

    public double HoldSeconds { get; set; } = 0.15;

    public double Loss { get; set; } = 0.01;

    public override string ToString() => FormattableString.Invariant(
        $"latency {Latency * 1000:0} ms, jitter {Jitter * 1000:0} ms, holds {HoldChance:P0} × {HoldSeconds * 1000:0} ms, loss {Loss:P0}");

    internal bool Loses() => m_Random.NextDouble() < Loss;

    internal double NextDelay(double now)
    {
        double late = m_Random.NextDouble();
        if (m_Random.NextDouble() < HoldChance)
            m_HoldUntil = Math.Max(m_HoldUntil, now + HoldSeconds);

        double delay = Latency + Jitter * late * late;
        return m_HoldUntil > now + delay ? m_HoldUntil - now + m_Random.NextDouble() * BurstSpreadSeconds : delay;
    }
}
