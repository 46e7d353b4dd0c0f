/*
 * Drives the gallery's screen with a simulated mouse and checks that its controls answer, its bag
 * scrolls and its pages run without allocating. The tests open each page through its tab, collect
 * the enabled buttons under it and click them at their place on the screen. AssertAnswers compares
 * a click's outcome with the state the control had beforehand.
 */
using Veyldrift.Gallery;
using Veyldrift.Localization;
using Veyldrift.UI;

namespace Veyldrift.Tests;

/// <summary>Plays the gallery's screen of the whole kit.</summary>
public sealed class KitScreenTests : KitTest
{
    [Theory]
    [InlineData(1280, 720, Language.Russian, 3)]
    [InlineData(1920, 1080, Language.English, 1)]
    [InlineData(2560, 1600, Language.Russian, 0)]
    public void EveryControlAnswersThePointerUnlessItIsDisabled(int width, int height, Language language, int textSize)
    {
        Resize(width, height);
        Loc.SetLanguage(language);
        TextScaler.SetScale(TextScaler.Steps[textSize]);
        var screen = new KitScreen(page: 0);
        int clicked = 0;

        foreach (var tab in screen.PageTabs)
        {
            Show(tab);
            // The buttons are collected anew for each index, since a click may change the page. A
            // popup that a click opened is hidden before the next one, and a page that a click
            // closed is opened again by its tab.
            for (int index = 0; index < Controls(OpenPage).Count; index++, clicked++)
            {
                AssertAnswers(Controls(OpenPage)[index]);
                screen.Popup.HideImmediate();
                if (!Scene.Find<KitPage>().Exists())
                    Show(tab);
            }
        }

        // Each answer closes the popup, so it is shown again for the next one.
        for (int index = 1; index < 4; index++)
        {
            screen.Popup.ShowView();
            Settle();
            AssertAnswers(Controls(screen.Popup)[index]);
            Assert.False(screen.Popup.IsVisible);
        }

        // The lower bound keeps the test from passing on pages where no buttons were found.
        Assert.InRange(clicked, 60, 200);
        Assert.Empty(Errors);

        // Without a window no Chinese font is looked for.
        Assert.All(Warnings, warning => Assert.StartsWith("[Fonts] ", warning));
    }

    [Fact]
    public void TheBagScrollsByWheelAndByDraggingASlotWhichIsThenNoClick()
    {
        _ = new KitScreen(page: 0);
        Settle();
        var bag = AllIn<ScrollView>(OpenPage).Single(list => Controls(list).Count > 0);
        var slot = Controls(bag.Content!)[8];
        slot.Clicked += () => Assert.Fail("A drag is no click.");

        Hover(slot.Rect);
        HoldMouse(true);
        SimulatedInput.MoveMouse(Mouse.Position + new Vector2(0f, 60f));
        Settle();
        HoldMouse(false);
        // The drag of 60 pixels is 20 units at three pixels to the unit. One notch of the wheel
        // then adds 40.
        Assert.Equal(20f, bag.Offset, 0.5f);

        SimulatedInput.TurnWheel(-1f);
        Step();
        Assert.Equal(60f, bag.Offset, 0.5f);
        Assert.Empty(Errors);
    }

    /// <summary>
    /// Settling comes before measuring, so what opening a page allocates is not counted.
    /// </summary>
    [Fact]
    public void NoPageMakesGarbageInASteadyFrame()
    {
        TextScaler.SetScale(TextScaler.Max);
        SimulatedInput.SetPadButton(SimulatedInput.PlugPad(), PadButton.West, true);
        var screen = new KitScreen(page: 0);
        screen.Popup.ShowView();
        foreach (var tab in screen.PageTabs)
        {
            Click(tab.Rect);
            Settle();
            Assert.Equal(0, Allocation.Of(() => Step(5)));
        }
    }

    private static KitPage OpenPage => Scene.Find<KitPage>()!;

    /// <summary>
    /// Enabled is not the same as interactable: greyed buttons stay in the list, so that they are
    /// checked for not answering.
    /// </summary>
    private static List<Button> Controls(Component parent) => AllIn<Button>(parent).FindAll(button => button.Enabled);

    private void Show(Button tab)
    {
        Settle();
        AssertAnswers(tab);
        Settle();
    }

    private void AssertAnswers(Button control)
    {
        Step();
        var list = control.SceneObject.GetInParents<ScrollView>();
        // Scrolls a control into view before the click. One at -100 with a height of 20 gives an
        // offset of 80.
        if (list.Exists() && list.Axis == Axis.Vertical)
            list.Offset = -control.Rect.AnchoredPosition.Y - control.Rect.Height;

        // The buttons that are posed as pressed belong to a pointer of their own.
        bool expected = control.Interactable && control.State != ControlState.Pressed;
        // Read before the click, because the click may change the state. The handler stays
        // subscribed, but each call has a flag of its own.
        bool answered = false;
        string name = control.SceneObject.Name;
        control.Clicked += () => answered = true;
        Click(control.Rect);
        Assert.True(expected == answered, $"'{name}' {(answered ? "answered" : "did not answer")}.");
    }
}
