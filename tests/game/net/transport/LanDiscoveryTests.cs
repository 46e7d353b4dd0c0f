using Veyldrift.Net;

namespace Veyldrift.Tests;

public sealed class LanDiscoveryTests : GameTest
{
    // To all who listen on this machine: of several, only one would get what is sent to a single address.
    private static readonly UdpAddress s_Everybody = new(0x7FFFFFFF, LanDiscovery.Port);

    [Fact]
    public void OnlyGamesOfThisVersionAreListed()
    {
        using var discovery = new LanDiscovery();
        Assert.True(discovery.Listen(out string error), error);
        Assert.True(UdpSocket.TryOpen(new UdpOptions { AllowsBroadcast = true }, out var host, out error), error);
        using (host)
        {
            Announce(host, NetProtocol.TransportId + 1, "Of another version");
            Announce(host, NetProtocol.TransportId, "Of this version");
        }

        StepUntil(() =>
        {
            discovery.Tick();
            return discovery.Games.Any(game => game.HostName == "Of this version");
        });
        Assert.DoesNotContain(discovery.Games, game => game.HostName == "Of another version");
    }

    private static void Announce(UdpSocket host, uint version, string name)
    {
        var message = new NetWriter(64);
        message.Raw("VDLAN"u8);
        message.UInt(version);
        message.UShort((ushort)(4000 + name.Length));
        message.String(name);
        message.Bool(false);
        host.Send(message.Written, s_Everybody);
    }
}
