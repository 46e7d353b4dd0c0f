namespace Veyldrift.Engine;

public sealed partial class UIRect
{
    private LayoutGroup? m_Group;
    private ContentFitter? m_Fitter;
    private RatioFitter? m_Ratio;
    private LayoutElement? m_Element;
    private ILayoutSource? m_Content;

    // While this is set, it is set on all groups that lay the rect out too, and the outermost of them waits in the queue.
    private bool m_NeedsLayout;

    internal bool IsQueued { get; set; }

    internal int Depth => m_Parent is null ? 0 : m_Parent.Depth + 1;

    internal bool IgnoresLayout => m_Element is { IgnoresLayout: true };

    private LayoutGroup? OuterGroup => IgnoresLayout ? null : m_Parent?.m_Group;

    /// <summary>What it asks of a layout group. A height is the one at its present width.</summary>
    public LayoutRequest Measure(Axis axis)
    {
        var request = m_Content?.Measure(axis) ?? default;
        if (m_Group is not null)
            request = LayoutRequest.Max(request, m_Group.Measure(axis));
        if (m_Element is not null)
            request = m_Element.Override(request, axis);
        return request with { Preferred = MathF.Max(request.Min, request.Preferred) };
    }

    /// <summary>The length it has, or is about to get from its fitter, in a group that does not decide it.</summary>
    internal float OwnLength(Axis axis) => m_Fitter?.Fits(axis) == true ? Measure(axis).Preferred : m_SizeDelta.Along(axis);

    /// <summary>To be called when what it asks for, or how it lays out its children, has changed.</summary>
    internal void InvalidateLayout()
    {
        if (IsDestroyed || !Owner.InScene)
            return;

        var outermost = this;
        for (; outermost.OuterGroup is not null; outermost = outermost.m_Parent!)
            outermost.m_NeedsLayout = true;
        if (outermost is { m_Group: null, m_Fitter: null, m_Ratio: null })
            return;

        outermost.m_NeedsLayout = true;
        UILayout.Enqueue(outermost);
    }

    /// <summary>Like <see cref="InvalidateLayout"/>, for a change by which it may have left its group.</summary>
    internal void InvalidateSlot()
    {
        InvalidateLayout();
        if (m_Parent?.m_Group is not null)
            m_Parent.InvalidateLayout();
    }

    /// <summary>Lays out one axis of itself and of what changed below it; the vertical one comes last.</summary>
    internal void Arrange(Axis axis)
    {
        if (!m_NeedsLayout || IsDestroyed || !Owner.InScene)
            return;

        if (axis == Axis.Horizontal)
            m_Ratio?.Fit();
        if (m_Fitter?.Fits(axis) == true && OuterGroup?.Controls(axis) != true)
            SetLength(axis, Measure(axis).Preferred);

        if (m_Group is not null)
        {
            m_Group.Arrange(axis);
            foreach (var child in ActiveChildren)
            {
                if (!child.IgnoresLayout)
                    child.Arrange(axis);
            }
        }

        m_NeedsLayout = axis == Axis.Horizontal;
    }
}
