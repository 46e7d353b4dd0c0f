/*
 * Checks the encrypted links to the relay at the level of single datagrams, with LinkPlayer as
 * host or guest. OpenRelay signs in, opens a relay, connects the host and returns a seat, with
 * which each test makes its own second link. A Ping answered by a Status serves as proof that a
 * link is alive. Time is moved by hand where seats and links are to expire.
 */
using System.Diagnostics;
using Veyldrift.Net;

namespace Veyldrift.Server.Tests;

/// <summary>The encrypted links, seen from below.</summary>
public sealed class LinkTests : ServerTest
{
    private const ushort Guest = LinkMessage.HostNumber + 1;

    private LinkPlayer? m_Host;

    [Fact]
    public void NothingIsLostThatAPlayerSendsRightAfterTheHandshake()
    {
        var (host, guestsSeat) = OpenRelay();
        using var guest = new LinkPlayer(guestsSeat);
        for (byte number = 0; number < 200; number++)
            guest.Send(LinkMessageKind.Data, LinkMessage.HostNumber, number);

        // The guest addressed the host, but the host reads the guest's number there, low byte
        // first: the relay puts the sender in place of the receiver. The numbers must also come in
        // order.
        for (byte number = 0; number < 200; number++)
            Assert.Equal([(byte)LinkMessageKind.Data, (byte)Guest, 0, number], host.Next(LinkMessageKind.Data));
    }

    [Fact]
    public void ALostEndOfTheHandshakeIsSentAgain()
    {
        int toLose = 2;
        var (_, seat) = OpenRelay();

        // After the change of cipher (20), the server's last word is a sealed one of the handshake (22).
        using var player = new LinkPlayer(seat, datagram => (datagram[0] == 20 || (datagram[0] == 22 && datagram[4] == 1)) && toLose-- > 0);

        player.Send(LinkMessageKind.Ping, 0);
        Assert.NotNull(player.Next(LinkMessageKind.Status));
        // The counter goes from 2 to 1 to 0 for the two lost datagrams. It falls below zero only
        // when a further one of that kind arrives, which shows that the server has sent it again.
        Assert.True(toLose < 0);
    }

    [Fact]
    public void ASeatIsGoodForOneFinishedHandshakeWithItsKey()
    {
        var (_, seat) = OpenRelay();
        // Only the key differs from the real seat. The failed handshake must not use up the seat,
        // which the next player takes.
        var forged = new LinkSeat { Host = seat.Host, Port = seat.Port, Identity = seat.Identity, Key = new byte[32] };
        LinkPlayer.AssertRefused(forged);

        // The answer comes once the seat is taken.
        using var player = new LinkPlayer(seat);
        player.Send(LinkMessageKind.Ping, 0);
        Assert.NotNull(player.Next(LinkMessageKind.Status));
        LinkPlayer.AssertRefused(seat);
        player.Send(LinkMessageKind.Ping, 0);
        Assert.NotNull(player.Next(LinkMessageKind.Status));
    }

    [Fact]
    public void BrokenRecordsCostLittleAndEndNoLink()
    {
        var (host, seat) = OpenRelay();
        using var guest = new LinkPlayer(seat);
        guest.Send(LinkMessageKind.Data, LinkMessage.HostNumber, 1);
        Assert.NotNull(host.Next(LinkMessageKind.Data));

        byte[] message = new byte[SecureLink.BufferBytes];
        // The records vary type, version and epoch, and the last two are cut to one byte and to
        // none. Each goes to the server and through the guest's own Read, so both ends must ignore
        // it.
        byte[][] forged = [Record(23, 0xFEFD, 1, 30), Record(21, 0xFEFD, 1, 2), Record(23, 0xFEFE, 1, 30), Record(22, 0xFEFD, 0, 30), [23], []];
        foreach (byte[] datagram in forged)
        {
            guest.Send(datagram);
            Assert.Null(guest.Link.Read(datagram, message));
        }

        // The encryption would spin for a millisecond at each. The quickest hundred counts, since others may need the processor too.
        var quickest = Enumerable.Range(0, 20).Min(_ =>
        {
            long start = Stopwatch.GetTimestamp();
            for (int round = 0; round < 100; round++)
                guest.Link.Read(forged[0], message);
            return Stopwatch.GetElapsedTime(start);
        });
        // At a millisecond each, a hundred records would take 100 milliseconds, so a bound of 50
        // tells the two apart.
        Assert.InRange(quickest.TotalMilliseconds, 0, 50);

        guest.Send(LinkMessageKind.Data, LinkMessage.HostNumber, 2);
        Assert.Equal(2, host.Next(LinkMessageKind.Data)![^1]);
        host.Send(LinkMessageKind.Data, Guest, 3);
        Assert.Equal(3, guest.Next(LinkMessageKind.Data)![^1]);
    }

    [Fact]
    public void UnusedSeatsAndSilentLinksEndWithTheirGame()
    {
        Await(OnlineRelay.SignIn());
        var (unusedCode, _) = Await(OnlineServer.OpenRelayAsync());
        var (code, seat) = Await(OnlineServer.OpenRelayAsync());
        using var host = new LinkPlayer(seat);

        // After 16 seconds the unused relay is gone, while the host was heard 8 seconds ago and
        // remains. At 18 seconds its silence has lasted 10, and its relay ends too.
        Time.Advance(8);
        host.Send(LinkMessageKind.Ping, 0);
        Assert.NotNull(host.Next(LinkMessageKind.Status));
        Time.Advance(8);
        Until(() => !Exists(unusedCode));
        Assert.True(Exists(code));
        Time.Advance(2);
        Until(() => !Exists(code));
    }

    public override void Dispose()
    {
        m_Host?.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// The header has 13 bytes: type, version, a two-byte epoch, a six-byte sequence number, here
    /// 256, and a two-byte length, each with the high byte first. A length of 30 thus gives a
    /// datagram of 43 bytes.
    /// </summary>
    private static byte[] Record(byte type, int version, byte epoch, byte length) =>
        [type, (byte)(version >> 8), (byte)version, 0, epoch, 0, 0, 0, 0, 1, 0, 0, length, .. new byte[length]];

    private bool Exists(string code) => Server.Get<Rooms>().CountSeats(code) > 0;

    /// <summary>The host's link, and a seat for the guest.</summary>
    private (LinkPlayer Host, LinkSeat GuestsSeat) OpenRelay()
    {
        Await(OnlineRelay.SignIn());
        var (code, seat) = Await(OnlineServer.OpenRelayAsync());
        m_Host = new LinkPlayer(seat);
        return (m_Host, Await(OnlineServer.JoinRelayAsync(code)));
    }
}
