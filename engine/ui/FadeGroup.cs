namespace Veyldrift.Engine;

/// <summary>Fades, disables or lets the pointer through its rect and all below it. Groups nest, and the strictest wins.</summary>
[TemplateSettings]
public sealed class FadeGroup : UIComponent
{
    private float m_Alpha = 1f;
    private bool m_Interactable = true;
    private bool m_BlocksHits = true;

    /// <summary>Multiplies what is drawn, and leaves each element's own alpha as it is.</summary>
    public float Alpha
    {
        get => Read(m_Alpha);
        set => Change(ref m_Alpha, Maths.Clamp01(value));
    }

    /// <summary>Off disables all controls.</summary>
    public bool Interactable
    {
        get => Read(m_Interactable);
        set => Change(ref m_Interactable, value);
    }

    /// <summary>Off means that nothing is ever hit.</summary>
    public bool BlocksHits
    {
        get => Read(m_BlocksHits);
        set => Change(ref m_BlocksHits, value);
    }
}
