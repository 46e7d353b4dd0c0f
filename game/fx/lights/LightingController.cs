/*
 * Fades colour and intensity of the global light from the present state to a goal. SetAmbient
 * records both ends and starts the countdown, Tick blends between them, and Apply stores the state
 * in m_Now before it writes the light. Because m_Now outlives the light object, a replacement
 * takes up where the last one was.
 */
namespace Veyldrift.FX;

/// <summary>Fades the light that lies over the whole scene.</summary>
internal sealed class LightingController(SceneObject root)
{
    private const float DarkestAmbient = 0.2f;
    private const float BrightestAmbient = 0.75f;

    private Light? m_Global;
    private Countdown m_Fade;
    private (Color Color, float Intensity) m_From;
    private (Color Color, float Intensity) m_Goal;
    private (Color Color, float Intensity) m_Now = (new(0.55f, 0.55f, 0.68f), 0.5f);

    public void EnsureGlobalLight()
    {
        if (!m_Global.Exists() || m_Global.Type != LightType.Global)
        {
            m_Global = Light.FindGlobal();
            if (!m_Global.Exists())
                m_Global = new SceneObject("[Global Light 2D]", root).Add<Light>();
            m_Global.Type = LightType.Global;
        }

        Apply(m_Now);
    }

    public void SetAmbient(Color color, float intensity, float seconds)
    {
        EnsureGlobalLight();
        // Starts from what shows now, so that a call in the middle of a fade causes no jump.
        m_From = m_Now;
        m_Goal = (color.WithAlpha(1f), Maths.Clamp(intensity, DarkestAmbient, BrightestAmbient));
        m_Fade.Start(seconds);
        // A fade that is over at once gets nothing from Tick, so the goal has to be applied here.
        if (m_Fade.IsOver)
            Apply(m_Goal);
    }

    public void Tick(float realDeltaTime)
    {
        if (!m_Fade.IsRunning)
            return;

        m_Fade.Tick(realDeltaTime);
        float share = Maths.SmoothStep(m_Fade.Progress);
        if (!m_Global.Exists())
            EnsureGlobalLight();
        Apply((Color.Lerp(m_From.Color, m_Goal.Color, share), Maths.Lerp(m_From.Intensity, m_Goal.Intensity, share)));
    }

    private void Apply((Color Color, float Intensity) ambient)
    {
        m_Now = ambient;
        if (!m_Global.Exists())
            return;

        m_Global.Color = ambient.Color;
        m_Global.Intensity = ambient.Intensity;
    }
}
