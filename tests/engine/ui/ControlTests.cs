/*
 * Drives buttons and sliders with a simulated mouse and fingers and checks their state, tint,
 * clicks and values. Input takes effect in a step, which the pointer helpers of the base class run
 * themselves, while finger input needs an explicit Step. Buttons from NewButton share the counter
 * m_Clicks, which starts at zero because xUnit creates a new instance for each test.
 */
namespace Veyldrift.Engine.Tests;

public sealed class ControlTests : CanvasTest
{
    private int m_Clicks;

    [Fact]
    public void AButtonFadesBetweenItsTintsAlsoWhileTheGameIsPaused()
    {
        // With the game clock stopped, the tint can only move if fades run on unscaled time.
        Clock.TimeScale = 0f;
        var button = NewButton(Root);
        var (plate, tints) = (button.TargetGraphic!, StateTints.Default);
        Step();

        PressAt(10f, 10f);
        // PressAt runs a single step, so the fade is caught on its way; the four further steps in
        // TintAfter finish it.
        Assert.InRange(plate.Tint.R, 0.9f, 0.93f);
        Assert.Equal(tints.Pressed, TintAfter(() => { }));
        Assert.Equal(tints.Highlighted, TintAfter(Release));
        Assert.Equal(tints.Normal, TintAfter(() => MoveTo(500f, 10f)));
        Assert.Equal(tints.Disabled, TintAfter(() => button.Interactable = false));
        Assert.Equal(Color.White, TintAfter(() => button.Tints = null));

        Color TintAfter(Action change)
        {
            change();
            Step(4);
            return plate.Tint;
        }
    }

    [Fact]
    public void OnlyTheLeftButtonClicksAndOnlyWhereAllGroupsAllowIt()
    {
        var outer = Box(Root, 0f, 0f, 0f, 0f).Add<FadeGroup>();
        var button = NewButton(outer.Rect.AddChild("Inner").Add<FadeGroup>().Rect);

        ClickAt(10f, 10f, MouseButton.Right);
        outer.Interactable = false;
        ClickAt(10f, 10f);
        // The button's own Interactable was never set; it reads false because the outer group
        // forbids it, even though the inner one allows it.
        Assert.Equal((0, false, null), (m_Clicks, button.Interactable, Events.Selected));

        outer.Interactable = true;
        ClickAt(10f, 10f);
        Assert.Equal((1, button), (m_Clicks, Events.Selected));

        // A click beside the button, which ends at x = 100, clears the selection.
        ClickAt(500f, 10f);
        Assert.Null(Events.Selected);
    }

    [Fact]
    public void ASecondFingerChangesNothingForAHeldButton()
    {
        var button = NewButton(Root);
        SimulatedInput.PutFinger(1, new(20f, 20f));
        SimulatedInput.PutFinger(2, new(30f, 30f));
        SimulatedInput.LiftFinger(2);
        // The second finger comes and goes before this step, so one frame sees its whole tap while
        // the first finger still holds the button.
        Step();
        Assert.Equal((ControlState.Pressed, 0), (button.State, m_Clicks));

        SimulatedInput.LiftFinger(1);
        Step();
        Assert.Equal((ControlState.Selected, 1), (button.State, m_Clicks));
    }

    [Fact]
    public void OnlyLiveControlsAreListed()
    {
        var buttons = new[] { NewButton(Root), NewButton(Root), NewButton(Root), NewButton(Root) };
        buttons[0].Rect.Active = false;
        buttons[1].Enabled = false;
        buttons[2].SceneObject.Destroy();
        // No step runs in between: the list must be right as soon as a control is switched off or
        // destroyed.
        Assert.Equal([buttons[3]], Selectable.All.ToArray());
    }

    [Theory]
    [InlineData(SliderDirection.LeftToRight, 12f, 0f, 0f, 20f, 100f)]
    [InlineData(SliderDirection.RightToLeft, 18f, 20f, 0f, 80f, 100f)]
    [InlineData(SliderDirection.BottomToTop, 17f, 0f, 0f, 100f, 70f)]
    [InlineData(SliderDirection.TopToBottom, 13f, 0f, 70f, 100f, 30f)]
    public void APressOnTheTrackJumpsThere(SliderDirection direction, float value, float x, float y, float width, float height)
    {
        var slider = Plate(Root, 0f, 0f, 100f, 100f).Add<Slider>();
        (slider.Min, slider.Max, slider.WholeNumbers, slider.Direction) = (10f, 20f, true, direction);
        slider.Fill = slider.Rect.AddChild("Fill");

        // From the left the press stands at 0.22, so the value is 10 + 2.2, rounded to 12. From
        // the top it is 1 - 0.68 = 0.32, which gives 13. The fill follows the rounded value, so it
        // covers 20 and 30 units, not 22 and 32.
        PressAt(22f, 68f);
        Assert.Equal(value, slider.Value);
        AssertNear(new Rect(x, y, width, height), OnCanvas(slider.Fill));
    }

    [Fact]
    public void AHandleThatTakesThePressItselfIsStillDraggedWithoutAJump()
    {
        var slider = Plate(Root, 0f, 0f, 100f, 10f).Add<Slider>();
        // The handle gets a Selectable of its own, so the press lands on it and not on the slider.
        slider.Handle = slider.Rect.AddChild("Handle").Add<Image>().Rect.Add<Selectable>().Rect;
        slider.Handle.Width = 20f;
        var values = new List<float>();
        slider.Changed += value => values.Add(MathF.Round(value, 3));
        slider.SetWithoutNotice(0.5f);

        // The press is 8 units off the handle's centre at 50, and that offset is kept: moving to
        // 83 gives 0.75. Neither the press nor SetWithoutNotice is reported, and the last move
        // adds nothing because the value already rests at its maximum of 1.
        PressAt(58f, 5f);
        MoveTo(83f, 200f);
        MoveTo(400f, 5f);
        MoveTo(500f, 5f);
        Assert.Equal([0.75f, 1f], values);
    }

    private Button NewButton(UIRect parent)
    {
        var button = Plate(parent, 0f, 0f, 100f, 100f).Add<Button>();
        button.Clicked += () => m_Clicks++;
        return button;
    }
}
