/*
 * Chases the hero until the fuse range is reached, then uses the inherited windup as a burning
 * fuse and the attack as the explosion. Once engaged, Think goes straight from Position to
 * BeginWindup, and while the fuse burns Interrupt and OnDeaggro do nothing. ExecuteAttack ends its
 * life; OnDeath leaves the delayed, smaller blast if it was killed earlier. Both set m_Detonated,
 * so one life gives one blast at most.
 */
using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Runs at the hero, lights its fuse and blows itself up. Killed before that, it leaves a smaller blast behind.</summary>
[Brain(EnemyArchetype.Bomber)]
public sealed class BomberBrain : EnemyBrain
{
    private const float RushRange = 4.5f;
    private const float DeathRadiusShare = 0.85f;
    private const float DeathDamageShare = 0.6f;

    private float m_FuseRange;
    private float m_BlastRadius;
    private float m_BlastMul;
    private bool m_ExplodeOnDeath;
    private float m_DeathDelay;
    private bool m_LootOnDetonate;
    private float m_RushMul;

    private bool m_Detonated;
    private Interval m_NextSpark = new(0.12f);

    public override bool CanFlinch => State != BrainState.Windup;

    public override bool LootOnDetonate => m_LootOnDetonate;

    public override float AccelerationScale => 1.3f;

    protected override float DefaultWindup => 0.75f;

    protected override float DefaultRecover => 0.3f;

    protected override WindupStyle WindupStyle => WindupStyle.Swell;

    protected override Color WindupColor => new(1f, 0.35f, 0.2f);

    public override void Think(float elapsed)
    {
        // From Idle the inherited Think still runs, and it is what brings the brain into Engage.
        if (State != BrainState.Engage)
        {
            base.Think(elapsed);
            return;
        }

        // Neither its temper nor its cooldown holds it back.
        Position(elapsed);
        if (WantsAttack())
            BeginWindup();
    }

    public override void Interrupt()
    {
        // The inherited version would switch to Recover and put the fuse out. Stun and freeze
        // still hold the countdown up, because Tick does not run during them.
        if (State != BrainState.Windup)
            base.Interrupt();
    }

    /// <summary>A lit fuse burns down, whatever happens.</summary>
    public override void OnDeaggro()
    {
        if (State != BrainState.Windup)
            base.OnDeaggro();
    }

    public override void OnDeath(DeathCause cause)
    {
        if (cause != DeathCause.Killed || m_Detonated || !m_ExplodeOnDeath)
            return;

        m_Detonated = true;
        // With the usual numbers this blast has a radius of 1.615 instead of 1.9 and a damage
        // factor of 1.2 instead of 2.
        E.DelayedBlast(
            E.Pos, DeathRadiusShare * m_BlastRadius, m_DeathDelay, DeathDamageShare * m_BlastMul, EnemyTuning.TelegraphRed,
            "fx.explosion_small");
        E.Sfx("sfx.telegraph", 0.8f, 0.05f);
    }

    protected override void OnBind()
    {
        m_FuseRange = Habit("fuse_range", 1.6f, min: 0.5f);
        // A large body widens the blast, but a small one does not shrink it: ScaleMul 1.5 gives
        // 2.85, and 0.7 still gives 1.9. The fuse range does not scale.
        m_BlastRadius = Habit("blast_radius", 1.9f, min: 0.5f) * MathF.Max(1f, E.ScaleMul);
        m_BlastMul = Habit("blast_damage_mult", 2f);
        m_ExplodeOnDeath = E.ExtraFlag("explode_on_death", true);
        m_DeathDelay = Habit("death_blast_delay", 0.5f, 0.15f, 2f);
        m_LootOnDetonate = E.ExtraFlag("loot_on_detonate", false);
        m_RushMul = Habit("rush_mult", 1.35f, min: 0.5f);
        m_Detonated = false;
    }

    protected override void Position(float elapsed) => Motor.MoveToPlayer(Senses.DistToPlayer < RushRange ? m_RushMul : 1f);

    protected override bool WantsAttack() => Senses.HasLos && Senses.DistToPlayer <= m_FuseRange;

    protected override void OnWindupBegin(float seconds)
    {
        Motor.Stop();
        // The mark gets the same seconds as the windup timer, so it shows how long the hero has to
        // leave the circle.
        WarnAround(m_BlastRadius, seconds);
        E.Sfx("sfx.fire", 0.7f, 0.1f);
        m_NextSpark.DueIn(0f);
    }

    protected override void WhileWindup(float deltaTime)
    {
        if (m_NextSpark.Tick(deltaTime))
            Cue.Fx("fx.sparkle", E.Center + new Vector2(0f, 0.45f * E.BodyHeight), scale: 0.6f, tint: EnemyTuning.Ember);
    }

    protected override float ExecuteAttack()
    {
        // Set before SelfDestruct, so that a death which follows from it finds the flag and adds
        // no second blast.
        m_Detonated = true;
        // Attack checks State after this method returns. Because it is no longer Attack, the 0
        // seconds do not lead into FinishAttack, and no cooldown or recovery starts on a body that
        // has just blown itself up.
        State = BrainState.Special;
        E.Explode(E.Pos, m_BlastRadius, m_BlastMul, "fx.explosion", "sfx.explosion", 0.4f);
        E.SelfDestruct();
        return 0f;
    }
}
