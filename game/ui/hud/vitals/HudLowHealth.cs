/*
 * Pulses a red vignette that grows stronger as the hero's health falls below a threshold. Tick
 * moves m_Intensity towards Danger, advances m_Beat at a pace set by that intensity, and mixes
 * both into the alpha.
 */
using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>Reddens the edges of the screen to the beat of a failing heart.</summary>
internal sealed class HudLowHealth : HudPart
{
    /// <summary>
    /// A share of full health: at 0.35 or more Danger is 0, at 0.175 it is 0.5. A dead or absent
    /// hero also gives 0, so the red fades out.
    /// </summary>
    private const float Threshold = 0.35f;
    private const float ChangePerSecond = 1.5f;
    private const float SmallestIntensity = 0.001f;
    private const float CalmBeatsPerMinute = 70f;
    private const float LastBeatsPerMinute = 135f;

    // Finer steps than these nobody sees.
    private const float AlphaSteps = 64f;

    private static readonly Color s_Color = new(0.7f, 0.02f, 0.04f);

    private readonly Image m_Vignette;
    private IPlayer? m_Hero;
    private float m_Intensity;
    private float m_Beat;

    public HudLowHealth(UIRect screen) : this(CoreWidgets.Vignette(screen, s_Color, "LowHpVignette")) { }

    private HudLowHealth(Image vignette) : base(vignette.Rect)
    {
        m_Vignette = vignette;
        m_Vignette.Enabled = false;
    }

    public override void Bind(IPlayer? hero)
    {
        m_Hero = hero;
        m_Intensity = 0f;
    }

    public override void Tick(float deltaTime)
    {
        m_Intensity = Maths.MoveTowards(m_Intensity, Danger(), ChangePerSecond * deltaTime);
        m_Vignette.Enabled = m_Intensity > SmallestIntensity;
        if (!m_Vignette.Enabled)
            return;

        m_Beat += Maths.Lerp(CalmBeatsPerMinute, LastBeatsPerMinute, m_Intensity) / 60f * deltaTime;
        // Keeps the beat from 0 to 1, one round for each heartbeat, as Bump expects.
        m_Beat -= MathF.Floor(m_Beat);
        // Two thumps in each beat, the second at 0.6 of the first's strength.
        float thump = Maths.Clamp01(Bump(center: 0.08f, width: 0.07f) + 0.6f * Bump(center: 0.3f, width: 0.08f));
        float alpha = Maths.Lerp(0.12f, 0.32f, m_Intensity) + Maths.Lerp(0.15f, 0.42f, m_Intensity) * thump;
        m_Vignette.Color = s_Color.WithAlpha(MathF.Round(alpha * AlphaSteps) / AlphaSteps);
    }

    /// <summary>From 0 at the threshold to 1 just before death.</summary>
    private float Danger() => m_Hero.Exists() && m_Hero.Health.Exists() && m_Hero.Health.IsAlive
        ? Maths.Clamp01(1f - m_Hero.Health.Normalized / Threshold)
        : 0f;

    /// <summary>
    /// A bell curve over the beat: 1 at the centre, about 0.37 one width away from it.
    /// </summary>
    private float Bump(float center, float width)
    {
        float distance = (m_Beat - center) / width;
        return MathF.Exp(-distance * distance);
    }
}
