/*
 * Holds one body's wind-up and works out its bend and blinks. While IsOn is set, the owner's
 * ApplyBodyTransform calls Bend in place of the walking sway, and Bend adds to stretch and shift,
 * so that punch, hover and jump still count. IsOn outlasts the countdown and stays set until End
 * is called.
 */
namespace Veyldrift.Enemies;

/// <summary>The warning that a blow is coming: the body bends and blinks, faster and faster.</summary>
public sealed class EnemyWindup(EnemyController owner)
{
    private Countdown m_Time;
    private Countdown m_NextBlink;
    private Color m_Color;
    private WindupStyle m_Style;

    public bool IsOn { get; private set; }

    public void Begin(float seconds, Color flashColor, WindupStyle style, bool sound)
    {
        IsOn = true;
        m_Color = flashColor;
        m_Style = style;
        m_Time.Start(MathF.Max(0.05f, seconds));
        m_NextBlink.Stop();
        if (sound)
            owner.Sfx("sfx.telegraph", volume: 0.6f, minInterval: 0.08f);
    }

    public void End() => IsOn = false;

    /// <summary>Adds what it does to the body's picture in this frame.</summary>
    public void Bend(float deltaTime, ref Vector2 stretch, ref Vector2 shift)
    {
        // Both countdowns follow the owner's pace: at 0.5, a wind-up of one second takes two, and
        // its blinks lie twice as far apart.
        deltaTime *= owner.Pace;
        m_Time.Tick(deltaTime);
        float t = m_Time.Progress;
        switch (m_Style)
        {
            case WindupStyle.Squash:
                stretch += t * new Vector2(0.14f, -0.12f);
                shift += 0.02f * t * SharedRandom.InsideUnitDisc;
                break;

            case WindupStyle.Swell:
                stretch += Vector2.One * (0.22f * t + 0.05f * MathF.Sin(40f * Clock.Time));
                break;

            case WindupStyle.Rise:
                stretch += t * new Vector2(-0.08f, 0.16f);
                break;

            case WindupStyle.Shake:
                stretch += t * new Vector2(0.08f, -0.06f);
                shift += 0.05f * (t + 0.3f) * SharedRandom.InsideUnitDisc;
                break;
        }

        m_NextBlink.Tick(deltaTime);
        // Returning before the restart leaves the wait expired, so a hidden body blinks as soon as
        // it shows again.
        if (m_NextBlink.IsRunning || owner.IsHidden)
            return;

        // From 0.16 seconds between blinks at the start down to 0.07 at full wind-up.
        m_NextBlink.Start(0.16f - 0.09f * t);
        owner.Flash(m_Color, 0.05f);
    }
}
