using System.Diagnostics;
using Veyldrift.Contracts;
using Veyldrift.Flow;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.Game.Tests;

/// <summary>The whole game in its town, and at the other end of the line a player who speaks the bare protocol.</summary>
public abstract class OnlineTest : HostedTest
{
    /// <summary>The number of the first guest.</summary>
    protected const int GuestPeer = 1;

    // Both have to pass: on a busy machine, a second holds only a few frames.
    private const double PatienceSeconds = 5;
    private const int PatienceFrames = 600;

    private readonly List<byte[]> m_Heard = [];
    private readonly NetReader m_Reader = new();

    protected OnlineTest() : base(new HostOptions(), Startup.Stages)
    {
        // Nobody answers on the internet, which the sessions say with a warning.
        ExpectFault("no server is set");
        Profile.Data.SetFlag(GameFlow.IntroFlag);
        StepUntil(() => State == GameState.Title);
        GameServices.Get<IGameFlow>()!.GoToHub();
        StepUntil(() => State == GameState.Hub);
        Step(60);
    }

    protected static GameState State => GameServices.Get<IGameFlow>()!.State;

    /// <summary>How often the guest has asked its hero for the deed, and for no other, as its game tells the host.</summary>
    protected static byte[] Presses(Deed deed, byte count)
    {
        byte[] presses = new byte[IntentCodec.Counters];
        presses[Deeds.OfHeroes.IndexOf(Deeds.Of(deed))] = count;
        return presses;
    }

    /// <summary>This game, when it hosts.</summary>
    protected static CoopNetHost Session => CoopNetHost.Instance!;

    /// <summary>Why this game could not join, as whoever asked for it has heard.</summary>
    protected List<string> Failures { get; } = [];

    protected UdpTransport Other { get; private set; } = NewTransport();

    protected bool IsConnected { get; private set; }

    /// <summary>Why the other player has lost the connection.</summary>
    protected string? Lost { get; private set; }

    public override void Dispose()
    {
        Other.Dispose();
        base.Dispose();
    }

    protected static void HostGame(string? password = null)
    {
        CoopNetHost.ListPassword = password;
        Assert.True(CoopNetHost.Open(out string error), error);
    }

    /// <summary>The other player comes to the game that is hosted here.</summary>
    protected void Connect()
    {
        HangUp();
        Assert.True(Other.StartClient(UdpAddress.Loopback((ushort)Session.Port), out string error), error);
        StepUntil(() => IsConnected);
    }

    /// <summary>The other player hosts, and this game asks to join.</summary>
    protected void Join(string address = "127.0.0.1")
    {
        Assert.True(Other.StartHost(port: null, out string error), error);
        Assert.True(CoopNetGuest.Join(address, Other.LocalPort, null, Failures.Add, out error), error);
        StepUntil(() => IsConnected);
    }

    /// <summary>The other player ends the connection, if there is one, and can begin another.</summary>
    protected void HangUp()
    {
        Other.Shutdown("left");
        Other = NewTransport();
        IsConnected = false;
        Lost = null;
    }

    protected void PlayOn(int frames) => StepUntil(() => frames-- == 0);

    protected void StepUntil(Func<bool> isReached)
    {
        int frames = 0;
        for (var watch = Stopwatch.StartNew(); !isReached(); Step())
        {
            Assert.True(frames++ < PatienceFrames || watch.Elapsed.TotalSeconds < PatienceSeconds, "It never came to that.");
            ListenTo(Other);
        }
    }

    /// <summary>The body of the first such message that the other player has not yet read.</summary>
    private protected NetReader Hear(CoopMessage kind) => Hear(kind, null);

    private protected NetReader Hear(UiKind kind) => Hear(CoopMessage.UiRequest, (byte)kind);

    private protected NetReader Hear(PresentationKind kind) => Hear(CoopMessage.PresentationEvent, (byte)kind);

    private protected bool HasHeard(CoopMessage kind) => HasHeard(kind, null);

    private protected bool HasHeard(UiKind kind) => HasHeard(CoopMessage.UiRequest, (byte)kind);

    private protected bool HasHeard(PresentationKind kind) => HasHeard(CoopMessage.PresentationEvent, (byte)kind);

    private protected void SayHello(Hello hello) => Say(CoopMessage.Hello, hello.Write);

    private protected void Say(CoopMessage kind, Action<NetWriter> body, int peer = 0)
    {
        var writer = new NetWriter();
        writer.Byte((byte)kind);
        body(writer);
        Other.Send(peer, NetChannel.Reliable, writer.Written);
    }

    /// <summary>The other player hosts, and plays this floor of a run, which may have been continued on another day.</summary>
    private protected void EnterRun(string run, uint floor, uint timesContinued = 0) => Say(CoopMessage.UiRequest, body =>
    {
        body.Byte((byte)UiKind.Run);
        body.String(run);
        body.VarUInt(floor);
        body.VarUInt(timesContinued);
    }, GuestPeer);

    private NetReader Hear(CoopMessage kind, byte? part)
    {
        StepUntil(() => HasHeard(kind, part));
        m_Heard.Remove(m_Heard.First(message => Opens(message, kind, part)));
        return m_Reader;
    }

    private bool HasHeard(CoopMessage kind, byte? part) => m_Heard.Exists(message => Opens(message, kind, part));

    /// <summary>Reads up to the body, if it is such a message.</summary>
    private bool Opens(byte[] message, CoopMessage kind, byte? part)
    {
        m_Reader.Reset(message);
        if (m_Reader.Byte() != (byte)kind || part is null)
            return message[0] == (byte)kind;

        if (kind == CoopMessage.PresentationEvent)
            m_Reader.VarUInt();
        return m_Reader.Byte() == part;
    }

    private static UdpTransport NewTransport() => new(NetProtocol.TransportId, maxPeers: 1);

    private void ListenTo(UdpTransport line)
    {
        line.Tick();
        while (line.TryDequeue(out var happened))
        {
            if (happened.Kind == NetEventKind.Message)
            {
                m_Heard.Add(happened.Data!);
                continue;
            }

            IsConnected = happened.Kind == NetEventKind.Connected;
            Lost = IsConnected ? null : happened.Reason;
        }
    }
}
