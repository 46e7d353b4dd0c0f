namespace Veyldrift.UI;

/// <summary>Lets a graphic breathe while something waits to be done there.</summary>
public sealed class HubPulse : Component
{
    private IGraphic? m_Graphic;
    private Color m_Color;
    private float m_Speed;
    private float m_MinAlpha;
    private float m_Growth;
    private float m_Phase;
    private bool m_IsActive;

    /// <param name="graphic">What breathes, in the colour that it is set to.</param>
    /// <param name="speed">In radians a second.</param>
    /// <param name="minAlpha">The share of the colour's alpha that is left at the faintest.</param>
    /// <param name="scale">How much it grows; 0 keeps its size.</param>
    public static HubPulse On(Component graphic, float speed = 4f, float minAlpha = 0.35f, float scale = 0f)
    {
        var pulse = graphic.SceneObject.GetOrAdd<HubPulse>();
        pulse.m_Speed = speed;
        pulse.m_MinAlpha = minAlpha;
        pulse.m_Growth = scale;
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

        m_Phase += m_Speed * Clock.RealDeltaTime;
        float swing = 0.5f + 0.5f * MathF.Sin(m_Phase);
        m_Graphic.Color = m_Color.WithAlpha(m_Color.A * Maths.Lerp(m_MinAlpha, 1f, swing));
        if (m_Growth > 0f)
            Transform.LocalScale = Vector2.One * (1f + m_Growth * swing);
    }
}
