/*
 * Puts questions to the player through Ui and checks that whoever asked gets exactly one answer.
 * Ask turns a name from the test data into a call on Ui, and its callbacks write text into
 * Answers. The tests then compare that text with the neutral answer for the question. One test
 * replaces the friend's screen with a fake that throws, and another checks which seat is acting
 * when the answer arrives.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.UI;

namespace Veyldrift.Tests;

/// <summary>Whoever asks the player something gets one answer, whatever happens.</summary>
public sealed class AnswerTests : ScreensTest
{
    public AnswerTests() => ContentDB.EnsureInitialized();

    /// <summary>
    /// Pairs a name that Ask understands with the exact text its callback should leave in Answers.
    /// A missing biome or boon leaves the bare prefix, such as "boon ", because the callback
    /// appends a null Id.
    /// </summary>
    public static TheoryData<string, string> NothingToShow => new()
    {
        { "boons", "boon " },
        { "choice", "-1" },
        { "one biome", "biome crypts" },
        { "no biome", "biome " },
        { "rewards", "done" },
        { "journey", "done" },
        { "results", "done" },
        { "boss", "done" },
    };

    [Theory]
    [MemberData(nameof(NothingToShow))]
    public void AQuestionWithoutContentIsAnsweredAtOnce(string question, string answer)
    {
        Ask(question);

        // No frame is stepped between asking and checking, so the answer must come within the Show
        // call itself.
        Assert.Equal([answer], Answers);
        Assert.False(Ui.AnyPanelOpen);
    }

    /// <summary>The guest's screen calls back, and only then fails.</summary>
    [Theory]
    [InlineData("ShowConfirm", "cancelled")]
    [InlineData("ShowDialogue", "done")]
    [InlineData("ShowBoonChoice", "boon b_might")]
    [InlineData("ShowChoice", "-1")]
    public void AScreenThatFailsBeforeOrAfterItsAnswerCostsNothingAndAddsNone(string question, string neutral)
    {
        ExpectFault($"[UI] {question} failed");
        var guest = Fake.Of<IGuestUI>();
        Party.Friend.Screen = guest;
        Party.Friend.IsOnline = true;
        // The friend's seat is held to the end of the method, so both rounds of the question go to
        // the fake guest screen.
        using var seat = Party.Act(FakeHero.SpawnFriend());

        ((Fake)(object)guest).Fails(question);
        // In the first round the screen throws without calling back, and the neutral answer has to
        // come from Ui.
        Ask(question);
        Assert.Equal([neutral], Answers);

        ((Fake)(object)guest).Does(question, call =>
        {
            // Calls whatever callbacks the question passed, with null for a parameter; for an int
            // parameter that arrives as 0. ShowConfirm passes two callbacks, so both run here and
            // still only one may count.
            foreach (var callback in call.OfType<Delegate>())
                callback.DynamicInvoke(callback.Method.GetParameters().Length == 0 ? [] : [null]);
            throw new InvalidOperationException("the line broke");
        });
        // The neutral answer of the first round would otherwise be counted by the check for a
        // single one.
        Answers.Clear();
        Ask(question);
        Assert.Single(Answers);
    }

    [Fact]
    public void AnAnswerComesInTheSeatThatAsked()
    {
        var friend = FakeHero.SpawnFriend();
        IPlayer? answering = null;
        using (Party.Act(friend))
            Ui.ShowDialogue("Maren", "", null, () => answering = Party.Acting.Hero);
        // The seat is given back before the dialogue is closed, so the friend can only be acting
        // in the callback if the dialogue remembered who asked.
        Assert.False(Party.Friend.IsActing);
        StepSeconds(0.2);
        Ui.CloseTopPanel();

        Assert.Same(friend, answering);
        Assert.False(Party.Friend.IsActing);
    }

    private void Ask(string question)
    {
        // The null comes first on purpose: the neutral answer "boon b_might" shows that gaps are
        // skipped and the first real boon is taken.
        BlessingDef?[] boons = [null, ContentDB.Blessings["b_might"]];
        var crypts = ContentDB.Biomes["crypts"];
        void OnBiome(BiomeDef? biome) => Answers.Add("biome " + biome?.Id);
        void OnBoon(BlessingDef? boon) => Answers.Add("boon " + boon?.Id);
        void OnIndex(int index) => Answers.Add($"{index}");

        switch (question)
        {
            case "boons": Ui.ShowBoonChoice([null], OnBoon); break;
            case "choice": Ui.ShowChoice("Title", null, [], OnIndex, cancellable: false); break;
            case "one biome": Ui.ShowBiomeChoice([null, crypts], OnBiome); break;
            case "no biome": Ui.ShowBiomeChoice([null], OnBiome); break;
            case "rewards": Ui.ShowRewards("Title", [], Note("done")); break;
            case "journey": Ui.ShowActJourney(new ActJourney { FromBiome = crypts }, Note("done")); break;
            case "results": Ui.ShowResults(null, Note("done")); break;
            case "boss": Ui.ShowBossIntro(null, Note("done")); break;
            case "ShowConfirm": Ui.ShowConfirm("Title", "Body", null, Note("confirmed"), Note("cancelled")); break;
            case "ShowDialogue": Ui.ShowDialogue("Maren", "Words", null, Note("done")); break;
            case "ShowBoonChoice": Ui.ShowBoonChoice(boons, OnBoon); break;
            case "ShowChoice": Ui.ShowChoice("Title", null, [new ChoiceOption()], OnIndex, cancellable: true); break;
        }
    }
}
