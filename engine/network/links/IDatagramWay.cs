namespace Veyldrift.Engine;

/// <summary>How the datagrams of one link travel.</summary>
public interface IDatagramWay
{
    /// <summary>What cannot be sent is lost, like any datagram on its way.</summary>
    void Send(ReadOnlySpan<byte> datagram);

    /// <summary>
    /// Waits for the next one while the handshake lasts, and gives its length, or none. It throws an <see cref="IOException"/> to end
    /// the handshake.
    /// </summary>
    int? Wait(Span<byte> into, int milliseconds);
}
