/*
 * Asks a server for things it must refuse and checks the status, the reason number and the
 * message, along with the limits behind them. Cases that leave no trace share the server of
 * UsualServer; the others call Open, which starts one with its own options on m_Time and hands it
 * to Dispose. That clock stands still until a test advances it, so allowances grow only by exact
 * steps. Token decides who is asking: SignIn replaces it, and WithOther does so for a single
 * question.
 */
using System.Net;
using System.Text;
using System.Text.Json;
using Veyldrift.Net;

namespace Veyldrift.Server.Tests;

/// <summary>What the server does not do, and how it says so.</summary>
public sealed class RefusalTests(RefusalTests.UsualServer usual) : IClassFixture<RefusalTests.UsualServer>, IDisposable
{
    // Else an allowance would grow while a slow machine still asks.
    private readonly MovableTime m_Time = new(standsStill: true);
    private readonly List<IDisposable> m_Opened = [];

    [Theory]
    [InlineData(401, 15401, "POST", "relay", null)]
    [InlineData(400, 15400, "POST", "relay/join", """{"code":"BCDF678"}""")]
    [InlineData(404, 15404, "POST", "relay/join", """{"code":"BCDF6789"}""")]
    [InlineData(400, 15400, "POST", "relay/join", """{"code":null}""")]
    [InlineData(400, 15400, "POST", "voice/join", """{"channel":"","name":"Mara"}""")]
    [InlineData(400, 15400, "POST", "voice/join", """{"channel":"vd_0","name":"*65"}""")]
    [InlineData(400, 16000, "POST", "lobbies", """{"name":"*65","ver":"1","host":"h","code":"c"}""")]
    [InlineData(400, 16000, "POST", "lobbies", """{"name":"n","ver":"1","host":"h","code":"c","password":""}""")]
    [InlineData(400, 16000, "POST", "lobbies", "{")]
    [InlineData(400, 16000, "GET", "lobbies", null)]
    [InlineData(404, 16001, "DELETE", "lobbies/0", null)]
    [InlineData(404, 16001, "POST", "lobbies/0/heartbeat", null)]
    [InlineData(404, 15400, "GET", "profile", null)]
    [InlineData(413, 16000, "POST", "lobbies", "*2049")]
    public void EachBadQuestionHasItsReason(int status, int reason, string method, string path, string? body)
    {
        var server = usual.Server;
        // Set for each case because the server is shared. Only the case for 401 asks without a
        // token.
        server.Token = reason == 15401 ? null : usual.Token;

        // "*65" stands for so many letters.
        body = body?.Replace("*65", new string('x', 65)).Replace("*2049", new string('x', 2049));
        AssertRefused(status, reason, server.AskRaw(method, path, Encoding.UTF8.GetBytes(body ?? "")));
    }

    [Theory]
    [InlineData(15429, "Questions", 2, "GET", "profile", null)]
    [InlineData(15429, "Questions", 20, "POST", "sign-in", null)]
    [InlineData(16429, "Questions", 20, "POST", "lobbies", """{"name":"n","ver":"1","host":"h","code":"c"}""")]
    [InlineData(15429, "WrongGuesses", 2, "POST", "relay/join", """{"code":"BCDF6789"}""")]
    [InlineData(15507, "LinksPerAddress", 2, "POST", "relay", null)]
    public void TheThirdIsTooMuchForOneAddress(int reason, string limit, int most, string method, string path, string? body)
    {
        var server = Open($"--Limits:{limit}", $"{most}");
        // A sign-in at the server under test would itself use up its allowance. The token
        // therefore comes from a second server with a copy of its folder, which both accept.
        server.Token = CopyOf(server).SignIn();
        byte[] question = Encoding.UTF8.GetBytes(body ?? "");

        // The first two may fail for an ordinary reason, such as 404 for a wrong code, but not
        // with 429 or 507. With an allowance of 20, two sign-ins fit and a third does not, so one
        // costs more than a plain question.
        for (int i = 0; i < 2; i++)
            Assert.NotInRange((int)server.AskRaw(method, path, question).Status, 405, 599);
        Assert.Equal(reason, server.AskRaw(method, path, question).Answer.GetProperty("reason").GetInt32());
    }

