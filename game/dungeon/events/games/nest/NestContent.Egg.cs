/*
 * Animates the egg from its idle rocking to the burst. Until the touch sets m_Used, Tick only
 * calls Rock; afterwards it adds up m_HatchSeconds, from which Hop works out the whole pose anew
 * each frame. Hop also sets off a crack per landing, and when the time is up Tick calls Burst.
 * Burst switches the nest off, which stops Tick at its first check, so the egg hatches only once.
 */
namespace Veyldrift.Dungeon;

// The egg rocks now and then. Once touched, it hops three times, each time higher, cracks at every landing, and bursts.
internal sealed partial class NestContent
{
    private const float RockSeconds = 0.7f;
    private const float RockDegrees = 7f;
    private const float ShiverDegrees = 4f;
    /// <summary>
    /// The last hop lands at 0.9 + 0.42 = 1.32 seconds. The burst has to come later than that, or
    /// the third crack would be lost.
    /// </summary>
    private const float BurstsAfterSeconds = 1.36f;

    /// <summary>As shares of a hop's airtime.</summary>
    private const float CrouchShare = 0.35f;
    /// <summary>
    /// The first hop lands at 0.28 and may crack for 0.25 * 0.28 = 0.07 seconds after that.
    /// </summary>
    private const float LandingShare = 0.25f;

    // Seconds after the touch, seconds in the air, and units of height.
    private static readonly (float Start, float Airtime, float Height)[] s_Hops =
        [(0f, 0.28f, 0.22f), (0.42f, 0.33f, 0.38f), (0.9f, 0.42f, 0.7f)];

    private static readonly Color s_Shell = new(1f, 0.86f, 0.72f);

    private SpriteRenderer? m_Egg;
    /// <summary>
    /// The resting pose that Build records. Hop sets position and scale from it instead of adding
    /// to the current ones, so nothing drifts.
    /// </summary>
    private Vector2 m_EggSpot;
    private Vector2 m_EggScale;
    private Countdown m_Stillness = new(2f);
    private Countdown m_Rocking;
    private float m_HatchSeconds;
    /// <summary>
    /// Number of the last cracked hop plus one. It keeps a landing, which lasts several frames,
    /// from cracking the shell again.
    /// </summary>
    private int m_Cracks;

    public override void Tick(float deltaTime)
    {
        if (!m_Nest.Active)
            return;

        if (!m_Used)
        {
            Rock(deltaTime);
            return;
        }

        m_HatchSeconds += deltaTime;
        Hop();
        if (m_HatchSeconds >= BurstsAfterSeconds)
            Burst();
    }

    private void Rock(float deltaTime)
    {
        if (m_Stillness.Tick(deltaTime))
        {
            // The shortest pause, 2.2 seconds, is longer than a rocking of 0.7, so one always ends
            // before the next begins.
            m_Stillness.Start(Rng.Range(2.2f, 3.6f));
            m_Rocking.Start(RockSeconds);
        }

        m_Rocking.Tick(deltaTime);
        // Runs from 1 down to 0. It damps the swing, and the sine starts at 0, so the egg leaves
        // and regains its upright pose without a jerk.
        float rest = m_Rocking.Left / RockSeconds;
        if (m_Egg.Exists())
            m_Egg.Transform.LocalRotation = rest * MathF.Sin(18f * (1f - rest)) * RockDegrees;
    }

    private void Hop()
    {
        var (stretch, lift) = (Vector2.One, 0f);
        for (int hop = 0; hop < s_Hops.Length; hop++)
        {
            // Progress through this hop: below 0 it crouches, from 0 to 1 it flies, above 1 it
            // lands. The first hop starts at the touch and thus has no crouch.
            var (start, airtime, height) = s_Hops[hop];
            float flight = (m_HatchSeconds - start) / airtime;
            if (flight is < -CrouchShare or > 1f + LandingShare)
                continue;

            if (flight < 0f)
            {
                // Grows from 0 to 1 as take-off nears, squashing the egg to 1.18 of its width and
                // 0.8 of its height.
                float crouch = flight / CrouchShare + 1f;
                stretch = new Vector2(1f + 0.18f * crouch, 1f - 0.2f * crouch);
            }
            else if (flight <= 1f)
            {
                // A parabola that is 0 at both ends and reaches the full height halfway: 4 * 0.7 *
                // 0.5 * 0.5 = 0.7 for the last hop.
                lift = 4f * height * flight * (1f - flight);
                stretch = new Vector2(0.9f, 1.12f);
            }
            else
            {
                float impact = 1f - (flight - 1f) / LandingShare;
                stretch = new Vector2(1f + 0.2f * impact, 1f - 0.18f * impact);
                if (hop >= m_Cracks)
                    Crack(hop);
            }
        }

        // Checked only after the loop, so that cracks still sound and throw shards when there is
        // no picture to move.
        if (!m_Egg.Exists())
            return;

        m_Egg.Transform.LocalPosition = m_EggSpot + new Vector2(0f, lift);
        m_Egg.Transform.LocalScale = m_EggScale * stretch;

        float unrest = Maths.Clamp01(m_HatchSeconds / BurstsAfterSeconds);
        m_Egg.Transform.LocalRotation = MathF.Sin(30f * m_HatchSeconds) * ShiverDegrees * unrest;
    }

    private void Crack(int hop)
    {
        m_Cracks = hop + 1;
        var at = StationFeet + new Vector2(0f, 0.9f);
        var aside = new Vector2(Rng.Range(-0.35f, 0.35f), Rng.Range(-0.2f, 0.3f));
        Cue.Fx("fx.sparkle", at + aside, scale: 0.22f + 0.05f * hop, tint: s_Shell);
        Cue.Sfx("sfx.hit_armor", at, volume: 0.25f + 0.1f * hop);
        // Two, three and four shards at forces 0.6, 0.8 and 1, building up to the nine at 1.2 in
        // Burst.
        FlingShards(at, hop + 2, 0.6f + 0.2f * hop);
        Cue.Shake(0.04f + 0.03f * hop);
    }

    private void FlingShards(Vector2 from, int count, float force)
    {
        // Shards hang on the room and not on the nest, which Burst switches off while they are
        // still flying.
        for (int i = 0; i < count; i++)
            EggShard.Fling(Room.SceneObject, from, force, Rng);
    }
}
