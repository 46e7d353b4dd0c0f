using Veyldrift.Contracts;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

internal static class HubScreens
{
    [Screen("runsetup", GameState.Hub)]
    private static void RunSetup(VeteranGame game) => game.UI.OpenHubPanel(HubPanel.RunSetup);

    [Screen("heroes", GameState.Hub)]
    private static void Heroes(VeteranGame game) => game.UI.OpenHubPanel(HubPanel.ClassSelect);

    [Screen("gear", GameState.Hub)]
    private static void Gear(VeteranGame game)
    {
        InventoryPanel.SharedSelection = Profile.Data.Inventory.LastOrDefault()?.Uid ?? 0;
        game.UI.OpenHubPanel(HubPanel.Inventory);
    }
}