    [Fact]
    public void AThirdVoiceIsRefused()
    {
        var server = Open();
        // Zero stands for success. Each round signs in as a new person, so the third is one too
        // many for the channel.
        foreach (int reason in new[] { 0, 0, 15404 })
        {
            server.SignIn();
            var (status, answer) = server.Ask("POST", "voice/join", new { channel = "vd_1", name = "Mara" });
            Assert.Equal(reason, status == HttpStatusCode.OK ? 0 : answer.GetProperty("reason").GetInt32());
        }
    }

    [Fact]
    public void WhenAllIsFullTheNewestOfAnAddressMakesRoomAndOnTheListTheMostSilent()
    {
        var server = Open("--Limits:Links", "2", "--Limits:Lobbies", "2");
        server.SignIn();
        List<string> codes = [], games = [];
        for (int i = 0; i < 3; i++)
        {
            // A second between the rounds makes clear which entry is the newest and which has been
            // silent longest.
            m_Time.Advance(1);
            codes.Add(server.Ask("POST", "relay").Answer.GetProperty("code").GetString()!);
            games.Add(server.Ask("POST", "lobbies", new { name = "n", ver = "1", host = "h", code = "c" }).Answer.GetProperty("id").GetString()!);
        }

        // The third relay pushes out the second, the newest before it, while the third game pushes
        // out the first, which has been silent longest.
        Assert.Equal([1, 0, 1], codes.Select(server.Get<Rooms>().CountSeats));
        Assert.Equal([404, 200, 200], games.Select(id => (int)server.Ask("POST", $"lobbies/{id}/heartbeat").Status));

        // The operator hears of it, once a minute.
        Assert.DoesNotContain(server.Log.Lines, static line => line.Contains("Refused"));
        m_Time.Advance(60);
        // The line is written by the server in its own time, so it is awaited for up to 20 real
        // seconds. One game and one seat had to go, which makes the 2 from this address.
        Assert.True(SpinWait.SpinUntil(() => server.Log.Lines.Any(static line => line.Contains("1 games on the list, 1 seats. 2 of them from 127.0.0.1")), 20_000));
    }

    [Fact]
    public void SurplusDatagramsAreDropped()
    {
        var server = Open("--Limits:DatagramsPerLink", "2");
        server.SignIn();
        using var player = new LinkPlayer(server.Ask("POST", "relay").Answer.GetProperty("seat").Deserialize<LinkSeat>(JsonSerializerOptions.Web)!);
        // The clock stands still, so nothing is added to the allowance while these hundred are
        // sent.
        for (int i = 0; i < 100; i++)
            player.Send(LinkMessageKind.Ping, 0);

        // The handshake has had its part, and one more tells that it has come in.
        int answers = 0;
        while (player.Next(LinkMessageKind.Status, seconds: answers == 0 ? 20 : 0.5) is not null)
            answers++;
        // The handshake takes a varying share of the allowance, hence a range. It lies far below
        // the hundred pings sent.
        Assert.InRange(answers, 5, 17);
        player.Send(LinkMessageKind.Ping, 0);
        // Three seconds bring new allowance. The answer shows that the surplus was only dropped
        // and the link has not ended.
        m_Time.Advance(3);
        player.Send(LinkMessageKind.Ping, 0);
        Assert.NotNull(player.Next(LinkMessageKind.Status));
    }

