namespace Veyldrift.Engine;

/// <summary>Typing into a field: while it is on, text and editing keys arrive in <see cref="InputEvents"/> and nowhere else.</summary>
public static class TextInput
{
    private static string s_ReportedComposition = "";
    private static bool s_EndedThisFrame;

    public static bool IsActive { get; private set; }

    /// <summary>The unfinished text of an input method, to be shown at the caret.</summary>
    public static string Composition { get; private set; } = "";

    /// <summary>The edited field in picture pixels; an input method opens its list beside it.</summary>
    internal static Rect Area { get; private set; }

    /// <summary>Also in the frame in which the typing ends: what has ended it does nothing else.</summary>
    public static bool HasPlayer => IsActive || s_EndedThisFrame;

    /// <summary>Switches typing on, or tells where the field has moved.</summary>
    public static void Begin(Rect fieldOnScreen)
    {
        IsActive = true;
        Area = fieldOnScreen;
    }

    public static void End()
    {
        s_EndedThisFrame |= IsActive;
        IsActive = false;
        Composition = s_ReportedComposition = "";
    }

    internal static void ReportText(string text)
    {
        s_ReportedComposition = "";
        if (IsActive)
            InputEvents.Add(new(InputEventKind.Text) { Text = text });
    }

    internal static void ReportComposition(string text) => s_ReportedComposition = IsActive ? text : "";

    internal static void ReportKey(Key key, bool withShortcutKey, bool withShift)
    {
        var command = key switch
        {
            Key.Left => EditCommand.Left,
            Key.Right => EditCommand.Right,
            Key.Up => EditCommand.Up,
            Key.Down => EditCommand.Down,
            Key.Home => EditCommand.Home,
            Key.End => EditCommand.End,
            Key.Backspace => EditCommand.Backspace,
            Key.Delete => EditCommand.Delete,
            Key.Enter or Key.KeypadEnter => EditCommand.Enter,
            Key.Escape => EditCommand.Escape,
            Key.C when withShortcutKey => EditCommand.Copy,
            Key.X when withShortcutKey => EditCommand.Cut,
            Key.V when withShortcutKey => EditCommand.Paste,
            Key.A when withShortcutKey => EditCommand.SelectAll,
            _ => EditCommand.None,
        };

        // While an input method composes, the keys are its own.
        if (command != EditCommand.None && s_ReportedComposition.Length == 0)
            InputEvents.Add(new(InputEventKind.Edit) { Command = command, Selects = withShift, ByWord = withShortcutKey });
    }

    internal static void ResetStatics()
    {
        End();
        s_EndedThisFrame = false;
    }

    internal static void BeginFrame()
    {
        s_EndedThisFrame = false;
        Composition = s_ReportedComposition;
    }
}
