/*
 * Measures and places a rect's children along a direction fixed at construction. Measure adds
 * their requests up along that direction and takes the largest across it; Arrange divides the room
 * along it and fits each child by itself across it. Both read a child through RequestOf, so they
 * work from the same numbers. UILayout runs the horizontal pass before the vertical one, so a
 * height can depend on a width already given.
 */
namespace Veyldrift.Engine;

/// <summary>Lines its children up, side by side or one below the other.</summary>
[TemplateSettings]
public abstract class LineGroup : LayoutGroup
{
    private readonly Axis m_Direction;

    private protected LineGroup(Axis direction) => m_Direction = direction;

    public float Spacing { get => Read(field); set => ChangeLayout(ref field, value); }

    /// <summary>Children get the width they ask for, as far as there is room; else they keep their own.</summary>
    public bool ControlsWidth { get => Read(field); set => ChangeLayout(ref field, value); }

    public bool ControlsHeight { get => Read(field); set => ChangeLayout(ref field, value); }

    /// <summary>Every child takes a share of the spare width: as size where that is controlled, else as room around it.</summary>
    public bool ExpandsWidth { get => Read(field); set => ChangeLayout(ref field, value); }

    public bool ExpandsHeight { get => Read(field); set => ChangeLayout(ref field, value); }

    internal sealed override bool Controls(Axis axis) => axis == Axis.Horizontal ? ControlsWidth : ControlsHeight;

    internal sealed override LayoutRequest Measure(Axis axis) => MeasureChildren(axis) + LayoutRequest.Exactly(Padding.Size.Along(axis));

    internal sealed override void Arrange(Axis axis)
    {
        if (axis == m_Direction)
            ArrangeAlong(axis);
        else
            ArrangeAcross(axis);
    }

    private LayoutRequest RequestOf(UIRect child, Axis axis)
    {
        // A child whose length is not controlled asks for exactly its own, so min equals preferred
        // and it is not squeezed.
        var request = Controls(axis) ? child.Measure(axis) : LayoutRequest.Exactly(child.OwnLength(axis));
        bool expands = axis == Axis.Horizontal ? ExpandsWidth : ExpandsHeight;
        return expands ? request with { Flexible = MathF.Max(1f, request.Flexible) } : request;
    }

    private LayoutRequest MeasureChildren(Axis axis)
    {
        // The gap is still zero at the first child, so three children get two gaps.
        LayoutRequest total = default, gap = default;
        foreach (var child in Rect.ActiveChildren)
        {
            if (child.IgnoresLayout)
                continue;

            var request = RequestOf(child, axis);
            total = axis == m_Direction ? total + gap + request : LayoutRequest.Max(total, request);
            gap = LayoutRequest.Exactly(Spacing);
        }

        return total;
    }

    private void ArrangeAlong(Axis axis)
    {
        var total = MeasureChildren(axis);
        float room = InnerLength(axis);
        float spare = MathF.Max(0f, room - total.Preferred);
        float perWeight = total.Flexible > 0f ? spare / total.Flexible : 0f;
        // Short of room, all shrink in step. Without spacing, requests of 20 to 60 and 40 to 80
        // total 60 to 140; a room of 100 gives 0.5, so cells of 40 and 60.
        float comfort = Maths.InverseLerp(total.Min, total.Preferred, room);
        // Weighted cells use up the spare room, so they start at the leading edge. Children that
        // prefer more than the room start there too, whatever the alignment, because spare is then
        // 0.
        float start = StartOf(total.Flexible > 0f ? room : room - spare, axis);
        foreach (var child in Rect.ActiveChildren)
        {
            if (child.IgnoresLayout)
                continue;

            var request = RequestOf(child, axis);
            float cell = Maths.Lerp(request.Min, request.Preferred, comfort) + request.Flexible * perWeight;
            float length = Controls(axis) ? cell : request.Preferred;
            child.TakeSlot(axis, start + (cell - length) * LeadingShare(axis), length);
            start += cell + Spacing;
        }
    }

    private void ArrangeAcross(Axis axis)
    {
        float room = InnerLength(axis);
        foreach (var child in Rect.ActiveChildren)
        {
            if (child.IgnoresLayout)
                continue;

            var request = RequestOf(child, axis);
            float wanted = Controls(axis) && request.Flexible > 0f ? room : MathF.Min(request.Preferred, room);
            // The minimum beats the room, so a child may reach past the padding.
            float length = MathF.Max(request.Min, wanted);
            child.TakeSlot(axis, StartOf(length, axis), length);
        }
    }
}
