using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Org.BouncyCastle.Tls;

namespace Veyldrift.Server;

/// <summary>The server's end of one player's link, from the hello on.</summary>
internal sealed class PlayerLink(Socket socket, SocketAddress address, IPAddress group) : IDatagramWay
{
    // Enough for what a player sends before the handshake's thread has come to its end.
    private const int MostWaiting = 256;

    private readonly BlockingCollection<byte[]> m_Waiting = new(MostWaiting);
    private double m_Allowance;
    private long m_AllowedAt;

    public SocketAddress Address => address;

    /// <summary>What counts as one address.</summary>
    public IPAddress Group => group;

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
    public void Keep(ReadOnlySpan<byte> datagram) => m_Waiting.TryAdd(datagram.ToArray());

    public bool TryTakeKept(out byte[]? datagram) => m_Waiting.TryTake(out datagram);

    public void Send(ReadOnlySpan<byte> datagram)
    {
        try
        {
            socket.SendTo(datagram, SocketFlags.None, address);
        }
        catch (SocketException)
        {
            // Lost, like others on their way.
        }
    }

    public int? Wait(Span<byte> into, int milliseconds)
    {
        if (!m_Waiting.TryTake(out byte[]? datagram, milliseconds) || !datagram.AsSpan().TryCopyTo(into))
            return null;

        return datagram.Length;
    }

    /// <summary>Whether this message is still within what a link may send.</summary>
    public bool IsAllowed(ServerLimits limits, TimeProvider time)
    {
        var (rate, burst) = Place!.Room.IsVoice ? (limits.VoiceDatagrams, limits.VoiceDatagrams) : (limits.Datagrams, limits.DatagramBurst);
        long now = time.GetTimestamp();
        m_Allowance = m_AllowedAt == 0 ? burst : Math.Min(burst, m_Allowance + rate * time.GetElapsedTime(m_AllowedAt, now).TotalSeconds);
        m_AllowedAt = now;
        if (m_Allowance < 1)
            return false;

        m_Allowance--;
        return true;
    }
}