    [Fact]
    public void AnEntryTakesOnlySoManyPasswordsAndOneVisitorAtATime()
    {
        var server = Open("--Limits:PasswordTries", "3");
        server.SignIn();
        string id = server.Ask("POST", "lobbies", new { name = "n", ver = "1", host = "h", code = "c", password = "moth" }).Answer
            .GetProperty("id").GetString()!;
        // Somebody else's entry is answered as if it did not exist.
        AssertRefused(404, 16001, WithOther(server, () => server.Ask("PATCH", $"lobbies/{id}", new { locked = true })));

        AssertRefused(403, 16009, Enter("Moth"));
        Assert.Equal("c", Enter("moth").Answer.GetProperty("code").GetString());
        // The new sign-in is another visitor from the same address. The entry is held for the
        // first one until 10 seconds have passed.
        server.SignIn();
        AssertRefused(409, 16004, Enter("moth"));
        m_Time.Advance(10);
        Assert.Equal(HttpStatusCode.OK, Enter("moth").Status);
        // Only one password was wrong, so right ones use up tries as well. The new sign-in did not
        // renew them, as they are counted by address.
        AssertRefused(429, 16429, Enter("moth"));

        // A friend elsewhere has tries of their own.
        m_Time.Advance(10);
        // Nothing is asserted here: the call passes if it does not throw.
        server.Get<Lobbies>().Enter(id, "friend", server.Get<Origins>().Of(IPAddress.Parse("203.0.113.1")), "moth");

        (HttpStatusCode Status, JsonElement Answer) Enter(string password) => server.Ask("POST", $"lobbies/{id}/join", new { password });
    }

    [Fact]
    public void WhoeverGuessesCodesUsesUpNothingOfTheNeighbours()
    {
        var server = Open("--Limits:Questions", "60", "--Limits:WrongGuesses", "2");
        server.SignIn();
        // Two guesses are answered with 404 and the other 18 with 429. They must leave enough of
        // the 60 questions for a neighbour at the same address to sign in and open a relay.
        for (int i = 0; i < 20; i++)
            Assert.Equal(i < 2 ? 404 : 429, (int)server.Ask("POST", "relay/join", new { code = "BCDF6789" }).Status);

        Assert.Equal(HttpStatusCode.OK, WithOther(server, () => server.Ask("POST", "relay")).Status);
        Assert.Equal(HttpStatusCode.OK, server.Ask("GET", "lobbies?ver=1").Status);
    }

    [Fact]
    public void ASignInLastsADayAndIsGoodForAllServersOfOneFolder()
    {
        var first = Open();
        first.SignIn();
        // The copy is made after the sign-in and takes along what the folder holds, so both
        // servers show the same certificate and accept the same token.
        var second = CopyOf(first);
        second.Token = first.Token;
        Assert.Equal(first.Address.Fingerprint, second.Address.Fingerprint);
        Assert.Equal(HttpStatusCode.OK, second.Ask("POST", "relay").Status);

        m_Time.Advance(24 * 3600);
        AssertRefused(401, 15401, second.Ask("POST", "relay"));
    }

    [Fact]
    public void CodesBeginAsTheOperatorWants()
    {
        var server = Open("--CodePrefix", "7R");
        server.SignIn();
        string code = server.Ask("POST", "relay").Answer.GetProperty("code").GetString()!;

        Assert.StartsWith("7R", code);
        // The prefix counts towards the eight characters and does not lengthen the code.
        Assert.Equal(8, code.Length);
        Assert.True(OnlineRelay.Plausible(code));
    }

    [Fact]
    public void OnlyTheTrustedProxyTellsWhoAsks()
    {
        var open = Open("--Limits:Questions", "10");
        var behindProxy = Open("--Limits:Questions", "10", "--Proxy", "127.0.0.1");
        // Behind the proxy, IPv6 addresses count as one if their first 48 bits agree:
        // 2001:db8:0:ff00::2 shares the allowance of 2001:db8::1, while 2001:db8:1::2 has its own.
        // The open server ignores the header, so all four count as one address and only the first
        // gets through.
        foreach (var (forwardedFor, status) in new[] { ("2001:db8::1", 200), ("2001:db8:0:ff00::2", 429), ("2001:db8:1::2", 200), ("203.0.113.1", 200) })
        {
            Assert.Equal(status, (int)behindProxy.AskAs(forwardedFor, "https").Status);
            Assert.Equal(forwardedFor == "2001:db8::1" ? 200 : 429, (int)open.AskAs(forwardedFor, "https").Status);
        }

        // The address is a new one, so the refusal comes from the forwarded "http" and not from a
        // used allowance.
        AssertRefused(400, 15400, behindProxy.AskAs("203.0.113.2", "http"));
    }

