/*
 * Checks which rects hear a pointer's messages, in what order, and what keeps a press from turning
 * into a click. Each test lays out plates, marks some with Listening so that their Listener writes
 * to the shared m_Heard, then plays mouse, finger or scripted input and compares the notes.
 * AssertHeard empties that list before it acts but leaves the pointer as it was, so successive
 * calls in a test build on one another and must keep their order.
 */
namespace Veyldrift.Engine.Tests;

public sealed class PointerTests : CanvasTest
{
    private readonly List<string> m_Heard = [];

    [Fact]
    public void MessagesReachTheRightRectsInOrder()
    {
        var panel = Listening(Plate(Root, 0f, 0f, 300f, 100f, "panel"));
        // The icon is what the pointer hits at (10, 10), but it has no listener, so the messages
        // go up to "left", and entering goes on to the panel.
        Plate(Listening(Plate(panel, 0f, 0f, 100f, 100f, "left")), 0f, 0f, 50f, 50f, "icon");
        Listening(Plate(panel, 200f, 0f, 100f, 100f, "right"));

        AssertHeard(() => MoveTo(10f, 10f), "enter left", "enter panel");
        AssertHeard(() => PressAt(10f, 10f), "down left");
        // This point is off the icon but still inside "left", so nothing is heard and the release
        // still makes a click.
        AssertHeard(() => MoveTo(90f, 90f));
        AssertHeard(Release, "up left", "click left");
        AssertHeard(() => PressAt(250f, 10f), "exit left", "enter right", "down right");
        AssertHeard(() => MoveTo(500f, 10f), "exit right", "exit panel");
        // The rect that took the press hears its end although the pointer has left it, but gets no
        // click.
        AssertHeard(Release, "up right");
        // The pointer rests at 500 while the panel moves to 350..650. There "left" ends at 450 and
        // "right" begins at 550, so only the panel is entered, without any pointer motion.
        AssertHeard(() => MoveTo(500f, 10f, then: () => panel.AnchoredPosition = new(350f, 0f)), "enter panel");
    }

    /// <summary>
    /// The first frame after the click does not count towards the wait: 0.8 + 0.1 seconds is still
    /// too soon, while 0.2 + 0.4 is late enough. A click 60 units away is heard in spite of the
    /// short wait.
    /// </summary>
    [Theory]
    [InlineData(0.2f, 0.1f, 0f, false)]
    [InlineData(0.8f, 0.1f, 0f, false)]
    [InlineData(0.2f, 0.4f, 0f, true)]
    [InlineData(0.2f, 0.1f, 60f, true)]
    public void TheSecondClickOfADoubleClickMissesWhatTheFirstHasBroughtUp(float toShow, float then, float distance, bool isHeard)
    {
        Plate(Root, 0f, 0f, 100f, 100f).Add<Button>().Clicked += () =>
        {
            // The new plate covers the first one exactly, so a second click in the same place
            // would land on this button if it were not held back.
            Plate(Root, 0f, 0f, 100f, 100f).Add<Button>().Clicked += () => m_Heard.Add("answer");
            SecondClick.NoteChange();
        };
        ClickAt(10f, 10f);
        Step(1, toShow);
        Step(1, then);
        ClickAt(10f + distance, 10f);
        Assert.Equal(isHeard, m_Heard.Contains("answer"));
    }

    /// <summary>
    /// The second click is dropped when the first has changed the label and only 0.1 seconds have
    /// passed. A wait of 0.6 seconds, an unchanged label or TurnsValues lets it through.
    /// </summary>
    [Theory]
    [InlineData(true, 0.1f, 1)]
    [InlineData(true, 0.6f, 2)]
    [InlineData(false, 0.1f, 2)]
    [InlineData(true, 0.1f, 2, true)]
    public void TheSecondClickOfADoubleClickDoesNotAnswerAButtonThatSaysSomethingElseNow(
        bool renames, float between, int answers, bool turnsValues = false)
    {
        var button = Plate(Root, 0f, 0f, 100f, 100f).Add<Button>();
        button.TurnsValues = turnsValues;
        var label = button.Rect.AddChild("label").Add<CanvasText>();
        label.Text = "Equip";
        button.Clicked += () =>
        {
            m_Heard.Add("answer");
            // Without renaming, the same text is assigned again, which must not count as a change.
            label.Text = renames && label.Text == "Equip" ? "Take off" : "Equip";
        };
        ClickAt(10f, 10f);
        Step(1, between);
        ClickAt(10f, 10f);
        Assert.Equal(answers, m_Heard.Count);
    }

