/*
 * Varies a light's intensity and radius around base values by noise. Bind must come first, as
 * ticks do nothing without a light; each tick then computes both values anew from the bases, so
 * errors do not add up and a changed BaseIntensity shows at the next tick.
 */
namespace Veyldrift.FX;

/// <summary>Lets a light waver like a flame, with a slow sag now and then. It runs on real time.</summary>
internal sealed class LightFlicker : Component
{
    private const float IntensityJitter = 0.16f;
    private const float RadiusJitter = 0.035f;
    private const float Speed = 3.2f;
    private const float SagAbove = 0.78f;
    private const float SagDepth = 1.6f;

    private Light? m_Light;
    private float m_Seed;

    public float BaseIntensity { get; set => field = MathF.Max(0f, value); }

    private float BaseRadius { get; set; }

    public void Bind(Light light, float intensity, float radius)
    {
        m_Light = light;
        // A random seed keeps neighbouring lights from wavering in step.
        m_Seed = SharedRandom.Range(0f, 500f);
        BaseIntensity = intensity;
        BaseRadius = radius;
    }

    protected override void OnTick(float deltaTime)
    {
        if (!m_Light.Exists())
            return;

        double time = Clock.PreciseRealTime * Speed;
        float waver = 0.7f * Noise.At(m_Seed, time) + 0.3f * Noise.At(m_Seed + 17.7f, 2.7 * time) - 0.5f;
        // Zero until the slow noise passes 0.78; at 0.9 it takes 0.12 * 1.6, about 19 percent of
        // the base intensity.
        float sag = MathF.Max(0f, Noise.At(m_Seed + 91.1f, 0.35 * time) - SagAbove) * SagDepth;
        m_Light.Intensity = MathF.Max(0f, BaseIntensity * (1f + 2f * IntensityJitter * waver - sag));

        float breath = Noise.At(m_Seed + 33.3f, 0.8 * time) - 0.5f;
        LightFactory.SetRadius(m_Light, BaseRadius * (1f + 2f * RadiusJitter * breath));
    }
}
