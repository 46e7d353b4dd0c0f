using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Org.BouncyCastle.Tls;

namespace Veyldrift.Server;

/// <summary>The server's end of one player's link, from the hello on.</summary>
internal sealed class PlayerLink(Socket socket, SocketAddress address, Origin origin, Allowance datagrams) : IDatagramWay, ITakesRoom
{
    // Enough for what a player sends before the handshake's thread has come to its end.
    private const int MostWaiting = 256;

    private readonly BlockingCollection<byte[]> m_Waiting = new(MostWaiting);

    public SocketAddress Address => address;

    public Origin Origin => origin;

    public Allowance Datagrams => datagrams;

    /// <summary>None while the handshake goes on, and after one that failed.</summary>
    public SecureLink? Secure { get; private set; }

    /// <summary>The seat whose key the player has proved to hold.</summary>
    public string Identity { get; private set; } = "";

    /// <summary>None until the links' own thread has taken over.</summary>
    public Place? Place { get; set; }

    public long LastHeard { get; set; }

    /// <summary>Blocks, so it has a thread of its own.</summary>
    public void ShakeHands(DtlsRequest hello, Func<string, byte[]?> keyOf)
    {
        try
        {
            Secure = SecureLink.Answer(hello, keyOf, this, out string identity);
            Identity = identity;
        }
        catch (IOException)
        {
            // Whoever it was has no seat, or has lost patience.
        }
    }

    /// <summary>Keeps a datagram that has come while the handshake goes on: it may be part of it, or already the first message.</summary>
    public void Keep(ReadOnlySpan<byte> datagram, TimeProvider time)
    {
        LastHeard = time.GetTimestamp();
        m_Waiting.TryAdd(datagram.ToArray());
    }

    public bool TryTakeKept(out byte[]? datagram) => m_Waiting.TryTake(out datagram);

    public void Send(ReadOnlySpan<byte> datagram)
    {
        try
        {
            socket.SendTo(datagram, SocketFlags.None, address);
        }
        catch (Exception failure) when (failure is SocketException or ObjectDisposedException)
        {
            // Lost, like others on their way, or the server ends.
        }
    }

    /// <summary>Ends the handshake.</summary>
    public void GiveUp() => m_Waiting.CompleteAdding();

    public int? Wait(Span<byte> into, int milliseconds)
    {
        if (m_Waiting.IsAddingCompleted)
            throw new IOException("Others need the room.");
        if (!m_Waiting.TryTake(out byte[]? datagram, milliseconds) || !datagram.AsSpan().TryCopyTo(into))
            return null;

        return datagram.Length;
    }
}
