/*
 * Checks how a gamepad moves a focus between buttons, presses them and scrolls lists. The
 * constructor plugs in a pad and puts the navigation on the canvas; a test then lays out its
 * controls, wakes the pad and steers with taps or sticks. Results are read from the name of the
 * focused object, from the list of pressed names and from scroll offsets. Wake has to come after
 * the layout where a test expects a first focus.
 */
using Veyldrift.Contracts;
using Veyldrift.FX;
using Veyldrift.Net;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class PadNavTests : KitTest
{
    private readonly Gamepad m_Pad;
    private readonly List<string> m_Pressed = [];
    /// <summary>
    /// The navigation asks for this through a callback, so a test can close and reopen its screen
    /// by changing the field.
    /// </summary>
    private bool m_IsWanted = true;

    public PadNavTests()
    {
        m_Pad = SimulatedInput.PlugPad();
        CorePadNav.Create(Root.SceneObject, () => m_IsWanted, static () => true);
    }

    [Fact]
    public void TheFocusWalksToWhatLiesThatWayAndPresses()
    {
        // The focus begins on "One", though "Close" was added earlier and lies higher. "Two" is
        // one unit higher than "One" and still counts as lying to the right.
        Add("Close", -100f, 100f);
        Add("One", -100f, 50f);
        Add("Two", 0f, 51f);
        Add("Three", 0f, 0f);
        Wake();
        Assert.Equal("One", Focused);

        Tap(PadButton.Right);
        Tap(PadButton.Down);
        Assert.Equal("Three", Focused);
        Tap(PadButton.South);
        // Nothing lies to the right of "Three", so this tap changes nothing. Left then finds
        // "One", which is nearer than "Close".
        Tap(PadButton.Right);
        Tap(PadButton.Left);
        Assert.Equal("One", Focused);
        Tap(PadButton.Up);
        Tap(PadButton.South);
        Assert.Equal(["Three", "Close"], m_Pressed);
    }

    [Fact]
    public void AnOnlineGuestDoesNotHearTheHostsMenus()
    {
        GameServices.Register<IAudioService>(new SceneObject("Audio").Add<AudioService>());
        var guest = new HeardCues();
        Add("One", -100f, 50f);
        Add("Two", 0f, 50f);
        Wake();

        Tap(PadButton.Right);
        // Shows that the focus did move; otherwise the silence below would prove nothing.
        Assert.Equal("Two", Focused);
        Assert.Empty(guest.Of<SoundCue>());
    }

    [Fact]
    public void WhatIsCoveredLosesTheFocusAndADimmerNeverGetsIt()
    {
        Add("Below", 0f, 0f);
        Wake();
        // The blocker covers "Below" and is itself clickable, so it could be mistaken for a
        // target. "Answer" is added later and lies above it.
        var dimmer = UIKit.Blocker(Root, () => m_Pressed.Add("dimmer"));
        var answer = Add("Answer", 0f, 40f);
        Step(30);
        Assert.Equal("Answer", Focused);

        answer.Rect.Active = false;
        Step(60);
        // The dimmer still covers "Below", so nothing is left to focus.
        Assert.Null(Focused);

        dimmer.Rect.Active = false;
        Step(60);
        Assert.Equal("Below", Focused);
    }

    [Fact]
    public void AQuestionOverAFullPanelGetsTheFocusAndGivesItBack()
    {
        // Twelve columns and five rows: 13 lies at -280 + 45 = -235 and 100 - 30 = 70.
        for (int i = 0; i < 60; i++)
            Add($"{i}", -280f + (45f * (i % 12)), 100f - (30f * (i / 12)));
        Wake();
        // Moves off the first button, so that coming back to "1" can't be confused with starting
        // over.
        Tap(PadButton.Right);
        Assert.Equal("1", Focused);

        var question = UIKit.Blocker(Root);
        var answer = Add("Answer", 0f, -150f);
        Step(30);
        Assert.Equal("Answer", Focused);

        question.Rect.Active = answer.Rect.Active = false;
        Step(30);
        Assert.Equal("1", Focused);
    }

    [Fact]
    public void WhoKeepsPressingWhatHasGoneOutPressesNothingElse()
    {
        Add("Other", -60f, 0f);
        var last = Add("Last", 0f, 0f);
        Add("Next", 60f, 0f);
        // The button goes out with its first press. The other nineteen must not slip to a
        // neighbour, and the focus moves on only when a direction is given.
        last.Clicked += () => last.Interactable = false;
        Wake();
        Tap(PadButton.Right);
        for (int press = 0; press < 20; press++)
            Tap(PadButton.South);
        Assert.Equal(["Last"], m_Pressed);

        Tap(PadButton.Right);
        Assert.Equal("Next", Focused);
    }

    [Fact]
    public void RewardsAreClaimedOneAfterAnother()
    {
        // The series lets the focus pass to the next button when the pressed one goes out, unlike
        // on a plain panel. After the third claim nothing can be pressed, so there is no focus.
        Root.Add<UIPadSeries>();
        foreach (float y in new[] { 60f, 30f, 0f })
        {
            var claim = Add($"{y}", 0f, y);
            claim.Clicked += () => claim.Interactable = false;
        }

        Wake();
        for (int i = 0; i < 3; i++)
            Tap(PadButton.South);
        Assert.Equal(["60", "30", "0"], m_Pressed);
        Assert.Null(Focused);
    }

    [Fact]
    public void WhatGoesOutForAMomentHasTheFocusBack()
    {
        Add("Other", -60f, 0f);
        var strike = Add("Strike", 0f, 0f);
        strike.Clicked += () => strike.Interactable = false;
        Wake();
        Tap(PadButton.Right);
        for (int blow = 0; blow < 3; blow++)
        {
            Tap(PadButton.South);
            // This second press falls while the button is out. It must neither count nor reach
            // "Other", so three rounds give three entries.
            Tap(PadButton.South);
            Step(50);
            strike.Interactable = true;
            Step(2);
        }

        Assert.Equal(["Strike", "Strike", "Strike"], m_Pressed);
    }

    [Fact]
    public void WhatOpensAgainBeginsWithItsOwnDefault()
    {
        Add("Leave it", -60f, 0f);
        Add("Cancel", 60f, 0f).SceneObject.Add<UIPadDefault>();
        Wake();
        Tap(PadButton.Left);
        Assert.Equal("Leave it", Focused);

        // Closing, noting a change of screens and opening again drops the remembered "Leave it" in
        // favour of the marked default. BeginAnew does the same below without closing.
        m_IsWanted = false;
        Step(5);
        ScreenChanges.Note();
        m_IsWanted = true;
        Step(5);
        Assert.Equal("Cancel", Focused);
        Tap(PadButton.Left);
        CorePadNav.BeginAnew(Root);
        Step(20);
        Assert.Equal("Cancel", Focused);
    }

    [Fact]
    public void AScreenGoesOnWhereItWasAfterACardOverIt()
    {
        FakeCover.Lay(Cover.Menu);
        Add("One", -60f, 0f);
        Add("Two", 60f, 0f);
        Wake();
        Tap(PadButton.Right);

        // The same closing and noting as for a reopened screen, but with a card laid over the
        // menu. When the card is gone the old focus returns instead of a fresh start.
        var card = FakeCover.Lay(Cover.Card);
        ScreenChanges.Note();
        m_IsWanted = false;
        Step(5);
        card.Cover = Cover.None;
        m_IsWanted = true;
        Step(5);
        Assert.Equal("Two", Focused);
    }

    [Fact]
    public void WhereEveryAnswerCostsSomethingThePlayerChoosesFirst()
    {
        // With this component the screen opens without a focus, so South has nothing to press. Up
        // finds nothing either, as both buttons lie low; Right makes the first choice.
        Root.Add<UIPadOpenChoice>();
        Add("Turn back", -60f, -40f);
        Add("Descend", 60f, -40f);
        Wake();
        Tap(PadButton.South);
        Tap(PadButton.Up);
        Tap(PadButton.South);
        Assert.Empty(m_Pressed);

        Tap(PadButton.Right);
        Tap(PadButton.South);
        Assert.Equal(["Descend"], m_Pressed);
    }

    [Fact]
    public void AHeldDirectionRepeatsButNotOneThatWasHeldBefore()
    {
        m_IsWanted = false;
        for (int i = 0; i < 9; i++)
            Add($"{i}", -200f + (50f * i), 0f);
        Wake();
        // Held from before the screen is wanted, the direction moves nothing for 60 steps. It has
        // to be released and pressed anew.
        SimulatedInput.SetPadButton(m_Pad, PadButton.Right, true);
        Step();
        m_IsWanted = true;
        Step(60);
        Assert.Equal("0", Focused);

        SimulatedInput.SetPadButton(m_Pad, PadButton.Right, false);
        Step();
        SimulatedInput.SetPadButton(m_Pad, PadButton.Right, true);
        // The press itself moves to "1", and no repeat comes within 15 steps. The next 16 bring
        // two repeats.
        Step(15);
        Assert.Equal("1", Focused);
        Step(16);
        Assert.Equal("3", Focused);
    }

    [Fact]
    public void ADirectionHeldWhileSomethingNewOpensLeavesItsDefaultAlone()
    {
        for (int i = 0; i < 9; i++)
            Add($"{i}", -200f + (50f * i), 0f);
        Wake();
        SimulatedInput.SetPadButton(m_Pad, PadButton.Right, true);
        Step(40);
        Assert.NotEqual("0", Focused);

        // The direction is still held here. Starting anew must ignore it until it is let go, or
        // the focus would run off the default.
        CorePadNav.BeginAnew(Root);
        Step(60);
        Assert.Equal("0", Focused);
    }

    /// <summary>As it steered the hero to what asks. A thumb does not hold it quite still, nor let go of it straight.</summary>
    [Fact]
    public void ASlantedStickMovesNothingUntilItIsLetGoOrTurned()
    {
        m_IsWanted = false;
        for (int i = 0; i < 9; i++)
            Add($"{i}", -200f + (50f * i), 0f);
        Wake();
        // The stick leans a little more up than right, then a little more right than up. Crossing
        // the diagonal while the tilt lasts must not count as a new direction.
        Tilt(0.68f, 0.70f);
        m_IsWanted = true;
        Tilt(0.66f, 0.64f);
        Tilt(0.55f, 0.40f);
        Tilt(0f, 0f);
        Assert.Equal("0", Focused);
        Tilt(1f, 0f);
        Assert.Equal("1", Focused);

        // The stick is still fully to the right, so the next tilt is no new one. Turning it down
        // frees it, though no button lies there, and then right counts again.
        CorePadNav.BeginAnew(Root);
        Tilt(1f, 0f);
        Assert.Equal("0", Focused);
        Tilt(0f, -1f);
        Tilt(1f, 0f);
        Assert.Equal("1", Focused);

        void Tilt(float x, float y)
        {
            SimulatedInput.SetStick(m_Pad, PadStick.Left, new Vector2(x, y));
            // Long enough for a move, too short for a repeat.
            Step(15);
        }
    }

    /// <summary>
    /// The first pair wavers in strength along one direction, the second swaps which axis is the
    /// stronger. Both have to count as one push to the right.
    /// </summary>
    [Theory]
    [InlineData(0.62f, 0f,    0.57f, 0f)]
    [InlineData(0.72f, 0.69f, 0.69f, 0.72f)]
    public void AThumbThatTremblesPressesOnce(float x, float y, float nextX, float nextY)
    {
        // Three by three, with 0 at the bottom left, 1 to its right and 3 above it. Two taps down
        // reach the bottom row.
        for (int i = 0; i < 9; i++)
            Add($"{i}", 50f * (i % 3), 50f * (i / 3));
        Wake();
        Tap(PadButton.Down);
        Tap(PadButton.Down);
        Assert.Equal("0", Focused);
        for (int i = 0; i < 3; i++)
        {
            SimulatedInput.SetStick(m_Pad, PadStick.Left, new Vector2(x, y));
            Step(3);
            SimulatedInput.SetStick(m_Pad, PadStick.Left, new Vector2(nextX, nextY));
            Step(3);
        }

        Assert.Equal("1", Focused);
    }

    [Fact]
    public void AWornStickThatRestsBesideItsMiddleIsHeardThatWayToo()
    {
        Add("0", 0f, 0f);
        Add("1", 50f, 0f);
        // The stick is already off centre when the pad wakes. This must not pass for a direction
        // held from before, or the full push would be ignored.
        SimulatedInput.SetStick(m_Pad, PadStick.Left, new Vector2(0.24f, 0f));
        Wake();
        SimulatedInput.SetStick(m_Pad, PadStick.Left, Vector2.Right);
        Step(10);
        Assert.Equal("1", Focused);
    }

    [Fact]
    public void AListScrollsToItsFocus()
    {
        var content = UIKit.ScrollList(Box(200f, 60f), out var scroll);
        UIKit.VLayout(content, controlHeight: true);
        for (int i = 0; i < 10; i++)
            UIKit.Layout(UIKit.Button(content, $"{i}", null, name: $"{i}"), prefH: 20f);
        Wake();
        // Nine taps lead from "0" to "9". Ten rows of 20 do not fit into 60, so the list has to
        // follow.
        for (int i = 0; i < 9; i++)
            Tap(PadButton.Down);
        Assert.Equal("9", Focused);
        Assert.Equal(scroll.Range, scroll.Offset, tolerance: 8f);
    }

    /// <summary>By the wheel, with the pad put down and taken up again, or by the pad's own stick.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatWasScrolledOutOfSightIsSeenBeforeItIsPressed(bool byMouse)
    {
        var content = UIKit.ScrollList(Box(200f, 60f), out var scroll);
        UIKit.VLayout(content, controlHeight: true);
        for (int i = 0; i < 10; i++)
        {
            string name = $"{i}";
            UIKit.Layout(UIKit.Button(content, name, () => m_Pressed.Add(name), name: name), prefH: 20f);
        }

        Wake();
        // A key takes control away from the pad, so the next South also has to take it up again.
        if (byMouse)
            SimulatedInput.Tap(Key.A);
        Step();
        scroll.Offset = scroll.Range;
        Step(20);
        // The focus is still on "0", out of sight. The first press only scrolls back to it, and
        // the second one presses.
        Tap(PadButton.South);
        Assert.Equal(0f, scroll.Offset, tolerance: 8f);
        Assert.Empty(m_Pressed);

        Tap(PadButton.South);
        Assert.Equal(["0"], m_Pressed);
    }

    /// <summary>As in the settings, where the way to the size of the text made the music louder.</summary>
    [Theory]
    [InlineData(PadButton.Down)]
    [InlineData(PadButton.Right)]
    public void AfterScrollingADirectionChoosesWhatIsSeen(PadButton button)
    {
        var content = UIKit.ScrollList(Box(200f, 60f), out var scroll);
        UIKit.VLayout(content, controlHeight: true);
        var slider = new HubSlider(UIKit.Rect(content, "Volume"), (0f, 1f), 0.5f, null);
        for (int i = 1; i < 10; i++)
            UIKit.Layout(UIKit.Button(content, $"{i}", null, name: $"{i}"), prefH: 20f);
        Wake();
        scroll.Offset = scroll.Range;
        Step(20);
        Tap(button);
        // The last three rows of 20 fill the view of 60, so 7 is the topmost one seen. The slider
        // had the focus out of sight, and its value must stay as it was.
        Assert.Equal("7", Focused);
        Assert.Equal(0.5f, slider.Value);
    }

    /// <summary>Whoever opens the bag in a fight may still aim down. Whoever comes from the mouse scrolls at once.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void AStickThatStillAimsScrollsOnlyOnceItHasBeenLetGo(bool aims, bool scrollsAtOnce)
    {
        var content = UIKit.ScrollList(Box(200f, 60f), out var scroll);
        UIKit.VLayout(content, controlHeight: true);
        for (int i = 0; i < 10; i++)
            UIKit.Layout(UIKit.Button(content, $"{i}", null, name: $"{i}"), prefH: 20f);
        m_IsWanted = false;
        // Either the stick is already tilted when the screen becomes wanted, or it rests. Only in
        // the second case does the next tilt scroll at once; after a release both do.
        Tilt(aims);
        m_IsWanted = true;
        Step(2);
        Tilt(true);
        Assert.Equal(scrollsAtOnce, scroll.Offset > 0f);

        Tilt(false);
        Tilt(true);
        Assert.True(scroll.Offset > 0f);

        void Tilt(bool isTilted)
        {
            SimulatedInput.SetStick(m_Pad, PadStick.Right, isTilted ? Vector2.Down : Vector2.Zero);
            Step(10);
        }
    }

    [Fact]
    public void AWornStickThatRestsBesideItsMiddleMovesNoList()
    {
        var content = UIKit.ScrollList(Box(200f, 60f), out var scroll);
        UIKit.VLayout(content, controlHeight: true);
        for (int i = 0; i < 10; i++)
            UIKit.Layout(UIKit.Button(content, $"{i}", null, name: $"{i}"), prefH: 20f);
        SimulatedInput.SetStick(m_Pad, PadStick.Right, new Vector2(0f, -0.25f));
        Wake();
        // Ten seconds' worth of drift would show even at a slow speed, so the offset must be
        // exactly zero.
        Step(600);
        Assert.Equal(0f, scroll.Offset);

        SimulatedInput.SetStick(m_Pad, PadStick.Right, Vector2.Down);
        Step(10);
        Assert.True(scroll.Offset > 0f);
    }

    [Fact]
    public void GoingThroughRowsLeavesOutNone()
    {
        // The buttons stand alternately at the left and right end of their rows. By position
        // alone, Down from 0 could find 2 in the same column; with UIPadRows it goes to 1.
        var content = HubUI.VScroll(Box(300f, 60f), out var scroll, spacing: 0f);
        scroll.Rect.Add<UIPadRows>();
        for (int i = 0; i < 6; i++)
        {
            var row = UIKit.Rect(content, "Row");
            UIKit.Layout(row, prefH: 20f, flexW: 1f);
            UIKit.Button(row, $"{i}", null, name: $"{i}").Rect.Place(i % 2 == 0 ? Anchor.Left : Anchor.Right, new(40f, 16f));
        }

        Step();
        HubUI.ScrollToTop(scroll);
        Wake();
        Assert.Equal("0", Focused);
        for (int i = 1; i < 6; i++)
        {
            Tap(PadButton.Down);
            Assert.Equal($"{i}", Focused);
        }
    }

    [Fact]
    public void WhatCanOnlyBeReadScrollsWhereTheFocusEnds()
    {
        var content = UIKit.ScrollList(Box(200f, 60f), out var scroll);
        UIKit.VLayout(content, controlHeight: true);
        UIKit.Layout(UIKit.Text(content, "A long page", 10f), prefH: 300f);
        Add("Close", 0f, 60f);
        Wake();
        // No button lies below and the text can't take the focus, so the tap scrolls the list and
        // the focus stays.
        Tap(PadButton.Down);
        Assert.Equal("Close", Focused);
        Assert.True(scroll.Offset > 0f);
    }

    /// <summary>As in the achievements, where only the first of many has a reward to claim.</summary>
    [Fact]
    public void AListIsReadToItsEndThoughItsOnlyButtonIsAtItsHead()
    {
        var content = UIKit.ScrollList(Box(200f, 60f), out var scroll);
        UIKit.VLayout(content, controlHeight: true);
        UIKit.Layout(UIKit.Button(content, "Claim", null, name: "Claim"), prefH: 20f);
        UIKit.Layout(UIKit.Text(content, "All others", 10f), prefH: 400f);
        Add("Close", 0f, 60f);
        Wake();
        Assert.Equal("Claim", Focused);
        // With nothing further down to focus, each tap scrolls on until the end of the range.
        for (int i = 0; i < 20; i++)
            Tap(PadButton.Down);
        Assert.Equal(scroll.Range, scroll.Offset, tolerance: 1f);
        Assert.Equal("Claim", Focused);

        // And back, before "up" leaves it.
        while (Focused == "Claim")
            Tap(PadButton.Up);
        Assert.InRange(scroll.Offset, 0f, 20f);
    }

    [Fact]
    public void TheHintsNameWhatASecondPressDoes()
    {
        var equip = Add("Equip", 60f, -60f);
        var piece = Add("Piece", 0f, 0f);
        // Pressing the piece names "Equip" as what the next press leads to. The hint shows this
        // while the piece has the focus, and again after leaving and returning.
        piece.Clicked += () => CorePadNav.LeadsTo(equip);
        Add("Next", 60f, 0f);
        Wake();
        Assert.Equal("Select", PressHint);

        Tap(PadButton.South);
        Assert.Equal("Equip", PressHint);
        Tap(PadButton.Right);
        Assert.Equal("Select", PressHint);
        Tap(PadButton.Left);
        Assert.Equal("Equip", PressHint);
    }

    [Fact]
    public void ASliderTakesTheDirectionsAlongIt()
    {
        var slider = new HubSlider(Box(160f, 14f), (0f, 1f), 0.5f, null);
        Add("Above", 0f, 60f);
        Wake();
        Tap(PadButton.Down);
        Tap(PadButton.Right);
        Tap(PadButton.Right);
        // Each tap to the right adds 0.05, so two make 0.6. Up runs across the slider and
        // therefore leaves it.
        Assert.Equal(0.6f, slider.Value, Near);
        Tap(PadButton.Up);
        Assert.Equal("Above", Focused);
    }

    [Fact]
    public void TheFocusFollowsARowOfSegmentsToItsEnd()
    {
        var segments = new HubSegmented(Box(170f, 16f), ["One", "Two", "Three"], 0, null, segmentWidth: 55f);
        segments.Root.Place(Vector2.Half, new(170f, 16f), Vector2.Zero);
        // Wide and close under the row, its middle is nearer to the second segment than the third
        // segment's is. Right must still stay in the row.
        Add("Below", 20f, -18f).Rect.Size = new(130f, 16f);
        Wake();
        Assert.Equal("Seg 0", Focused);
        Tap(PadButton.Right);
        Assert.Equal("Seg 1", Focused);
        Tap(PadButton.Right);
        Assert.Equal("Seg 2", Focused);
    }

    [Fact]
    public void ARowOfSegmentsIsEnteredAtTheChosenOne()
    {
        var segments = new HubSegmented(Box(170f, 16f), ["One", "Two", "Three"], 2, null, segmentWidth: 55f);
        segments.Root.Place(Vector2.Half, new(170f, 16f), Vector2.Zero);
        // It lies above the first segment, so position alone would lead there and not to the
        // chosen third.
        Add("Above", -60f, 40f);
        Wake();
        Assert.Equal("Above", Focused);
        Tap(PadButton.Down);
        Assert.Equal("Seg 2", Focused);
        Tap(PadButton.Left);
        Assert.Equal("Seg 1", Focused);
    }

    [Fact]
    public void AFocusThatRestsAllocatesNothing()
    {
        Add("One", 0f, 0f);
        Wake();
        Assert.Equal(0, Allocation.Of(() => Step()));
    }

    /// <summary>
    /// Null when nothing has the focus or the focused object no longer exists.
    /// </summary>
    private static string? Focused => CorePadNav.Focused.Exists() ? CorePadNav.Focused.SceneObject.Name : null;

    /// <summary>
    /// Finds the label by the names of its object and parent, so renaming either breaks the hint
    /// test. Single also fails if there is more than one.
    /// </summary>
    private static string PressHint =>
        AllIn<CanvasText>(Scene.Find<CorePadNav>()!).Single(static text => text.SceneObject.Name == "Label" && text.Rect.Parent!.SceneObject.Name == "Hint Confirm").Text;

    /// <summary>
    /// The name serves as label, object name and entry in the list of presses. The position is
    /// measured from the middle of the canvas, with y upwards.
    /// </summary>
    private Button Add(string name, float x, float y)
    {
        var button = UIKit.Button(Root, name, () => m_Pressed.Add(name), name: name);
        button.Rect.Place(Vector2.Half, new(40f, 20f), new(x, y));
        return button;
    }

    /// <summary>The first touch of the pad only tells that it is in use.</summary>
    private void Wake()
    {
        // Select neither moves the focus nor presses a button, so waking the pad leaves no trace
        // in the results.
        Tap(PadButton.Select);
        Step(60);
    }

    private void Tap(PadButton button)
    {
        // Ends with the button released, so the next tap is a new press. Two steps held are too
        // few for a repeat, so one tap is one move.
        SimulatedInput.SetPadButton(m_Pad, button, true);
        Step(2);
        SimulatedInput.SetPadButton(m_Pad, button, false);
        Step(2);
    }
}
