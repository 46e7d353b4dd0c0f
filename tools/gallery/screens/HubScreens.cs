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
        Press(game, "Upgrade");
    }

    [Screen("alchemist", GameState.Hub)]
    private static void Alchemist(VeteranGame game) => game.UI.OpenHubPanel(HubPanel.Alchemist);

    [Screen("settings", GameState.Hub)]
    private static void Settings(VeteranGame game) => game.UI.OpenSettings();

    [Screen("settings-end", GameState.Hub)]
    private static void SettingsEnd(VeteranGame game)
    {
        Settings(game);
        game.UI.SceneObject.GetInChildren<ScrollView>()!.NormalizedPosition = 0f;
    }

    [Screen("keys", GameState.Hub)]
    private static void Keys(VeteranGame game)
    {
        Settings(game);
        Press(game, "Keys");
    }

    [Screen("languages", GameState.Hub)]
    private static void Languages(VeteranGame game)
    {
        Settings(game);
        Press(game, "Language");
    }

    private static void Press(VeteranGame game, string name)
    {
        var buttons = new List<Button>();
        game.UI.SceneObject.GetAllInChildren(buttons);
        buttons.Find(button => button.SceneObject.Name == name)!.Click();
    }
}
