/*
 * Steers an enemy that holds its preferred distance to the hero and fires its pattern. The
 * movement runs through KeepDistance: at full speed from Position, at 0.45 while the state is
 * Attack and at 0.6 in recovery, with a stop for the windup. A subclass that turns
 * DefaultMoveWhileFiring off stops in recovery instead.
 */
using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Keeps its distance and fires its pattern, strafing as it does.</summary>
[Brain(EnemyArchetype.Shooter)]
public class ShooterBrain : EnemyBrain
{
    private const float FiringSpeed = 0.45f;
    private const float RecoverSpeed = 0.6f;

    private float m_Preferred;
    private float m_Band;
    private bool m_Strafe;

    protected override float DefaultWindup => 0.35f;

    protected override float DefaultRecover => 0.35f;

    protected virtual float DefaultPreferred => 5f;

    protected virtual bool DefaultMoveWhileFiring => true;

    public override void Think(float elapsed)
    {
        // The base goes first, so the state tested below is the one it has just chosen, and
        // strafing starts in the same frame as the attack.
        base.Think(elapsed);
        if (State == BrainState.Attack && DefaultMoveWhileFiring)
            KeepDistance(FiringSpeed);
    }

    protected override void OnBind()
    {
        m_Preferred = MathF.Max(1f, E.PreferredDistance(DefaultPreferred));
        m_Band = Habit("distance_band", 1f, min: 0.25f);
        m_Strafe = E.ExtraFlag("strafe", true);
    }

    protected override void Position(float elapsed) => KeepDistance(1f);

    protected override bool WantsAttack() => HasShot;

    protected override float WindupDuration() => PatternWindup();

    protected override void OnWindupBegin(float seconds) => Motor.Stop();

    protected override float ExecuteAttack() => E.FirePattern();

    protected override void RecoverMove(float elapsed)
    {
        if (DefaultMoveWhileFiring)
            KeepDistance(RecoverSpeed);
        else
            Motor.Stop();
    }

    private void KeepDistance(float speedFactor) => Kite(m_Preferred, m_Band, m_Strafe, speedFactor);
}
