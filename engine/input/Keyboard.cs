namespace Veyldrift.Engine;

/// <summary>The keys of this frame. It reads empty while a text field is edited, and in the frame in which that ends.</summary>
public static class Keyboard
{
    /// <summary>Keys without a name in <see cref="Key"/> still count as "any key".</summary>
    internal const int KeyCount = 256;

    private const string UsualLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";

    private static readonly ButtonStates s_Keys = new(KeyCount);
    private static string s_Printed = UsualLetters;

    /// <summary>Grows whenever the player takes up a board that prints other letters at the places of A to Z.</summary>
    public static int Layout { get; private set; }

    public static bool AnyHeld => !TextInput.HasPlayer && s_Keys.AnyHeld;

    public static bool AnyPressed => !TextInput.HasPlayer && s_Keys.AnyPressed;

    public static bool IsHeld(Key key) => !TextInput.HasPlayer && s_Keys.IsHeld((int)key);

    /// <summary>True in the one frame in which the key went down.</summary>
    public static bool WasPressed(Key key) => !TextInput.HasPlayer && s_Keys.WasPressed((int)key);

    public static bool WasReleased(Key key) => !TextInput.HasPlayer && s_Keys.WasReleased((int)key);

    /// <summary>What the player's board prints at the place of one of the keys A to Z: on a French one an A at that of Q.</summary>
    public static char PrintedAt(Key key) => s_Printed[key - Key.A];

    /// <param name="printed">The signs at the places of A to Z.</param>
    internal static void ReportLayout(string printed)
    {
        if (printed == s_Printed)
            return;

        s_Printed = printed;
        Layout++;
    }

    /// <summary>
    /// A key that is already down repeats. <paramref name="printed"/> is the letter that the player's layout has at that place,
    /// because shortcuts go by the letter.
    /// </summary>
    internal static void Report(Key key, bool down, Key printed = Key.None)
    {
        if (down && (key is Key.Enter or Key.KeypadEnter) && EitherDown(Key.LeftAlt, Key.RightAlt))
        {
            if (s_Keys.Set((int)key, true))
                Screen.SwitchFullScreen();
            s_Keys.Hide((int)key);
            return;
        }

        bool changed = s_Keys.Set((int)key, down);
        if (down && TextInput.IsActive)
            TextInput.ReportKey(printed == Key.None ? key : printed, IsShortcutDown(), EitherDown(Key.LeftShift, Key.RightShift));
        else if (changed)
            InputEvents.Add(new(down ? InputEventKind.KeyDown : InputEventKind.KeyUp) { Key = key });
    }

    internal static void ResetStatics()
    {
        s_Keys.Clear();
        ReportLayout(UsualLetters);
    }

    internal static void BeginFrame() => s_Keys.BeginFrame();

    internal static void ReleaseAll()
    {
        for (int key = 0; key < KeyCount; key++)
            Report((Key)key, down: false);
    }

    // Some systems report the key for a layout's third row of letters as Control with Alt.
    private static bool IsShortcutDown() =>
        (EitherDown(Key.LeftControl, Key.RightControl) || EitherDown(Key.LeftCommand, Key.RightCommand)) &&
        !EitherDown(Key.LeftAlt, Key.RightAlt);

    private static bool EitherDown(Key left, Key right) => s_Keys.IsDown((int)left) || s_Keys.IsDown((int)right);
}
