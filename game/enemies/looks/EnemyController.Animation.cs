/*
 * Chooses the clip, pace, side and tint with which the enemy is drawn. TickVisuals leads: PlayClip
 * picks the clip, Turn the side, and the body transform comes last. A direction set by FaceDir
 * holds until ClearFace; otherwise the enemy looks to its hero or along its movement.
 */
using Veyldrift.Combat;

namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    /// <summary>
    /// Keeps the sprite from flipping to and fro when its target is almost straight above or below.
    /// </summary>
    private const float FacingDeadZone = 0.08f;

    /// <summary>The direction in which it looks, at length 1.</summary>
    public Vector2 Facing => m_HasFaceOverride ? m_FaceDir : m_FacingLeft ? Vector2.Left : Vector2.Right;

    public void FaceTowards(Vector2 worldPoint) => FaceDir(worldPoint - Pos);

    public void FaceDir(Vector2 dir)
    {
        // Too short a way has no useful direction, so the old one stays.
        if (dir.LengthSquared < EnemyTuning.ShortestWay)
            return;

        m_HasFaceOverride = true;
        m_FaceDir = dir.Normalized;
    }

    /// <summary>It faces its hero, or where it goes, again.</summary>
    public void ClearFace()
    {
        // Keeps the side it was forced to, so letting go does not flip it by itself.
        if (m_HasFaceOverride)
            m_FacingLeft = m_FaceDir.X < 0f;
        m_HasFaceOverride = false;
    }

    private void TickVisuals(float deltaTime, bool disabled)
    {
        if (IsHidden && m_Sink <= 0f)
            return;

        if (!AnimLocked)
            PlayClip(deltaTime);
        // A product of 2.4 plays at 2, and strong slowing still leaves 0.3.
        m_Animator.Speed = disabled ? DisabledPace() : Maths.Clamp(StatusSpeed * m_AffixAttackSpeed, 0.3f, 2f);
        if (!disabled)
            Turn();

        if (m_Retint.Tick(deltaTime))
            m_Renderer.Color = Tint;

        ApplyBodyTransform(deltaTime, disabled);
    }

    private void PlayClip(float deltaTime)
    {
        // A windup goes before a one-time clip, whose time stands still meanwhile, as it runs down
        // just in its own branch.
        if (Windup.IsOn && m_Jump <= 0f && m_Clips.Attack is { } attack)
        {
            m_Animator.Play(attack.Lift);
        }
        else if (m_OverrideTime.IsRunning)
        {
            m_OverrideTime.Tick(deltaTime);
            m_Animator.Play(m_OverrideClip);
        }
        else
        {
            m_Animator.Play(Motor.IsMoving ? m_Clips.Run : m_Clips.Idle);
        }
    }

    /// <summary>
    /// Frozen enemies stop dead; other disabled ones move at half pace.
    /// </summary>
    private float DisabledPace() => Status.Exists() && Status.HasStatus(StatusType.Freeze) ? 0f : 0.5f;

    private void Turn()
    {
        float ahead = m_HasFaceOverride ? m_FaceDir.X : Senses.Aggro && Senses.HasPlayer ? Senses.PlayerPos.X - Pos.X : Motor.Velocity.X;
        if (MathF.Abs(ahead) > FacingDeadZone)
            m_FacingLeft = ahead < 0f;
        m_Renderer.FlipX = m_FacingLeft;
    }

    /// <summary>
    /// Starts the clip from its beginning even if it is playing already; PlayClip then holds it for
    /// the given seconds.
    /// </summary>
    private void PlayOnce(Gfx.AnimClip? clip, float seconds)
    {
        if (clip is null || AnimLocked)
            return;

        m_OverrideClip = clip;
        m_OverrideTime.Start(seconds);
        m_Animator.Play(clip, restart: true);
    }
}
