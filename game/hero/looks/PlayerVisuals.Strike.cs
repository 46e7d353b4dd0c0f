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
    private static readonly float[] s_Steps = [-1f, 1f, 3f, 3f, 2f, 2f, 1f, 0f];

    // In pixels at the head, towards where the body throws itself.
    private static readonly int[] s_StrikeLean = [-1, 1, 2, 3, 3, 2, 1, 0];

    private const int DashLean = 3;
    private const int LegRows = 3;
    private const float NeckShare = 0.32f;

    private readonly PropertyBlock m_LeanValues = new();
    private Countdown m_Strike;
    private Vector2 m_StrikeWay;
    private int m_Lean;
    private int m_NeckRow;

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
        float pixels = m_Strike.IsRunning && !m_Dead ? s_Steps[StepOf(m_Strike, s_Steps.Length)] : 0f;
        var way = pixels * m_StrikeWay * new Vector2(1f, Slant);
        Squash.LocalPosition = new Vector2(MathF.Round(way.X), MathF.Round(way.Y)) / Sprite.ArtPixelsPerUnit;

        // Its pose begins anew in every frame. The hand itself, from which the hero aims, stays where it is.
        WeaponRenderer.Transform.Position += Squash.LocalPosition;
    }

    /// <summary>The head goes first, then the chest; the feet stay. Whole pixels, and so with all that is painted on.</summary>
    private void LeanBody(in VisualFrame frame)
    {
        float lean = 0f;
        if (frame.Dashing)
            lean = DashLean * frame.Velocity.Normalized.X;
        else if (m_Strike.IsRunning)
            lean = s_StrikeLean[StepOf(m_Strike, s_StrikeLean.Length)] * m_StrikeWay.X;
        int pixels = m_Dead ? 0 : Maths.RoundToInt(FacingLeft ? -lean : lean);
        if (pixels == m_Lean)
            return;

        m_Lean = pixels;
        BodyRenderer.ReadBlock(m_LeanValues);
        m_LeanValues.Set(SpriteProperties.Lean, new Vector4(MathF.Round(pixels / 2f), pixels, LegRows, m_NeckRow));
        BodyRenderer.WriteBlock(m_LeanValues);
    }

    /// <summary>Counted from the feet, as it is for the lean.</summary>
    private static int NeckRowOf(string spriteSet, Sprite standing)
    {
        float height = standing.Rect.Height;
        return (int)(BodyLayout.Find(spriteSet)?.CapeTop is { } shoulders ? height - shoulders : MathF.Round(NeckShare * height));
    }

    private static int StepOf(in Countdown time, int steps) => Math.Min((int)(time.Progress * steps), steps - 1);
}
