namespace Veyldrift.Engine;

/// <summary>A control that picks a number. The parent of its handle, or else of its fill, is the track.</summary>
public sealed class Slider : Selectable, IDraggable
{
    private float m_Value;
    private PointerEvent? m_Grabber;

    // From the handle's place to where it was taken, so that it does not jump under the pointer.
    private float m_Grip;

    public event Action<float>? Changed;

    [TemplateValue]
    public float Min { get => Read(field); set => ChangeShape(ref field, value); }

    [TemplateValue]
    public float Max { get => Read(field); set => ChangeShape(ref field, value); } = 1f;

    [TemplateValue]
    public bool WholeNumbers { get => Read(field); set => ChangeShape(ref field, value); }

    [TemplateValue]
    public SliderDirection Direction { get => Read(field); set => ChangeShape(ref field, value); }

    /// <summary>Covers its parent from the start of the track to the value.</summary>
    [TemplateValue]
    public UIRect? Fill { get => Read(field); set => ChangeShape(ref field, value); }

    /// <summary>Is anchored at the value, and across the whole of its parent's other axis.</summary>
    [TemplateValue]
    public UIRect? Handle { get => Read(field); set => ChangeShape(ref field, value); }

    [TemplateValue]
    public float Value
    {
        get => Read(m_Value);
        set
        {
            float old = m_Value;
            SetWithoutNotice(value);
            if (m_Value != old)
                Notice.Raise(Changed, m_Value);
        }
    }

    /// <summary>The value as 0 to 1.</summary>
    public float Fraction
    {
        get => Maths.InverseLerp(Min, Max, Value);
        set => Value = Maths.Lerp(Min, Max, value);
    }

    public Axis Axis => Direction is SliderDirection.LeftToRight or SliderDirection.RightToLeft ? Axis.Horizontal : Axis.Vertical;

    /// <summary>Whether the value grows against its axis: leftwards or downwards.</summary>
    public bool IsReversed => Direction is SliderDirection.RightToLeft or SliderDirection.TopToBottom;

    private float PlaceOnTrack => IsReversed ? 1f - Fraction : Fraction;

    public void SetWithoutNotice(float value)
    {
        if (!CanWrite || float.IsNaN(value))
            return;

        m_Value = Maths.Clamp(WholeNumbers ? MathF.Round(value) : value, Min, Max);
        var (low, high) = (Vector2.Zero.With(Axis, PlaceOnTrack), Vector2.One.With(Axis, PlaceOnTrack));
        if (Fill.Exists())
            Fill.SetAnchors(IsReversed ? low : Vector2.Zero, IsReversed ? Vector2.One : high);
        if (Handle.Exists())
            Handle.SetAnchors(low, high);
    }

    // Goes by the grab, because a handle with a press effect of its own takes the down.
    void IDraggable.OnGrab(PointerEvent pointer)
    {
        if (!pointer.IsPrimary || !Interactable || (m_Grabber != pointer && m_Grabber?.DragTarget == Rect))
            return;

        m_Grabber = pointer;
        bool onHandle = Handle.Exists() && Handle.Contains(pointer.Position);
        m_Grip = onHandle ? PlaceOf(pointer) - PlaceOnTrack : 0f;
        if (!onHandle && !pointer.IsTouch)
            Follow(pointer);
    }

    /// <summary>A finger that goes across the track scrolls the list around it.</summary>
    bool IDraggable.Takes(PointerEvent pointer)
    {
        var way = pointer.Position - pointer.PressPosition;
        return !pointer.IsTouch || MathF.Abs(way.Along(Axis)) >= MathF.Abs(way.Along(Axis == Axis.Horizontal ? Axis.Vertical : Axis.Horizontal));
    }

    void IDraggable.OnDrag(PointerEvent pointer)
    {
        if (pointer == m_Grabber && Interactable)
            Follow(pointer);
    }

    private void ChangeShape<T>(ref T field, T value)
    {
        if (Change(ref field, value))
            SetWithoutNotice(m_Value);
    }

    private void Follow(PointerEvent pointer)
    {
        float place = PlaceOf(pointer) - m_Grip;
        Fraction = IsReversed ? 1f - place : place;
    }

    private float PlaceOf(PointerEvent pointer)
    {
        var track = (Handle.Exists() ? Handle.Parent : Fill.Exists() ? Fill.Parent : null) ?? Rect;
        return ((track.FromScreen(pointer.Position) - track.Area.Min) / track.Size).Along(Axis);
    }
}
