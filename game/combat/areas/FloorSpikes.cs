/*
 * Steps a spike plate through four timed phases and shows the matching animation frame. On decides
 * whether an object counts as a plate and fits the rest phase to the wanted interval. The owner
 * then passes each time step to Tick, which returns true once per cycle, at the strike, while
 * AreUp stays true for the whole raised phase.
 */
using Veyldrift.Gfx;

namespace Veyldrift.CombatSystems;

/// <summary>The rhythm of a spike plate: it rests, shows its tips as a warning, strikes up and sinks back.</summary>
internal sealed class FloorSpikes(AnimClip clip, SpriteAnimator animator, float restSeconds)
{
    private const string ClipKey = "prop.floor_spikes";
    private const float ShortestRestSeconds = 0.6f;
    private const float WarnSeconds = 0.4f;
    private const float UpSeconds = 0.6f;
    private const float RetractSeconds = 0.25f;
    private const float RisePerFrameSeconds = 0.04f;
    private const float FlickersPerSecond = 16f;

    private readonly int m_Last = clip.Frames.Length - 1;
    private Phase m_Phase;

    // Neighbouring plates are out of step.
    private float m_Time = SharedRandom.Range(0f, 0.5f);

    /// <summary>
    /// The order matters: Tick moves on by adding one and wraps round only after Retract.
    /// </summary>
    private enum Phase { Down, Warn, Up, Retract }

    public bool AreUp => m_Phase == Phase.Up;

    /// <summary>None unless the object is a spike plate.</summary>
    /// <param name="interval">Seconds from one strike to the next.</param>
    public static FloorSpikes? On(SceneObject plate, float interval)
    {
        if (plate.GetInChildren<SpriteAnimator>().OrNone() is not { } animator)
            return null;

        var clip = animator.CurrentKey == ClipKey ? animator.Current
            : plate.Name.Contains("spike", StringComparison.OrdinalIgnoreCase) ? Art.Anim(ClipKey) : null;
        // The other three phases take 1.25 seconds: an interval of 3 leaves 1.75 of rest, while an
        // interval of 1 is held at 0.6, which makes a cycle of 1.85.
        float rest = MathF.Max(ShortestRestSeconds, interval - WarnSeconds - UpSeconds - RetractSeconds);
        return clip?.Frames.Length > 1 ? new FloorSpikes(clip, animator, rest) : null;
    }

    /// <summary>True in the tick in which the spikes strike.</summary>
    public bool Tick(float deltaTime)
    {
        m_Time += deltaTime;
        bool isOver = m_Time >= Length(m_Phase);
        if (isOver)
        {
            m_Phase = m_Phase == Phase.Retract ? Phase.Down : m_Phase + 1;
            // Overshoot is dropped, so a long tick moves on by one phase at most and can't skip
            // the strike.
            m_Time = 0f;
        }
        animator.SetStatic(clip.Frames[Frame()]);

        bool strikes = isOver && AreUp;
        if (strikes)
        {
            CombatAudio.Play("sfx.hit_armor", animator.Transform.Position, volume: 0.45f, minInterval: 0.08f);
            CombatFx.Sparks(
                animator.Transform.Position + new Vector2(0f, 0.2f), new Color(0.85f, 0.85f, 0.9f),
                count: 3, speed: 1.5f, duration: 0.2f, coneDeg: 70f, coneAngle: 90f);
        }
        return strikes;
    }

    private float Length(Phase phase) => phase switch
    {
        Phase.Down => restSeconds,
        Phase.Warn => WarnSeconds,
        Phase.Up   => UpSeconds,
        _          => RetractSeconds,
    };

    /// <summary>
    /// Relies on Tick keeping the time below the phase's length, so that the retracting index stays
    /// within the clip. With a last index of 4, Up begins at 1 and shows 3 after 0.1 seconds;
    /// Retract begins at 4 and shows 2 halfway.
    /// </summary>
    private int Frame() => m_Phase switch
    {
        Phase.Down => 0,
        Phase.Warn => m_Last > 1 ? 1 : (int)(m_Time * FlickersPerSecond) % 2,
        Phase.Up   => Math.Min(m_Last, (int)(m_Time / RisePerFrameSeconds) + 1),
        _          => Maths.RoundToInt(m_Last * (1f - m_Time / RetractSeconds)),
    };
}
