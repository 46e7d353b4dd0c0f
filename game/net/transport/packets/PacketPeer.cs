namespace Veyldrift.Net;

/// <summary>One connection of a <see cref="PacketTransport"/>.</summary>
internal sealed class PacketPeer(int id, ulong address, double now)
{
    private const float FirstGuessOfRtt = 0.1f;
    private const float ShortestRtt = 0.001f;

    public int Id { get; } = id;

    public ulong Address { get; } = address;

    /// <summary>The host's number for this connection, which every datagram of it carries.</summary>
    public uint Token { get; set; }

    public bool Connected { get; set; }

    public double LastReceived { get; set; } = now;

    public double LastPing { get; set; } = now;

    public float Rtt { get; private set; } = FirstGuessOfRtt;

    public ushort NextSend { get; set; }

    /// <summary>What the peer has not confirmed yet, by sequence number.</summary>
    public Dictionary<ushort, PendingUnit> Unacked { get; } = [];

    /// <summary>The last piece that has arrived there with all before it.</summary>
    public ushort Confirmed { get; set; } = ushort.MaxValue;

    /// <summary>How many pieces may be sent once more. Each that arrives earns some.</summary>
    public int Retries { get; set; }

    /// <summary>Waiting for room in the window.</summary>
    public Queue<PacketUnit> Queue { get; } = [];

    public long QueuedBytes { get; set; }

    public ushort NextReceive { get; set; }

    /// <summary>Received ahead of <see cref="NextReceive"/>.</summary>
    public Dictionary<ushort, PacketUnit> Early { get; } = [];

    /// <summary>The message that is being put together again; none between two messages.</summary>
    public NetWriter? Assembly { get; set; }

    public bool OwesAck { get; set; }

    public void LearnRtt(double sample, float weight) => Rtt += weight * (MathF.Max((float)sample, ShortestRtt) - Rtt);
}

[Flags]
internal enum UnitFlags : byte { None = 0, Start = 1, End = 2 }

/// <summary>A message, or a piece of one that is too long for a datagram.</summary>
internal readonly record struct PacketUnit(UnitFlags Flags, byte[] Data);

internal sealed class PendingUnit(ushort sequence, PacketUnit unit)
{
    public ushort Sequence { get; } = sequence;

    public PacketUnit Unit { get; } = unit;

    public double LastSent { get; set; }

    public int Sends { get; set; }
}
