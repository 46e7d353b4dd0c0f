/*
 * Bends and blinks the body while a blow is prepared. BeginWindupFx stores colour and style and
 * starts the countdown; AddWindup advances it, adds the style's bend to the stretch and shift it
 * is given, and flashes the body at shrinking intervals. The end of the countdown does not clear
 * m_WindsUp, EndWindupFx does.
 */
namespace Veyldrift.Enemies;

// The warning that a blow is coming: the body bends and blinks, faster and faster.
public sealed partial class EnemyController
{
    private bool m_WindsUp;
    private Countdown m_Windup;
    private Countdown m_NextBlink;
    private Color m_WindupColor;
    private WindupStyle m_WindupStyle;

    public void BeginWindupFx(float seconds, Color flashColor, WindupStyle style, bool sound)
    {
        m_WindsUp = true;
        m_WindupColor = flashColor;
        m_WindupStyle = style;
        m_Windup.Start(MathF.Max(0.05f, seconds));
        // With no wait left over from an earlier wind-up, the first blink comes at once.
        m_NextBlink.Stop();
        if (sound)
            Sfx("sfx.telegraph", volume: 0.6f, minInterval: 0.08f);
    }

    public void EndWindupFx() => m_WindsUp = false;

    private void AddWindup(float deltaTime, ref Vector2 stretch, ref Vector2 shift)
    {
        m_Windup.Tick(deltaTime);
        float t = m_Windup.Progress;
        switch (m_WindupStyle)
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
                // The added 0.3 makes it tremble from the first frame: the reach grows from 0.015
                // to 0.065.
                shift += 0.05f * (t + 0.3f) * SharedRandom.InsideUnitDisc;
                break;
        }

        m_NextBlink.Tick(deltaTime);
        if (m_NextBlink.IsRunning || IsHidden)
            return;

        m_NextBlink.Start(0.16f - 0.09f * t);
        Flash(m_WindupColor, 0.05f);
    }
}
