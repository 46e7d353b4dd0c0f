using System.Diagnostics;
using Veyldrift.Net;

namespace Veyldrift.Server.Tests;

/// <summary>A player's end of a link, with the bytes below it in reach.</summary>
internal sealed class LinkPlayer : IDatagramWay, IDisposable
{
    private readonly UdpSocket m_Socket = UdpSocket.TryOpen(new UdpOptions { BufferBytes = 1 << 20 }, out var socket, out _) ? socket : null!;
    private readonly UdpAddress m_Server;
    private readonly Predicate<byte[]> m_Loses;
    private readonly CancellationToken m_GivesUp;
    private readonly long m_Start = Stopwatch.GetTimestamp();
    private readonly byte[] m_Message = new byte[SecureLink.BufferBytes];

    private static readonly TimeSpan s_Patience = TimeSpan.FromSeconds(60);

    /// <param name="loses">Which datagrams do not arrive.</param>
    /// <param name="givesUp">Ends a handshake that the server does not answer.</param>
    /// <exception cref="IOException">The server did not want it.</exception>
    public LinkPlayer(LinkSeat seat, Predicate<byte[]>? loses = null, CancellationToken givesUp = default)
    {
        m_Loses = loses ?? (static _ => false);
        m_GivesUp = givesUp;
        m_Server = UdpAddress.Loopback((ushort)seat.Port);
        Link = SecureLink.Call(seat, this);
    }

    public SecureLink Link { get; }

    /// <summary>The server says nothing to whoever may not come in, while a handshake over loopback takes some milliseconds.</summary>
    public static void AssertRefused(LinkSeat seat)
    {
        using var aSecond = new CancellationTokenSource(TimeSpan.FromSeconds(1));
        Assert.ThrowsAny<IOException>(() => new LinkPlayer(seat, givesUp: aSecond.Token));
    }

    public void Send(LinkMessageKind kind, ushort partner, params ReadOnlySpan<byte> payload)
    {
        byte[] message = [0, 0, 0, .. payload];
        new LinkMessage(kind, partner).Write(message);
        Link.Send(message);
    }

    /// <summary>Sends what no encryption would.</summary>
    public void Send(ReadOnlySpan<byte> datagram) => m_Socket.Send(datagram, m_Server);

    /// <summary>The next message of a kind, or none in time.</summary>
    /// <param name="meanwhile">What must go on for it to come.</param>
    public byte[]? Next(LinkMessageKind kind, Action? meanwhile = null, double seconds = 20)
    {
        byte[] datagram = new byte[SecureLink.BufferBytes];
        for (long start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start).TotalSeconds < seconds;)
        {
            meanwhile?.Invoke();
            if (Wait(datagram, 5) is { } length && Link.Read(datagram.AsSpan(0, length), m_Message) is { } read && m_Message[0] == (byte)kind)
                return m_Message[..read];
        }

        return null;
    }

    public int? Wait(Span<byte> into, int milliseconds)
    {
        if (Link is null && (m_GivesUp.IsCancellationRequested || Stopwatch.GetElapsedTime(m_Start) > s_Patience))
            throw new IOException("No answer.");

        m_Socket.Wait(Math.Min(milliseconds, 100));
        return m_Socket.TryReceive(into, out int length, out _) && !m_Loses(into[..length].ToArray()) ? length : null;
    }

    public void Dispose() => m_Socket.Dispose();
}
