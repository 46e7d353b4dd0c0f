namespace Veyldrift.Dungeon;

/// <summary>Lets a light waver like a flame. It runs on real time, so that torches burn on through a pause.</summary>
public sealed class LocalLightFlicker : Component
{
    private const float FadePerSecond = 2f;
    private const float RadiusShareOfWaver = 0.4f;
    private const float SmallestRadius = 0.3f;

    private Light? m_Light;
    private float m_BaseIntensity;
    private float m_BaseRadius;
    private float m_Seed;
    private float m_Scale = 1f;

    /// <summary>The share of its brightness that the light fades to.</summary>
    public float Scale { get; set; } = 1f;

    public void Init(Light light, float intensity, float radius)
    {
        (m_Light, m_BaseIntensity, m_BaseRadius) = (light, intensity, radius);
        m_Seed = SharedRandom.Range(0f, 100f);
    }

    protected override void OnTick(float deltaTime)
    {
        if (!m_Light.Exists())
            return;

        double time = Clock.PreciseRealTime + m_Seed;
        float draught = 0.12f * (Noise.At(1.3 * time, m_Seed) - 0.5f);
        float waver = draught + (float)(0.05 * Math.Sin(7.3 * time) + 0.035 * Math.Sin(13.1 * time + 1.7));
        m_Scale = Maths.MoveTowards(m_Scale, Scale, FadePerSecond * Clock.RealDeltaTime);
        m_Light.Intensity = MathF.Max(0f, m_Scale * (1f + waver) * m_BaseIntensity);
        m_Light.OuterRadius = MathF.Max(SmallestRadius, (1f + RadiusShareOfWaver * waver) * m_BaseRadius);
    }
}
