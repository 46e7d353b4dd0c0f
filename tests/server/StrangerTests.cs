/*
 * Throws damaged datagrams, link messages and JSON bodies at a running server and checks that
 * ordinary players can still use it. Spoil makes the rubbish from a good sample, and Meet makes
 * two linked players who show that the relay still works. The limit on questions is raised in the
 * constructor, so that the hundreds sent here are not turned away for their number.
 */
using System.Text;
using Veyldrift.Net;

namespace Veyldrift.Server.Tests;

/// <summary>Seeded rubbish from everywhere, while two players go on talking.</summary>
public sealed class StrangerTests() : ServerTest("--Limits:Questions", "100000000")
{
    /// <summary>
    /// The fixed seed repeats the same rubbish in each run. xUnit makes a new instance for each
    /// test, so one test does not shift the numbers of another.
    /// </summary>
    private readonly Random m_Random = new(7);

    [Fact]
    public void AStrangerGetsFewerBytesThanItSent()
    {
        byte[] hello = RecordHello();
        using var stranger = UdpSocket.TryOpen(new UdpOptions(), out var socket, out _) ? socket : null!;
        var server = UdpAddress.Loopback((ushort)Server.Get<Rooms>().UdpPort);
        byte[] answer = new byte[2048];

        int answers = 0;
        for (int round = 0; round < 3000; round++)
        {
            // The first hello goes out whole, so that one answer at least can be expected whatever
            // the spoiling does.
            byte[] sent = round == 0 ? hello : Spoil(hello);
            stranger.Send(sent, server);
            // A pause in every fiftieth round, 60 in all, lets answers arrive without slowing the
            // other rounds.
            if (round % 50 == 0)
                stranger.Wait(100);
            for (; stranger.TryReceive(answer, out int length, out _); answers++)
                Assert.InRange(length, 1, 63);
        }

        // A cookie is 60 bytes long, and the shortest hello 64.
        Assert.InRange(answers, 1, 3000);
        // The server must not merely have kept quiet: two real players still get through.
        AssertPlayersCanMeet();
    }

    [Fact]
    public void NoMessageAndNoRecordEndsALink()
    {
        var (host, guest) = Meet();
        using (host)
        using (guest)
        {
            byte[] message = new byte[1300];
            for (int round = 0; round < 2000; round++)
            {
                m_Random.NextBytes(message);
                // In even rounds the first byte is 0, 2, 4 or 6, so that small values come up far
                // more often than by chance. Round 10, for example, gives 2.
                if (round % 2 == 0)
                    message[0] = (byte)(round % 8);
                if (round % 3 == 0)
                    guest.Send(message.AsSpan(0, m_Random.Next(message.Length)));
                else
                    guest.Link.Send(message.AsSpan(0, m_Random.Next(LinkMessage.MaxPayload)));
            }

            // What comes too fast is lost, be it by the allowance or by the socket.
            byte[]? heard;
            // Rubbish that was passed on may still be waiting at the host. The loop skips it until
            // a message of three header bytes and the one byte 77 comes, and the guest repeats
            // that message meanwhile. Null means that nothing came in time.
            do
                heard = host.Next(LinkMessageKind.Data, () => guest.Send(LinkMessageKind.Data, LinkMessage.HostNumber, 77));
            while (heard is not null and not [_, _, _, 77]);
            Assert.NotNull(heard);
        }
    }

    [Fact]
    public void NoBodyBringsAFaultOfTheServer()
    {
        Server.SignIn();
        (string Method, string Path, string Body)[] questions =
        [
            ("POST", "relay/join", """{"code":"BCDF6789"}"""),
            ("POST", "voice/join", """{"channel":"vd_0123456789abcdef","name":"Mara"}"""),
            ("POST", "lobbies", """{"name":"Cellar","ver":"1","host":"Mara","code":"BCDF6789","password":null}"""),
            ("PATCH", "lobbies/0", """{"code":"BCDF6789","locked":true}"""),
            ("POST", "lobbies/0/join", """{"password":"moth"}"""),
        ];
        for (int round = 0; round < 600; round++)
        {
            var (method, path, body) = questions[round % questions.Length];
            var (status, answer) = Server.AskRaw(method, path, Spoil(Encoding.UTF8.GetBytes(body)));
            // Spoil may leave a body whole or still readable, so success is allowed. A refusal
            // must carry a reason of the server's own, from 15400 up.
            Assert.InRange((int)status, 200, 499);
            Assert.True((int)status < 400 || answer.GetProperty("reason").GetInt32() >= 15400);
        }

        Assert.DoesNotContain(Server.Log.Lines, static line => line.StartsWith("Error", StringComparison.Ordinal));
    }

    private void AssertPlayersCanMeet()
    {
        var (host, guest) = Meet();
        host.Dispose();
        guest.Dispose();
    }

    /// <summary>
    /// The host has heard a byte from the guest before this returns, so the way between them is
    /// open. The caller disposes of both.
    /// </summary>
    private (LinkPlayer Host, LinkPlayer Guest) Meet()
    {
        Await(OnlineRelay.SignIn());
        var (code, seat) = Await(OnlineServer.OpenRelayAsync());
        var host = new LinkPlayer(seat);
        var guest = new LinkPlayer(Await(OnlineServer.JoinRelayAsync(code)));
        guest.Send(LinkMessageKind.Data, LinkMessage.HostNumber, 1);
        Assert.NotNull(host.Next(LinkMessageKind.Data));
        return (host, guest);
    }

    /// <summary>The first words of a player that has no seat.</summary>
    private static byte[] RecordHello()
    {
        var recorder = new Recorder();
        // The recorder's Wait throws, which ends the call as soon as it listens for an answer. By
        // then the first datagram has been kept.
        Assert.ThrowsAny<IOException>(() => SecureLink.Call(new LinkSeat { Host = "", Port = 1, Identity = "nobody", Key = new byte[32] }, recorder));
        return recorder.First!;
    }

    /// <summary>
    /// One time in four up to 199 zero bytes are added, then up to three bytes are overwritten, and
    /// one time in four the end is cut off, perhaps down to nothing. At least 9 results in 64 are
    /// unchanged. The sample must not be empty, since overwriting needs a byte to hit.
    /// </summary>
    private byte[] Spoil(byte[] good)
    {
        byte[] bad = [.. good, .. new byte[m_Random.Next(4) == 0 ? m_Random.Next(200) : 0]];
        for (int changes = m_Random.Next(4); changes > 0; changes--)
            bad[m_Random.Next(bad.Length)] = (byte)m_Random.Next(256);
        return m_Random.Next(4) == 0 ? bad[..m_Random.Next(bad.Length)] : bad;
    }

    private sealed class Recorder : IDatagramWay
    {
        public byte[]? First { get; private set; }

        public void Send(ReadOnlySpan<byte> datagram) => First ??= datagram.ToArray();

        public int? Wait(Span<byte> into, int milliseconds) => throw new IOException();
    }
}
