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

    [Screen("forge", GameState.Hub)]
    private static void Forge(VeteranGame game) => game.UI.OpenHubPanel(HubPanel.Forge);

    /// <summary>The blows fall 0.16, 0.34 and 0.56 seconds after the opening.</summary>
    [Screen("forge-strike", GameState.Hub)]
    private static void Strike(VeteranGame game)
    {
        Forge(game);
        var buttons = new List<Button>();
        game.UI.SceneObject.GetAllInChildren(buttons);
        buttons.Find(button => button.SceneObject.Name == "Upgrade")!.Click();
    }

    [Screen("alchemist", GameState.Hub)]
    private static void Alchemist(VeteranGame game) => game.UI.OpenHubPanel(HubPanel.Alchemist);
}