    [Fact]
    public void ABlockerSwallowsPressesAndAToastDoesNot()
    {
        Listening(Plate(Root, 0f, 0f, 100f, 100f, "button"));
        Plate(NewCanvas(40, catchesPointer: false).Rect, 0f, 0f, 640f, 360f, "toast");
        var blocker = Plate(NewCanvas(10).Rect, 0f, 0f, 640f, 360f, "blocker");
        // A fully transparent image still takes the pointer, so an invisible plate can block what
        // lies behind it.
        blocker.Get<Image>()!.Color = Color.Clear;

        AssertHeard(() => ClickAt(10f, 10f));
        var hits = new List<UIRect>();
        EventSystem.HitsAt(new(20f, 20f), hits);
        // Hits are listed front to back. The toast is missing although its canvas has the highest
        // order, because that canvas does not catch the pointer.
        Assert.Equal(["blocker", "button"], hits.Select(hit => hit.SceneObject.Name));

        blocker.Active = false;
        AssertHeard(() => ClickAt(10f, 10f), "enter button", "down button", "up button", "click button");
    }

    [Theory]
    [InlineData("nothing", true)]
    [InlineData("faded out", true)]
    [InlineData("inner canvas with catcher", true)]
    [InlineData("inner canvas", false)]
    [InlineData("no target", false)]
    [InlineData("disabled", false)]
    [InlineData("clipped", false)]
    [InlineData("lets hits through", false)]
    [InlineData("scale 0", false)]
    [InlineData("canvas off", false)]
    [InlineData("no event system", false)]
    public void OnlySomeThingsKeepARectFromBeingHit(string change, bool isHit)
    {
        // The tested point (50, 50) lies outside the holder of 20 units but inside its image of
        // 100. A child is thus hit beyond its parent's edge, unless a RectClip on the parent cuts
        // it off there.
        var holder = Box(Root, 0f, 0f, 20f, 20f);
        var image = Plate(holder, 0f, 0f, 100f, 100f).Get<Image>()!;
        switch (change)
        {
            case "faded out": holder.Add<FadeGroup>().Alpha = 0f; break;
            case "inner canvas with catcher": holder.Add<Canvas>().CatchesPointer = true; break;
            case "inner canvas": holder.Add<Canvas>(); break;
            case "no target": image.IsPointerTarget = false; break;
            case "disabled": image.Enabled = false; break;
            case "clipped": holder.Add<RectClip>(); break;
            case "lets hits through": holder.Add<FadeGroup>().BlocksHits = false; break;
            case "scale 0": holder.Scale = Vector2.Zero; break;
            case "canvas off": Canvas.Enabled = false; break;
            case "no event system": Events.SceneObject.Destroy(); break;
        }

        MoveTo(50f, 50f);
        Assert.Equal(isHit, EventSystem.IsPointerOverUI());
    }

    /// <summary>
    /// A press becomes a drag at 3 units. From then on the row has had its "up", the list has moved
    /// by the whole distance, and the release is silent; at 2.9 units the list stays put and the
    /// click comes through.
    /// </summary>
    [Theory]
    [InlineData(2.9f, "click row")]
    [InlineData(3f, null)]
    public void DraggingFromARowScrollsWithoutAClick(float distance, string? last)
    {
        var list = ScrollView.Create(Box(Root, 0f, 0f, 100f, 100f));
        list.Content!.Add<LayoutElement>().PreferredHeight = 500f;
        Listening(list.Content.AddChild("row").Stretch().Add<Image>().Rect);
        Step();

        PressAt(50f, 50f);
        MoveTo(50f, 50f + distance);
        Assert.Equal(last is null ? (distance, "up row") : (0f, "down row"), (list.Offset, m_Heard[^1]));
        AssertHeard(Release, last is null ? [] : ["up row", last]);
    }

    [Fact]
    public void AClickHandlerMayFailOrDestroyItsOwnPanel()
    {
        var panel = Plate(Root, 0f, 0f, 100f, 100f);
        var button = Listening(Plate(panel, 0f, 0f, 50f, 50f, "before")).Add<Button>();
        // With this second listener the button stands between two. The one click counted below
        // shows that after the panel is destroyed the remaining handlers on the rect are skipped.
        Listening(button.Rect);
        button.Clicked += () => throw new InvalidOperationException("broken");
        button.Clicked += panel.SceneObject.Destroy;

        ClickAt(10f, 10f);
        Assert.Equal(1, m_Heard.Count(message => message.StartsWith("click")));
        // The second Clicked handler ran although the first one threw. The pointer still counts as
        // over the interface right after the click that removed the panel, so that click is not
        // taken for one on the game behind it.
        Assert.True(panel.IsDestroyed && EventSystem.IsPointerOverUI());

        AssertHeard(() => ClickAt(10f, 10f));
        Assert.False(EventSystem.IsPointerOverUI());
        Assert.Contains("broken", Assert.Single(Errors));
        Assert.Null(Events.Selected);
    }

