/*
 * Opens the panels of the town with something in them to claim, buy or rank up. Each method
 * changes the profile or goes through a service first and opens its panel last, so that the panel
 * finds the finished state. Where a tab other than the first view is wanted, the panel is opened
 * and the tab then pressed.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Gallery;

internal static class TownScreens
{
    [Screen("missions", GameState.Hub, Act = "Claim")]
    private static void Missions(VeteranGame game)
    {
        var missions = GameServices.Get<IMissionService>()!;
        // The index runs on from the daily into the weekly missions. The product comes before the
        // division: in whole numbers, a target of 10 gives 0, 3, 6 and 10 in turn.
        foreach (var (index, mission) in missions.Daily.Concat(missions.Weekly).Index())
            mission.Progress = missions.Def(mission)!.Target * (index % 4) / 3;
        // Index 3 is the first with its full target, so it can be claimed; later ones at full
        // target stay open for the Claim button.
        missions.Claim(missions.Daily[3]);
        game.UI.OpenHubPanel(HubPanel.Missions);
    }

    [Screen("calendar", GameState.Hub, Act = "Claim")]
    private static void Calendar(VeteranGame game)
    {
        Profile.Data.Counters["mz.login.newcomer"] = 7;
        Profile.Data.Daily.CalendarIndex = 12;
        Profile.Data.Daily.LoginStreak = 12;
        game.UI.OpenHubPanel(HubPanel.Calendar);
    }

    /// <summary>
    /// The same panel as calendar, but with the profile as it is: the values set there make the
    /// difference.
    /// </summary>
    [Screen("newcomer", GameState.Hub, Act = "Claim")]
    private static void Newcomer(VeteranGame game) => game.UI.OpenHubPanel(HubPanel.Calendar);

    [Screen("pass", GameState.Hub, Act = "ClaimAll")]
    private static void Pass(VeteranGame game)
    {
        // Drops all counters, also those from FillProfile, before any experience is added.
        Profile.Data.Counters.Clear();
        // A fixed time, so that the pass does not change with the day on which the gallery runs.
        Clock.UtcNow = new DateTimeOffset(2026, 10, 20, 15, 30, 0, TimeSpan.Zero);
        var pass = GameServices.Get<ISeasonPassService>()!;
        pass.AddXp(2600, "gallery");
        // Leaves the last two reached tiers unclaimed for ClaimAll. At tier 5 it claims 1 and 3
        // from the free row and 2 from the premium row.
        for (int tier = 1; tier < pass.Tier - 1; tier++)
            pass.Claim(tier, premium: tier % 2 == 0);
        game.UI.CloseAllPanels();
        game.UI.OpenHubPanel(HubPanel.SeasonPass);
    }

    [Screen("achievements", GameState.Hub, Act = "Claim")]
    private static void Achievements(VeteranGame game)
    {
        Profile.Data.AddCounter("kills", 4200);
        Profile.Data.AddCounter("wins", 1);
        // Comes after the counters, so that whoever listens for a kill finds them already raised.
        EventBus.Publish(new EnemyKilledEvent(null, null, default, IsElite: true, IsBoss: false, null));
        game.UI.OpenHubPanel(HubPanel.Achievements);
    }

    [Screen("credits", GameState.Hub, Act = "Watch")]
    private static void Credits(VeteranGame game) => game.UI.OpenHubPanel(HubPanel.Credits);

    [Screen("rites", GameState.Hub, Act = "RankBtn")]
    private static void Rites(VeteranGame game)
    {
        var progression = GameServices.Get<IProgressionService>()!;
        string classId = progression.SelectedClass;
        foreach (var node in ContentDB.Nodes.All.Where(node => node.ClassId == classId))
        {
            // The condition does the work, so the body is empty. RankNode runs only for branches 0
            // and 1 while more than 6 points are left; when it refuses, the next node has its
            // turn.
            while (node.Branch < 2 && progression.SkillPoints(classId) > 6 && progression.RankNode(classId, node.Id))
            {
            }
        }

        game.UI.OpenHubPanel(HubPanel.SkillTree);
    }

    [Screen("shop", GameState.Hub, Act = "Buy")]
    private static void Shop(VeteranGame game) => game.UI.OpenHubPanel(HubPanel.Shop);

    [Screen("chests", GameState.Hub, Act = "OpenChest")]
    private static void Chests(VeteranGame game)
    {
        game.UI.OpenHubPanel(HubPanel.Shop);
        HubScreens.Press(game, "Tab 0");
    }

    [Screen("wardrobe", GameState.Hub, Act = "Action")]
    private static void Wardrobe(VeteranGame game)
    {
        Profile.Data.OwnedPets.Add("pet_ember_fox");
        game.UI.OpenHubPanel(HubPanel.Wardrobe);
    }

    [Screen("pets", GameState.Hub, Act = "Action")]
    private static void Pets(VeteranGame game)
    {
        // Adds the pet and opens the panel, which must be there before its tab can be pressed.
        Wardrobe(game);
        HubScreens.Press(game, "Tab 1");
    }
}
