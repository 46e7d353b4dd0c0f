namespace Veyldrift.Net;

/// <summary>Tells the local network of a hosted game, or listens for such games.</summary>
public sealed class LanDiscovery : IDisposable
{
    public const ushort Port = 47781;

    private const double AnnounceSeconds = 1;
    private const double ExpirySeconds = 4;
    private const double LookSeconds = 10;
    private const int MostDatagramsPerTick = 64;
    private const int MostGames = 64;

    private readonly byte[] m_Buffer = new byte[512];
    private readonly NetWriter m_Out = new(256);
    private readonly NetReader m_In = new();
    private readonly List<LanGame> m_Games = [];
    private UdpSocket? m_Socket;
    private bool m_IsListening;
    private double m_NextAnnounce;

    /// <summary>Adapters come and go, and to list them takes too long for a frame.</summary>
    private Task<List<LocalAddress>>? m_Looking;
    private double m_NextLook;

    /// <summary>This machine's own addresses, the likeliest way for others first.</summary>
    public IReadOnlyList<LocalAddress> Addresses { get; private set; } = [];

    /// <summary>In the order in which they were first heard.</summary>
    public IReadOnlyList<LanGame> Games => m_Games;

    private static ReadOnlySpan<byte> Magic => "VDLAN"u8;

    public bool Announce(out string error) => Open(new UdpOptions { AllowsBroadcast = true }, isListening: false, out error);

    public bool Listen(out string error) =>
        Open(new UdpOptions { Port = Port, AllowsBroadcast = true, ReusesAddress = true }, isListening: true, out error);

    /// <summary>Call it every frame. What the game is like matters only to whoever announces one.</summary>
    public void Tick(int gamePort = 0, string hostName = "", bool hasGuest = false)
    {
        if (m_Socket is null)
            return;

        if (m_IsListening)
            Hear(m_Socket);
        else if (Clock.ProcessTime >= m_NextAnnounce)
            Tell(m_Socket, (ushort)gamePort, hostName, hasGuest);
    }

    public void Dispose()
    {
        m_Socket?.Dispose();
        m_Socket = null;
        m_Games.Clear();
    }

    private bool Open(UdpOptions options, bool isListening, out string error)
    {
        Dispose();
        m_IsListening = isListening;
        Addresses = LocalNetwork.ListAddresses();
        return UdpSocket.TryOpen(options, out m_Socket, out error);
    }

    private void Tell(UdpSocket socket, ushort gamePort, string hostName, bool hasGuest)
    {
        m_NextAnnounce = Clock.ProcessTime + AnnounceSeconds;
        m_Out.Reset();
        m_Out.Raw(Magic);
        m_Out.UInt(NetProtocol.TransportId);
        m_Out.UShort(gamePort);
        m_Out.String(hostName);
        m_Out.Bool(hasGuest);

        // A broadcast to everybody leaves by one adapter only, and that may be a VPN's.
        socket.Send(m_Out.Written, UdpAddress.Broadcast(Port));
        foreach (var address in Addresses)
            socket.Send(m_Out.Written, new UdpAddress(address.Everybody, Port));
        LookForAdapters();
    }

    private void LookForAdapters()
    {
        if (m_Looking is { IsCompletedSuccessfully: true })
            Addresses = m_Looking.Result;
        if (Clock.ProcessTime < m_NextLook)
            return;

        m_NextLook = Clock.ProcessTime + LookSeconds;
        m_Looking = Task.Run(LocalNetwork.ListAddresses);
    }

    private void Hear(UdpSocket socket)
    {
        for (int count = 0; count < MostDatagramsPerTick && socket.TryReceive(m_Buffer, out int length, out var sender); count++)
        {
            try
            {
                m_In.Reset(m_Buffer, 0, length);
                HearGame(sender);
            }
            catch (NetReadException)
            {
                // Somebody else's broadcast, or a broken one.
            }
        }

        double oldest = Clock.ProcessTime - ExpirySeconds;
        m_Games.RemoveAll(game => game.LastSeen < oldest);
    }

    /// <summary>
    /// Games of another version are not listed, since they could not be joined; and of a neighbour only one, or a single one could hide all
    /// others behind many of his own.
    /// </summary>
    private void HearGame(UdpAddress sender)
    {
        m_In.Need(Magic.Length);
        if (!m_In.Rest.StartsWith(Magic))
            return;

        m_In.Skip(Magic.Length);
        if (m_In.UInt() != NetProtocol.TransportId)
            return;

        var address = sender with { Port = m_In.UShort() };
        string hostName = NetIdentity.Clean(m_In.String()) ?? address.HostText;
        bool hasGuest = m_In.Bool();
        var game = m_Games.Find(known => known.Address == address);
        if (game is null && (m_Games.Count >= MostGames || address.Port == 0 || IsSecondOfNeighbour(address)))
            return;
        if (game is null)
            m_Games.Add(game = new LanGame { Address = address });
        game.HostName = hostName;
        game.HasGuest = hasGuest;
        game.LastSeen = Clock.ProcessTime;
    }

    private bool IsSecondOfNeighbour(UdpAddress address) =>
        m_Games.Exists(known => known.Address.Host == address.Host) && address.Host != UdpAddress.Loopback(Port).Host &&
        !Addresses.Any(own => own.Text == address.HostText);
}
