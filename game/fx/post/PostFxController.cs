using Veyldrift.Contracts;

namespace Veyldrift.FX;

/// <summary>Blends the look of the finished picture, and reddens it when the hero is hurt.</summary>
internal sealed class PostFxController
{
    private const float HurtSeconds = 0.38f;
    private const float WeakestHurt = 0.3f;
    private const float HurtEdge = 0.4f;
    private const float HurtChromaSeconds = 0.22f;
    private const float LowHealth = 0.3f;
    private const float LowHealthEdge = 0.35f;
    private const float LowHealthPerSecond = 1.5f;
    private const float HeartbeatsPerSecond = 1.1f;

    private readonly PostProcessing m_Picture = new();
    private PostLook m_Look = PostLook.Default;
    private PostLook m_From = PostLook.Default;
    private PostLook m_Goal = PostLook.Default;
    private Countdown m_Blend;
    private Pulse m_Hurt;
    private Pulse m_Chroma;
    private float m_LowHealth;

    /// <summary>Whether the camera draws the look; else the <see cref="ScreenOverlay"/> has to redden the screen.</summary>
    public bool PostActive
    {
        get
        {
            var camera = FxView.Camera;
            return camera.Exists() && camera.UsesPostProcessing && Graphics.PostProcessing == m_Picture;
        }
    }

    public float DamageWeight => m_Hurt.Strength;

    public float LowHealthWeight { get; private set; }

    public void Build() => Graphics.PostProcessing = m_Picture;

    public void ApplyQuality(int quality)
    {
        m_Picture.BloomSteps = quality == 0 ? 0 : quality == 1 ? 4 : 6;
        m_Picture.HasGrain = quality > 1;
    }

    public void SetLook(in PostLook look, float seconds)
    {
        m_From = m_Look;
        m_Goal = look;
        m_Blend.Start(seconds);
        if (m_Blend.IsOver)
            m_Look = look;
    }

    public void PulseDamage(float strength)
    {
        strength = float.IsNaN(strength) ? 1f : Maths.Clamp(strength, WeakestHurt, 1f);
        if (m_Hurt.TryStart(strength, HurtSeconds))
            PulseChroma(0.35f + 0.2f * strength, HurtChromaSeconds);
    }

    public void PulseChroma(float intensity, float seconds)
    {
        if (intensity > 0f && seconds > 0f)
            m_Chroma.TryStart(MathF.Min(intensity, 1f) * (0.35f + 0.65f * FxSettings.FlashScale), seconds);
    }

    public void Tick(float realDeltaTime)
    {
        if (m_Blend.IsRunning)
        {
            m_Blend.Tick(realDeltaTime);
            m_Look = PostLook.Lerp(m_From, m_Goal, Maths.SmoothStep(m_Blend.Progress));
        }

        m_Hurt.Tick(realDeltaTime);
        m_Chroma.Tick(realDeltaTime);
        m_LowHealth = Maths.MoveTowards(m_LowHealth, LowHealthGoal(), LowHealthPerSecond * realDeltaTime);
        float beat = 0.5f + 0.5f * (float)Math.Sin(2 * Math.PI * HeartbeatsPerSecond * Clock.PreciseRealTime);
        LowHealthWeight = m_LowHealth * (0.45f + 0.55f * beat * beat * beat);
        Draw();
    }

    public void Dispose()
    {
        if (Graphics.PostProcessing == m_Picture)
            Graphics.PostProcessing = null;
    }

    private static float LowHealthGoal()
    {
        var hero = PlayerRef.Current;
        if (!hero.Exists() || !hero.Health.Exists() || !hero.Health.IsAlive || hero.Health.Normalized >= LowHealth)
            return 0f;
        return 0.35f + 0.65f * (1f - hero.Health.Normalized / LowHealth);
    }

    private void Draw()
    {
        m_Picture.VignetteColor = m_Look.VignetteColor;
        m_Picture.VignetteIntensity = m_Look.Vignette;
        m_Picture.Edge = FeelTable.DamageRed.WithAlpha(MathF.Max(HurtEdge * DamageWeight, LowHealthEdge * LowHealthWeight));
        m_Picture.Aberration = Maths.Clamp01(m_Chroma.Strength);
        m_Picture.BloomTint = m_Look.BloomTint;
        m_Picture.BloomIntensity = m_Picture.BloomSteps > 0 ? m_Look.BloomIntensity : 0f;
        m_Picture.Filter = m_Look.ColorFilter;
        m_Picture.Saturation = m_Look.Saturation;
        m_Picture.Contrast = m_Look.Contrast;
    }
}
