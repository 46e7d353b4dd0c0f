/*
 * Lets a host ask questions, offer cards and panels, and darken the picture, and checks that the
 * guest keeps control of its own screens. Some tests register the real UIService in place of the
 * fake one and drive it with simulated clicks and keys; the others read the calls that the fake
 * has recorded. Questions carry a number, and the answer bears the same number back. Many tests
 * wait with StepUntil for a state, since messages and screens need frames to take effect.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Net;
using Veyldrift.UI;

namespace Veyldrift.Game.Tests;

/// <summary>What the host's game asks this player, on the real screens.</summary>
public sealed class GuestPromptTests : GuestTest
{
    /// <summary>
    /// The cards have to be dealt before a click can hit one, so the test lets this many frames
    /// pass first.
    /// </summary>
    private const int FramesToDeal = 90;

    /// <summary>A slot machine may pay while the cards of an altar are on the table.</summary>
    [Fact]
    public void NewCardsWaitForTheAnswerToTheOldOnes()
    {
        var screens = Scene.Find<UIService>()!;
        GameServices.Register<IUIService>(screens);
        // Both offers are sent before the first is answered. If the second replaced the first, the
        // answer to number 1 would not come.
        for (uint id = 1; id <= 2; id++)
            Offer(id, ContentDB.Blessings.All[(int)id]);

        for (uint id = 1; id <= 2; id++)
        {
            StepUntil(() => screens.RunChoiceOpen);
            Step(FramesToDeal);
            SimulatedInput.Click(FirstCard(screens).ScreenRect.Center);
            var answer = Hear(CoopMessage.Answer);
            // The answer is the offer's number followed by the index of the card, here 0 as each
            // offer has a single card.
            Assert.Equal((id, 0), (answer.VarUInt(), answer.VarInt()));
        }
    }

    [Fact]
    public void QuestionsAboutAFloorGoWithItAndLeaveThePlayersOwnAlone()
    {
        var screens = Scene.Find<UIService>()!;
        GameServices.Register<IUIService>(screens);
        // This question is the player's own and has no number from the host. Calling off the
        // host's questions has to leave it open.
        screens.ShowConfirm("Leave?", "", "Yes", onConfirm: null);
        Ask(UiKind.CallOff, static _ => { });
        Step(10);
        Assert.True(screens.ConfirmPopup.ModalOpen);
        // The player's own popup has to be gone, or the wait below would take it for the host's.
        screens.CancelConfirms();

        Ask(UiKind.Confirm, static body =>
        {
            body.VarUInt(1);
            NetLoc.Write(body, "Enter the rift?");
            NetLoc.Write(body, "");
            NetLoc.Write(body, "Yes");
            body.Bool(false);
        });
        StepUntil(() => screens.ConfirmPopup.ModalOpen);
        // The same message as before now closes the popup, since this time the host's question is
        // in it.
        Ask(UiKind.CallOff, static _ => { });
        StepUntil(() => !screens.ConfirmPopup.ModalOpen);
    }

    /// <summary>The host's game waits for it.</summary>
    [Fact]
    public void AQuestionThatNoScreenCanShowIsAnsweredAllTheSame()
    {
        // The screen fails, yet the host waits for number 5. The guest therefore answers with
        // None, and the host's game can go on.
        UI.Fails("ShowChoice");
        Ask(UiKind.Choice, static body =>
        {
            body.VarUInt(5);
            NetLoc.Write(body, "Which one?");
            NetLoc.Write(body, "");
            body.Bool(true);
            body.VarUInt(0);
        });
        var answer = Hear(CoopMessage.Answer);
        Assert.Equal((5u, OpenPrompts.None), (answer.VarUInt(), answer.VarInt()));
    }

    [Fact]
    public void BetweenManyQuestionsTheGuestCanReachTheMenu()
    {
        var screens = Scene.Find<UIService>()!;
        GameServices.Register<IUIService>(screens);
        // The longest time between a question and its popup. It has to reach a second, which is
        // the player's chance to open the menu, but stay within two, so that the host isn't held
        // up.
        double longestBreath = 0;
        for (uint id = 1; id <= 10; id++)
        {
            Ask(UiKind.Confirm, body =>
            {
                body.VarUInt(id);
                NetLoc.Write(body, "Again?");
                NetLoc.Write(body, "");
                NetLoc.Write(body, "Yes");
                body.Bool(false);
            });
            double asked = Clock.PreciseRealTime;
            StepUntil(() => screens.ConfirmPopup.ModalOpen);
            longestBreath = Math.Max(longestBreath, Clock.PreciseRealTime - asked);
            // Closing the popup ends this question, so that the next round measures a new one.
            screens.CancelConfirms();
        }

        Assert.InRange(longestBreath, 1, 2);
    }

    /// <summary>Whoever wants to leave presses Escape, or Start, and that is all they have to know.</summary>
    [Theory]
    [InlineData(false, true, 0.3)]
    [InlineData(true, true, 0.3)]
    [InlineData(false, false, 3)]
    public void HoweverManyQuestionsComeAtOnceTheGuestSoonReachesTheMenu(bool hasPad, bool isAnyStrict, double secondsBetweenPresses)
    {
        var pad = hasPad ? SimulatedInput.PlugPad("Pad") : null;
        var screens = Scene.Find<UIService>()!;
        GameServices.Register<IUIService>(screens);
        for (uint id = 1; id <= 200; id++)
        {
            // Even numbers are confirmations and odd ones dialogues, so both kinds of screen take
            // turns in the queue.
            Ask(id % 2 == 0 ? UiKind.Confirm : UiKind.Dialogue, body =>
            {
                body.VarUInt(id);
                NetLoc.Write(body, "Again?");
                NetLoc.Write(body, "");
                // Only a confirmation has a label for its button. A dialogue's body goes straight
                // on to the flag.
                if (id % 2 == 0)
                    NetLoc.Write(body, "Yes");
                // With strict questions allowed, each fourth one is strict: 4, 8 and so on, 50 of
                // the 200, all of them confirmations.
                body.Bool(isAnyStrict && id % 4 == 0);
            });
        }

        StepUntil(() => screens.IsAsking);
        int presses = 0;
        // The limit of 20 lets the loop end when the menu stays shut. The check below is tighter
        // and allows 12 presses.
        for (; !screens.Pause.ModalOpen && presses < 20; presses++)
        {
            Press();
            StepSeconds(secondsBetweenPresses);
        }

        Assert.InRange(presses, 1, 12);
        StepSeconds(10);
        // Ten seconds later the menu is still open and no question has come over it, although most
        // of the 200 are unanswered.
        Assert.Equal((true, false), (screens.Pause.ModalOpen, screens.IsAsking));

        // Whoever stays is asked again.
        Press();
        // The last press has closed the menu, and the questions that were held back come up again.
        StepUntil(() => screens.IsAsking);

        void Press()
        {
            if (pad is null)
                SimulatedInput.Tap(Key.Escape);
            else
                SimulatedInput.Tap(pad, PadButton.Start);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatIsOfferedSaysWhetherItHearsAPress(bool waits)
    {
        ShowRun(new GuestHud { InRun = true, Prompt = "Leave", UseWaits = waits });
        // The display message needs some frames. Before the prompt exists its readiness would say
        // nothing.
        StepUntil(static () => GuestSeat.Prompt.Exists());
        Assert.Equal(!waits, GuestSeat.IsUseReady);
    }

    /// <summary>Panels take money, and a host could lay one under the clicks of a fight.</summary>
    [Theory]
    [InlineData(false, true, 1)]
    [InlineData(false, false, 0)]
    [InlineData(true, true, 0)]
    public void APanelOpensInTheTownForAPressOfItsOwn(bool inRun, bool hasPressed, int opened)
    {
        ShowRun(new GuestHud { InRun = inRun });
        StepUntil(() => GuestSeat.InRun == inRun && Party.Own.Hero.Exists());
        // The press below has to come after the change of place has settled, so that it counts as
        // one made there.
        Step(5);
        if (hasPressed)
            SimulatedInput.Tap(Key.E);
        Step(5);
        // Three panels are sent after at most one press. In the town the press opens one of them
        // and is used up, so the other two stay shut.
        for (int i = 0; i < 3; i++)
            Ask(UiKind.Panel, static body => body.Byte((byte)HubPanel.Forge));
        Settle();
        Assert.Equal(opened, UI.CallsOf("OpenHubPanel").Count());
    }

    /// <summary>Under each card stands who has voted for it.</summary>
    [Fact]
    public void TheHostsVoteIsNotTakenForThisPlayersOwn()
    {
        Ask(UiKind.BiomeVoteResult, static body =>
        {
            foreach (int card in (int[])[0, 1, 1])
                body.VarInt(card);
        });
        Settle();
        Assert.Equal([0, 1, 1, false, null], UI.CallsOf("ShowBiomeVoteResult").Single());
    }

    /// <summary>Else the shop would lie over the run.</summary>
    [Fact]
    public void WhoeverShopsInTheHostsTownIsTakenAlongIntoTheRun()
    {
        var screens = Scene.Find<UIService>()!;
        GameServices.Register<IUIService>(screens);
        screens.OpenHubPanel(HubPanel.Shop);
        // The open shop takes the input away from the world. Seeing this first makes the wait at
        // the end prove that the shop has closed.
        StepUntil(static () => !InputFocus.IsInWorld);
        Present(PresentationKind.GameState, stamp: 0, static body => body.Byte((byte)GameState.Run));
        StepUntil(static () => InputFocus.IsInWorld);
    }

    /// <summary>Notices lie over the menu.</summary>
    [Fact]
    public void NoNoticeOfTheHostIsSoLargeThatItHidesTheMenu()
    {
        // Three ways to be too large: markup that sets the size, four lines of one letter each,
        // and a line of 2000 letters. None of them may be among the recorded calls.
        foreach (string text in (string[])["<SIZE=900>W", string.Join('\n', "tall".AsEnumerable()), new('W', 2000)])
            Ask(UiKind.Toast, new ToastCue(text, null).Write);
        Settle();
        Assert.Equal("That was all.", Assert.Single(UI.CallsOf("ShowToast"))[0]);
    }

    /// <summary>A host can stay in the dark for ever.</summary>
    [Fact]
    public void TheMenuLiesAboveTheHostsDarkness()
    {
        var screens = Scene.Find<UIService>()!;
        GameServices.Register<IUIService>(screens);
        StepSeconds(2);
        Present(PresentationKind.Fade, stamp: 0, static body => new FadeCue(ToBlack: true).Write(body));
        Present(PresentationKind.Loading, stamp: 0, static body => new LoadingCue(On: true).Write(body));
        // Both kinds of darkness have to be fully there before the menu is opened, or the check
        // after it would pass without having hidden anything.
        StepUntil(() => FlowRuntime.Overlay!.Alpha > 0.99f && screens.Loading.IsVisible);

        SimulatedInput.Tap(Key.Escape);
        StepSeconds(1);
        // The menu suspends the loading screen and the black overlay, though the host hasn't ended
        // either.
        Assert.Equal((true, false, 0f), (screens.Pause.ModalOpen, screens.Loading.IsVisible, FlowRuntime.Overlay!.Alpha));
        Assert.Same(screens.Pause, InputFocus.Top);

        SimulatedInput.Tap(Key.Escape);
        StepSeconds(1);
        // With the menu closed both return without a new message, so the host's wish has to be
        // remembered while it is hidden.
        Assert.Equal((true, 1f), (screens.Loading.IsVisible, FlowRuntime.Overlay!.Alpha));
    }

    private static UIRect FirstCard(UIService screens)
    {
        var parts = new List<UIRect>();
        screens.Boon.SceneObject.GetAllInChildren(parts);
        // Takes the first active part whose name starts with "Card". Without a dealt card it is
        // null, so callers wait for the choice to open.
        return parts.Find(static part => part.SceneObject.Name.StartsWith("Card") && part.SceneObject.IsActiveInScene)!;
    }

    /// <summary>
    /// The body is the number of the question, the count of cards and then one id for each card.
    /// </summary>
    private void Offer(uint id, BlessingDef boon) => Ask(UiKind.BoonChoice, body =>
    {
        body.VarUInt(id);
        body.VarUInt(1);
        body.String(boon.Id);
    });
}
