namespace Veyldrift.Net;

/// <summary>The socket below a link with the server. The handshake's thread uses it first, then the game's own.</summary>
internal sealed class ServerWay(LinkSeat seat, UdpSocket socket) : IDatagramWay, IDisposable
{
    private UdpAddress? m_Server;
    private volatile bool m_IsStopped;

    public bool IsStopped => m_IsStopped;

    public void Send(ReadOnlySpan<byte> datagram) => socket.Send(datagram, m_Server ??= LookUp());

    public int? Wait(Span<byte> into, int milliseconds)
    {
        if (TryReceive(into, out int length))
            return length;
        if (m_IsStopped)
            throw new IOException("The player has stopped waiting.");

        socket.Wait(milliseconds);
        return TryReceive(into, out length) ? length : null;
    }

    /// <summary>Takes only what comes from the server.</summary>
    public bool TryReceive(Span<byte> into, out int length)
    {
        while (socket.TryReceive(into, out length, out var sender))
        {
            if (sender == m_Server)
                return true;
        }

        return false;
    }

    /// <summary>Ends the handshake from another thread.</summary>
    public void Stop() => m_IsStopped = true;

    public void Dispose() => socket.Dispose();

    /// <summary>The handshake's thread may wait for it.</summary>
    private UdpAddress LookUp()
    {
        var (address, error) = UdpAddress.ResolveAsync(seat.Host, seat.Port).GetAwaiter().GetResult();
        return error == "" ? address : throw new IOException(error);
    }
}
