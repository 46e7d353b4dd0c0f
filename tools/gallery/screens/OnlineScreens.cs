/*
 * Opens the lobby, the wait for a partner and a guest's display without a second computer.
 * ScreenScene calls each marked method once the game has reached its state, and Neighbour makes up
 * other hosts through LAN discovery.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

internal static class OnlineScreens
{
    [Screen("lobby", GameState.Hub, Act = "Host/Host")]
    private static void Lobby(VeteranGame game)
    {
        // Both neighbours are announced before the lobby opens, one with a free place and one that
        // already has its guest.
        Neighbour("Moonlit Marauder", port: 47780, hasGuest: false);
        Neighbour("Kaya", port: 51234, hasGuest: true);
        game.UI.ShowNetLobby();
    }

    [Screen("lobby-hosting", GameState.Hub)]
    private static void Hosting(VeteranGame game)
    {
        CoopNetHost.ListName = "Late shift, bring potions";
        CoopNetHost.ListPassword = "secret";
        CoopNetHost.Open(out _);
        CoopNetHost.Instance!.OpenInternet();
        game.UI.ShowNetLobby();
    }

    [Screen("awaited-partner", GameState.Run)]
    private static void AwaitedPartner(VeteranGame game) => game.UI.ShowAwaitedPartner("Moonlit Maraud");

    [Screen("guest-hud", GameState.Run)]
    private static void GuestDisplay(VeteranGame game)
    {
        var display = NetGuestHud.Create(game.UI.SceneObject);
        display.SetHost("Moonlit Marauder 42!");
        display.SetHostPause(HostPause.Menu);
        display.SetDown(true);
        var boss = new SceneObject("Boss").Add<GuestBoss>();
        // Longest by number of characters, not by drawn width; among equals, MaxBy takes the
        // first.
        var longest = ContentDB.Bosses.All.MaxBy(boss => CoreText.Name(boss).Length)!;
        boss.Follow(longest, new GuestHud { Boss01 = 0.62f, BossPhase = 1, BossPhases = 3 });
        game.UI.ShowBossBar(boss);
    }

    /// <summary>Another player's game on the local network.</summary>
    private static void Neighbour(string name, int port, bool hasGuest)
    {
        var announcer = new LanDiscovery();
        announcer.Announce(out _);
        // The delegate holds the announcer, so it outlives this method and goes on ticking as long
        // as the pump calls it.
        new SceneObject(name).Add<NetEarlyPump>().Pump = () => announcer.Tick(port, name, hasGuest);
    }
}
