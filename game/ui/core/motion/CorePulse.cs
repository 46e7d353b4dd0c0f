namespace Veyldrift.UI;

/// <summary>Lets an element breathe for as long as it is there: its alpha, its scale or both swing between two factors.</summary>
public sealed class CorePulse : Component
{
    private IGraphic? m_Graphic;
    private Color? m_BaseColor;
    private Vector2 m_BaseScale;

    /// <summary>Swings a second.</summary>
    public float Speed { get; set; } = 2.2f;

    public float AlphaMin { get; set; } = 1f;

    public float AlphaMax { get; set; } = 1f;

    public float ScaleMin { get; set; } = 1f;

    public float ScaleMax { get; set; } = 1f;

    /// <summary>Seconds by which it runs ahead of others.</summary>
    public float Phase { get; set; }

    /// <summary>Gives the element a pulse, or changes the one it has.</summary>
    public static CorePulse Add(
        Component element, float speed, float alphaMin, float alphaMax, float scaleMin = 1f, float scaleMax = 1f)
    {
        var pulse = element.SceneObject.GetOrAdd<CorePulse>();
        pulse.Speed = speed;
        pulse.AlphaMin = alphaMin;
        pulse.AlphaMax = alphaMax;
        pulse.ScaleMin = scaleMin;
        pulse.ScaleMax = scaleMax;
        return pulse;
    }

    /// <summary>To be called instead of colouring the element, whose alpha the pulse owns.</summary>
    public void SetBaseColor(Color color) => m_BaseColor = color;

    protected override void OnCreated()
    {
        m_Graphic = SceneObject.Get<IGraphic>();
        m_BaseColor ??= m_Graphic.OrNone()?.Color;
        m_BaseScale = Transform.LocalScale;
    }

    protected override void OnTick(float deltaTime)
    {
        float swing = (float.SinPi(2f * Speed * (Clock.RealTime + Phase)) + 1f) / 2f;
        if (m_Graphic.Exists() && m_BaseColor is { } color && (AlphaMin != 1f || AlphaMax != 1f))
            m_Graphic.Color = color.WithAlpha(color.A * Maths.Lerp(AlphaMin, AlphaMax, swing));
        if (ScaleMin != 1f || ScaleMax != 1f)
            Transform.LocalScale = m_BaseScale * Maths.Lerp(ScaleMin, ScaleMax, swing);
    }

    protected override void OnDisabled() => Transform.LocalScale = m_BaseScale;
}
