using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

public sealed partial class UIRect
{
    private UIRect? m_Parent;
    private List<UIRect>? m_ActiveChildren;
    private bool m_AreChildrenStale;

    /// <summary>The rect of the parent object. A canvas shows only what hangs below it in an unbroken line of rects.</summary>
    public UIRect? Parent => Read(m_Parent);

    /// <summary>The outermost canvas above it, which gives the scale and the order.</summary>
    public Canvas? RootCanvas => m_Parent is null ? Read(OwnCanvas) : m_Parent.RootCanvas;

    /// <summary>What the fades at and above it leave of it: 1 for all, 0 for nothing.</summary>
    public float Opacity => (Fade?.Alpha ?? 1f) * (m_Parent?.Opacity ?? 1f);

    // The parts of the object that drawing, hits and layout ask for; all but the canvas only while they are live.
    internal Canvas? OwnCanvas { get; private set; }
    internal IGraphic? Graphic { get; private set; }
    internal FadeGroup? Fade { get; private set; }
    internal bool Clips { get; private set; }

    /// <summary>In draw order. The inactive ones are left out, so that they cost nothing.</summary>
    internal ReadOnlySpan<UIRect> ActiveChildren
    {
        get
        {
            if (m_AreChildrenStale)
                GatherChildren();
            return CollectionsMarshal.AsSpan(m_ActiveChildren);
        }
    }

    private bool IsRootCanvas => m_Parent is null && OwnCanvas is not null;

    /// <summary>Makes a new object with a rect of size 0 in the centre of this one, drawn above its older children.</summary>
    public UIRect AddChild(string name) => new SceneObject(name, SceneObject).Add<UIRect>();

    /// <summary>Makes such a child with a component on it.</summary>
    public T AddChild<T>(string name) where T : Component, new() => AddChild(name).Add<T>();

    /// <summary>Adds a component to its object.</summary>
    public T Add<T>() where T : Component, new() => SceneObject.Add<T>();

    /// <summary>The first component of the class or interface on its object.</summary>
    public T? Get<T>() where T : class => SceneObject.Get<T>();

    public bool IsAtOrBelow(UIRect ancestor) => this == ancestor || (m_Parent?.IsAtOrBelow(ancestor) ?? false);

    /// <summary>Whether it is drawn after the other. What hangs below a rect lies above it.</summary>
    public bool LiesAbove(UIRect other)
    {
        if (RootCanvas is { } canvas && other.RootCanvas is { } others && canvas != others)
            return (canvas.Order, canvas.Id).CompareTo((others.Order, others.Id)) > 0;

        // Up to the same height, and from there to the two siblings that part the ways.
        var mine = this;
        var its = other;
        int deeper = Depth - other.Depth;
        for (int i = 0; i < deeper; i++)
            mine = mine.m_Parent!;
        for (int i = 0; i < -deeper; i++)
            its = its.m_Parent!;
        if (mine == its)
            return deeper > 0;

        while (mine.m_Parent != its.m_Parent)
        {
            mine = mine.m_Parent!;
            its = its.m_Parent!;
        }

        return mine.Owner.SiblingIndex > its.Owner.SiblingIndex;
    }

    /// <summary>To be called by a graphic or layout part of the object that went live or stopped being so.</summary>
    internal void PartsChanged()
    {
        if (IsDestroyed)
            return;

        (OwnCanvas, Graphic, Fade, Clips) = (null, null, null, false);
        (m_Group, m_Fitter, m_Ratio, m_Element, m_Content) = (null, null, null, null, null);
        foreach (var part in Owner.Components)
        {
            if (part is Canvas { IsDestroyed: false } canvas)
                OwnCanvas = canvas;
            else if (part.IsLive)
                Adopt(part);
        }

        InvalidateSlot();
    }

    internal override void OnAttached()
    {
        Owner.Layer = ObjectLayer;
        OnRearranged();
        foreach (var child in Owner.Children)
            child.Get<UIRect>()?.OnRearranged();
    }

    internal override void OnRearranged()
    {
        m_Parent?.ChildrenChanged();
        m_Parent = Owner.Parent?.Get<UIRect>();
        m_Parent?.ChildrenChanged();
        Refit();
    }

    internal override void OnInSceneChanged(bool inScene)
    {
        m_Parent?.ChildrenChanged();
        if (!inScene)
            EventSystem.Current?.Forget(this);
    }

    private void Adopt(Component part)
    {
        Graphic ??= part as IGraphic;
        m_Content ??= part as ILayoutSource;
        switch (part)
        {
            case FadeGroup fade: Fade = fade; break;
            case RectClip: Clips = true; break;
            case LayoutGroup group: m_Group = group; break;
            case LayoutElement element: m_Element = element; break;
            case ContentFitter fitter: m_Fitter = fitter; break;
            case RatioFitter ratio: m_Ratio = ratio; break;
        }
    }

    private void ChildrenChanged()
    {
        m_AreChildrenStale = true;
        if (m_Group is not null)
            InvalidateLayout();
    }

    private void GatherChildren()
    {
        m_AreChildrenStale = false;
        (m_ActiveChildren ??= []).Clear();
        foreach (var child in Owner.Children)
        {
            if (child.InScene && child.Get<UIRect>() is { } rect)
                m_ActiveChildren.Add(rect);
        }
    }
}
