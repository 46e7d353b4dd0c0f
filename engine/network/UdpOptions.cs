namespace Veyldrift.Engine;

/// <summary>How a <see cref="UdpSocket"/> is opened.</summary>
public sealed record UdpOptions
{
    /// <summary>None means any free one.</summary>
    public int? Port { get; init; }

    public bool AllowsBroadcast { get; init; }

    /// <summary>Lets several programs on one machine listen on the port.</summary>
    public bool ReusesAddress { get; init; }

    /// <summary>Asked of the system for each direction, which may grant less; none keeps its own size.</summary>
    public int? BufferBytes { get; init; }
}
