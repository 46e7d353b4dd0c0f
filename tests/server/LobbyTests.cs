/*
 * Lists games through the client's OnlineLobby and checks what others see of them, by the client's
 * own list or by asking the server's Lobbies. ListGame opens a relay game, lists it and waits
 * until it is visible, so tests can begin from there. OnlineLobby works in the background and
 * holds one listing for the whole process, which is why most changes are awaited with Until.
 * BecomeSomebodyElse swaps the client's identity, since a host is not shown its own game.
 */
using Veyldrift.Net;

namespace Veyldrift.Server.Tests;

/// <summary>The list of open games, as hosts and guests use it.</summary>
public sealed class LobbyTests : RelayTest
{
    [Fact]
    public void AnOpenGameIsSeenByOthersUntilItIsFullOrClosed()
    {
        string code = ListGame("  <b>Cellar</b>\n", password: null);
        Assert.Empty(Await(OnlineLobby.ListAsync()).Games);

        BecomeSomebodyElse();
        var game = Assert.Single(Await(OnlineLobby.ListAsync()).Games);
        // The name comes back trimmed and without angle brackets and line break: "
        // <b>Cellar</b>\n" becomes "bCellar/b".
        Assert.Equal(new OnlineLobby.Game(game.Id, "bCellar/b", "Mara", code, Locked: false), game);
        Assert.Equal(code, Await(OnlineLobby.CodeOfAsync(game, password: null)).Code);
    }

    [Fact]
    public void APasswordGuardsTheCode()
    {
        string code = ListGame("Cellar", "moth");
        BecomeSomebodyElse();
        var game = Assert.Single(Await(OnlineLobby.ListAsync()).Games);

        // A locked game is listed without its code, which only CodeOfAsync gives out. The password
        // is compared with its case, and an empty one gets the same answer as a wrong one.
        Assert.Equal((true, null), (game.Locked, game.Code));
        Assert.Equal("ui.net.wrong_password", Await(OnlineLobby.CodeOfAsync(game, "Moth")).ErrorKey);
        Assert.Equal("ui.net.wrong_password", Await(OnlineLobby.CodeOfAsync(game, "")).ErrorKey);
        Assert.Equal(code, Await(OnlineLobby.CodeOfAsync(game, "moth")).Code);
        Assert.Equal(code, Await(OnlineLobby.CodeOfAsync(game, "moth")).Code);

        // After 45 seconds without a heartbeat the server has forgotten the game, and even the
        // right password finds nothing.
        Time.Advance(45);
        Assert.Equal("ui.net.game_gone", Await(OnlineLobby.CodeOfAsync(game, "moth")).ErrorKey);
    }

    [Fact]
    public void AFullGameIsHiddenAndAClosedOneIsGone()
    {
        ListGame("Cellar", "moth");
        string host = Seen().Id;
        OnlineLobby.SetFull(true);
        Until(() => Seen() is null);
        OnlineLobby.SetFull(false);
        Until(() => Seen() is not null);
        // The same id shows that a full game was only hidden, not removed and listed anew.
        Assert.Equal(host, Seen().Id);

        OnlineLobby.Close();
        Assert.False(OnlineLobby.Listed);
        Until(() => Seen() is null);
    }

    [Fact]
    public void AGameStaysListedForAsLongAsItsHostSaysSo()
    {
        ListGame("Cellar", password: null);
        string id = Seen().Id;
        // Three steps of 30 seconds make 90, twice what an entry lasts without a heartbeat.
        for (int beat = 0; beat < 3; beat++)
        {
            Time.Advance(30);

            // The server refuses this for a game that it has forgotten.
            Await(OnlineServer.KeepGameAsync(id));
        }
    }

    [Fact]
    public void AForgottenGameIsListedAgainOnceItHasRoom()
    {
        ListGame("Cellar", password: null);
        OnlineLobby.SetFull(true);
        Forget();
        Until(() => !OnlineLobby.Listed);

        // While full, the forgotten game was not listed again; room brings it back. Forgotten with
        // room to spare, it returns by itself.
        OnlineLobby.SetFull(false);
        Until(() => OnlineLobby.Listed);
        Forget();
        Until(() => !OnlineLobby.Listed);
        Until(() => OnlineLobby.Listed);

        // Others see it once its code leads to the host again.
        OnlineLobby.Open("Cellar", null, "Mara", OpenGame().Code);
        Until(() => Seen() is not null);
        Assert.Equal("Cellar", Seen().Name);
    }

    [Fact]
    public void OnlyTheNewestOpeningStaysListed()
    {
        string code = OpenGame().Code;
        // None of these calls is awaited, so an earlier opening may still be under way when the
        // next begins. It must not leave a second entry behind.
        OnlineLobby.Open("First", null, "Mara", code);
        OnlineLobby.Close();
        OnlineLobby.Open("Second", null, "Mara", code);

        // Without a name it is called after its host.
        OnlineLobby.Open(null, null, "Mara", code);
        Until(() => OnlineLobby.Listed);

        Until(() => Games().Count == 1);
        Assert.Equal("Mara", Seen().Name);
    }

    private string ListGame(string name, string? password)
    {
        string code = OpenGame().Code;
        OnlineLobby.Open(name, password, "Mara", code);
        Until(() => OnlineLobby.Listed);

        // Others see it as soon as its code leads to the host.
        Until(() => Seen() is not null);
        return code;
    }

    /// <summary>Both sides are too late for the next heartbeat.</summary>
    private void Forget()
    {
        // One second more than the 45 that an entry lasts. The tick then lets the client notice
        // it.
        Time.Advance(46);
        OnlineLobby.Tick();
    }

    private void BecomeSomebodyElse() => Await(OnlineServer.SignInAsync());

    /// <summary>
    /// Gives null when nothing is visible, in spite of its type; callers wait for just that.
    /// </summary>
    private ListedLobby Seen() => Games().FirstOrDefault()!;

    private List<ListedLobby> Games() => Server.Get<Lobbies>().List("somebody else", $"{NetProtocol.TransportId:x8}");
}
