/*
 * Checks touch input by queuing simulated finger and mouse events, playing frames with Step and
 * then reading TouchScreen and Mouse, on a host where the left button acts as a finger.
 */
using static Veyldrift.Engine.SimulatedInput;

namespace Veyldrift.Engine.Tests;

public sealed class TouchTests() : HostedTest(new HostOptions { MouseIsTouch = true })
{
    [Fact]
    public void TouchesKeepTheirOrderAndAShortOneShowsAsBegunAndThenAsEnded()
    {
        // The lift comes in the same frame as the touch, so its end is held back to the next
        // frame; finger 7 coming down again counts as a new touch, number 1.
        PutFinger(7, new(1f, 1f));
        LiftFinger(7);
        PutFinger(7, new(2f, 2f));
        Step();
        Assert.Equal([new TouchPoint(0, new(1f, 1f), true, false), new TouchPoint(1, new(2f, 2f), true, false)], TouchScreen.Touches);

        MoveFinger(7, new(3f, 3f));
        Step();
        Assert.Equal([new TouchPoint(0, new(1f, 1f), false, true), new TouchPoint(1, new(3f, 3f), false, false)], TouchScreen.Touches);

        // Finger 7 is still down, so IsPrimaryDown stays true although the list is emptied.
        TouchScreen.IsTracking = false;
        Step();
        Assert.True(TouchScreen.Touches.IsEmpty && TouchScreen.IsPrimaryDown);
        Assert.False(Mouse.IsHeld(MouseButton.Left) || Mouse.IsOverPicture);
    }

    [Fact]
    public void TheLeftButtonCanStandInForAFinger()
    {
        Assert.True(TouchScreen.IsPresent);

        MoveMouse(new(5f, 5f));
        SetMouseButton(MouseButton.Left, true);
        Step();
        MoveMouse(new(9f, 5f));
        Step();
        Assert.Equal([new TouchPoint(0, new(9f, 5f), false, false)], TouchScreen.Touches);
        Assert.False(Mouse.IsHeld(MouseButton.Left));

        SetMouseButton(MouseButton.Left, false);
        // The end of a touch is itself shown for a frame, so the list is empty only after a second
        // step.
        Step(2);
        Assert.True(TouchScreen.Touches.IsEmpty);
    }
}
