/*
 * Opens the panels of the hub, and goes deeper into them by clicking buttons by name as a player
 * would. Larger screens build on smaller ones: Daily on RunSetup, the strike and the embers on
 * Forge, and the voice, keys and language screens on Settings. Whatever a panel is to show, such
 * as the selected item, the sound devices or the found codex entries, is put in place before the
 * panel opens.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

internal static class HubScreens
{
    [Screen("runsetup", GameState.Hub, Act = "Descend")]
    private static void RunSetup(VeteranGame game) => game.UI.OpenHubPanel(HubPanel.RunSetup);

    [Screen("daily", GameState.Hub, Act = "Confirm")]
    private static void Daily(VeteranGame game)
    {
        RunSetup(game);
        Press(game, "DailyStart");
    }

    [Screen("heroes", GameState.Hub, Act = "Select")]
    private static void Heroes(VeteranGame game) => game.UI.OpenHubPanel(HubPanel.ClassSelect);

    [Screen("gear", GameState.Hub, Act = "Equip")]
    private static void Gear(VeteranGame game)
    {
        // Selects the last item of the inventory, or 0 if it is empty.
        InventoryPanel.SharedSelection = Profile.Data.Inventory.LastOrDefault()?.Uid ?? 0;
        game.UI.OpenHubPanel(HubPanel.Inventory);
    }

    [Screen("forge", GameState.Hub, Act = "Upgrade")]
    private static void Forge(VeteranGame game) => game.UI.OpenHubPanel(HubPanel.Forge);

    /// <summary>The blows fall 0.16, 0.34 and 0.56 seconds after the opening.</summary>
    [Screen("forge-strike", GameState.Hub)]
    private static void Strike(VeteranGame game)
    {
        Forge(game);
        Press(game, "Upgrade");
    }

    [Screen("forge-embers", GameState.Hub)]
    private static void Embers(VeteranGame game)
    {
        // The order matters: each click needs a button that the step before has brought up.
        Forge(game);
        Press(game, "Forge");
        Press(game, "Option");
    }

    [Screen("alchemist", GameState.Hub, Act = "Upgrade")]
    private static void Alchemist(VeteranGame game) => game.UI.OpenHubPanel(HubPanel.Alchemist);

    [Screen("settings", GameState.Hub)]
    private static void Settings(VeteranGame game) => game.UI.OpenSettings();

    [Screen("settings-end", GameState.Hub)]
    private static void SettingsEnd(VeteranGame game)
    {
        Settings(game);
        // A position of 0 is the end of the list. The panel has to be open first, or there is no
        // ScrollView to find.
        game.UI.SceneObject.GetInChildren<ScrollView>()!.NormalizedPosition = 0f;
    }

    [Screen("settings-voice", GameState.Hub)]
    private static void SettingsVoice(VeteranGame game)
    {
        // Without a server there is no voice chat. This one need not answer.
        OnlineServer.Use(new OnlineAddress(new Uri("https://127.0.0.1:9"), Fingerprint: null));
        // The overlong name tests how the device row copes with it.
        SimulatedSound.SetDevices(["Desk microphone", "Headset of a maker who likes long names, second generation"], ["Speakers", "Headset"]);
        Settings(game);
        game.UI.SceneObject.GetInChildren<ScrollView>()!.Offset = 74f;
    }

    /// <summary>Without a server, only a notice.</summary>
    [Screen("voice-devices", GameState.Hub)]
    private static void VoiceDevices(VeteranGame game)
    {
        SettingsVoice(game);
        Press(game, "MicDevice");
    }

    [Screen("keys", GameState.Hub, Act = "Confirm")]
    private static void Keys(VeteranGame game)
    {
        Settings(game);
        Press(game, "Keys");
    }

    [Screen("languages", GameState.Hub, Act = "Option")]
    private static void Languages(VeteranGame game)
    {
        Settings(game);
        Press(game, "Language");
    }

    [Screen("codex-lore", GameState.Hub, Act = "Row")]
    private static void CodexLore(VeteranGame game) => OpenCodex(game, "Tab 0", "Row");

    [Screen("codex-beasts", GameState.Hub, Act = "Entry")]
    private static void CodexBeasts(VeteranGame game) => OpenCodex(game, "Tab 1", "Entry");

    [Screen("codex-relics", GameState.Hub, Act = "Entry")]
    private static void CodexRelics(VeteranGame game) => OpenCodex(game, "Tab 2", "Entry");

    /// <summary>Two of three entries are known, and the first is open.</summary>
    private static void OpenCodex(VeteranGame game, string tab, string entry)
    {
        // Fills the profile with kills and found flags, which have to be there before the codex
        // opens.
        var profile = Profile.Data;
        foreach (var enemy in MostOf(ContentDB.Enemies.All))
            profile.AddCounter("kill." + enemy.Id, 1234);
        foreach (var boss in MostOf(ContentDB.Bosses.All))
            profile.AddCounter("boss." + boss.Id, 12);
        // All bosses are marked as met, unlike the other groups, which leave out a third.
        IEnumerable<string> marks =
        [
            .. ContentDB.Bosses.All.Select(static boss => SecretMinis.MetFlag(boss.Id)),
            .. MostOf(ContentDB.Lore.All).Select(static page => page.FoundFlag),
            .. MostOf(ContentDB.Secrets.All).Select(static secret => secret.Flag),
            .. MostOf(CodexSection.AllRelics()).Select(static relic => RiftTuning.FlagFound(relic.Id)),
            .. MostOf(ContentDB.Biomes.All).Select(static biome => RiftTuning.FlagEntered(biome.Id)),
        ];
        foreach (string mark in marks)
            profile.SetFlag(mark);

        game.UI.OpenHubPanel(HubPanel.Codex);
        Press(game, tab);
        // The tab is clicked at once, but its entry only 0.1 real seconds later, which gives the
        // tab time to fill. Press would fail on an entry that is not there yet.
        game.UI.StartRoutine(PressLater());

        IEnumerator<Wait> PressLater()
        {
            yield return Wait.RealSeconds(0.1f);
            Press(game, entry);
        }
    }

    /// <summary>
    /// Leaves out indexes 1, 4, 7 and so on: of six entries, 0, 2, 3 and 5 remain. The first is
    /// always kept, so there is a known entry at the top to open.
    /// </summary>
    private static IEnumerable<T> MostOf<T>(IEnumerable<T> all) => all.Where(static (_, index) => index % 3 != 1);

    /// <summary>
    /// Clicks the first button of that name that is interactable, so a shared name such as "Row" or
    /// "Option" means the first of the list. If none matches, Find gives null and the call throws,
    /// which shows at once that a button was renamed, is disabled or has not been built.
    /// </summary>
    internal static void Press(VeteranGame game, string name)
    {
        var buttons = new List<Button>();
        game.UI.SceneObject.GetAllInChildren(buttons);
        buttons.Find(button => button.SceneObject.Name == name && button.Interactable)!.Click();
    }
}
