/*
 * Plays the online relay end to end: transports made by OnlineRelay talk through the test's own
 * server. Tests mostly begin with Meet, which returns once the host has admitted the guest as peer
 * 1, and then take events one at a time with Next. Next ticks all the transports that were added,
 * so waiting for one player also moves the other. Where a player must vanish silently, a bare
 * LinkPlayer takes the seat instead.
 */
using Veyldrift.Net;

namespace Veyldrift.Server.Tests;

/// <summary>A host and a guest who meet by a code, through a real server.</summary>
public sealed class RelayTests : RelayTest
{
    [Fact]
    public void AMegabyteGoesBothWaysThroughALossyNetwork()
    {
        // Set before Meet, so that joining has to survive the loss too.
        PacketTransport.Simulation = new NetSim { Loss = 0.05 };
        var (host, guest, _) = Meet();
        byte[] message = new byte[1 << 20];
        new Random(1).NextBytes(message);

        host.Send(1, NetChannel.Reliable, message);
        guest.Send(0, NetChannel.Reliable, message);

        Assert.True(message.AsSpan().SequenceEqual(Next(guest).Data));
        Assert.True(message.AsSpan().SequenceEqual(Next(host).Data));
    }

    [Fact]
    public void OneGuestAfterAnotherComesByTheSameCode()
    {
        var (host, guest, code) = Meet();
        guest.Shutdown("left");
        Assert.Equal("left", Next(host).Reason);

        guest = Join(code);
        // Peer numbers are not used again: the first guest was 1, this one is 2 and the next is 3,
        // though they come one after another by one code.
        Assert.Equal(2, Next(host).Peer);
        Assert.Equal(NetEventKind.Connected, Next(guest).Kind);
        host.Disconnect(2, "no room");
        Assert.Equal("no room", Next(host).Reason);
        Assert.Equal("no room", Next(guest).Reason);

        Join(code);
        Assert.Equal(3, Next(host).Peer);
    }

    [Fact]
    public void AGuestHearsThatTheHostHasGone()
    {
        var (host, guest, code) = Meet();
        host.Shutdown("host left");

        Assert.Equal("host left", Next(guest).Reason);
        Assert.Equal("ui.net.code_unknown", Await(OnlineRelay.JoinAsync(code)).ErrorKey);
    }

    [Fact]
    public void WhoVanishesWithoutAWordIsMissedAtOnce()
    {
        Await(OnlineRelay.SignIn());
        var (code, seat) = Await(OnlineServer.OpenRelayAsync());
        using (var silentHost = new LinkPlayer(seat))
        {
            var guest = Join(code);
            Assert.NotNull(silentHost.Next(LinkMessageKind.Data, () => guest.Tick()));
            silentHost.Link.Close();
            Assert.Equal("lost", Next(guest).Reason);
        }

        var hosted = Await(OnlineRelay.HostAsync());
        Add(hosted.Transport!);
        using var silentGuest = new LinkPlayer(Await(OnlineServer.JoinRelayAsync(hosted.Code!)));
        // A request to connect, written by hand because this guest has no transport. It is sent
        // anew in each round below until the host reports the connection.
        byte[] request = [0x56, 0x44, 1, 0, 0, 0, 0, .. BitConverter.GetBytes(NetProtocol.TransportId), 1, 0, 0, 0];
        Until(() =>
        {
            silentGuest.Send(LinkMessageKind.Data, LinkMessage.HostNumber, request);
            hosted.Transport!.Tick();
            return hosted.Transport.TryDequeue(out var happened) && happened.Kind == NetEventKind.Connected;
        });
        silentGuest.Link.Close();
        // Next moves the clock by no extra seconds, so the host must notice the loss within the
        // real patience of Until.
        Assert.Equal("timeout", Next(hosted.Transport!).Reason);
    }

    [Fact]
    public void TheEndOfTheServerEndsTheRelay()
    {
        var (host, guest, _) = Meet();
        Server.Stop();

        Assert.Equal("relay lost", Next(host).Reason);
        Assert.Equal("relay lost", Next(guest).Reason);
        Assert.False(host.Running);
        Assert.Equal("ui.net.relay_offline", Await(OnlineRelay.HostAsync()).ErrorKey);
    }
}
