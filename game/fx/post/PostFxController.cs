/*
 * Owns the post-processing picture and rewrites it each tick from the blended look of the place,
 * two wounded edges and a chroma pulse. SetLook, PulseDamage and PulseChroma change the state
 * behind it; Tick advances that state in real time and calls Draw last, which copies the result
 * into m_Picture. The picture takes effect once Build has installed it, and Dispose takes it out.
 */
using Veyldrift.Contracts;

namespace Veyldrift.FX;

/// <summary>Blends the look of the finished picture, and reddens it when the hero is hurt.</summary>
internal sealed class PostFxController
{
    private const float WeakestHurt = 0.3f;
    private const float HurtChromaSeconds = 0.22f;
    private const float HeartbeatsPerSecond = 1.1f;

    private readonly PostProcessing m_Picture = new();
    private readonly WoundedEdge m_Host = new(Party.Own);
    private readonly WoundedEdge m_Friend = new(Party.Friend);
    private PostLook m_Look = PostLook.Default;
    private PostLook m_From = PostLook.Default;
    private PostLook m_Goal = PostLook.Default;
    private Countdown m_Blend;
    private Pulse m_Chroma;

    /// <summary>Whether the camera draws the look; else the <see cref="ScreenOverlay"/> has to redden the screen.</summary>
    public bool PostActive
    {
        get
        {
            var camera = FxView.Camera;
            return camera.Exists() && camera.UsesPostProcessing && Graphics.PostProcessing == m_Picture;
        }
    }

    public float DamageWeight => MathF.Max(m_Host.Damage, m_Friend.Damage);

    public float LowHealthWeight => MathF.Max(m_Host.LowHealthWeight, m_Friend.LowHealthWeight);

    public void Build() => Graphics.PostProcessing = m_Picture;

    public void ApplyQuality(int quality)
    {
        // No bloom steps at quality 0, 4 at 1 and 6 otherwise; without steps Draw sets the bloom
        // intensity to zero as well.
        m_Picture.BloomSteps = quality == 0 ? 0 : quality == 1 ? 4 : 6;
        m_Picture.HasGrain = quality > 1;
    }

    public void SetLook(in PostLook look, float seconds)
    {
        // Starts from the look as blended so far, so that a call during a blend does not jump.
        m_From = m_Look;
        m_Goal = look;
        m_Blend.Start(seconds);
        if (m_Blend.IsOver)
            m_Look = look;
    }

    /// <param name="seat">Whose hero is hurt.</param>
    /// <param name="strength">From 0 to 1.</param>
    public void PulseDamage(Member seat, float strength)
    {
        // NaN counts as a full hit, and weak hits are raised to 0.3 so that they still show.
        strength = float.IsNaN(strength) ? 1f : Maths.Clamp(strength, WeakestHurt, 1f);
        // A seat other than Party.Own goes to m_Friend. The chroma pulse follows if the edge took
        // the hit: strength 0.3 gives 0.41, strength 1 gives 0.55.
        if ((seat == Party.Own ? m_Host : m_Friend).TryPulse(strength))
            PulseChroma(0.35f + 0.2f * strength, HurtChromaSeconds);
    }

    public void PulseChroma(float intensity, float seconds)
    {
        // At a FlashScale of 0 a pulse keeps 35 percent, so 0.5 becomes 0.175.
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

        m_Chroma.Tick(realDeltaTime);
        // Swings between 0 and 1; cubing it below makes short beats with longer rests, from 0.45
        // up to 1.
        float beat = 0.5f + 0.5f * (float)Math.Sin(2 * Math.PI * HeartbeatsPerSecond * Clock.PreciseRealTime);
        float heartbeat = 0.45f + 0.55f * beat * beat * beat;
        m_Host.Tick(realDeltaTime, heartbeat);
        m_Friend.Tick(realDeltaTime, heartbeat);
        Draw();
    }

    public void Dispose()
    {
        // Another picture may have been installed since; that one stays.
        if (Graphics.PostProcessing == m_Picture)
            Graphics.PostProcessing = null;
    }

    private void Draw()
    {
        m_Picture.VignetteColor = m_Look.VignetteColor;
        m_Picture.VignetteIntensity = m_Look.Vignette;
        var sides = Vector2.Max(m_Host.Red * m_Host.Sides, m_Friend.Red * m_Friend.Sides);
        // The stronger component becomes the alpha and the sides are stored relative to it: 0.6
        // and 0.3 give an alpha of 0.6 and sides of 1 and 0.5. Without red the division by zero is
        // avoided.
        float red = MathF.Max(sides.X, sides.Y);
        m_Picture.Edge = FeelTable.DamageRed.WithAlpha(red);
        m_Picture.EdgeSides = red > 0f ? sides / red : Vector2.One;
        m_Picture.Aberration = Maths.Clamp01(m_Chroma.Strength);
        m_Picture.BloomTint = m_Look.BloomTint;
        m_Picture.BloomIntensity = m_Picture.BloomSteps > 0 ? m_Look.BloomIntensity : 0f;
        m_Picture.Filter = m_Look.ColorFilter;
        m_Picture.Saturation = m_Look.Saturation;
        m_Picture.Contrast = m_Look.Contrast;
    }
}