    [Fact]
    public void ARectThatWentInactiveHearsNoMoreOfThePressAndIsEnteredAnew()
    {
        var plate = Listening(Plate(Root, 0f, 0f, 100f, 100f, "plate"));
        PressAt(10f, 10f);
        // Both switches happen without a frame in between, yet they are enough to drop the press
        // and the hover.
        plate.Active = false;
        plate.Active = true;

        AssertHeard(Release, "enter plate");
    }

    [Fact]
    public void AHiddenCursorHoversNothingButPresses()
    {
        Listening(Plate(Root, 0f, 0f, 100f, 100f, "plate"));
        Cursor.IsVisible = false;
        AssertHeard(() => ClickAt(10f, 10f), "down plate", "up plate", "click plate");
    }

    [Fact]
    public void LosingTheFocusEndsAPressWithoutAClick()
    {
        Listening(Plate(Root, 0f, 0f, 100f, 100f, "plate"));
        PressAt(10f, 10f);
        // The focus goes after the move has been handled, so the next frame ends the press by
        // itself, with no release from the player.
        AssertHeard(() => MoveTo(10f, 10f, then: () => SimulatedWindow.SetFocus(false)), "up plate");
    }

    [Fact]
    public void FingersWorkAtOnceAndEachIsOverTheInterfaceByItself()
    {
        Listening(Plate(Root, 0f, 0f, 100f, 100f, "plate"));
        // Fingers are placed in screen pixels. With two pixels to a unit this one is at 450 units,
        // well off the plate, and the other at 10 units, on it.
        SimulatedInput.PutFinger(7, new(900f, 20f));
        SimulatedInput.PutFinger(8, new(20f, 20f));
        AssertHeard(() => Step(), "enter plate", "down plate");
        Assert.Equal([false, true], TouchScreen.Touches.ToArray().Select(touch => EventSystem.IsPointerOverUI(touch.Id)));

        SimulatedInput.LiftFinger(8);
        // Unlike a released mouse button, a lifted finger also leaves the rect, since nothing is
        // left to hover.
        AssertHeard(() => Step(), "up plate", "click plate", "exit plate");
    }

    [Fact]
    public void CodeCanPlayAPointerOfItsOwn()
    {
        var button = Listening(Plate(Root, 0f, 0f, 100f, 100f, "button"));
        var icon = Plate(button, 0f, 0f, 10f, 10f);
        var pad = new PointerEvent(-73);

        AssertHeard(() => pad.Hover(icon), "enter button");
        // Send reaches just the rect it is given, and the icon handles no click. FindHandler has
        // to climb to the button first, whereas Hover tells the ancestors by itself.
        AssertHeard(() => EventSystem.Send(icon, PointerMessage.Click, pad));
        AssertHeard(() => EventSystem.Send(EventSystem.FindHandler(icon, PointerMessage.Click), PointerMessage.Click, pad), "click button");
    }

    /// <summary>
    /// Returns the rect it was given, so that calls can be nested while a layout is built.
    /// </summary>
    private UIRect Listening(UIRect rect)
    {
        rect.Add<Listener>().Heard = m_Heard;
        return rect;
    }

    /// <summary>
    /// Runs the action between the frame of the move and one more frame, to show what changes under
    /// a resting pointer.
    /// </summary>
    private void MoveTo(float x, float y, Action then)
    {
        MoveTo(x, y);
        then();
        Step();
    }

    /// <summary>
    /// Compares the whole list in order; with nothing expected, it asserts silence.
    /// </summary>
    private void AssertHeard(Action act, params string[] expected)
    {
        m_Heard.Clear();
        act();
        Assert.Equal(expected, m_Heard);
    }

    private sealed class Listener : UIComponent, IHoverable, IPressable, IClickable
    {
        public List<string> Heard { get; set; } = [];

        public void OnPointerEnter(PointerEvent pointer) => Note("enter");
        public void OnPointerExit(PointerEvent pointer) => Note("exit");
        public void OnPointerDown(PointerEvent pointer) => Note("down");
        public void OnPointerUp(PointerEvent pointer) => Note("up");
        public void OnClick(PointerEvent pointer) => Note("click");

        private void Note(string message) => Heard.Add($"{message} {SceneObject.Name}");
    }
}
