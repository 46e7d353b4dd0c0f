namespace Veyldrift.UI;

/// <summary>Lets a graphic breathe while something waits to be done there.</summary>
public sealed class HubPulse : Component
{
    private IGraphic? m_Graphic;
    private Color m_Color;
    private float m_Phase;
    private bool m_IsActive;

    public float Speed { get; set; } = 4f;

    public float MinAlpha { get; set; } = 0.35f;

    /// <summary>How much it grows; 0 keeps its size.</summary>
    public float ScaleAmount { get; set; }

    public static HubPulse On(Component graphic, float speed = 4f, float minAlpha = 0.35f, float scale = 0f)
    {
        var pulse = graphic.SceneObject.GetOrAdd<HubPulse>();
        pulse.Speed = speed;
        pulse.MinAlpha = minAlpha;
        pulse.ScaleAmount = scale;
        return pulse;
    }

    public void Set(bool active, Color color)
    {
        m_Graphic = SceneObject.Get<IGraphic>();
        m_IsActive = active;
        m_Color = color;
        if (active)
            return;

        m_Graphic.OrNone()?.Color = color;
        Transform.LocalScale = Vector2.One;
    }

    protected override void OnTick(float deltaTime)
    {
        if (!m_IsActive || !m_Graphic.Exists())
            return;

        m_Phase += Speed * Clock.RealDeltaTime;
        float swing = 0.5f + 0.5f * MathF.Sin(m_Phase);
        m_Graphic.Color = m_Color.WithAlpha(m_Color.A * Maths.Lerp(MinAlpha, 1f, swing));
        if (ScaleAmount > 0f)
            Transform.LocalScale = Vector2.One * (1f + ScaleAmount * swing);
    }
}
