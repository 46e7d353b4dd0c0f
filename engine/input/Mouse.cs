/*
 * Gathers what the mouse reports between two frames and holds it still for the frame that reads
 * it. The Report methods update the s_Reported fields or the button states and put their events
 * into InputEvents at once; BeginFrame, called from InputEvents.BeginFrame, then publishes the
 * sums as Position, Movement and Wheel. With App.Options.MouseIsTouch the left button goes to
 * TouchScreen as a finger instead.
 */
namespace Veyldrift.Engine;

/// <summary>The mouse of this frame, in picture pixels from the lower left.</summary>
public static class Mouse
{
    /// <summary>Touches count from 0; all other numbers are free for the game's own pointers.</summary>
    public const int PointerId = -1;

    private const int ButtonCount = 3;
    /// <summary>
    /// SimulatedInput numbers its fingers with ints, so none of those can equal this one.
    /// </summary>
    private const long FingerOfLeftButton = long.MinValue;

    private static readonly Vector2 s_Nowhere = new(-1f, -1f);
    private static readonly ButtonStates s_Buttons = new(ButtonCount);
    private static Vector2 s_ReportedPosition;
    private static Vector2 s_ReportedMovement;
    private static float s_ReportedWheel;

    /// <summary>Lies outside the picture while the mouse is outside the window.</summary>
    public static Vector2 Position { get; private set; }

    public static Vector2 Movement { get; private set; }

    /// <summary>Notches of this frame, up positive; a touch pad gives fractions.</summary>
    public static float Wheel { get; private set; }

    public static bool IsOverPicture => new Rect(Vector2.Zero, Screen.Size).Contains(Position);

    public static bool IsHeld(MouseButton button) => s_Buttons.IsHeld((int)button);

    /// <summary>True in the one frame in which the button went down.</summary>
    public static bool WasPressed(MouseButton button) => s_Buttons.WasPressed((int)button);

    public static bool WasReleased(MouseButton button) => s_Buttons.WasReleased((int)button);

    internal static void ReportMove(Vector2 position)
    {
        if (position == s_ReportedPosition)
            return;

        // Leaving or entering the window is no travel: out at x 100 and back in at x 300 adds
        // nothing, while 100 to 110 to 105 adds up to 5.
        if (position != s_Nowhere && s_ReportedPosition != s_Nowhere)
            s_ReportedMovement += position - s_ReportedPosition;
        // Must be stored before the event is made, since Event reads the place from this field.
        s_ReportedPosition = position;
        InputEvents.Add(Event(InputEventKind.PointerMoved));
        if (App.Options.MouseIsTouch && position != s_Nowhere)
            TouchScreen.ReportMove(FingerOfLeftButton, position);
    }

    internal static void ReportLeave() => ReportMove(s_Nowhere);

    internal static void ReportButton(MouseButton button, bool down)
    {
        // This branch leaves s_Buttons alone, so the press shows up as a touch and not in IsHeld
        // or WasPressed.
        if (button == MouseButton.Left && App.Options.MouseIsTouch)
        {
            if (down)
                TouchScreen.ReportDown(FingerOfLeftButton, s_ReportedPosition);
            else
                TouchScreen.ReportUp(FingerOfLeftButton);
        }
        else if (s_Buttons.Set((int)button, down))
        {
            InputEvents.Add(Event(down ? InputEventKind.PointerDown : InputEventKind.PointerUp) with { Button = button });
        }
    }

    internal static void ReportWheel(float notches)
    {
        s_ReportedWheel += notches;
        InputEvents.Add(Event(InputEventKind.Wheel) with { Wheel = notches });
    }

    internal static void Hide(MouseButton button) => s_Buttons.Hide((int)button);

    internal static void ResetStatics()
    {
        s_Buttons.Clear();
        Position = s_ReportedPosition = s_Nowhere;
        Movement = s_ReportedMovement = Vector2.Zero;
        Wheel = s_ReportedWheel = 0f;
    }

    internal static void BeginFrame()
    {
        // Position carries over to later frames, but movement and wheel start again from zero:
        // reports of 1 and 0.5 notches make one frame that reads 1.5.
        s_Buttons.BeginFrame();
        (Position, Movement, Wheel) = (s_ReportedPosition, s_ReportedMovement, s_ReportedWheel);
        (s_ReportedMovement, s_ReportedWheel) = (Vector2.Zero, 0f);
    }

    internal static void ReleaseAll()
    {
        for (int button = 0; button < ButtonCount; button++)
        {
            // A left button that acts as a finger is not in s_Buttons; InputEvents.ReleaseAll lets
            // TouchScreen release that one.
            if (s_Buttons.Set(button, down: false))
                InputEvents.Add(Event(InputEventKind.PointerCancelled) with { Button = (MouseButton)button });
        }
    }

    private static InputEvent Event(InputEventKind kind) => new(kind) { PointerId = PointerId, Position = s_ReportedPosition };
}
