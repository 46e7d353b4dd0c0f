/*
 * Sets the radius and intensity of the hero's light once a frame, when LateTick calls TickLight.
 * Other parts of the class steer it through two values: m_LightTarget, which the strength
 * approaches steadily, and m_LightBoost, a burst that fades to nothing.
 */
namespace Veyldrift.Player;

// The light that the hero carries. It runs on real time and flickers on game time.
public sealed partial class PlayerVisuals
{
    private const float LightRadius = 4.5f;
    private const float LightCore = 0.35f;
    private const float LightIntensity = 0.9f;
    private const float LightFalloff = 0.62f;
    private const float LightShadowStrength = 0.65f;
    private const float DeadLight = 0.35f;
    private const float LightChangePerSecond = 1.2f;
    private const float CastLight = 0.6f;
    private const float ReviveLight = 1.6f;
    private const float BoostFadePerSecond = 1.5f;

    // The ember's own orange would turn green floors brown; this is paler, and no brighter.
    private static readonly Color s_LightColor = Color.Lerp(PlayerTuning.AuraColor, Color.White, 0.6f).Scaled(0.85f);

    private readonly float m_FlickerSeed = 100f * SharedRandom.Value;
    private float m_LightStrength = 1f;
    private float m_LightTarget = 1f;
    private float m_LightBoost;

    private void TickLight(float radiusMultiplier)
    {
        float seconds = Clock.RealDeltaTime;
        m_LightStrength = Maths.MoveTowards(m_LightStrength, m_LightTarget, LightChangePerSecond * seconds);
        m_LightBoost = Maths.MoveTowards(m_LightBoost, 0f, BoostFadePerSecond * seconds);

        // Both noises share one seed but swap the axes, so brightness and radius waver
        // independently.
        float flicker = Noise.At(2.1 * Clock.PreciseTime, m_FlickerSeed) - 0.5f;
        float breath = Noise.At(m_FlickerSeed, 1.3 * Clock.PreciseTime) - 0.5f;
        // At strength 1 the radius is about 4.5 units, at a dead hero's 0.35 about 3.2. The
        // multiplier counts as at least 0.2, so the light keeps some reach.
        Aura.OuterRadius = MathF.Max(radiusMultiplier, 0.2f) * LightRadius * (1f + 0.05f * breath) * (0.55f + 0.45f * m_LightStrength);
        Aura.InnerRadius = MathF.Min(LightCore, 0.1f * Aura.OuterRadius);
        Aura.Intensity = (1f + 0.14f * flicker) * m_LightStrength * (LightIntensity + m_LightBoost);
    }
}
