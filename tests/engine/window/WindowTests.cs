/*
 * Checks how focus, minimising, frame limits and full screen act on the running loop, and which
 * addresses are opened. The constructor adds a Listener component and two event handlers that
 * write to one list, so their order relative to the ticks can be compared. Tests change the
 * SimulatedWindow or input and then step frames, since the effects show up when the next frame
 * runs.
 */
namespace Veyldrift.Engine.Tests;

public sealed class WindowTests : HostedTest
{
    private readonly List<string> m_Heard = [];

    public WindowTests()
    {
        new SceneObject("Listener").Add<Listener>().Heard = m_Heard;
        App.SuspendedChanged += suspended => m_Heard.Add($"sound {suspended}");
        Screen.Resized += () => m_Heard.Add($"size {Screen.Size}");
    }

    [Fact]
    public void LosingTheFocusReleasesEverythingAndTheLoopRunsOn()
    {
        var pad = SimulatedInput.PlugPad();
        SimulatedInput.SetKey(Key.W, true);
        SimulatedInput.SetMouseButton(MouseButton.Left, true);
        SimulatedInput.PutFinger(0, Vector2.One);
        SimulatedInput.SetPadButton(pad, PadButton.South, true);
        SimulatedInput.SetStick(pad, PadStick.Left, Vector2.Up);
        Step();

        SimulatedWindow.SetFocus(false);
        Step();
        Assert.False(Keyboard.AnyHeld || Mouse.IsHeld(MouseButton.Left) || TouchScreen.IsPrimaryDown || pad.IsHeld(PadButton.South));
        Assert.Equal(Vector2.Zero, pad.LeftStick);
        // The held key is reported as let go, but mouse and finger as cancelled, so that an
        // interrupted press is not taken for a finished one.
        Assert.Equal(
            [InputEventKind.KeyUp, InputEventKind.PointerCancelled, InputEventKind.PointerCancelled],
            InputEvents.ThisFrame.ToArray().Select(happening => happening.Kind));

        SimulatedWindow.SetFocus(true);
        Step();
        // The pad was held all along, so its state comes back with the focus. South is held
        // without being pressed anew, which would set off its action a second time.
        Assert.Equal((Vector2.Up, true, false), (pad.LeftStick, pad.IsHeld(PadButton.South), pad.WasPressed(PadButton.South)));
        Assert.Equal(["tick", "focus False", "tick", "focus True", "tick"], m_Heard);
    }

    /// <summary>
    /// Without background running, none of the three frames ticks, and sound and pause are reported
    /// on the way out and back. With it, the loop ticks on and only the focus changes are heard.
    /// </summary>
    [Theory]
    [InlineData(false, "focus False, sound True, paused True, focus True, sound False, paused False, tick")]
    [InlineData(true, "focus False, tick, tick, tick, focus True, tick")]
    public void MinimisingStopsTheLoopUnlessItRunsInTheBackground(bool inBackground, string heard)
    {
        App.RunsInBackground = inBackground;

        SimulatedWindow.SetMinimized(true);
        Step(3);
        SimulatedWindow.SetMinimized(false);
        Step();

        Assert.Equal(heard, string.Join(", ", m_Heard));
    }

    [Fact]
    public void APressBrokenOffByMinimisingIsHeardOfOnReturn()
    {
        SimulatedInput.SetMouseButton(MouseButton.Left, true);
        Step();

        SimulatedWindow.SetMinimized(true);
        Step(2);
        SimulatedWindow.SetMinimized(false);
        Step();

        // No frame ran while the window was minimised, so the cancellation has to wait for the
        // first one after it.
        Assert.Equal(InputEventKind.PointerCancelled, Assert.Single(InputEvents.ThisFrame.ToArray()).Kind);
    }

    /// <summary>
    /// A target of 100 makes 12 frames last at least 0.12 seconds. A minimised window is held to 60
    /// even without a limit, so there they last 0.2 seconds.
    /// </summary>
    [Theory]
    [InlineData(100, false, 100)]
    [InlineData(Pacing.Unlimited, true, 60)]
    public void FramesComeNoFasterThanTheirLimit(int target, bool minimized, int limit)
    {
        const int Frames = 12;
        (Pacing.TargetFrameRate, App.RunsInBackground) = (target, true);
        SimulatedWindow.SetMinimized(minimized);
        double start = Clock.ProcessTime;

        Host.Run(beforeFrame: () =>
        {
            if (Clock.Frame == Frames + 2)
                App.Quit();
        });

        // Only a lower bound is checked, so a slow machine cannot fail it. The cast keeps 12 / 100
        // from becoming zero in whole numbers.
        Assert.True(Clock.ProcessTime - start >= (double)Frames / limit);
    }

    [Fact]
    public void AltEnterSwitchesToFullScreenAndBackWithoutPressingEnter()
    {
        SimulatedWindow.Resize(800, 600);
        Step();
        Assert.Equal(["size (800, 600)", "tick"], m_Heard);

        // Alt stays down for both rounds: the first Enter goes to the display's own size, the
        // second must bring back 800 by 600.
        SimulatedInput.SetKey(Key.LeftAlt, true);
        foreach (var expected in new[] { (WindowMode.FullScreenWindow, Display.NativeSize), (WindowMode.Windowed, new(800, 600)) })
        {
            SimulatedInput.Tap(Key.Enter);
            Step();
            Assert.False(Keyboard.WasPressed(Key.Enter));
            Assert.Equal(expected, (Screen.Mode, Screen.Size));
            Assert.Equal(new Rect(Vector2.Zero, Screen.Size), Screen.SafeArea);
        }
    }

    /// <summary>
    /// Only http and https pass, in capitals too, and a space in the path does no harm. An address
    /// without a scheme is refused.
    /// </summary>
    [Theory]
    [InlineData("https://example.org/a b", true)]
    [InlineData("HTTP://example.org", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("example.org", false)]
    public void OnlyWebPagesAreOpened(string address, bool opens)
    {
        Assert.Equal(opens, Device.OpenWebPage(address));
        // A refused address must not be recorded either.
        Assert.Equal(opens, Device.LastWebPage is not null);
    }

    private sealed class Listener : Component
    {
        public List<string> Heard { get; set; } = [];

        protected override void OnTick(float deltaTime) => Heard.Add("tick");

        protected override void OnFocus(bool focused) => Heard.Add($"focus {focused}");

        protected override void OnPaused(bool paused) => Heard.Add($"paused {paused}");
    }
}
