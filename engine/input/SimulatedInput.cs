namespace Veyldrift.Engine;

/// <summary>
/// Made-up keys, mouse, fingers and pads for tests and tools. They take the real ones' road and count from the next frame.
/// </summary>
public static class SimulatedInput
{
    public static void SetKey(Key key, bool down) => Keyboard.Report(key, down);

    /// <summary>Takes up another board, by what it prints at the places of A to Z.</summary>
    public static void SetLayout(string printed) => Keyboard.ReportLayout(printed);

    /// <summary>Down and up again before the next frame.</summary>
    public static void Tap(Key key)
    {
        SetKey(key, true);
        SetKey(key, false);
    }

    /// <summary>Finished text, as a keyboard or an input method gives it; no key moves.</summary>
    public static void Type(string text) => TextInput.ReportText(text);

    /// <summary>The unfinished text of an input method.</summary>
    public static void Compose(string text) => TextInput.ReportComposition(text);

    /// <summary>Moves the mouse to a place in picture pixels from the lower left.</summary>
    public static void MoveMouse(Vector2 position) => Mouse.ReportMove(position);

    public static void SetMouseButton(MouseButton button, bool down) => Mouse.ReportButton(button, down);

    /// <summary>Moves there, and goes down and up again before the next frame.</summary>
    public static void Click(Vector2 position, MouseButton button = MouseButton.Left)
    {
        MoveMouse(position);
        SetMouseButton(button, true);
        SetMouseButton(button, false);
    }

    public static void TurnWheel(float notches) => Mouse.ReportWheel(notches);

    /// <summary>The finger's number is the caller's own; every touch gets a new id.</summary>
    public static void PutFinger(int finger, Vector2 position) => TouchScreen.ReportDown(finger, position);

    public static void MoveFinger(int finger, Vector2 position) => TouchScreen.ReportMove(finger, position);

    public static void LiftFinger(int finger) => TouchScreen.ReportUp(finger);

    public static Gamepad PlugPad(string name = "Simulated pad", PadSigns? signs = null, string? serial = null) =>
        Gamepads.Plug(name, signs ?? PadSigns.Xbox, serial);

    public static void UnplugPad(Gamepad pad) => pad.IsPlugged = false;

    /// <summary>A trigger is pulled all the way or let go.</summary>
    public static void SetPadButton(Gamepad pad, PadButton button, bool down) => pad.ReportButton(button, down);

    public static void Tap(Gamepad pad, PadButton button)
    {
        SetPadButton(pad, button, true);
        SetPadButton(pad, button, false);
    }

    public static void SetStick(Gamepad pad, PadStick stick, Vector2 tilt) => pad.ReportStick(stick, tilt.X, tilt.Y);

    public static void SetTrigger(Gamepad pad, PadButton trigger, float amount)
    {
        if (trigger is not (PadButton.LeftTrigger or PadButton.RightTrigger))
            throw new ArgumentOutOfRangeException(nameof(trigger));
        pad.ReportTrigger(trigger, amount);
    }
}
