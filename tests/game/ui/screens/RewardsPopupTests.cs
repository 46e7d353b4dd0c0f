using Veyldrift.Data;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class RewardsPopupTests : ScreensTest
{
    public RewardsPopupTests() => ContentDB.EnsureInitialized();

    private bool MayContinue => ShownIn(Ui.RewardsPopup, "Continue").Count > 0;

    [Fact]
    public void RewardsWaitTheirTurnAndThePlayerSeesThemAll()
    {
        Ui.ShowRewards("First", [RewardDef.Gold(5), RewardDef.Gear(Rarity.Epic, 3)], () =>
        {
            Answers.Add("first");
            Assert.DoesNotContain("Second", Words);
        });
        Ui.ShowRewards("Second", [RewardDef.Gems(1)], Note("second"));
        StepSeconds(0.1);
        Assert.False(MayContinue);
        StepSeconds(1);
        Assert.Contains("x3", Words);

        Press("Continue");
        Assert.Contains("Second", Words);
        StepSeconds(1);
        Assert.True(Ui.CloseTopPanel());
        StepSeconds(1);
        Assert.Equal(["first", "second"], Answers);
        Assert.False(Ui.AnyPanelOpen || Ui.RewardsPopup.SceneObject.Active);
    }

    [Fact]
    public void APressMeantToSkipDoesNotCloseThePopup()
    {
        Ui.ShowRewards(null, [.. Enumerable.Repeat(RewardDef.Gold(5), 30)], Note("closed"));
        for (int press = 0; press < 3; press++)
        {
            StepSeconds(0.1);
            SimulatedInput.Tap(Key.Space);
        }

        StepSeconds(0.1);
        Assert.True(MayContinue);
        Assert.Equal(24, ShownIn(Ui.RewardsPopup, "Reward").Count);
        Assert.All(ShownIn(Ui.RewardsPopup, "Reward"), cell => Assert.Equal(Vector2.One, cell.Scale));
        Assert.Empty(Answers);

        StepSeconds(0.2);
        SimulatedInput.Click(new(20f, 20f));
        Step();
        Assert.Equal(["closed"], Answers);
    }

    [Theory]
    [InlineData("Dimmer")]
    [InlineData("Continue")]
    [InlineData(null)]
    public void TwoQuickPressesSkipAndDoNotCloseThePopup(string? clicked)
    {
        Ui.ShowRewards(null, [.. Enumerable.Repeat(RewardDef.Gold(5), 10)], Note("closed"));
        List<UIRect> parts = [];
        Ui.RewardsPopup.SceneObject.GetAllInChildren(parts, includeInactive: true);
        StepSeconds(0.7);
        Tap();
        StepSeconds(0.1);
        Tap();
        StepSeconds(0.5);
        Assert.Empty(Answers);

        Tap();
        Step();
        Assert.Equal(["closed"], Answers);

        void Tap()
        {
            if (clicked is null)
                SimulatedInput.Tap(Key.Space);
            else
                Click(parts.Find(part => part.SceneObject.Name == clicked)!);
        }
    }

    [Fact]
    public void NobodyWaitsForEverForAPopupThatWasTakenAway()
    {
        Ui.ShowRewards(null, [RewardDef.Gold(5)], Note("shown"));
        Ui.ShowRewards(null, [RewardDef.Gold(5)], Note("waiting"));
        Ui.CloseAllPanels();
        Assert.Equal(["shown", "waiting"], Answers);
        Assert.False(Ui.RewardsPopup.SceneObject.Active);
    }

    [Fact]
    public void GearThatIsNotRolledYetIsShownByPlainArmorOfItsRarity()
    {
        var epic = ContentDB.Items.All.First(item => item is { Slot: GearSlot.Armor, Rarity: Rarity.Epic, IsSet: false, IsExclusive: false, UniqueKey: null });
        Assert.Same(CoreSprites.Try(epic.IconKey), CoreRewardsPopup.GearIcon(Rarity.Epic));
        Assert.True(CoreRewardsPopup.GearIcon(Rarity.Mythic).Exists());
    }

    private IEnumerable<string> Words => AllIn<CanvasText>(Ui.RewardsPopup).Where(text => text.SceneObject.IsActiveInScene).Select(text => text.Text);
}
