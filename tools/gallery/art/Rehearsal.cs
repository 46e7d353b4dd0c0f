using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>Plays clips one after the other, for ever.</summary>
internal sealed class Rehearsal : Component
{
    private const float MinLoopSeconds = 1.2f;
    private const float FinalRestSeconds = 0.4f;

    private static readonly string[] s_ClipsOfASet = [".idle", ".run", ".attack", ".cast", ".hit", ".death"];

    private SpriteAnimator m_Animator = null!;
    private AnimClip[] m_Clips = [];
    private int m_Next;
    private float m_SecondsLeft;

    /// <summary>The clips that a figure has, in the order of its life.</summary>
    public static AnimClip[] ClipsOf(string set) => [.. s_ClipsOfASet.Select(suffix => Art.Anim(set + suffix)).OfType<AnimClip>()];

    /// <summary>Sorts the clips of a figure; -1 for all others.</summary>
    public static int PlaceInLife(AnimClip clip) => Array.FindIndex(s_ClipsOfASet, clip.Key.EndsWith);

    /// <param name="lead">Seconds that have already been played, so that a crowd is out of step.</param>
    public static void Start(SpriteRenderer actor, AnimClip[] clips, float lead = 0f)
    {
        var rehearsal = actor.SceneObject.Add<Rehearsal>();
        (rehearsal.m_Animator, rehearsal.m_Clips, rehearsal.m_SecondsLeft) = (actor.SceneObject.Add<SpriteAnimator>(), clips, -lead);
        rehearsal.OnTick(0f);
    }

    protected override void OnTick(float deltaTime)
    {
        for (m_SecondsLeft -= deltaTime; m_SecondsLeft <= 0f;)
        {
            var clip = m_Clips[m_Next];
            m_Next = (m_Next + 1) % m_Clips.Length;
            m_Animator.Play(clip, restart: !clip.Loop);
            m_SecondsLeft += clip.Loop
                ? clip.Duration * MathF.Ceiling(MinLoopSeconds / clip.Duration)
                : clip.Duration + (m_Next == 0 ? FinalRestSeconds : 0f);
        }
    }
}
