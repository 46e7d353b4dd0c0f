/*
 * Wakes and chooses heroes in the class panel, by mouse and by pad, and checks the profile, the
 * purse and the calls to the player factory. Waking goes through a question that can be refused,
 * while choosing an unlocked hero takes effect at once. Fakes of the factory and the game flow are
 * needed only where the hero in the town is replaced.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class ClassSelectPanelTests : HubPanelTest
{
    [Theory]
    [InlineData("Gold", "gold", 2000)]
    [InlineData("Gems", "gems", 150)]
    public void AHeroIsWokenOnceForThePriceThatIsShown(string button, string currency, int price)
    {
        // With a price of 2000 this is 5999: a refusal leaves 5999, one waking leaves 3999, and
        // that must be too little for the next hero.
        Profile.Add(currency, 3 * price - 1, "test");
        Open(HubPanel.ClassSelect);

        ClickOn(button);
        Press(Loc.T("ui.core.cancel"));
        StepSeconds(0.5);
        Assert.Equal(3 * price - 1, Profile.Get(currency));

        ClickOn(button);
        Agree();
        Assert.Equal(2 * price - 1, Profile.Get(currency));
        Assert.True(Profile.Data.Classes["ranger"].Unlocked);

        // The next hero costs more than is left.
        ClickOn(button);
        Assert.Equal("sfx.ui_error", Sounds.Last());
        Assert.False(Ui.ConfirmPopup.ModalOpen);
        Assert.Equal(2 * price - 1, Profile.Get(currency));
    }

    /// <summary>The knight is chosen already, and the doctor wakes for no price.</summary>
    [Theory]
    [InlineData("knight")]
    [InlineData("plague")]
    public void ByPadAHeroWithNothingToPressLeavesTheChoiceOpen(string hero)
    {
        // The hero is handed to the panel directly, so the test does not depend on which one it
        // would show first.
        Ui.OpenHubPanel(HubPanel.ClassSelect, hero);
        SimulatedInput.Tap(SimulatedInput.PlugPad(), PadButton.South);
        StepSeconds(2);
        // No focus after the press means the pad is not caught on a button, and the player can
        // still turn to another hero.
        Assert.Null(CorePadNav.Focused);
    }

    [Fact]
    public void ByPadAWokenHeroIsChosenWithTheNextPress()
    {
        Profile.Add("gold", 10_000, "test");
        Open(HubPanel.ClassSelect);
        var pad = SimulatedInput.PlugPad();

        // To the first price, and yes to the question.
        foreach (var button in new[] { PadButton.South, PadButton.Right, PadButton.South, PadButton.Right, PadButton.South })
            Press(button);
        Assert.True(Profile.Data.Classes["ranger"].Unlocked);

        Press(PadButton.South);
        Assert.Equal("ranger", Profile.Data.SelectedClass);

        // The full second lets each popup or change of button settle before the next tap, which
        // would otherwise reach the wrong control.
        void Press(PadButton button)
        {
            SimulatedInput.Tap(pad, button);
            StepSeconds(1);
        }
    }

    [Fact]
    public void TheChosenHeroTakesThePlaceOfTheOneInTheTown()
    {
        var factory = Fake.Register<IPlayerFactory>();
        Fake.Register<IGameFlow>().Answers("State", GameState.Hub);
        var hero = FakeHero.SpawnHost(new(3f, -2f));
        // Unlocking in the profile skips the price and the question, so the click below only has
        // to select.
        Profile.Data.GetClass("ranger").Unlocked = true;
        Open(HubPanel.ClassSelect);

        ClickOn("Select");
        Assert.Equal("ranger", Profile.Data.SelectedClass);
        // The new hero must appear where the old one stood, here (3, -2), and both calls must come
        // exactly once.
        Assert.Equal(["ranger", hero.Position, null], Assert.Single(factory.CallsOf("Spawn")));
        Assert.Single(factory.CallsOf("Despawn"));
    }
}
