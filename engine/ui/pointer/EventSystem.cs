namespace Veyldrift.Engine;

/// <summary>Brings the mouse and the fingers to the canvases, and holds the selected control. Without one, nothing is hit.</summary>
public sealed class EventSystem : Component
{
    private readonly LivePointer[] m_Mouse = [.. Enum.GetValues<MouseButton>().Select(button => new LivePointer(IdOf(button), button))];
    private readonly List<LivePointer> m_Touches = [];
    private readonly SecondClick m_SecondClick = new();
    private Selectable? m_Selected;

    public static EventSystem? Current { get; private set; }

    /// <summary>Asked whenever a mouse button or a finger goes down. After a no, nothing on the canvases hears of it until it is let go.</summary>
    public Func<bool> MayPress { get; set; } = static () => true;

    /// <summary>The gamepad whose button ends the editing of a text: the one that was used last, unless the game knows better.</summary>
    public Func<Gamepad?> Pad { get; set; } = static () => Gamepads.Current;

    /// <summary>The control that was pressed last; a press elsewhere clears it.</summary>
    public Selectable? Selected
    {
        get => m_Selected.Exists() ? m_Selected : null;
        set
        {
            var old = Selected;
            if (old == value)
                return;

            m_Selected = value;
            old?.OnDeselected();
            if (value == Selected)
                value?.OnSelected();
        }
    }

    /// <summary>The one event system, made now if there is none.</summary>
    public static EventSystem Ensure() => Current ?? new SceneObject("[EventSystem]").Add<EventSystem>();

    /// <summary>The top-most pointer target at a screen point.</summary>
    public static UIRect? HitAt(Vector2 point) => Current is null ? null : new HitTest(point).Run();

    /// <summary>Empties the list and fills it with all pointer targets at a screen point, top-most first.</summary>
    public static void HitsAt(Vector2 point, List<UIRect> hits)
    {
        hits.Clear();
        if (Current is not null)
            new HitTest(point, hits).Run();
    }

    /// <summary>Whether the pointer met a target in this frame, also one that its click has closed since.</summary>
    public static bool IsPointerOverUI(int pointerId = Mouse.PointerId) => Current?.Find(pointerId) is { IsOverUI: true };

    /// <summary>The rect itself or its nearest ancestor with a live component that handles the message.</summary>
    public static UIRect? FindHandler(UIRect? from, PointerMessage message)
    {
        for (var rect = from; rect.Exists(); rect = rect.Parent)
        {
            foreach (var component in rect.Owner.Components)
            {
                if (Handles(component, message))
                    return rect;
            }
        }

        return null;
    }

    /// <summary>Tells the components of exactly this rect, in order of adding. A failure is logged and stops no other.</summary>
    public static void Send(UIRect? target, PointerMessage message, PointerEvent pointer)
    {
        if (!target.Exists())
            return;

        foreach (var component in target.Owner.Components)
        {
            try
            {
                if (Handles(component, message))
                    Tell(component, message, pointer);
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }

    /// <summary>Whether one of its components wants a drag that begins this way.</summary>
    internal static bool TakesDrag(UIRect target, PointerEvent pointer)
    {
        foreach (var component in target.Owner.Components)
        {
            if (component.IsLive && component is IDraggable draggable && draggable.Takes(pointer))
                return true;
        }

        return false;
    }

    internal static void ResetStatics()
    {
        Current = null;
        SecondClick.ResetStatics();
    }

    internal void DeliverInput()
    {
        SecondClick.BeginFrame();
        m_Touches.RemoveAll(static touch => !touch.IsDown);
        foreach (var button in m_Mouse)
            button.IsOverUI = false;
        foreach (var touch in m_Touches)
            touch.IsOverUI = false;

        foreach (ref readonly var input in InputEvents.ThisFrame)
            Deliver(input);

        // The interface may move under a pointer that stands still.
        m_Mouse[0].LookAt(Mouse.Position);
        foreach (var button in m_Mouse)
            button.IsOverUI |= m_Mouse[0].IsOverUI;
        foreach (var touch in m_Touches)
        {
            if (touch.IsDown)
                touch.LookAt(touch.State.Position);
        }
    }

    internal void Forget(UIRect rect)
    {
        foreach (var button in m_Mouse)
            button.State.Forget(rect);
        foreach (var touch in m_Touches)
            touch.State.Forget(rect);
    }

    internal override void OnLiveChanged(bool live)
    {
        if (live)
            Current ??= this;
        else if (Current == this)
            Current = null;
    }

    private static int IdOf(MouseButton button) => Mouse.PointerId - (int)button;

    private static bool Handles(Component component, PointerMessage message) => component.IsLive && message switch
    {
        PointerMessage.Enter or PointerMessage.Exit => component is IHoverable,
        PointerMessage.Down or PointerMessage.Up => component is IPressable,
        PointerMessage.Click => component is IClickable,
        PointerMessage.Wheel => component is IScrollable,
        _ => component is IDraggable,
    };

    private static void Tell(Component handler, PointerMessage message, PointerEvent pointer)
    {
        switch (message)
        {
            case PointerMessage.Enter: ((IHoverable)handler).OnPointerEnter(pointer); break;
            case PointerMessage.Exit: ((IHoverable)handler).OnPointerExit(pointer); break;
            case PointerMessage.Down: ((IPressable)handler).OnPointerDown(pointer); break;
            case PointerMessage.Up: ((IPressable)handler).OnPointerUp(pointer); break;
            case PointerMessage.Click: ((IClickable)handler).OnClick(pointer); break;
            case PointerMessage.Grab: ((IDraggable)handler).OnGrab(pointer); break;
            case PointerMessage.DragStart: ((IDraggable)handler).OnDragStart(pointer); break;
            case PointerMessage.Drag: ((IDraggable)handler).OnDrag(pointer); break;
            case PointerMessage.DragEnd: ((IDraggable)handler).OnDragEnd(pointer); break;
            case PointerMessage.Wheel: ((IScrollable)handler).OnWheel(pointer); break;
        }
    }

    private void Deliver(in InputEvent input)
    {
        bool isMouse = input.PointerId == Mouse.PointerId;
        int id = isMouse ? IdOf(input.Button) : input.PointerId;
        switch (input.Kind)
        {
            case InputEventKind.PointerDown:
                if (!isMouse)
                    m_Touches.Add(new LivePointer(id, MouseButton.Left));
                Find(id)!.Press(input.Position, m_SecondClick);
                break;
            case InputEventKind.PointerMoved when isMouse:
                foreach (var button in m_Mouse)
                    button.Move(input.Position);
                break;
            case InputEventKind.PointerMoved:
                Find(id)?.Move(input.Position);
                break;
            case InputEventKind.PointerUp or InputEventKind.PointerCancelled:
                Find(id)?.Release(input.Position, mayClick: input.Kind == InputEventKind.PointerUp);
                break;
            case InputEventKind.Wheel:
                m_Mouse[0].TurnWheel(input.Position, input.Wheel);
                break;
            case InputEventKind.Text or InputEventKind.Edit:
                Selected?.OnTyped(input);
                break;
        }
    }

    private LivePointer? Find(int id)
    {
        if (id < 0)
            return id >= IdOf(MouseButton.Middle) ? m_Mouse[Mouse.PointerId - id] : null;

        foreach (var touch in m_Touches)
        {
            if (touch.State.Id == id)
                return touch;
        }

        return null;
    }
}
