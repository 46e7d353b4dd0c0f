/*
 * Lays out the hub's mission rows, its settings controls and its item cells in three panels, so
 * that their states can be compared. Build makes the panels and hands each to one method. States
 * come from the position in a list through remainders, not from a player's progress, and the
 * controls report their new values through Screen.Echo.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

/// <summary>What the hub's panels are made of.</summary>
internal sealed class HubPage : KitPage
{
    protected override void Build()
    {
        BuildTasks(Section(Say("Tasks", "Задания"), 8f, 6f, 350f, 322f));
        BuildControls(Section(Say("Controls", "Настройки"), 362f, 6f, 270f, 150f));
        BuildCells(Section(Say("Gear", "Вещи"), 362f, 160f, 270f, 168f));
    }

    private void BuildTasks(UIRect panel)
    {
        var list = HubUI.VScroll(Cell(panel, 10f, 34f, 330f, 276f), out _);
        RewardDef[] rewards = [RewardDef.Gold(15_000), RewardDef.Gems(25), RewardDef.Chest("gold", 3), RewardDef.Gear(Rarity.Epic)];
        foreach (var (index, mission) in ContentDB.Missions.All.Take(8).Index())
        {
            // Odd rows get an icon, which is why the icon is reached through OrNone below. The
            // callback sets the row it is given to 1 of 1, complete and claimed.
            var row = new HubMissionRow(list, 40f, withIcon: index % 2 == 1, row => row.SetProgress(mission.Type, 1, 1, isComplete: true, isClaimed: true));
            row.Icon.OrNone()?.Sprite = CoreSprites.Try("ui.icon_star");
            row.Icon.OrNone()?.Enabled = true;
            row.Name.Text = CoreText.Name(mission);
            row.Desc.Text = CoreText.Desc(mission);
            // Rows 0 to 3 show four, three, two and one rewards, then the cycle starts again.
            row.Rewards.Set(rewards.Skip(index % 4));
            // The flags depend on the index and not on the amounts: row 1 is complete at 1,800 of
            // 12,500, and row 2 is also claimed.
            row.SetProgress(mission.Type, index * 1800, 12_500, isComplete: index is 1 or 2, isClaimed: index == 2);
        }
    }

    private void BuildControls(UIRect panel)
    {
        // Echo returns an action, so the trailing call is what writes the text.
        _ = new HubSlider(Cell(panel, 16f, 36f, 160f, 14f), (0f, 1f), 0.8f, value => Screen.Echo($"{value:0.00}")());
        _ = new HubToggle(Cell(panel, 16f, 60f, 46f, 16f), value: true, value => Screen.Echo($"{value}")());
        _ = new HubToggle(Cell(panel, 72f, 60f, 46f, 16f), value: false, value => Screen.Echo($"{value}")());
        string[] levels = [.. "low med high".Split(' ').Select(level => Loc.T("ui.hub.settings.q_" + level))];
        _ = new HubSegmented(Cell(panel, 16f, 86f, 166f, 16f), levels, value: 2, index => Screen.Echo(levels[index])(), segmentWidth: 54f);
        _ = new HubCurrencyBar(Cell(panel, 16f, 112f, 240f, 18f), Screen.Echo("Gems"));
    }

    private void BuildCells(UIRect panel)
    {
        var grid = Cell(panel, 12f, 34f, 246f, 122f);
        UIKit.Grid(grid, new(26f, 26f), new(3f, 3f));
        // The second Index numbers the chosen items afresh, so the states below follow the cell's
        // place: index 9 has rarity 4 and upgrade 9.
        foreach (var (index, def) in ContentDB.Items.All.Where((_, index) => index % 4 == 0).Take(30).Index())
        {
            var item = new ItemInstance
            {
                DefId = def.Id, Rarity = (Rarity)(index % 5), Upgrade = index % 3 == 0 ? index % 11 : 0, Locked = index % 7 == 0, IsNew = index % 5 == 0,
            };
            new HubItemCell(grid, 26f, cell => cell.SetSelected(true)).Bind(item, GameServices.Get<IInventoryService>(), null, index == 9);
        }
    }
}
