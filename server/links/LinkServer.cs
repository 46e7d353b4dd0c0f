using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Veyldrift.Server;

/// <summary>Carries the players' datagrams: one socket and one thread for all links.</summary>
internal sealed partial class LinkServer(ServerSettings settings, Rooms rooms, TimeProvider time, ILogger<LinkServer> log) : IHostedService
{
    private const int SocketBufferBytes = 1 << 22;

    // Tells Windows not to fail a later receive because an earlier send was answered with "port unreachable".
    private const int ReportUnreachableControl = unchecked((int)0x9800000C);

    private static readonly TimeSpan s_Silence = TimeSpan.FromSeconds(10);
    private static readonly TimeSpan s_Round = TimeSpan.FromMilliseconds(50);
    private static readonly TimeSpan s_Pause = TimeSpan.FromMilliseconds(10);

    private readonly Dictionary<SocketAddress, PlayerLink> m_Links = [];
    private readonly byte[] m_Datagram = new byte[SecureLink.BufferBytes];
    private readonly byte[] m_Message = new byte[SecureLink.BufferBytes];
    private Socket? m_Socket;
    private Thread? m_Thread;
    private volatile bool m_IsStopping;

    public Task StartAsync(CancellationToken cancellation)
    {
        m_Socket = OpenSocket(settings.Port);
        rooms.UdpPort = ((IPEndPoint)m_Socket.LocalEndPoint!).Port;
        m_Thread = new Thread(() => Serve(m_Socket)) { IsBackground = true, Name = "links" };
        m_Thread.Start();
        return Task.CompletedTask;
    }

    /// <summary>Tells all players, who then need not wait for the silence.</summary>
    public Task StopAsync(CancellationToken cancellation)
    {
        m_IsStopping = true;
        m_Thread?.Join();
        m_Socket?.Dispose();
        return Task.CompletedTask;
    }

    private static Socket OpenSocket(int port)
    {
        bool hasIPv6 = Socket.OSSupportsIPv6;
        var socket = new Socket(hasIPv6 ? AddressFamily.InterNetworkV6 : AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        if (hasIPv6)
            socket.DualMode = true;
        if (OperatingSystem.IsWindows())
            socket.IOControl(ReportUnreachableControl, new byte[sizeof(int)], null);
        socket.Blocking = false;
        AskForBuffers(socket);
        Bind(socket, new IPEndPoint(hasIPv6 ? IPAddress.IPv6Any : IPAddress.Any, port));
        return socket;
    }

    private static void Bind(Socket socket, IPEndPoint end)
    {
        try
        {
            socket.Bind(end);
        }
        catch (SocketException failure)
        {
            throw new IOException($"UDP port {end.Port} cannot be had: {failure.Message}", failure);
        }
    }

    private static void AskForBuffers(Socket socket)
    {
        try
        {
            socket.ReceiveBufferSize = socket.SendBufferSize = SocketBufferBytes;
        }
        catch (SocketException)
        {
            // Most systems grant less; those that refuse outright keep their own size.
        }
    }

    private void Serve(Socket socket)
    {
        var sender = new SocketAddress(socket.AddressFamily);
        long lastRound = time.GetTimestamp();
        while (!m_IsStopping)
        {
            try
            {
                if (socket.Poll(s_Pause, SelectMode.SelectRead))
                    Receive(socket, sender);
                TendHandshakes();
                TellChanges();
                if (time.GetElapsedTime(lastRound) >= s_Round)
                {
                    lastRound = time.GetTimestamp();
                    EndSilentLinks();
                    rooms.Expire();
                }
            }
            catch (Exception exception)
            {
                log.LogError(exception, "The links go on after a fault.");
            }
        }

        foreach (var link in m_Links.Values)
            link.Secure?.Close();
    }

    private void Receive(Socket socket, SocketAddress sender)
    {
        int length;
        try
        {
            length = socket.ReceiveFrom(m_Datagram, SocketFlags.None, sender);
        }
        catch (SocketException)
        {
            // It was broken, or too long to be one of ours.
            return;
        }

        var datagram = m_Datagram.AsSpan(0, length);
        if (!m_Links.TryGetValue(sender, out var link))
            Greet(socket, sender, datagram);
        else if (link.Place is null)
            link.Keep(datagram);
        else
            Read(link, datagram);
    }

    private void Read(PlayerLink link, ReadOnlySpan<byte> datagram)
    {
        if (link.Secure!.Read(datagram, m_Message) is { } length && link.IsAllowed(settings.Limits, time))
        {
            link.LastHeard = time.GetTimestamp();
            Hear(link.Place!, m_Message.AsSpan(0, length));
        }

        if (link.Secure.IsClosed)
            End(link);
    }

    private void Hear(Place place, Span<byte> message)
    {
        if (!LinkMessage.TryRead(message, out var head))
            return;

        if (head.Kind == LinkMessageKind.Data)
        {
            if (place.Partner is null)
                rooms.Speak(place);
            if (place.Partner is not { } partner || partner.Number != head.Partner)
                return;

            (head with { Partner = place.Number }).Write(message);
            partner.Link!.Secure!.Send(message);
        }
        else if (head.Kind is LinkMessageKind.Ping or LinkMessageKind.Drop)
        {
            if (head.Kind == LinkMessageKind.Drop)
                rooms.Drop(place, head.Partner);
            else if (head.Partner != 0)
                rooms.Admit(place, head.Partner);
            Tell(place);
        }
    }

    private void Tell(Place place)
    {
        var partner = place.Partner;
        byte[] name = Encoding.UTF8.GetBytes(partner?.Name ?? "");
        byte[] message = [0, 0, 0, (byte)(partner is null ? 0 : 1), .. name];
        new LinkMessage(LinkMessageKind.Status, partner?.Number ?? place.LastPartner).Write(message);
        place.Link!.Secure!.Send(message);
    }

    private void TellChanges()
    {
        while (rooms.Changed.TryDequeue(out var place))
        {
            if (place.Link is not { } link)
                continue;

            Tell(place);
            if (place.IsGone)
                End(link);
        }
    }

    private void EndSilentLinks()
    {
        foreach (var link in m_Links.Values.Where(link => link.Place is not null && time.GetElapsedTime(link.LastHeard) >= s_Silence).ToList())
            End(link);
    }

    private void End(PlayerLink link)
    {
        link.Secure?.Close();

        // The same address may have come back already.
        if (m_Links.GetValueOrDefault(link.Address) == link)
            m_Links.Remove(link.Address);
        if (link.Place is { } place)
            rooms.Leave(place);
    }
}
