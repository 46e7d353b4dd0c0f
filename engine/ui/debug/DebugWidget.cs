using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>The canvas parts behind one call of the <see cref="DebugGui"/>. The next frame finds them by the order of its calls.</summary>
internal class DebugWidget
{
    protected const float Gap = 4f;

    private readonly List<DebugWidget> m_Children = [];

    public UIRect Rect { get; private set; } = null!;

    public int UsedCount { get; private set; }

    public ReadOnlySpan<DebugWidget> Used => CollectionsMarshal.AsSpan(m_Children)[..UsedCount];

    /// <summary>What the children hang from; none for the screen itself.</summary>
    protected virtual UIRect? Holder => Rect;

    public void Rewind() => UsedCount = 0;

    public T Next<T>() where T : DebugWidget, new()
    {
        int place = UsedCount++;
        if (place == m_Children.Count || m_Children[place] is not T)
        {
            // The calls differ from last frame's. A widget of the right kind may stand further on.
            int spare = m_Children.FindIndex(place, static child => child is T);
            var widget = spare >= 0 ? m_Children[spare] : Make<T>();
            m_Children.Remove(widget);
            m_Children.Insert(place, widget);
            widget.Rect.SceneObject.SiblingIndex = place;
        }

        m_Children[place].Rect.Active = true;
        return (T)m_Children[place];
    }

    public void HideUnused()
    {
        for (int i = UsedCount; i < m_Children.Count; i++)
            m_Children[i].Rect.Active = false;
    }

    /// <summary>The widget of that kind under a screen point, in the top-most area there.</summary>
    public T? Find<T>(Vector2 point) where T : DebugWidget
    {
        for (int i = UsedCount - 1; i >= 0; i--)
        {
            if (m_Children[i].Rect.Contains(point))
                return m_Children[i].Find<T>(point) ?? m_Children[i] as T;
        }

        return null;
    }

    protected static void AddColumn(UIRect rect, Padding padding)
    {
        var column = rect.Add<VerticalGroup>();
        (column.Padding, column.Spacing, column.ControlsWidth, column.ControlsHeight) = (padding, Gap, true, true);
    }

    protected virtual void Build() { }

    private T Make<T>() where T : DebugWidget, new()
    {
        var holder = Holder ?? Canvas.Create("[DebugGui]", order: 0).Rect;
        var widget = new T { Rect = holder.AddChild(typeof(T).Name) };
        widget.Build();
        return widget;
    }
}
