/*
 * Fades a pooled light in over 0.12 real seconds, with or without a flicker. OnSpawned sets the
 * fade to zero, Configure sets colour, radius and goal, and OnTick raises the fade until it
 * reaches 1. While the flicker is enabled, OnTick raises its BaseIntensity and leaves the light to
 * it; otherwise the component writes the light itself.
 */
namespace Veyldrift.FX;

/// <summary>A pooled light that somebody carries. It comes up softly.</summary>
internal sealed class AttachedLightFx : Component, IPoolable
{
    private const float FadeInSeconds = 0.12f;
    private const float SmallestForeignChange = 0.001f;

    private Light? m_Light;
    private LightFlicker? m_Flicker;
    private float m_Goal;
    private float m_Fade = 1f;
    private float m_Written;

    public static SceneObject BuildTemplate(SceneObject parent)
    {
        var light = LightFactory.CreatePoint("AttachedLight", parent, Color.White, intensity: 1f, radius: 2f);
        light.SceneObject.Add<LightFlicker>().Enabled = false;
        light.SceneObject.Add<AttachedLightFx>();
        return light.SceneObject;
    }

    public void Configure(Color color, float intensity, float radius, bool flicker)
    {
        Find();
        if (!m_Light.Exists() || !m_Flicker.Exists())
            return;

        m_Light.Color = color.WithAlpha(1f);
        LightFactory.SetRadius(m_Light, radius);
        m_Goal = MathF.Max(0f, intensity);
        // The present fade is kept, so a light configured again halfway up goes on from there: a
        // fade of 0.5 and a new goal of 2 start it at 1.
        m_Flicker.Bind(m_Light, m_Fade * m_Goal, m_Light.OuterRadius);
        m_Flicker.Enabled = flicker;
        Write(m_Fade * m_Goal);
    }

    public void OnSpawned()
    {
        Find();
        m_Fade = 0f;
        Write(0f);
    }

    public void OnDespawned()
    {
        if (m_Flicker.Exists())
            m_Flicker.Enabled = false;
        Write(0f);
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Fade >= 1f || !m_Light.Exists() || !m_Flicker.Exists())
            return;

        // Whoever else writes the light has taken it over.
        if (!m_Flicker.Enabled && MathF.Abs(m_Light.Intensity - m_Written) > SmallestForeignChange)
        {
            // A full fade makes OnTick return early from now on, which leaves the light to the
            // other writer until it is spawned or configured again.
            m_Fade = 1f;
            return;
        }

        m_Fade = MathF.Min(1f, m_Fade + Clock.RealDeltaTime / FadeInSeconds);
        if (m_Flicker.Enabled)
            m_Flicker.BaseIntensity = m_Fade * m_Goal;
        else
            Write(m_Fade * m_Goal);
    }

    private void Find()
    {
        m_Light = SceneObject.Get<Light>();
        m_Flicker = SceneObject.Get<LightFlicker>();
    }

    private void Write(float intensity)
    {
        m_Written = intensity;
        if (m_Light.Exists())
            m_Light.Intensity = intensity;
    }
}
