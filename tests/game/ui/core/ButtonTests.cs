/*
 * Works buttons, tabs and other core widgets with a simulated mouse, finger, keyboard and pad, and
 * checks their scale, tint, sound and callbacks. Widgets are built under Root or in a Box, then
 * input is sent and frames are stepped before anything is read. Callbacks write to m_Heard, whose
 * content and order show which clicks got through. The nested class repeats the pointer checks on
 * a phone.
 */
using Veyldrift.Contracts;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class ButtonTests : KitTest
{
    /// <summary>
    /// Its meaning changes with the test: a number of audio calls, a tab's index or just a mark. It
    /// starts empty, as xUnit creates the class anew for each test.
    /// </summary>
    private readonly List<int> m_Heard = [];

    [Fact]
    public void AButtonGrowsUnderTheMouseGivesWayAndClicksWithASound()
    {
        var audio = Fake.Register<IAudioService>();
        // The callback notes how many sounds were asked for by then. The 1 expected below means
        // that the click sounds before the callback runs.
        var button = UIKit.Button(Box(), "Go", () => m_Heard.Add(audio.Calls.Count), ButtonStyle.Primary);
        // Hovering and pressing multiply the scale the button already has: 2 × 1.05 = 2.1 and 2 ×
        // 0.92 = 1.84. At rest it must be exactly 2 again.
        button.Rect.Scale = new(2f, 2f);
        // With game time stopped, the animation can only move on unscaled time.
        Clock.TimeScale = 0f;

        Hover(button.Rect);
        AssertNear(new(2.1f, 2.1f), button.Rect.Scale);
        HoldMouse(true);
        AssertNear(new(1.84f, 1.84f), button.Rect.Scale);
        Assert.Equal(StateTints.Default.Pressed, Child<Image>(button, "Accent").Tint);
        HoldMouse(false);
        SimulatedInput.MoveMouse(Vector2.Zero);
        Settle();

        Assert.Equal(new Vector2(2f, 2f), button.Rect.Scale);
        Assert.Equal([1], m_Heard);
        Assert.Equal("sfx.ui_click", audio.CallsOf("PlayUi").Single()[0]);
    }

    [Fact]
    public void AButtonThatIsHiddenWhileHeldComesBackAtRest()
    {
        var button = UIKit.Button(Box(), "Go", null);
        Hover(button.Rect);
        HoldMouse(true);
        SimulatedInput.MoveMouse(Vector2.Zero);
        button.Rect.Active = false;
        // The mouse is released while the button is hidden, so the button cannot rely on that
        // release to end its pressed look.
        HoldMouse(false);
        button.Rect.Active = true;
        Settle();

        Assert.Equal(Vector2.One, button.Rect.Scale);
    }

    [Fact]
    public void ADisabledButtonIsDimAndDeaf()
    {
        var button = UIKit.Button(Box(), "Go", () => m_Heard.Add(0), ButtonStyle.Primary);
        button.Interactable = false;
        Hover(button.Rect);
        Assert.Equal(Vector2.One, button.Rect.Scale);
        Click(button.Rect);

        var accent = Child<Image>(button, "Accent");
        // The accent is judged as it is drawn, Color times Tint. Dimming both would come out
        // darker than the disabled tint.
        Assert.Equal((StateTints.Default.Disabled, StateTints.Default.Disabled), (button.TargetGraphic!.Tint, accent.Color * accent.Tint));
        Assert.Empty(m_Heard);
    }

    [Theory]
    [InlineData(ButtonStyle.Normal, false)]
    [InlineData(ButtonStyle.Primary, true)]
    [InlineData(ButtonStyle.Danger, false)]
    [InlineData(ButtonStyle.Gold, true)]
    public void TheAccentFollowsThePlatesTint(ButtonStyle style, bool isShown)
    {
        // Starts from the Ghost or Gold style and then recolours the plate, so the accent has to
        // follow the new colour and not the style given here. The halved alpha must not hinder the
        // match.
        var button = UIKit.Button(Box(), "Go", null, isShown ? ButtonStyle.Ghost : ButtonStyle.Gold);
        button.TargetGraphic!.Color = UIKit.StyleTint(style).WithAlpha(0.5f);

        Assert.Equal(isShown, Child<Image>(button, "Accent").Enabled);
    }

    [Fact]
    public void TabsReportEveryChoiceAndTurnPastThoseThatCannotBeUsed()
    {
        var tabs = UIKit.Tabs(Box(306f), ["a", "b", "c", "d"], m_Heard.Add, initial: 1);
        var strip = Assert.Single(UITabStrip.Active);
        var label = Child<CanvasText>(tabs[3], "Label");
        // Faded while the tab is not chosen; once it is, the label must take the chosen colour but
        // keep this alpha.
        label.Color = label.Color.WithAlpha(0.5f);
        tabs[0].Interactable = tabs[2].Interactable = false;
        Step();
        Click(tabs[1].Rect);

        // From tab 1, turning back finds only the disabled tab 0 and fails, as does turning by 0.
        // Turning forward skips tab 2 and reaches 3, and the next turn fails because there is no
        // wrapping round.
        Assert.Equal([false, false, true, false], [strip.Turn(-1), strip.Turn(0), strip.Turn(1), strip.Turn(1)]);
        // The first 1 is the initial choice, the second the click on the tab already chosen, and
        // the 3 comes from the turn.
        Assert.Equal([1, 1, 3], m_Heard);
        Assert.Equal([false, false, false, true], tabs.Select(tab => Child<Image>(tab, "Accent").Enabled));
        // Four tabs with three gaps of 2 fill the 306: (306 - 6) / 4 = 75.
        Assert.Equal((UITheme.Text.WithAlpha(0.5f), tabs[1], 75f), (label.Color, strip.Sample, tabs[3].Rect.Width));

        strip.Rect.Active = false;
        Assert.Empty(UITabStrip.Active);
        Assert.Empty(UIKit.Tabs(Root, [], _ => Assert.Fail("There is no tab to select.")));
    }

    [Fact]
    public void ShoulderCapsShowWhileAPadIsInUseAndTakeNoRoom()
    {
        var tabs = UIKit.Tabs(Box(102f), ["a", "b"], null);
        var pad = SimulatedInput.PlugPad();
        Step();
        // A pad that is merely plugged in does not count as in use; it takes a pressed button.
        Assert.Equal(["a", "b"], Words());

        SimulatedInput.SetPadButton(pad, PadButton.North, true);
        Step();
        Assert.Equal(["a", "b", "LB", "RB"], Words());
        // (102 - 2) / 2 = 50, the same as without caps, so they take nothing from the tabs.
        Assert.Equal(50f, tabs[0].Rect.Width);

        SimulatedInput.SetPadButton(pad, PadButton.North, false);
        SimulatedInput.Tap(Key.Space);
        Step();
        Assert.Equal(["a", "b"], Words());

        IEnumerable<string> Words() => AllIn<CanvasText>(Root).Select(text => text.Text);
    }

    [Fact]
    public void IconAndLabelAreCentredTogether()
    {
        var button = CoreWidgets.IconTextButton(Box(), CoreSprites.Diamond, "Go", null, ButtonStyle.Ghost, 10f, out var label);
        Step();

        var icon = Child<Image>(label.Rect.Parent!, "Icon").Rect;
        Assert.Equal([label], AllIn<CanvasText>(button));
        Assert.Equal((new Vector2(12f, 12f), 7f, 10f, UITheme.TextDim), (icon.Size, label.MinSize, label.MaxSize, label.Color));
        // The middle between the icon's left edge and the label's right edge must be the button's
        // own middle.
        Assert.Equal(button.Rect.ScreenRect.Center.X, (icon.ScreenRect.XMin + label.Rect.ScreenRect.XMax) / 2f, 0.01f);
    }

    [Fact]
    public void WhatCoversAButtonSwallowsItsClickUnlessItIsOnlyToBeLookedAt()
    {
        var audio = Fake.Register<IAudioService>();
        var button = UIKit.Button(Box(), "Go", null);
        button.Clicked += () => m_Heard.Add(0);
        CoreWidgets.RaritySlot(Root, 30f, CoreSprites.Ring, UITheme.Gold, "7");
        UIKit.CreateBar(Root, UITheme.Health, withLabel: true);
        CoreWidgets.Vignette(Root, Color.Black);
        // This click passes through the slot, the bar and the vignette and gives the only 0 in
        // m_Heard; the covers below must not let a second through.
        Click(button.Rect);

        foreach (var cover in new[] { CoreWidgets.Dimmer(Root, 0.6f), CoreWidgets.HitArea(Root), CoreWidgets.Card(Root, Color.White) })
        {
            Click(button.Rect);
            Assert.Equal([0], m_Heard);
            cover.Rect.Active = false;
        }

        UIKit.Blocker(Root, () => m_Heard.Add(1));
        Click(button.Rect);
        Assert.Equal([0, 1], m_Heard);
        // The button has no callback and is heard through Clicked alone; neither its click nor the
        // blocker's asks for a sound.
        Assert.Empty(audio.Calls);
    }

    public sealed class OnAPhone() : KitTest(isPhone: true)
    {
        [Fact]
        public void AFingerPressesButNeverHovers()
        {
            var button = UIKit.Button(Box(), "Go", null);
            SimulatedInput.PutFinger(0, button.Rect.ScreenRect.Center);
            Settle();
            // Just the pressed scale of 0.92, with no hover factor in it.
            Assert.Equal(0.92f, button.Rect.Scale.X);

            SimulatedInput.LiftFinger(0);
            SimulatedInput.SetPadButton(SimulatedInput.PlugPad(), PadButton.South, true);
            Hover(button.Rect);
            // On a phone, neither the mouse over the button nor the held pad button has any
            // effect.
            Assert.Equal((1f, false), (button.Rect.Scale.X, CoreKeys.AnyPadActive));
        }
    }
}
