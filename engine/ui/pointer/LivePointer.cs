/*
 * Turns the presses, moves, releases and wheel turns of one pointer into messages for the
 * components under it. EventSystem keeps one instance per mouse button and adds one for each
 * finger that goes down. Press records in State which rects may get the press, the click and a
 * drag; Move and Release work from that record, and Release clears it. LookAt also runs without
 * input, so hover follows an interface that moves.
 */
namespace Veyldrift.Engine;

/// <summary>Follows one real mouse button or finger, and turns what it does into messages.</summary>
internal sealed class LivePointer(int id, MouseButton button)
{
    private const float DragStartUnits = 3f;
    private const float DragStartPixels = 6f;

    // A thumb that taps rolls a little.
    private const float TouchDragStartMillimetres = 2f;
    private const float DoubleClickSeconds = 0.3f;
    private const float StepsPerNotch = 2f;

    private UIRect? m_LastPressed;

    public PointerEvent State { get; } = new(id, button);

    public bool IsDown { get; private set; }

    public bool IsOverUI { get; set; }

    /// <summary>
    /// A finger hovers only while it is down. Of the mouse buttons only the primary one hovers, so
    /// the others pass no hit on.
    /// </summary>
    private bool Hovers => State.IsTouch ? IsDown : State.IsPrimary && Cursor.IsVisible && !App.Options.MouseIsTouch;

    /// <summary>Brings the hover up to date, and returns the top-most hit.</summary>
    public UIRect? LookAt(Vector2 position)
    {
        var hit = DebugGui.Covers(position) ? null : EventSystem.HitAt(position);
        // Adds to the flag and does not clear it, so a target met earlier in the frame still
        // counts; EventSystem resets it.
        IsOverUI |= hit is not null;
        State.Position = position;
        State.Hover(Hovers ? hit : null);
        return hit;
    }

    /// <summary>Nothing hears of a second click that has lost its aim, though the interface still has it.</summary>
    public void Press(Vector2 position, SecondClick secondClick)
    {
        IsDown = true;
        var hit = LookAt(position);
        var clicked = EventSystem.FindHandler(hit, PointerMessage.Click);
        // A refused press leaves IsDown set but records no targets, so moving and letting go send
        // nothing.
        if (EventSystem.Current?.MayPress() == false || !secondClick.MayPress(clicked, position, State.IsTouch))
            return;

        // Timed from press to press: presses on one rect at 1.0, 1.2 and 1.4 seconds count 1, 2,
        // 3.
        bool repeats = hit == m_LastPressed && Clock.RealTime - State.ClickTime < DoubleClickSeconds;
        m_LastPressed = hit;

        State.PressPosition = position;
        State.Delta = Vector2.Zero;
        State.ClickCount = repeats ? State.ClickCount + 1 : 1;
        State.ClickTime = Clock.RealTime;
        State.CanClick = true;
        State.PressHit = hit;
        State.PressTarget = EventSystem.FindHandler(hit, PointerMessage.Down);
        State.ClickTarget = clicked;
        State.DragTarget = EventSystem.FindHandler(hit, PointerMessage.Drag);

        // Runs before Down is sent, so a control that selects itself on Down is not cleared again.
        if (State.IsPrimary && EventSystem.Current is { Selected: { } selected } system && selected.Rect != State.PressTarget)
            system.Selected = null;
        // Grab goes outward through all drag handlers, as the one that takes the drag is found
        // only once the pointer moves. A handler may clear CanClick here.
        for (var target = State.DragTarget; target.Exists(); target = DragHandlerAround(target))
            EventSystem.Send(target, PointerMessage.Grab, State);

        // A press that has stopped a rolling list was not meant for what rolls by.
        if (!State.CanClick)
            State.PressTarget = null;
        EventSystem.Send(State.PressTarget, PointerMessage.Down, State);
    }

    public void Move(Vector2 position)
    {
        // Needs the old position, so it comes before the assignment.
        State.Delta = position - State.Position;
        State.Position = position;
        if (State.DragTarget is not { } dragged)
            return;

        // At scale 1 the 6 pixels win over 3 units; at scale 3 the units win with 9 pixels.
        float threshold = MathF.Max(DragStartPixels, DragStartUnits * (dragged.RootCanvas?.Scale ?? 1f));
        if (State.IsTouch)
            threshold = MathF.Max(threshold, TouchDragStartMillimetres * TouchScreen.MillimetrePixels);
        if (!State.IsDragging && Vector2.Distance(position, State.PressPosition) >= threshold)
            StartDrag(dragged);
        // Reads DragTarget again, because StartDrag may have passed the drag to an ancestor or
        // dropped it.
        if (State.IsDragging)
            EventSystem.Send(State.DragTarget, PointerMessage.Drag, State);
    }

    public void Release(Vector2 position, bool mayClick)
    {
        if (!IsDown)
            return;

        // Looked up before Up is sent, since that handler may change what lies under the pointer.
        var under = EventSystem.FindHandler(LookAt(position), PointerMessage.Click);
        EventSystem.Send(State.PressTarget, PointerMessage.Up, State);
        if (mayClick && State.CanClick && under == State.ClickTarget)
            EventSystem.Send(State.ClickTarget, PointerMessage.Click, State);
        if (State.IsDragging)
            EventSystem.Send(State.DragTarget, PointerMessage.DragEnd, State);

        // Cleared only after the messages, whose handlers can still read the state.
        IsDown = State.CanClick = State.IsDragging = false;
        State.PressHit = State.PressTarget = State.ClickTarget = State.DragTarget = null;
        if (State.IsTouch)
            State.Hover(null);
    }

    public void TurnWheel(Vector2 position, float notches)
    {
        var target = EventSystem.FindHandler(LookAt(position), PointerMessage.Wheel);
        State.Wheel = notches * StepsPerNotch;
        EventSystem.Send(target, PointerMessage.Wheel, State);
        State.Wheel = 0f;
    }

    private static UIRect? DragHandlerAround(UIRect target) => EventSystem.FindHandler(target.Parent, PointerMessage.Drag);

    /// <summary>The nearest that wants a drag this way; none if nothing does.</summary>
    private UIRect? FindTaker(UIRect grabbed)
    {
        UIRect? target = grabbed;
        while (target.Exists() && !EventSystem.TakesDrag(target, State))
            target = DragHandlerAround(target);
        return target;
    }

    private void StartDrag(UIRect grabbed)
    {
        var dragged = State.DragTarget = FindTaker(grabbed);
        if (dragged is null)
        {
            // With DragTarget now null, later moves end early; the pressed rect still gets its Up
            // on release.
            State.CanClick = false;
            return;
        }

        State.IsDragging = true;
        // The click survives only if the rect that drags is also the one to be clicked.
        State.CanClick &= State.ClickTarget == dragged;
        if (State.PressTarget is { } pressed && pressed != dragged)
        {
            State.CanClick = false;
            // Cleared so that Release does not send a second Up.
            State.PressTarget = null;
            EventSystem.Send(pressed, PointerMessage.Up, State);
        }

        EventSystem.Send(State.DragTarget, PointerMessage.DragStart, State);
    }
}
