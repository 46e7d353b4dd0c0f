namespace Veyldrift.Engine;

/// <summary>Says what its rect asks of a layout group. Set values beat those of a text, image or group on the same object.</summary>
[TemplateSettings]
public sealed class LayoutElement : UIComponent
{
    public const float Unset = -1f;

    private bool m_IgnoresLayout;

    public float MinWidth { get => Read(field); set => ChangeLayout(ref field, value); } = Unset;
    public float MinHeight { get => Read(field); set => ChangeLayout(ref field, value); } = Unset;
    public float PreferredWidth { get => Read(field); set => ChangeLayout(ref field, value); } = Unset;
    public float PreferredHeight { get => Read(field); set => ChangeLayout(ref field, value); } = Unset;
    public float FlexibleWidth { get => Read(field); set => ChangeLayout(ref field, value); } = Unset;
    public float FlexibleHeight { get => Read(field); set => ChangeLayout(ref field, value); } = Unset;

    /// <summary>The group passes the rect over: it takes no room and stays where code puts it.</summary>
    public bool IgnoresLayout
    {
        get => Read(m_IgnoresLayout);
        set
        {
            if (Change(ref m_IgnoresLayout, value))
                Rect.InvalidateSlot();
        }
    }

    internal LayoutRequest Override(LayoutRequest content, Axis axis)
    {
        var (min, preferred, flexible) = axis == Axis.Horizontal
            ? (MinWidth, PreferredWidth, FlexibleWidth)
            : (MinHeight, PreferredHeight, FlexibleHeight);
        return new(Pick(min, content.Min), Pick(preferred, content.Preferred), Pick(flexible, content.Flexible));

        static float Pick(float own, float fallback) => own >= 0f ? own : fallback;
    }
}
