namespace Veyldrift.Net;

/// <summary>
/// Carries messages to the peers: each frame <see cref="Tick"/> early, then <see cref="TryDequeue"/> until it is false,
/// and <see cref="Flush"/> at the end.
/// </summary>
public interface INetTransport : IDisposable
{
    /// <summary>It hosts, or it has a host, connected or still connecting.</summary>
    bool Running { get; }

    void Send(int peer, NetChannel channel, ReadOnlySpan<byte> message);

    /// <summary>How many pieces of reliable messages are still on their way to this peer.</summary>
    int CountUnderWay(int peer);

    void Flush();

    void Tick();

    bool TryDequeue(out NetEvent happened);

    /// <summary>The host has let this peer in for good.</summary>
    void Admit(int peer);

    void Disconnect(int peer, string reason);

    void Shutdown(string reason);
}
