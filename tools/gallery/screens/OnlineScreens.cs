using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Gallery;

internal static class OnlineScreens
{
    [Screen("lobby", GameState.Hub)]
    private static void Lobby(VeteranGame game)
    {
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

    /// <summary>Another player's game on the local network.</summary>
    private static void Neighbour(string name, int port, bool hasGuest)
    {
        var announcer = new LanDiscovery();
        announcer.Announce(out _);
        new SceneObject(name).Add<NetEarlyPump>().Pump = () => announcer.Tick(port, name, hasGuest);
    }
}
