namespace Veyldrift.Engine;

/// <summary>The state of one mouse button or finger, as handlers get it. Code may make one and play a pointer of its own.</summary>
public sealed class PointerEvent(int id, MouseButton button = MouseButton.Left)
{
    public const int NoPointer = int.MinValue;

    private readonly List<UIRect> m_Hovered = [];

    /// <summary>-1, -2 and -3 for the left, right and middle mouse button; touches count from 0.</summary>
    public int Id { get; } = id;

    public MouseButton Button { get; } = button;

    /// <summary>The left button or a finger; controls heed no other.</summary>
    public bool IsPrimary => Button == MouseButton.Left;

    public bool IsTouch => Id >= 0;

    /// <summary>The place on the screen, in pixels.</summary>
    public Vector2 Position { get; set; }

    public Vector2 PressPosition { get; set; }

    /// <summary>The last move.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>Steps of the wheel, up positive.</summary>
    public float Wheel { get; set; }

    /// <summary>2 for a double click, and so on.</summary>
    public int ClickCount { get; set; }

    /// <summary>The real time of the last press.</summary>
    public float ClickTime { get; set; }

    /// <summary>Whether letting go may still count as a click.</summary>
    public bool CanClick { get; set; }

    public bool IsDragging { get; set; }

    /// <summary>The top-most hit under the pointer.</summary>
    public UIRect? HoverTarget { get; private set; }

    /// <summary>What was hit by the press, whether it handles anything or not.</summary>
    public UIRect? PressHit { get; set; }

    /// <summary>What got the down and will get the up.</summary>
    public UIRect? PressTarget { get; set; }

    public UIRect? ClickTarget { get; set; }

    public UIRect? DragTarget { get; set; }

    /// <summary>Moves the hover to a rect, or ends it: exit for all that the pointer has left, then enter for all that is new.</summary>
    public void Hover(UIRect? target)
    {
        HoverTarget = target.Exists() ? target : null;
        for (int i = 0; i < m_Hovered.Count;)
        {
            var rect = m_Hovered[i];
            if (HoverTarget?.IsAtOrBelow(rect) == true)
            {
                i++;
                continue;
            }

            m_Hovered.RemoveAt(i);
            EventSystem.Send(rect, PointerMessage.Exit, this);
        }

        int place = 0;
        for (var rect = HoverTarget; rect is not null; rect = rect.Parent, place++)
        {
            if (!rect.IsLive || m_Hovered.Contains(rect))
                continue;

            m_Hovered.Insert(Math.Min(place, m_Hovered.Count), rect);
            EventSystem.Send(rect, PointerMessage.Enter, this);
        }
    }

    /// <summary>A rect that left the scene hears no more of this press, and is entered anew when it is back.</summary>
    internal void Forget(UIRect rect)
    {
        m_Hovered.Remove(rect);
        HoverTarget = Without(HoverTarget);
        PressHit = Without(PressHit);
        PressTarget = Without(PressTarget);
        ClickTarget = Without(ClickTarget);
        DragTarget = Without(DragTarget);

        UIRect? Without(UIRect? target) => target == rect ? null : target;
    }
}
