/*
 * Checks how reports from keyboard, mouse, touch and pads become the readings of a frame.
 * SimulatedInput queues the reports, Step turns them into one frame, and the readings then hold
 * until the next Step. The later tests cover those who take input away from the game: a text field
 * that is being edited, and a caller of InputEvents.TakePresses.
 */
using static Veyldrift.Engine.SimulatedInput;

namespace Veyldrift.Engine.Tests;

public sealed class KeyboardAndMouseTests : HostedTest
{
    // What the device reports before each frame (d down, u up), and what that frame reads (P pressed, H only held, R released).
    [Theory]
    [InlineData("d||u|", "PHR-")]
    [InlineData("du||", "PR-")]
    [InlineData("du|du|", "PPR")]
    [InlineData("d|ud|", "PPH")]
    [InlineData("d|d|udu|", "PHPR")]
    [InlineData("u", "-")]
    public void KeysMouseAndPadsReadAlike(string reports, string readings)
    {
        var (pad, left) = (PlugPad(), MouseButton.Left);
        // Splitting "d||u|" gives four frames, the second and last without reports, which pair
        // with P, H, R and -. In "du|" the key is already up when the frame begins, yet that frame
        // reads as pressed and the next as released, so that a quick tap isn't lost.
        foreach (var (frame, expected) in reports.Split('|').Zip(readings))
        {
            foreach (char report in frame)
            {
                SetKey(Key.Space, report == 'd');
                SetMouseButton(left, report == 'd');
                SetPadButton(pad, PadButton.South, report == 'd');
            }

            Step();
            // A pressed key also counts as held in that frame.
            var reading = (Held: expected is 'P' or 'H', Pressed: expected == 'P', Released: expected == 'R');
            Assert.Equal(reading, (Keyboard.IsHeld(Key.Space), Keyboard.WasPressed(Key.Space), Keyboard.WasReleased(Key.Space)));
            Assert.Equal(reading, (Mouse.IsHeld(left), Mouse.WasPressed(left), Mouse.WasReleased(left)));
            Assert.Equal(reading, (pad.IsHeld(PadButton.South), pad.WasPressed(PadButton.South), pad.WasReleased(PadButton.South)));
            Assert.Equal((reading.Held, reading.Pressed), (Keyboard.AnyHeld, Keyboard.AnyPressed));
        }
    }

    /// <summary>
    /// The long frame may hold several fixed steps and the short one none, and the press must not
    /// be doubled or lost in either.
    /// </summary>
    [Theory]
    [InlineData(0.06)]
    [InlineData(0.001)]
    public void APressReachesExactlyOneTickHoweverManyFixedStepsItsFrameHas(double frameSeconds)
    {
        var counter = new SceneObject("Hero").Add<PressCounter>();

        Tap(Key.Space);
        // The tap has been reported, but readings change only with a Step.
        Assert.False(Keyboard.IsHeld(Key.Space));
        Step(5, frameSeconds);

        Assert.Equal(1, counter.Presses);
    }

    [Fact]
    public void TheMouseSumsItsFrameAndKeepsItsEventsInOrder()
    {
        Step();
        Assert.False(Mouse.IsOverPicture);

        // The first known position counts as no movement, so the sum runs from (100, 100) to (140,
        // 90). The wheel adds up to 1 - 0.25 = 0.75.
        MoveMouse(new(100f, 100f));
        TurnWheel(1f);
        Click(new(130f, 90f));
        TurnWheel(-0.25f);
        MoveMouse(new(140f, 90f));
        Step();

        Assert.Equal((new Vector2(140f, 90f), new Vector2(40f, -10f), 0.75f), (Mouse.Position, Mouse.Movement, Mouse.Wheel));
        // Each event keeps the position the pointer had when it came, so the two wheel turns stay
        // apart although their sum is one number. A click elsewhere first moves the pointer there.
        Assert.Equal(
            ["PointerMoved 100", "Wheel 100", "PointerMoved 130", "PointerDown 130", "PointerUp 130", "Wheel 130", "PointerMoved 140"],
            InputEvents.ThisFrame.ToArray().Select(happening => $"{happening.Kind} {happening.Position.X}"));

        Step();
        Assert.Equal((Vector2.Zero, 0f, 0), (Mouse.Movement, Mouse.Wheel, InputEvents.ThisFrame.Length));
    }

