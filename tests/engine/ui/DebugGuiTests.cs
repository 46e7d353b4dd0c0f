/*
 * Checks the immediate-mode debug GUI and the log console through the canvas texts that they put
 * into the scene. Panel issues its widgets anew in OnDebugGui and notes the labels whose buttons
 * report a click. The tests look up a widget by its text, press at its centre and read the
 * outcome, so a Step must run after a change before ShownTexts can reflect it. PressOn leaves the
 * mouse button down until Release.
 */
namespace Veyldrift.Engine.Tests;

public sealed class DebugGuiTests : CanvasTest
{
    [Fact]
    public void APressOnThePanelReachesItsButtonAndNeitherCanvasNorGame()
    {
        // This button fills the whole canvas, so any press that the panel lets through would show
        // in its state.
        var below = Plate(Root, 0f, 0f, 640f, 360f).Add<Button>();
        var panel = Root.Add<Panel>();
        Step();

        PressOn("right 1");
        Assert.Equal((false, ControlState.Normal), (Mouse.IsHeld(MouseButton.Left), below.State));
        Release();
        Step();
        Assert.Equal(["right 1"], panel.Clicked);

        panel.Enabled = false;
        Step();
        PressAt(20f, 340f);
        Assert.Equal((true, ControlState.Pressed), (Mouse.IsHeld(MouseButton.Left), below.State));
    }

    [Fact]
    public void TheListScrollsByWheelAndByDragAndKeepsItsPlaceWhileClosed()
    {
        var panel = Root.Add<Panel>();
        Step();
        // The starting place, to be compared after scrolling and reopening.
        float top = OnCanvas(Shown("left 3").Rect).Y;

        PressOn("left 3");
        MoveTo(Mouse.Position.X / Scale, Mouse.Position.Y / Scale + 10f);
        Release();
        SimulatedInput.TurnWheel(-1f);
        Step();
        panel.Enabled = false;
        Step();
        panel.Enabled = true;
        Step();

        // The drag moves the list by 10 units and the wheel notch by 40. The press began on a
        // button, but having become a drag it must not count as a click.
        Assert.Equal(top + 50f, OnCanvas(Shown("left 3").Rect).Y, 0.01f);
        Assert.Empty(panel.Clicked);
    }

    [Fact]
    public void WidgetsThatComeAndGoKeepTheOrderOfTheCalls()
    {
        var panel = Root.Add<Panel>();
        Step();
        panel.Heading = "heading";
        Step();
        // The heading is created later than the list's texts and still has to come before them, as
        // its call does.
        Assert.Equal(["heading", "left 0"], ShownTexts().Take(2).Select(text => text.Text));

        panel.Heading = null;
        Step();
        Assert.Equal("left 0", ShownTexts()[0].Text);
    }

    [Fact]
    public void TheConsoleOpensAtTheFirstErrorAndKeepsTheLastLines()
    {
        ExpectFault("");
        // Logged before the console is enabled, so it must neither open it nor appear among the
        // lines.
        Log.Error("while off");
        LogConsole.Enabled = true;
        for (int i = 0; i < 250; i++)
            Log.Warning($"line {i}");
        Step();
        Assert.Empty(ShownTexts());

        Log.Error("<b>broken</b>");
        Step();
        string[] lines = [.. ShownTexts().Select(text => text.Text).Except(["Console", "Clear", "Close"])];
        // Of 250 warnings and one error the last 200 lines stay: the error and the warnings 51 to
        // 249.
        Assert.Equal((200, "line 51"), (lines.Length, lines[0]));
        Assert.InRange(Shown("<b>broken</b>").Rect.ScreenRect.Y, 0f, 20f);
        Assert.NotEqual(Shown("line 249").Color, Shown("<b>broken</b>").Color);

        PressOn("Close");
        Release();
        // Once closed by hand, the console is not opened again by a further error.
        Log.Error("again");
        Step();
        Assert.Empty(ShownTexts());

        LogConsole.IsShown = true;
        Step();
        PressOn("Clear");
        Release();
        // Only the title and the two button captions are left.
        Assert.Equal(3, ShownTexts().Count);
    }

    private static List<CanvasText> ShownTexts()
    {
        var texts = new List<CanvasText>();
        Scene.FindAll(texts);
        return texts;
    }

    /// <summary>
    /// Single makes the test fail when the text is missing or shown twice.
    /// </summary>
    private static CanvasText Shown(string text) => ShownTexts().Single(shown => shown.Text == text);

    private void PressOn(string text)
    {
        var center = OnCanvas(Shown(text).Rect).Center;
        PressAt(center.X, center.Y);
    }

    private sealed class Panel : Component
    {
        private float m_Scroll;

        public List<string> Clicked { get; } = [];

        public string? Heading { get; set; }

        protected override void OnDebugGui()
        {
            DebugGui.Scale = Scale;
            using var area = DebugGui.Area(new Rect(8f, 8f, 200f, 150f));
            if (Heading is not null)
                DebugGui.Label(Heading);

            // The scroll position lives in the component, so it outlasts the time in which the
            // panel is disabled and draws nothing.
            using var list = DebugGui.Scroll(ref m_Scroll);
            for (int i = 0; i < 20; i++)
            {
                using var row = DebugGui.Row();
                // AddRange runs the lazy Where, which calls Button once for the left and then once
                // for the right label and keeps those that return true.
                Clicked.AddRange(new[] { $"left {i}", $"right {i}" }.Where(label => DebugGui.Button(label)));
            }
        }
    }
}
