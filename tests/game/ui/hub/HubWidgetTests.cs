/*
 * Tests the hub's number formats and its reusable controls without opening a panel. Controls are
 * built directly under the test's root, and whatever their callbacks report is gathered in
 * m_Heard, so a test can compare the order and the values of what was reported. Simulated mouse
 * input stands for the player, while direct calls such as Set stand for the program.
 */
using Veyldrift.Data;
using Veyldrift.Stats;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class HubWidgetTests : KitTest
{
    private readonly List<object> m_Heard = [];

    /// <summary>
    /// The sign is written out, and rounding comes before the text is made, so 4.9996 reads +5.
    /// Critical damage is a share even as a flat modifier: 0.25 reads +25%.
    /// </summary>
    [Theory]
    [InlineData(StatType.MaxHealth, ModOp.Flat, 5f, "+5 Max Health")]
    [InlineData(StatType.MoveSpeed, ModOp.Flat, 0.25f, "+0.25 Movement Speed")]
    [InlineData(StatType.Thorns, ModOp.Flat, -2.5f, "-2.5 Thorns")]
    [InlineData(StatType.MaxHealth, ModOp.Flat, 4.9996f, "+5 Max Health")]
    [InlineData(StatType.MaxHealth, ModOp.PercentAdd, 0.1f, "+10% Max Health")]
    [InlineData(StatType.CritDamage, ModOp.Flat, 0.25f, "+25% Critical Damage")]
    public void AModifierReadsAsItWorks(StatType stat, ModOp op, float value, string line) =>
        Assert.Equal(line, HubFormat.ModLine(new StatMod(stat, value, op)));

    /// <summary>
    /// The same stat can read differently here than in a modifier: critical damage is a factor,
    /// ×1.75. Chance is multiplied by 100, and health loses its fraction but gains a thousands
    /// separator.
    /// </summary>
    [Theory]
    [InlineData(StatType.CritDamage, 1.75f, "×1.75")]
    [InlineData(StatType.CritChance, 0.125f, "12.5%")]
    [InlineData(StatType.MoveSpeed, 4.9f, "4.9")]
    [InlineData(StatType.MaxHealth, 1234.4f, "1,234")]
    public void AStatOfTheHeroReadsInItsOwnUnit(StatType stat, float value, string text) => Assert.Equal(text, HubFormat.StatValue(stat, value));

    [Fact]
    public void OnlyThePlayersHandIsReported()
    {
        // Rounded to one decimal, so that a small error in the pointer's position does not matter.
        var slider = new HubSlider(Box(160f, 14f), (0f, 1f), 0.5f, value => m_Heard.Add(MathF.Round(value, 1)));
        var toggle = new HubToggle(Root.AddChild("Toggle").Place(new(0.5f, 0.3f), new(46f, 16f)), value: false, value => m_Heard.Add(value));
        var choice = new HubSegmented(
            Root.AddChild("Choice").Place(new(0.5f, 0.7f), new(110f, 16f)), ["A", "B"], value: 0, value => m_Heard.Add(value), segmentWidth: 54f);
        Settle();
        // Values set by the program must stay silent, or a panel that fills its controls would
        // store them again as if the player had chosen them.
        slider.Set(0.3f);
        toggle.Set(true);
        choice.Set(1);
        Assert.Empty(m_Heard);

        var track = Child<UIRect>(slider.Root, "Track").ScreenRect;
        SimulatedInput.MoveMouse(track.Center);
        HoldMouse(true);
        SimulatedInput.MoveMouse(track.Max);
        HoldMouse(false);
        Click(toggle.Root);
        Click(toggle.Root);
        var segments = AllIn<Button>(choice.Root);
        Click(segments[1].Rect);
        Click(segments[0].Rect);
        // The press in the middle gives 0.5 and the drag to the end 1. The toggle was already on,
        // so its clicks give false, then true. Segment 1 was already chosen, so only the click on
        // segment 0 reports.
        Assert.Equal([0.5f, 1f, false, true, 0], m_Heard);
    }

    /// <summary>What has the focus of a gamepad stays what it was, and what has gone does not become something else.</summary>
    [Fact]
    public void AThingKeepsItsRowWhereverTheListPutsIt()
    {
        var rows = new HubViewPool<UIRect>(() => Root.AddChild("Row"), static row => row.SceneObject);
        var before = Show("sword", "ring", "coat");
        var after = Show("coat", "belt", "sword");

        // Coat moves from place 2 to 0 and sword from 0 to 2, each with its own row. Belt must get
        // a row not seen before, even though ring's has become free, and ring's row is hidden.
        Assert.Equal((before[2], before[0]), (after[0], after[2]));
        Assert.DoesNotContain(after[1], before);
        Assert.False(before[1].Active);
        Assert.Equal(after, after.OrderBy(static row => row.SceneObject.SiblingIndex));

        UIRect[] Show(params string[] things)
        {
            // Rows are asked for between Begin and End; a thing not asked for in that round loses
            // its place on the screen.
            rows.Begin();
            UIRect[] shown = [.. things.Select(thing => rows.Next(thing))];
            rows.End();
            return shown;
        }
    }

    [Fact]
    public void ATaskCanBeClaimedOnlyWhenItIsDone()
    {
        var row = new HubMissionRow(Box(300f, 40f), 40f, withIcon: false, row => m_Heard.Add(row.Data!)) { Data = "task" };
        row.Root.Stretch();
        row.Rewards.Set(RewardDef.Gold(15_000));
        var claim = Child<Button>(row.Root, "Claim");

        // The flag decides, not the numbers: 7 of 5 without isComplete pays nothing, and 0 of 0
        // with it can be claimed.
        row.SetProgress(MissionType.KillEnemies, 7, 5, isComplete: false, isClaimed: false);
        Settle();
        Click(claim.Rect);
        Assert.Empty(m_Heard);

        row.SetProgress(MissionType.KillEnemies, 0, 0, isComplete: true, isClaimed: false);
        Settle();
        Click(claim.Rect);
        Assert.Equal(["task"], m_Heard);

        row.SetProgress(MissionType.KillEnemies, 5, 5, isComplete: true, isClaimed: true);
        Assert.False(claim.SceneObject.Active);
    }
}
