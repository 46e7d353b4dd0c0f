using Veyldrift.Contracts;
using Veyldrift.Net.Mirror;

namespace Veyldrift.Net;

/// <summary>
/// The host's side of an online game, from the moment the player opens the game until they close it. It admits one guest at a time,
/// shows it the host's world and lets it play a hero there.
/// </summary>
public sealed partial class CoopNetHost : Component, IMirrorSink, IGuestUI, ICueSink
{
    /// <summary>Tells the guest that the host has ended the game, and nothing has failed.</summary>
    internal const string Farewell = "host left";

    private const int NoPeer = -1;

    // Whoever connects and does not get in makes room for the next.
    private const double AdmissionSeconds = 10;

    private static CoopNetHost? s_Instance;

    private readonly NetWriter m_Out = new(512);
    private readonly NetReader m_In = new();
    private readonly UdpTransport m_Udp = new(NetProtocol.TransportId, maxPeers: 1);
    private readonly LanDiscovery m_Lan = new();
    private readonly MirrorCapture m_Capture = new((byte)CoopMessage.MirrorReliable, (byte)CoopMessage.MirrorState);

    // It cannot be changed while the game is open.
    private readonly string m_PlayerName = NetIdentity.PlayerName;
    private bool m_HoldsBackground;
    private bool m_IsClosed;

    /// <summary>The link on which the guest has connected.</summary>
    private INetTransport? m_GuestLink;
    private int m_Guest = NoPeer;
    private double m_ConnectedAt;

    /// <summary>The guest has been admitted.</summary>
    private bool m_Joined;

    public static CoopNetHost? Instance => s_Instance.OrNone();

    public static bool Hosting => s_Instance.Exists();

    public static bool HasOnlineGuest => s_Instance.Exists() && s_Instance.m_Joined;

    public int Port => m_Udp.LocalPort;

    /// <summary>Those of this device, by which friends nearby can join; the likeliest comes first.</summary>
    public IReadOnlyList<LocalAddress> Addresses => m_Lan.Addresses;

    public bool HasGuest => m_Joined;

    public string GuestName { get; private set; } = "";

    /// <param name="error">The system's own words for why no port can be had.</param>
    public static bool Open(out string error)
    {
        error = "";
        if (Hosting)
            return true;

        var host = new SceneObject("[CoopNetHost]").Add<CoopNetHost>();
        if (!host.Begin(out error))
        {
            host.SceneObject.Destroy();
            return false;
        }

        host.SceneObject.Add<NetEarlyPump>().Pump = host.PumpLinks;
        s_Instance = host;
        return true;
    }

    public static void Close()
    {
        if (!s_Instance.Exists())
            return;

        var session = s_Instance.SceneObject;
        s_Instance.End();
        session.Destroy();
    }

    void IMirrorSink.SendReliable(byte[] buffer, int length) => m_GuestLink?.Send(m_Guest, NetChannel.Reliable, buffer.AsSpan(0, length));

    void IMirrorSink.SendUnreliable(byte[] buffer, int length) =>
        m_GuestLink?.Send(m_Guest, NetChannel.Unreliable, buffer.AsSpan(0, length));

    protected override void OnTick(float deltaTime)
    {
        m_Lan.Tick(Port, m_PlayerName, m_Joined);
        OnlineLobby.Tick();
    }

    protected override void OnLateTick(float deltaTime)
    {
        if (!m_Joined)
            return;

        ResendGear();
        try
        {
            Capture();
        }
        finally
        {
            m_GuestLink?.Flush();
        }
    }

    /// <summary>The guest need not wait for a silent line to time out.</summary>
    protected override void OnQuitting() => End();

    protected override void OnDestroyed() => End();

    private bool Begin(out string error)
    {
        if (!m_Udp.StartHost(UdpTransport.UsualPort, out _) && !m_Udp.StartHost(port: null, out error))
            return false;

        if (!m_Lan.Announce(out error))
            Log.Info($"[Net] LAN announce off: {error}");
        Log.Info($"[Net] Hosting on port {Port} ({string.Join(", ", m_Lan.Addresses.Select(static address => address.Text))}).");
        m_PasswordKey = string.IsNullOrEmpty(ListPassword) ? null : GamePassword.KeyOf(ListPassword);
        NetBackground.Hold();
        m_HoldsBackground = true;
        return true;
    }

    /// <summary>Closing the game ends it at once, anything else that destroys the object at the end of the frame.</summary>
    private void End()
    {
        if (m_IsClosed)
            return;

        m_IsClosed = true;
        if (s_Instance == this)
            s_Instance = null;
        DropGuest(isHostsDoing: true);
        m_Internet.Close();
        m_Capture.Dispose();
        m_Udp.Shutdown(Farewell);
        m_Lan.Dispose();
        if (m_HoldsBackground)
            NetBackground.Release();
    }

    private void PumpLinks()
    {
        Pump(m_Udp);
        PumpInternet();
        RemakeGuestHero();
        if (m_Guest != NoPeer && !m_Joined && Clock.PreciseRealTime - m_ConnectedAt > AdmissionSeconds)
            m_GuestLink!.Disconnect(m_Guest, "not admitted");
    }

    /// <summary>Keeps the lines alive. What arrives waits for the next frame.</summary>
    private void TickLinks()
    {
        m_Udp.Tick();
        m_Internet.Link?.Tick();
    }

    private void Pump(INetTransport link)
    {
        link.Tick();
        while (link.TryDequeue(out var happened))
            Handle(link, happened);
    }

    private void Handle(INetTransport link, in NetEvent happened)
    {
        bool isGuest = link == m_GuestLink && happened.Peer == m_Guest;
        switch (happened.Kind)
        {
            case NetEventKind.Message when isGuest && happened.Data is { Length: > 0 } message:
                OnMessage(message);
                break;
            case NetEventKind.Connected when !isGuest && m_Guest != NoPeer:
                link.Disconnect(happened.Peer, "full");
                break;
            case NetEventKind.Connected:
                m_GuestLink = link;
                m_Guest = happened.Peer;
                m_ConnectedAt = Clock.PreciseRealTime;
                m_PasswordRefusal = FirstPasswordRefusal;
                break;
            case NetEventKind.Disconnected when isGuest:
                Log.Info($"[Net] The guest's line has ended: {NetIdentity.Clean(happened.Reason)}");
                DropGuest(isHostsDoing: false, isLost: happened.Reason != CoopNetGuest.Farewell);
                break;
        }
    }

    /// <summary>Starts a message to the guest, which <see cref="Send"/> then sends.</summary>
    private NetWriter Begin(CoopMessage message)
    {
        m_Out.Reset();
        m_Out.Byte((byte)message);
        return m_Out;
    }

    private void Send(NetChannel channel) => m_GuestLink?.Send(m_Guest, channel, m_Out.Written);
}
