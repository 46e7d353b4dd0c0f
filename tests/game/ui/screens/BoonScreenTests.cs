/*
 * Checks the card screen Ui.Boon, which serves both boons and general choices, from dealing the
 * cards to the answer. A pick counts only once the cards lie, and its answer comes a short time
 * later, so the tests step DealSeconds before a click and PickSeconds after it. They also cover
 * new cards, leaving, dropping a question, asking the next one from within an answer, and the pad.
 * A last class runs the phone layout, where the friend answers with a pad.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class BoonScreenTests : ScreensTest
{
    /// <summary>
    /// Time to let pass before a card can be picked; a click after 0.6 seconds still comes too
    /// early.
    /// </summary>
    private const double DealSeconds = 1.2;
    /// <summary>
    /// Time from a pick to its answer. The screen needs as long again before it is closed.
    /// </summary>
    private const double PickSeconds = 0.5;

    private readonly BlessingDef[] m_Boons;

    public BoonScreenTests()
    {
        ContentDB.EnsureInitialized();
        m_Boons = [.. ContentDB.Blessings.All.Take(6)];
    }

    private List<UIRect> Cards => ShownIn(Ui.Boon, "Card");

    [Fact]
    public void TheFirstPickOnceTheCardsLieIsTheAnswer()
    {
        // Seven entries go in and four cards are expected: the null is left out and the rest is
        // cut at four. Cards[1] is therefore m_Boons[1].
        Ui.ShowBoonChoice([null, .. m_Boons], Note);
        StepSeconds(0.6);
        Click(Cards[0]);
        Assert.Empty(Answers);

        StepSeconds(DealSeconds);
        Assert.Equal(4, Cards.Count);
        Assert.Contains(AllIn<CanvasText>(Ui.Boon), static text => text.Text.StartsWith("Stack 1 of", StringComparison.Ordinal));
        Assert.All(Cards, card => Assert.True(Root.ScreenRect.Contains(card.ScreenRect.Min) && Root.ScreenRect.Contains(card.ScreenRect.Max)));

        Click(Cards[1]);
        // The second pick falls between the first one and its answer, and must not replace it.
        Click(Cards[2]);
        StepSeconds(PickSeconds);
        Assert.Equal([m_Boons[1].Id], Answers);
        StepSeconds(PickSeconds);
        Assert.False(Ui.RunChoiceOpen || Ui.Boon.SceneObject.Active);
    }

    [Fact]
    public void NothingHappensToTheHeroBehindTheCards()
    {
        // The real time service is used, so that IsPaused reflects what the screen really asks
        // for.
        var time = new SceneObject("Time").Add<TimeService>();
        GameServices.Register<ITimeService>(time);
        for (int i = 0; i < 2; i++)
        {
            // New cards are opened while the first offer is still up. If that paused the game a
            // second time and the end released it only once, the game would stand still
            // afterwards; the second round shows that pausing works again.
            Ui.ShowBoonChoice([m_Boons[0], m_Boons[1]], Note, canReroll: true, () => Ui.ShowBoonChoice([m_Boons[5]], Note));
            Press("New cards");
            StepSeconds(DealSeconds);
            Assert.True(time.IsPaused);
            Click(Cards[0]);
            StepSeconds(PickSeconds);
            Assert.False(time.IsPaused);
        }
    }

    [Fact]
    public void NewCardsReplaceTheOffer()
    {
        Ui.ShowBoonChoice([m_Boons[0]], Note, canReroll: true, () => Ui.ShowBoonChoice([m_Boons[5]], Note));
        StepSeconds(0.3);
        Press("New cards");
        // The new offer is made without canReroll, so the button has to go at once.
        Assert.Empty(ShownIn(Ui.Boon, "Reroll"));

        StepSeconds(DealSeconds);
        Click(Cards[0]);
        StepSeconds(PickSeconds);
        Assert.Equal([m_Boons[5].Id], Answers);
    }

    [Fact]
    public void WhoeverIsRefusedNewCardsPicksOneOfTheOld()
    {
        int asked = 0;
        // This callback only counts and opens nothing, which is how a refusal looks to the screen.
        // The second press must not ask again, and the old card must remain open to be picked.
        Ui.ShowBoonChoice([m_Boons[0]], Note, canReroll: true, () => asked++);
        Press("New cards");
        Press("New cards");
        StepSeconds(DealSeconds);
        Click(Cards[0]);
        StepSeconds(PickSeconds);

        Assert.Equal(1, asked);
        Assert.Equal([m_Boons[0].Id], Answers);
    }

    [Fact]
    public void AnAnswerMayLeadToTheNextQuestion()
    {
        // The next question is opened from inside the answer to the first. Whatever closes the
        // first must not take the second along.
        Ui.ShowBoonChoice([m_Boons[0]], _ => Ui.ShowBoonChoice([m_Boons[1]], Note));
        for (int question = 0; question < 2; question++)
        {
            StepSeconds(DealSeconds);
            Click(Cards[0]);
            StepSeconds(PickSeconds);
        }

        Assert.Equal([m_Boons[1].Id], Answers);
    }

    [Fact]
    public void OnlyWhatIsAllowedCanBeChosen()
    {
        ChoiceOption[] options = [new() { Title = "Pay", Disabled = true }, new() { Title = "Pray" }];
        Ui.ShowChoice("The altar", null, options, Note, cancellable: false);
        StepSeconds(DealSeconds);
        Assert.Empty(ShownIn(Ui.Boon, "Leave"));

        Click(Cards[0]);
        StepSeconds(PickSeconds);
        // A click on the disabled card gives the error sound and no answer, and the question stays
        // open for the next card.
        Assert.Equal("sfx.ui_error", Sounds.Last());
        Assert.Empty(Answers);

        Click(Cards[1]);
        StepSeconds(PickSeconds);
        // The answer is the place in the list passed in, with disabled options counted: "Pray" is
        // 1.
        Assert.Equal(["1"], Answers);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void EscapeLeavesWhatMayBeLeft(bool mayBeLeft)
    {
        Ui.ShowChoice("The campfire", null, [new ChoiceOption { Title = "Rest" }], Note, mayBeLeft);
        StepSeconds(DealSeconds);
        SimulatedInput.Tap(Key.Escape);
        StepSeconds(1);
        // Leaving is answered with -1. Where leaving is not allowed, Escape brings no answer at
        // all.
        Assert.Equal(mayBeLeft ? ["-1"] : [], Answers);
    }

    [Fact]
    public void OneMayLeaveWhileTheCardsAreStillDealt()
    {
        Ui.ShowChoice("The altar", null, [new(), new()], Note, cancellable: true);
        StepSeconds(0.3);
        // Unlike a card, the leave button already works while the cards are being dealt.
        Press("Leave");
        StepSeconds(DealSeconds);

        Assert.Equal(["-1"], Answers);
        Assert.False(Ui.Boon.SceneObject.Active);
    }

    /// <summary>Dealing, open, and with a card already picked.</summary>
    [Theory]
    [InlineData(0.3, false)]
    [InlineData(1.2, false)]
    [InlineData(1.2, true)]
    public void ADroppedQuestionGetsNoAnswerAndSpoilsNoLaterOne(double seconds, bool picks)
    {
        Ui.ShowBoonChoice([m_Boons[0], m_Boons[1]], Note);
        StepSeconds(seconds);
        if (picks)
            Click(Cards[0]);
        Ui.Boon.PutAway();
        Assert.False(Ui.Boon.SceneObject.Active);
        // This is longer than PickSeconds, so an answer still on its way from the picked card
        // would have arrived by now.
        StepSeconds(DealSeconds);
        Assert.Empty(Answers);

        Ui.ShowBoonChoice([m_Boons[2]], Note);
        StepSeconds(DealSeconds);
        Click(Cards[0]);
        StepSeconds(PickSeconds);
        Assert.Equal([m_Boons[2].Id], Answers);
    }

    [Fact]
    public void APadTakesACardToo()
    {
        var pad = SimulatedInput.PlugPad();
        Ui.ShowBoonChoice(m_Boons[..3], Note, canReroll: true, Note("new cards"));
        // Select leaves the choice on the first card, Right moves to the second and South takes
        // it. If a press reached the button for new cards, "new cards" would turn up in Answers.
        foreach (var button in (PadButton[])[PadButton.Select, PadButton.Right, PadButton.South])
        {
            StepSeconds(DealSeconds);
            SimulatedInput.Tap(pad, button);
        }

        StepSeconds(PickSeconds);
        Assert.Equal([m_Boons[1].Id], Answers);
    }

    /// <summary>
    /// Each row holds the cards and the index the pad should start on. Keeping comes before
    /// selling, so the first row gives 1. In the second row card 0 is futile and card 1 disabled,
    /// which leaves 2.
    /// </summary>
    public static TheoryData<ChoiceOption[], int> FirstCards => new()
    {
        { [new ChoiceOption { Title = "Sell" }, new ChoiceOption { Title = "Keep", Leaves = true }], 1 },
        { [new ChoiceOption { Title = "Heal the unhurt", IsFutile = true }, new ChoiceOption { Disabled = true }, new ChoiceOption { Title = "Whet" }], 2 },
    };

    [Theory, MemberData(nameof(FirstCards), DisableDiscoveryEnumeration = true)]
    public void APadBeginsWithACardThatWastesNothing(ChoiceOption[] cards, int first)
    {
        var pad = SimulatedInput.PlugPad();
        Ui.ShowChoice("Well?", "", cards, Note, cancellable: true);
        foreach (var button in (PadButton[])[PadButton.Select, PadButton.South])
        {
            // The time passes before each press, so that Select already finds the cards lying and
            // South can take one.
            StepSeconds(DealSeconds);
            SimulatedInput.Tap(pad, button);
        }

        StepSeconds(PickSeconds);
        Assert.Equal([$"{first}"], Answers);
    }

    /// <summary>
    /// Serves directly as a callback, as does the overload for an index, while the inherited
    /// Note("...") returns one. A null boon would throw here and so fail the test.
    /// </summary>
    private void Note(BlessingDef? boon) => Answers.Add(boon!.Id);

    private void Note(int index) => Answers.Add($"{index}");
}

/// <summary>
/// Runs on the phone layout and checks that a friend beside the host can answer with a pad. A boon
/// and then a dialogue are opened in the friend's seat, and both must be settled by presses on the
/// pad seated for the friend.
/// </summary>
public sealed class FriendAtAPhoneTests() : ScreensTest(isPhone: true)
{
    /// <summary>The host's finger must not do it for them, and so nobody could go on.</summary>
    [Fact]
    public void AFriendAnswersWithTheirPad()
    {
        FakeHero.SpawnHost();
        FakeHero.SpawnFriend();
        var pad = SimulatedInput.PlugPad();
        PlayerDevices.Seat(pad);
        Step();
        using (Party.Act(Party.Friend))
        {
            Ui.ShowBoonChoice([ContentDB.Blessings["b_might"]], boon => Answers.Add(boon!.Id));
            StepSeconds(2);
            // There is only one card, so Right cannot lead away from it and South takes it.
            Tap(PadButton.Right);
            Tap(PadButton.South);
            Ui.ShowDialogue("Maren", "Well?", portrait: null, Note("heard"));
            StepSeconds(1);
            Tap(PadButton.South);
        }

        Assert.Equal(["b_might", "heard"], Answers);

        void Tap(PadButton button)
        {
            SimulatedInput.Tap(pad, button);
            // The second lets the answer arrive before the next press or question, so the dialogue
            // opens only after the boon is settled.
            StepSeconds(1);
        }
    }
}
