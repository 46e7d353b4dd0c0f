/*
 * Listens with LanDiscovery while two LanNeighbours, each with its own address on this machine,
 * announce games. The constructor opens the listener before anything is told, because an
 * announcement that nobody listens for is lost. HearOf then ticks the discovery until the awaited
 * host is listed.
 */
using Veyldrift.Net;

namespace Veyldrift.Tests;

public sealed class LanDiscoveryTests : GameTest
{
    private readonly LanDiscovery m_Discovery = new();
    private readonly LanNeighbour m_First = new("127.0.0.21");
    private readonly LanNeighbour m_Second = new("127.0.0.22");

    public LanDiscoveryTests() => Assert.True(m_Discovery.Listen(out string error), error);

    [Fact]
    public void OnlyGamesOfThisVersionAreListed()
    {
        m_First.Tell("Of another version", version: NetProtocol.TransportId + 1);
        m_Second.Tell("Of this version");
        // Told last, so once this game is listed the other announcement has had its chance.
        HearOf("Of this version");
        Assert.DoesNotContain(m_Discovery.Games, static game => game.HostName == "Of another version");
    }

    [Fact]
    public void OneNeighbourCannotHideTheGamesOfOthers()
    {
        for (ushort port = 5000; port < 5100; port++)
            m_First.Tell("Free gold", port);
        m_Second.Tell("Mara");
        HearOf("Mara");
        // A hundred announcements with different ports leave one entry, so the port does not make
        // a new game of the same neighbour.
        Assert.Single(m_Discovery.Games, static game => game.HostName == "Free gold");
    }

    public override void Dispose()
    {
        m_Discovery.Dispose();
        m_First.Dispose();
        m_Second.Dispose();
        base.Dispose();
    }

    private void HearOf(string host) => StepUntil(() =>
    {
        m_Discovery.Tick();
        return m_Discovery.Games.Any(game => game.HostName == host);
    });
}
