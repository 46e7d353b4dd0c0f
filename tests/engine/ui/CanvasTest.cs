namespace Veyldrift.Engine.Tests;

/// <summary>A test with one canvas of 640 x 360 units at two pixels each, and a pointer that is steered in those units.</summary>
public abstract class CanvasTest : HostedTest
{
    protected const float Scale = 2f;

    protected CanvasTest() : base(new HostOptions { Size = new(1280, 720), IsDevelopment = true })
    {
        Events = EventSystem.Ensure();
        Canvas = NewCanvas(order: 10);
    }

    protected EventSystem Events { get; }

    protected Canvas Canvas { get; }

    protected UIRect Root => Canvas.Rect;

    protected static Canvas NewCanvas(int order, bool catchesPointer = true) =>
        Canvas.Create($"Canvas {order}", order, referenceSize: new(640f, 360f), catchesPointer: catchesPointer);

    /// <summary>A bare rect, placed from its parent's lower left corner.</summary>
    protected static UIRect Box(UIRect parent, float x, float y, float width, float height, string name = "Box") =>
        parent.AddChild(name).Place(Vector2.Zero, new(width, height), new(x, y));

    /// <summary>A <see cref="Box"/> with a plain image, which the pointer hits.</summary>
    protected static UIRect Plate(UIRect parent, float x, float y, float width, float height, string name = "Plate") =>
        Box(parent, x, y, width, height, name).Add<Image>().Rect;

    /// <summary>Where a rect stands on the canvas, in units.</summary>
    protected static Rect OnCanvas(UIRect rect) => new(rect.ScreenRect.Min / Scale, rect.ScreenRect.Size / Scale);

    protected static void AssertNear(Rect expected, Rect actual) => Assert.True(
        Vector2.Distance(expected.Min, actual.Min) + Vector2.Distance(expected.Size, actual.Size) < 0.01f, $"{actual} is not {expected}");

    protected void MoveTo(float x, float y)
    {
        SimulatedInput.MoveMouse(new Vector2(x, y) * Scale);
        Step();
    }

    protected void PressAt(float x, float y)
    {
        SimulatedInput.MoveMouse(new Vector2(x, y) * Scale);
        SimulatedInput.SetMouseButton(MouseButton.Left, true);
        Step();
    }

    protected void Release()
    {
        SimulatedInput.SetMouseButton(MouseButton.Left, false);
        Step();
    }

    protected void ClickAt(float x, float y, MouseButton button = MouseButton.Left)
    {
        SimulatedInput.Click(new Vector2(x, y) * Scale, button);
        Step();
    }
}
