using Veyldrift.Contracts;

namespace Veyldrift.Gallery;

internal static class HubScreens
{
    [Screen("runsetup", GameState.Hub)]
    private static void RunSetup(VeteranGame game) => game.UI.OpenHubPanel(HubPanel.RunSetup);
}