    [Theory]
    [InlineData("--CodePrefix", "AB")]
    [InlineData("--Proxy", "everybody")]
    [InlineData("--Port", "70000")]
    [InlineData("--RelayHost", "https://play.example.org")]
    [InlineData("--RelayHost", "play.example.org:47790")]
    [InlineData("--RelayHost", "2001:db8::1")]
    [InlineData("--Prot", "5000")]
    [InlineData("--Limits:Links", "0")]
    [InlineData("--Data", "--Port")]
    public void ABadOptionIsNamed(string name, string value) =>
        Assert.StartsWith(name, Assert.Throws<FormatException>(() => OnlineServerHost.Build([name, value])).Message);

    /// <summary>
    /// 1024 files leave 624 connections, which is 400 fewer. By that reckoning 100 files would
    /// leave less than none, and the result is 1. Without a limit the wanted 2000 stand. The line
    /// about processes must not be mistaken for the one about files.
    /// </summary>
    [Theory]
    [InlineData("1024                 1024                 files", 624)]
    [InlineData("unlimited            unlimited            files", 2000)]
    [InlineData("100                  100                  files", 1)]
    public void ThereAreNoMoreConnectionsThanTheSystemAllowsFiles(string limit, int most) =>
        Assert.Equal(most, OpenFiles.Allow(wanted: 2000, ["Max processes             1                    1                    processes", "Max open files            " + limit]));

    [Fact]
    public async Task WhoAsksForTheHeadOfAnAnswerGetsNoBody()
    {
        // This plain client does not know the server's own certificate, so it is told to accept
        // any.
        using var handler = new HttpClientHandler { ServerCertificateCustomValidationCallback = static (_, _, _, _) => true };
        using var client = new HttpClient(handler) { BaseAddress = usual.Server.Address.Url };
        using var question = new HttpRequestMessage(HttpMethod.Head, "profile") { Version = HttpVersion.Version20, VersionPolicy = HttpVersionPolicy.RequestVersionExact };
        using var answer = await client.SendAsync(question, TestContext.Current.CancellationToken);

        // A GET of this path explains its 404 in a body. For HEAD the status stays the same, but
        // the body must be empty.
        Assert.Equal(HttpStatusCode.NotFound, answer.StatusCode);
        Assert.Empty(await answer.Content.ReadAsByteArrayAsync(TestContext.Current.CancellationToken));
    }

    public void Dispose() => m_Opened.ForEach(opened => opened.Dispose());

    private static void AssertRefused(int status, int reason, (HttpStatusCode Status, JsonElement Answer) heard)
    {
        Assert.Equal(status, (int)heard.Status);
        Assert.Equal(reason, heard.Answer.GetProperty("reason").GetInt32());
        Assert.NotEmpty(heard.Answer.GetProperty("message").GetString()!);
    }

    /// <summary>
    /// Signing in overwrites the server's token, so the earlier one is kept and put back after the
    /// question.
    /// </summary>
    private static T WithOther<T>(TestServer server, Func<T> ask)
    {
        string? token = server.Token;
        server.SignIn();
        T answer = ask();
        server.Token = token;
        return answer;
    }

    private TestServer Open(params string[] options)
    {
        var server = new TestServer(m_Time, options);
        m_Opened.Add(server);
        return server;
    }

    /// <summary>
    /// Starts a second server on a copy of the first one's folder, subfolders included. It does not
    /// take over the first one's options, so its limits are the usual ones.
    /// </summary>
    private TestServer CopyOf(TestServer server)
    {
        var folder = new TempFolder();
        m_Opened.Add(folder);
        foreach (string path in Directory.EnumerateFiles(server.DataFolder, "*", SearchOption.AllDirectories))
        {
            string copy = folder.PathOf(Path.GetRelativePath(server.DataFolder, path));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(path, copy);
        }

        return Open("--Data", folder.Location);
    }

    /// <summary>For the questions that leave no trace.</summary>
    public sealed class UsualServer : IDisposable
    {
        /// <summary>
        /// Server is set by its initializer, which runs before this body, so it can already be
        /// signed in to.
        /// </summary>
        public UsualServer() => Token = Server.SignIn();

        public string Token { get; }

        internal TestServer Server { get; } = new(TimeProvider.System);

        public void Dispose() => Server.Dispose();
    }
}
