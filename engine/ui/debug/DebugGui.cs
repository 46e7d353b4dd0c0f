namespace Veyldrift.Engine;

/// <summary>
/// Panels for developers, drawn anew in every frame from <see cref="Component.OnDebugGui"/> and above all canvases.
/// Presses on them reach neither the canvases nor the game. Release builds never ask for them.
/// </summary>
public static class DebugGui
{
    private const float UnitsPerNotch = 40f;
    private const float DragStartPixels = 6f;

    private static readonly Stack<DebugWidget> s_Open = [];
    private static DebugWidget s_Screen = new();
    private static DebugButton? s_Hovered;
    private static DebugButton? s_Pressed;
    private static DebugButton? s_Clicked;
    private static DebugScroll? s_Dragged;
    private static Vector2 s_DragPoint;

    /// <summary>Screen pixels per unit of the areas that are opened from now on; 1 again in every frame.</summary>
    public static float Scale { get; set; } = 1f;

    private static DebugWidget Current =>
        s_Open.Count > 1 ? s_Open.Peek() : throw new InvalidOperationException("The debug GUI is drawn inside an area, from OnDebugGui.");

    /// <summary>Opens a box whose content is stacked from the top. Its place counts from the upper left corner of the screen.</summary>
    public static DebugScope Area(Rect place)
    {
        if (s_Open.Count != 1)
            throw new InvalidOperationException("An area is opened from OnDebugGui, and not inside another.");

        var area = s_Screen.Next<DebugArea>();
        area.Show(place, Scale, s_Screen.UsedCount);
        return Open(area);
    }

    /// <summary>Opens a row whose content stands side by side.</summary>
    public static DebugScope Row() => Open(Current.Next<DebugRow>());

    /// <summary>Opens a vertical scroll view over the room that is left. An infinite position follows the end.</summary>
    public static DebugScope Scroll(ref float position)
    {
        var scroll = Current.Next<DebugScroll>();
        position = scroll.Show(position);
        return Open(scroll);
    }

    public static void Label(ReadOnlySpan<char> text, DebugStyle? style = null) =>
        Current.Next<DebugLabel>().Show(text, style ?? DebugStyle.Label);

    /// <summary>True in the frame in which it was clicked.</summary>
    public static bool Button(ReadOnlySpan<char> text, DebugStyle? style = null)
    {
        var button = Current.Next<DebugButton>();
        button.Show(text, style ?? DebugStyle.Button);
        button.ShowState(button == s_Pressed, button == s_Hovered);
        return button == s_Clicked;
    }

    internal static void ResetStatics()
    {
        s_Open.Clear();
        s_Screen = new DebugWidget();
        (s_Pressed, s_Dragged) = (null, null);
    }

    internal static bool Covers(Vector2 point) => s_Screen.Find<DebugArea>(point) is not null;

    internal static void Run()
    {
        if (!App.IsDevelopment)
            return;

        ReadPointers();
        Scale = 1f;
        Open(s_Screen);
        Scene.Run(Phase.DebugGui, 0f);
        LogConsole.Draw();
        while (s_Open.Count > 0)
            CloseScope();
    }

    internal static void CloseScope() => s_Open.Pop().HideUnused();

    private static DebugScope Open(DebugWidget widget)
    {
        widget.Rewind();
        s_Open.Push(widget);
        return default;
    }

    /// <summary>Goes by the widgets of the last frame, which are the ones that the developer sees.</summary>
    private static void ReadPointers()
    {
        (s_Hovered, s_Clicked) = (s_Screen.Find<DebugButton>(Mouse.Position), null);
        foreach (ref readonly var input in InputEvents.ThisFrame)
        {
            if (input.Button == MouseButton.Left)
                Read(input);
        }

        foreach (var area in s_Screen.Used)
            InputEvents.TakePresses(area.Rect.ScreenRect);
    }

    private static void Read(in InputEvent input)
    {
        var point = input.Position;
        switch (input.Kind)
        {
            case InputEventKind.PointerDown:
                (s_Pressed, s_Dragged, s_DragPoint) = (s_Screen.Find<DebugButton>(point), s_Screen.Find<DebugScroll>(point), point);
                break;
            case InputEventKind.PointerMoved when s_Dragged is not null:
                if (s_Pressed is not null && MathF.Abs(point.Y - s_DragPoint.Y) < DragStartPixels)
                    break;
                s_Dragged.Push((point.Y - s_DragPoint.Y) / s_Dragged.Rect.Transform.Scale.Y);
                (s_Pressed, s_DragPoint) = (null, point);
                break;
            case InputEventKind.PointerUp or InputEventKind.PointerCancelled:
                if (input.Kind == InputEventKind.PointerUp && s_Screen.Find<DebugButton>(point) == s_Pressed)
                    s_Clicked = s_Pressed;
                (s_Pressed, s_Dragged) = (null, null);
                break;
            case InputEventKind.Wheel:
                s_Screen.Find<DebugScroll>(point)?.Push(-input.Wheel * UnitsPerNotch);
                break;
        }
    }
}
