namespace Veyldrift.Player;

// The body goes with a blow: it draws back, throws itself forward with its legs apart, and comes to rest. Only the picture moves.
public sealed partial class PlayerVisuals
{
    private const float StrikeSeconds = 0.2f;
    private const float HeavyStrikeSeconds = 0.26f;
    private const float HeavyRecoil = 1.5f;

    // Seen from above at a slant, a step up or down is shorter.
    private const float Slant = 0.6f;

    // In art pixels along the blow, evenly over its time.
    private static readonly float[] s_Steps = [-1f, 2f, 4f, 4f, 3f, 2f, 1f, 0f];

    private Countdown m_Strike;
    private Vector2 m_StrikeWay;

    private void BeginStrike(bool isHeavy)
    {
        m_StrikeWay = Vector2.FromAngle(WeaponPivot.Rotation);
        m_Strike.Start(isHeavy ? HeavyStrikeSeconds : StrikeSeconds);
        float level = MathF.Abs(m_StrikeWay.X);
        m_Spring += isHeavy ? new Vector2(0.16f, -0.14f) : new Vector2(0.12f * level - 0.05f, 0.1f * (1f - level) - 0.06f);
    }

    private void ThrowBody(float deltaTime)
    {
        m_Strike.Tick(deltaTime);
        int step = Math.Min((int)(m_Strike.Progress * s_Steps.Length), s_Steps.Length - 1);
        float pixels = m_Strike.IsRunning && !m_Dead ? s_Steps[step] : 0f;
        var way = pixels * m_StrikeWay * new Vector2(1f, Slant);
        Squash.LocalPosition = new Vector2(MathF.Round(way.X), MathF.Round(way.Y)) / Sprite.ArtPixelsPerUnit;
    }
}
