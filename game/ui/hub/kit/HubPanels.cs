/*
 * Maps each hub panel to a function that adds its screen component, and builds the panel on
 * request. Create makes a root under the given layer, adds the component, initialises it and
 * returns it with the root inactive, ready to be opened later.
 */
using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>Makes the hub's panels.</summary>
internal static class HubPanels
{
    /// <summary>
    /// A new panel needs an entry here, or Create returns null for it.
    /// </summary>
    private static readonly Dictionary<HubPanel, Func<UIRect, UIScreen>> s_Panels = new()
    {
        [HubPanel.RunSetup]     = static root => root.Add<RunSetupPanel>(),
        [HubPanel.ClassSelect]  = static root => root.Add<ClassSelectPanel>(),
        [HubPanel.Inventory]    = static root => root.Add<InventoryPanel>(),
        [HubPanel.Forge]        = static root => root.Add<ForgePanel>(),
        [HubPanel.Alchemist]    = static root => root.Add<AlchemistPanel>(),
        [HubPanel.SkillTree]    = static root => root.Add<SkillTreePanel>(),
        [HubPanel.Shop]         = static root => root.Add<ShopPanel>(),
        [HubPanel.Wardrobe]     = static root => root.Add<WardrobePanel>(),
        [HubPanel.Missions]     = static root => root.Add<MissionsPanel>(),
        [HubPanel.SeasonPass]   = static root => root.Add<SeasonPassPanel>(),
        [HubPanel.Calendar]     = static root => root.Add<CalendarPanel>(),
        [HubPanel.Achievements] = static root => root.Add<AchievementsPanel>(),
        [HubPanel.Codex]        = static root => root.Add<CodexPanel>(),
        [HubPanel.Settings]     = static root => root.Add<SettingsPanel>(),
        [HubPanel.Credits]      = static root => root.Add<CreditsPanel>(),
    };

    /// <summary>A built and closed panel; none for one that the game does not have.</summary>
    public static UIScreen? Create(HubPanel panel, UIRect layer)
    {
        // Checked before the root is made, so an unknown panel leaves no empty object in the
        // layer.
        if (!s_Panels.TryGetValue(panel, out var add))
            return null;

        var root = UIKit.Rect(layer, $"Hub {panel}");
        try
        {
            // The root is still active, so the component can be enabled before Init has built it;
            // HubPanelBase.OnEnabled returns early for that case.
            var screen = add(root);
            screen.Init(root);
            return screen;
        }
        finally
        {
            // One that fails half-built would lie over the town and take every press.
            root.Active = false;
        }
    }
}