    [Fact]
    public void TypingIsHiddenFromTheGameUntilTheFrameAfterItEnds()
    {
        // This text comes before TextInput.Begin and must not reach the field.
        Type("lost");
        TextInput.Begin(new(0f, 0f, 100f, 20f));
        SetKey(Key.V, true);
        Type("v");
        Step();
        Assert.Equal(["v"], InputEvents.ThisFrame.ToArray().Select(happening => happening.Text));
        Assert.False(Keyboard.AnyHeld || Keyboard.WasPressed(Key.V));

        SetKey(Key.Escape, true);
        Step();
        Assert.Equal([EditCommand.Escape], Commands());
        // Editing ends within the frame that read Escape. The key must stay hidden in this frame
        // and not appear as a fresh press in the next, or closing the field would also act in the
        // game.
        TextInput.End();
        Assert.False(Keyboard.WasPressed(Key.Escape));

        Step();
        Assert.False(Keyboard.WasPressed(Key.Escape));
        // V has been down all along, so it shows as held once typing is over.
        Assert.True(Keyboard.IsHeld(Key.V));
    }

    [Fact]
    public void EditingKeysRepeatGoByTheLetterAndRestWhileAnInputMethodComposes()
    {
        TextInput.Begin(default);
        SetKey(Key.Backspace, true);
        // A second report without a release is the system's key repeat and gives a second command.
        SetKey(Key.Backspace, true);
        SetKey(Key.LeftControl, true);
        // The command goes by the printed letter: the key at Q prints A here, so Control makes it
        // SelectAll.
        Keyboard.Report(Key.Q, down: true, printed: Key.A);
        // With the right Alt key down as well, C gives no command.
        SetKey(Key.RightAlt, true);
        Tap(Key.C);
        Compose("ni");
        // While a composition is open, the arrow belongs to the input method.
        Tap(Key.Left);
        Step();

        Assert.Equal([EditCommand.Backspace, EditCommand.Backspace, EditCommand.SelectAll], Commands());
        Assert.Equal("ni", TextInput.Composition);

        Type("你");
        Step();
        Assert.Equal("", TextInput.Composition);
    }

    [Fact]
    public void ATakenPressStaysOutOfTheReadingsUntilTheNextOne()
    {
        MoveMouse(new(10f, 10f));
        SetMouseButton(MouseButton.Left, true);
        PutFinger(0, new(20f, 20f));
        PutFinger(1, new(500f, 20f));
        Step();

        // The rectangle holds the mouse and finger 0, but not finger 1 at x = 500.
        Assert.True(InputEvents.TakePresses(new(0f, 0f, 50f, 50f)));
        // Step is in the loop's last part, so the first pass checks the frame of the taking and
        // the second the frame after it.
        for (int frame = 0; frame < 2; frame++, Step())
        {
            Assert.False(Mouse.IsHeld(MouseButton.Left));
            Assert.Equal([1], TouchScreen.Touches.ToArray().Select(touch => touch.Id));
        }

        // Only the release frees the button, and the click after it is a new press that nobody has
        // taken.
        SetMouseButton(MouseButton.Left, false);
        Click(new(10f, 10f));
        Step();
        Assert.True(Mouse.WasPressed(MouseButton.Left));
    }

    private static IEnumerable<EditCommand> Commands() =>
        InputEvents.ThisFrame.ToArray().Where(happening => happening.Kind == InputEventKind.Edit).Select(happening => happening.Command);

    private sealed class PressCounter : Component
    {
        public int Presses { get; private set; }

        /// <summary>
        /// Counts ticks that see the press, so a press visible in two ticks would give 2.
        /// </summary>
        protected override void OnTick(float deltaTime) => Presses += Keyboard.WasPressed(Key.Space) ? 1 : 0;
    }
}
