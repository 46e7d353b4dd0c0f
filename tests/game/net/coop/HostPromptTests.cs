/*
 * Checks the prompts that a hosting game sends to its guest and the callbacks that the replies set
 * off. The constructor completes the handshake, after which Guest stands for the friend's screen.
 * A test shows a prompt there, hears the request on the peer's side, reads the id that it begins
 * with and sends a reply under that id. The callbacks collect in m_Answers, whose order the tests
 * compare.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

/// <summary>What the host's game asks the guest, and what becomes of the answers.</summary>
public sealed class HostPromptTests : OnlineTest
{
    private readonly List<object?> m_Answers = [];

    public HostPromptTests()
    {
        HostGame();
        Connect();
        SayHello(Hello.OfThisDevice());
        Hear(CoopMessage.Welcome);
    }

    private static IGuestUI Guest => Party.Friend.Screen!;

    [Fact]
    public void AChoiceIsAnsweredOnceAndOnlyWithACardThatCanBePicked()
    {
        var cards = Enumerable.Range(0, 20).Select(i => new ChoiceOption { Title = $"Card {i}", Disabled = i == 3 }).ToArray();
        // Of 20 cards only 16 are sent, so 15 is the last valid place. Card 3 is disabled, and 16
        // and -7 lie outside; these three come back as -1.
        foreach (int answer in new[] { 15, 3, 16, -7 })
        {
            Guest.ShowChoice("Pick", null, cards, pick => m_Answers.Add(pick), cancellable: true);
            var asked = Hear(UiKind.Choice);
            uint id = asked.VarUInt();
            // The tuple reads from left to right, which is the order of the fields in the message.
            // The missing subtitle arrives as an empty text.
            Assert.Equal(("Pick", "", true, 16u), (NetLoc.Read(asked), NetLoc.Read(asked), asked.Bool(), asked.VarUInt()));

            Answer(id, answer);
            // The same id is answered twice, and the second answer must find no open question.
            Answer(id, answer);
        }

        StepUntil(() => m_Answers.Count == 4);
        // Gives the repeated answers time to arrive before the exact comparison.
        Step(10);
        Assert.Equal([15, -1, -1, -1], m_Answers);
    }

    [Fact]
    public void BoonsAndConfirmsAreAnsweredByTheirPlaces()
    {
        BlessingDef?[] boons = [ContentDB.Blessings.All[0], null, ContentDB.Blessings.All[2]];
        Ask(UiKind.BoonChoice, () => Guest.ShowBoonChoice(boons, m_Answers.Add), 2);
        // Place 5 lies outside the three boons and yields null. The null at place 1 still counts
        // as a place, so 2 means the last boon.
        Ask(UiKind.BoonChoice, () => Guest.ShowBoonChoice(boons, m_Answers.Add), 5);
        void Confirm() => Guest.ShowConfirm("Sure?", "", "Yes", () => m_Answers.Add("yes"), () => m_Answers.Add("no"), strict: false);
        Ask(UiKind.Confirm, Confirm, 1);
        Ask(UiKind.Confirm, Confirm, 2);
        Ask(UiKind.Dialogue, () => Guest.ShowDialogue("Hearth", "Warm yourself.", () => m_Answers.Add("heard"), atTop: true), 0);

        Assert.Equal([boons[2], null, "yes", "no", "heard"], m_Answers);
    }

    /// <summary>What the game asks next must not appear on the host's own screen.</summary>
    [Fact]
    public void AGuestWhoLeavesHasAnsweredEverything()
    {
        // Kept from before the guest leaves, since the end of the test still asks through it.
        var guest = Guest;
        using (Party.Act(Party.Friend.Hero))
        {
            var ui = GameServices.Get<IUIService>()!;
            ui.ShowConfirm("Sure?", "", "Yes", () => m_Answers.Add("yes"), () =>
            {
                m_Answers.Add("no");
                ui.ShowChoice("Then what?", null, [new ChoiceOption()], pick => m_Answers.Add(pick), cancellable: false);
            });
            ui.ShowDialogue("Hearth", "Warm yourself.", null, () => m_Answers.Add("heard"));
        }

        Other.Shutdown("left");
        StepUntil(() => !Session.HasGuest);
        // The confirm is declined first; the choice that its callback asks is answered with -1 at
        // once, before the dialogue that had been waiting longer.
        Assert.Equal(["no", -1, "heard"], m_Answers);
        Assert.False(GameServices.Get<IUIService>()!.RunChoiceOpen);

        guest.ShowBiomeVote([ContentDB.Biomes.All[0]], vote => m_Answers.Add(vote));
        Assert.Equal(-1, m_Answers[^1]);
    }

    [Fact]
    public void WhoLeavesTheFloorWaitsForNoAnswerAboutItButABoonMayStillBeChosen()
    {
        var boon = ContentDB.Blessings.All[0];
        Guest.ShowConfirm("Enter the rift?", "", "Yes", () => m_Answers.Add("yes"), () =>
        {
            m_Answers.Add("no");
            Guest.ShowDialogue("Hearth", "Then not.", () => m_Answers.Add("heard"), atTop: false);
        }, strict: false);
        Guest.ShowBoonChoice([boon], m_Answers.Add);
        // Both ids are kept, because the answers are sent only after the questions have been
        // called off.
        uint confirm = Hear(UiKind.Confirm).VarUInt(), choice = Hear(UiKind.BoonChoice).VarUInt();

        Guest.CallOffQuestions();
        Hear(UiKind.CallOff);
        // The dialogue asked from within the declined confirm is closed as well, while the boon
        // choice stays open.
        Assert.Equal(["no", "heard"], m_Answers);

        // This answer comes too late: a "yes" in the list would show that the confirm was still
        // open.
        Answer(confirm, 1);
        Answer(choice, 0);
        StepUntil(() => m_Answers.Count > 2);
        Assert.Equal(["no", "heard", boon], m_Answers);
    }

    [Fact]
    public void TheGuestHearsWhoHasVotedForWhat()
    {
        Guest.ShowBiomeVoteResult(hostVote: 0, guestVote: 1, winner: 1);
        var votes = Hear(UiKind.BiomeVoteResult);
        Assert.Equal((0, 1), (votes.VarInt(), votes.VarInt()));
    }

    [Fact]
    public void TheGuestReadsTheHostsWordsInItsOwnLanguage()
    {
        Guest.ShowToast(Loc.T("ui.dungeon.prompt.offer", 1000));
        var toast = Hear(UiKind.Toast);

        // The message was written before the language changed, so it must carry the key and its
        // argument rather than finished words.
        Loc.SetLanguage(Language.Spanish);
        Assert.Equal(Loc.T("ui.dungeon.prompt.offer", 1000), NetLoc.Read(toast));
    }

    private void Ask(UiKind kind, Action ask, int answer)
    {
        ask();
        Answer(Hear(kind).VarUInt(), answer);
        // Counted after the answer is sent, which relies on the host dealing with it only in a
        // later step.
        int before = m_Answers.Count;
        StepUntil(() => m_Answers.Count > before);
    }

    private void Answer(uint id, int answer) => Say(CoopMessage.Answer, body =>
    {
        body.VarUInt(id);
        body.VarInt(answer);
    });
}
