using Veyldrift.Net;

namespace Veyldrift.Server.Tests;

/// <summary>Players who host and join by codes.</summary>
public abstract class RelayTest(params string[] options) : ServerTest(options)
{
    private readonly List<INetTransport> m_Transports = [];

    public override void Dispose()
    {
        m_Transports.ForEach(static transport => transport.Dispose());
        base.Dispose();
    }

    /// <summary>Two players, of whom the host has let the other in.</summary>
    protected (INetTransport Host, INetTransport Guest, string Code) Meet()
    {
        var (host, code) = OpenGame();
        var guest = Join(code);
        Assert.Equal(NetEventKind.Connected, Next(guest).Kind);
        Assert.Equal(NetEventKind.Connected, Next(host).Kind);
        host.Admit(1);
        return (host, guest, code);
    }

    protected (INetTransport Host, string Code) OpenGame()
    {
        var hosted = Await(OnlineRelay.HostAsync());
        Assert.Null(hosted.ErrorKey);
        return (Add(hosted.Transport!), hosted.Code!);
    }

    protected INetTransport Join(string code)
    {
        var joined = Await(OnlineRelay.JoinAsync(code));
        Assert.Null(joined.ErrorKey);
        return Add(joined.Transport!);
    }

    /// <summary>It runs with the others from now on.</summary>
    protected INetTransport Add(INetTransport transport)
    {
        m_Transports.Add(transport);
        return transport;
    }

    /// <param name="seconds">How much time goes by in a frame, beside the real one.</param>
    protected NetEvent Next(INetTransport transport, double seconds = 0)
    {
        NetEvent happened = default;
        Until(() =>
        {
            Time.Advance(seconds);
            m_Transports.ForEach(static each => each.Tick());
            return transport.TryDequeue(out happened);
        });
        return happened;
    }
}
