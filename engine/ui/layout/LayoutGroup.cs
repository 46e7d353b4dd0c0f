namespace Veyldrift.Engine;

/// <summary>Places the active children of its rect. It anchors them to the upper left corner and keeps their pivots.</summary>
[TemplateSettings]
public abstract class LayoutGroup : UIComponent
{
    private protected LayoutGroup() { }

    public Padding Padding { get => Read(field); set => ChangeLayout(ref field, value); }

    public TextAnchor Alignment { get => Read(field); set => ChangeLayout(ref field, value); }

    internal abstract LayoutRequest Measure(Axis axis);

    internal abstract void Arrange(Axis axis);

    /// <summary>Whether it decides the children's length along the axis.</summary>
    internal abstract bool Controls(Axis axis);

    private protected float InnerLength(Axis axis) => (Rect.Size - Padding.Size).Along(axis);

    /// <summary>The share of spare room that goes before the children: left of them, or above.</summary>
    private protected float LeadingShare(Axis axis) => (axis == Axis.Horizontal ? (int)Alignment % 3 : (int)Alignment / 3) / 2f;

    /// <summary>Where a block of the given length starts, from the left or upper edge.</summary>
    private protected float StartOf(float length, Axis axis) =>
        (axis == Axis.Horizontal ? Padding.Left : Padding.Top) + (InnerLength(axis) - length) * LeadingShare(axis);
}
