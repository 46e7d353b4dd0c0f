using Veyldrift.Contracts;

namespace Veyldrift.Gallery;

internal static class HubScreens
{
    [Screen("runsetup", GameState.Hub)]
    private static void RunSetup(VeteranGame game) => game.UI.OpenHubPanel(HubPanel.RunSetup);

    [Screen("heroes", GameState.Hub)]
    private static void Heroes(VeteranGame game) => game.UI.OpenHubPanel(HubPanel.ClassSelect);
}
