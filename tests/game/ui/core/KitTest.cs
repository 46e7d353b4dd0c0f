using Veyldrift.UI;

namespace Veyldrift.Tests;

/// <summary>A test on a kit canvas of three pixels to the unit, with a mouse that is aimed at rects.</summary>
public abstract class KitTest : GameTest
{
    protected const float Near = 0.001f;

    protected KitTest(bool isPhone = false)
        : base(new HostOptions { Size = new(1920, 1080), IsDevelopment = true, IsPhoneForm = isPhone }) =>
        Root = UIKit.CreateCanvas("Canvas", 10).Rect;

    protected UIRect Root { get; }

    protected static void AssertNear(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 0.01f, $"{actual} is not {expected}");

    protected static T Child<T>(Component parent, string name) where T : class => parent.SceneObject.FindChild(name)!.Get<T>()!;

    protected static List<T> AllIn<T>(Component parent) where T : class
    {
        var found = new List<T>();
        parent.SceneObject.GetAllInChildren(found);
        return found;
    }

    /// <summary>A rect in the middle of the canvas.</summary>
    protected UIRect Box(float width = 100f, float height = 20f) => Root.AddChild("Box").Place(Vector2.Half, new(width, height));

    protected void Resize(int width, int height)
    {
        SimulatedWindow.Resize(width, height);
        Step(2);
    }

    protected void Hover(UIRect rect)
    {
        SimulatedInput.MoveMouse(rect.ScreenRect.Center);
        Settle();
    }

    protected void HoldMouse(bool down)
    {
        SimulatedInput.SetMouseButton(MouseButton.Left, down);
        Settle();
    }

    protected void Click(UIRect rect)
    {
        SimulatedInput.Click(rect.ScreenRect.Center);
        Step();
    }

    /// <summary>Long enough for every fade and press effect.</summary>
    protected void Settle() => Step(4, 0.1);
}
