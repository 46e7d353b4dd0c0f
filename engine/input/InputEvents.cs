using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>The events behind this frame's input in their order, for the interface and its text fields.</summary>
public static class InputEvents
{
    private static List<InputEvent> s_Incoming = [];
    private static List<InputEvent> s_Current = [];

    public static ReadOnlySpan<InputEvent> ThisFrame => CollectionsMarshal.AsSpan(s_Current);

    /// <summary>
    /// Takes the presses inside the area out of this frame's input and tells whether there was one.
    /// The button or touch stays out of the readings until it is let go; its later events still come.
    /// </summary>
    internal static bool TakePresses(Rect area)
    {
        int count = s_Current.Count;
        for (int i = count - 1; i >= 0; i--)
        {
            if (s_Current[i] is not { Kind: InputEventKind.PointerDown } press || !area.Contains(press.Position))
                continue;

            s_Current.RemoveAt(i);
            if (press.PointerId == Mouse.PointerId)
                Mouse.Hide(press.Button);
            else
                TouchScreen.Hide(press.PointerId);
        }

        return s_Current.Count < count;
    }

    internal static void Add(in InputEvent happening) => s_Incoming.Add(happening);

    internal static void ResetStatics()
    {
        s_Incoming.Clear();
        s_Current.Clear();
        Keyboard.ResetStatics();
        TextInput.ResetStatics();
        Clipboard.ResetStatics();
        Mouse.ResetStatics();
        Cursor.ResetStatics();
        TouchScreen.ResetStatics();
        Gamepads.ResetStatics();
    }

    /// <summary>Turns all that the devices have reported into the one state that the whole frame reads.</summary>
    internal static void BeginFrame()
    {
        (s_Current, s_Incoming) = (s_Incoming, s_Current);
        s_Incoming.Clear();
        Keyboard.BeginFrame();
        TextInput.BeginFrame();
        Mouse.BeginFrame();
        TouchScreen.BeginFrame();
        Gamepads.BeginFrame();
    }

    /// <summary>A window without focus would never hear of the releases.</summary>
    internal static void ReleaseAll()
    {
        Keyboard.ReleaseAll();
        Mouse.ReleaseAll();
        TouchScreen.ReleaseAll();
        Gamepads.StopRumble();
    }
}
