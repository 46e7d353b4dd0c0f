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

    private const double PatienceSeconds = 5;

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

    protected UdpTransport Other { get; private set; } = NewTransport();

    protected bool IsConnected { get; private set; }

    /// <summary>Why the other player has lost the connection.</summary>
    protected string? Lost { get; private set; }

    public override void Dispose()
    {
        Other.Dispose();
        base.Dispose();
    }

    /// <summary>The other player ends the connection, if there is one, and can begin another.</summary>
    protected void HangUp()
    {
        Other.Shutdown("left");
        Other = NewTransport();
        IsConnected = false;
        Lost = null;
    }

    protected void StepUntil(Func<bool> isReached)
    {
        for (var watch = Stopwatch.StartNew(); !isReached(); Step())
        {
            Assert.True(watch.Elapsed.TotalSeconds < PatienceSeconds, "It never came to that.");
            ListenTo(Other);
        }
    }

    /// <summary>The body of the first such message that the other player has not yet read.</summary>
    private protected NetReader Hear(CoopMessage kind)
    {
        StepUntil(() => HasHeard(kind));
        var found = m_Heard.First(message => message[0] == (byte)kind);
        m_Heard.Remove(found);
        m_Reader.Reset(found, 1, found.Length - 1);
        return m_Reader;
    }

    private protected bool HasHeard(CoopMessage kind) => m_Heard.Exists(message => message[0] == (byte)kind);

    private protected void Say(CoopMessage kind, Action<NetWriter> body, int peer = 0)
    {
        var writer = new NetWriter();
        writer.Byte((byte)kind);
        body(writer);
        Other.Send(peer, NetChannel.Reliable, writer.Written);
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
