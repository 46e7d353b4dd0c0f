namespace Veyldrift.UI;

// Lists that are longer than their view.
public sealed partial class CorePadNav
{
    private const float ScrollSpeed = 420f;
    private const float DeadZone = 0.18f;
    private const float RevealMargin = 4f;
    private const float ShortestRange = 0.5f;

    /// <param name="axis">Only a list that scrolls that way, and is long enough to.</param>
    private static ScrollView? ListOf(UIRect from, Axis? axis = null)
    {
        for (var rect = from; rect.Exists(); rect = rect.Parent)
        {
            var list = rect.Get<ScrollView>();
            if (list.Exists() && list.IsActiveAndEnabled && (axis is null || (list.Axis == axis && list.Range > ShortestRange)))
                return list;
        }

        return null;
    }

    /// <summary>On the screen. Empty, and in the middle of its list, for a control that is scrolled out of view.</summary>
    private static Rect VisiblePartOf(Selectable control)
    {
        var area = control.Rect.ScreenRect;
        var list = ListOf(control.Rect);
        if (!list.Exists())
            return area;

        var view = list.Viewport.ScreenRect;
        var part = area.Intersection(view);
        return part is { Width: >= 1f, Height: >= 1f } ? part : new Rect(view.Center, Vector2.Zero);
    }

    private static Vector2 PlaceInList(Selectable control) =>
        ListOf(control.Rect).OrNone()?.Content.OrNone() is { } content ? control.Rect.BoundsIn(content).Center : Vector2.Zero;

    private static void Reveal(Selectable control)
    {
        var list = ListOf(control.Rect);
        if (!list.Exists())
            return;

        var view = list.Viewport.Area;
        bool isVertical = list.Axis == Axis.Vertical;
        var bounds = RowOf(control.Rect, list).BoundsIn(list.Viewport);
        if (isVertical ? bounds.Size.Y > view.Height - (2f * RevealMargin) : bounds.Size.X > view.Width - (2f * RevealMargin))
            bounds = control.Rect.BoundsIn(list.Viewport);

        // How far the control sticks out at the list's start, and at its end.
        float before = isVertical ? bounds.Max.Y - (view.YMax - RevealMargin) : view.XMin + RevealMargin - bounds.Min.X;
        float after = isVertical ? view.YMin + RevealMargin - bounds.Min.Y : bounds.Max.X - (view.XMax - RevealMargin);
        bool isTooLong = isVertical && bounds.Size.Y > view.Height - (2f * RevealMargin);
        if (before <= 0f && after <= 0f)
            return;

        list.Velocity = 0f;
        list.Offset += before > 0f || isTooLong ? -before : after;
    }

    /// <summary>The entry of the list that the control belongs to, all of which the player wants to read.</summary>
    private static UIRect RowOf(UIRect control, ScrollView list)
    {
        var row = control;
        while (row.Parent.Exists() && row.Parent != list.Content)
            row = row.Parent;
        return row.Parent.Exists() ? row : control;
    }

    private void ScrollWith(Vector2 stick)
    {
        float tilt = stick.Length;
        m_StillAims &= tilt > LetGo;
        if (tilt <= LetGo || m_StillAims)
            return;

        var list = FindText().OrNone() ?? (m_Focus.Exists() ? ListOf(m_Focus.Rect) : null).OrNone() ?? FindLargest(static _ => true);
        if (!list.Exists())
            return;

        float response = Maths.Clamp01((tilt - DeadZone) / (1f - DeadZone));
        var way = stick * (response * response * ScrollSpeed * Clock.RealDeltaTime / tilt);
        ScrollFrom(list.Rect, Axis.Vertical, way.Y);
        ScrollFrom(list.Rect, Axis.Horizontal, way.X);
    }

    /// <summary>What can only be read has no control that the focus could follow to its end, and so it comes first.</summary>
    private static ScrollView? FindText() => FindLargest(static list =>
    {
        foreach (var control in Selectable.All)
        {
            if (control.Rect.IsAtOrBelow(list.Rect) && IsUsable(control))
                return false;
        }

        return true;
    });

    /// <summary>Of those that are longer than their view, and not covered.</summary>
    private static ScrollView? FindLargest(Func<ScrollView, bool> isMeant)
    {
        ScrollView? largest = null;
        float size = 0f;
        foreach (var list in ScrollView.All)
        {
            var view = list.Viewport.ScreenRect;
            if (list.Range <= ShortestRange || view.Width * view.Height <= size || !isMeant(list))
                continue;

            var hit = EventSystem.HitAt(view.Center);
            if (!hit.Exists() || !hit.IsAtOrBelow(list.Rect))
                continue;

            size = view.Width * view.Height;
            largest = list;
        }

        return largest;
    }

    /// <summary>The nearest list around the rect that scrolls that way, by units up or to the right.</summary>
    private static void ScrollFrom(UIRect from, Axis axis, float units)
    {
        var list = units != 0f ? ListOf(from, axis) : null;
        if (!list.Exists())
            return;

        list.Velocity = 0f;
        list.Offset += axis == Axis.Vertical ? -units : units;
    }
}
