/*
 * Moves an element around its resting place along two waves of different speed, with a strength
 * that fades as a countdown runs. Shake starts or restarts the countdown, OnTick moves the
 * element, and both the end and a disabling put it back.
 */
namespace Veyldrift.UI;

/// <summary>Shakes an element that cannot do what was asked, and puts it back.</summary>
public sealed class HubShake : UIComponent
{
    private const float ShortestSeconds = 0.05f;

    private Countdown m_Left;
    private Vector2 m_Rest;
    private float m_Amplitude;

    public static HubShake On(Component element) => element.SceneObject.GetOrAdd<HubShake>();

    public void Shake(float amplitude, float duration)
    {
        // A shake that interrupts another keeps the first resting place; reading it midway would
        // leave the element displaced for good.
        if (m_Left.IsOver)
            m_Rest = Rect.AnchoredPosition;
        m_Left.Start(MathF.Max(ShortestSeconds, duration));
        m_Amplitude = amplitude;
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Left.IsOver)
            return;

        m_Left.Tick(Clock.RealDeltaTime);
        float age = m_Left.Length - m_Left.Left;
        float strength = m_Amplitude * (1f - m_Left.Progress);
        Rect.AnchoredPosition = m_Rest + new Vector2(
            MathF.Round(strength * MathF.Sin(70f * age)), MathF.Round(0.35f * strength * MathF.Cos(53f * age)));
        if (m_Left.IsOver)
            Rect.AnchoredPosition = m_Rest;
    }

    protected override void OnDisabled()
    {
        if (m_Left.IsRunning)
            Rect.AnchoredPosition = m_Rest;
        m_Left.Stop();
    }
}
