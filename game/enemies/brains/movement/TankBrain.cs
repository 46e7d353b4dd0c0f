/*
 * Runs a slow enemy whose front, held as m_FaceAngle, takes away part of the damage that comes
 * from that side. Tick turns the angle after the base class has ticked, and FilterDamage compares
 * it with the direction of a hit. WantsAttack chooses between a slam and the pattern and stores
 * the choice in m_Slam, which the look, the length of the windup and ExecuteAttack then follow.
 */
using Veyldrift.Combat;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Enemies;

/// <summary>Slow to turn, and hard to hurt from the front. It slams the ground around itself, or fires its pattern from farther off.</summary>
[Brain(EnemyArchetype.Tank)]
public sealed class TankBrain : EnemyBrain
{
    private const float SecondsBetweenBlockFx = 0.35f;
    private const float BlockedKnockback = 0.2f;
    private const DamageFlags PassesGuard = DamageFlags.TrueDamage | DamageFlags.DamageOverTime | DamageFlags.Hazard;

    private static readonly Color s_SlamColor = new(1f, 0.6f, 0.45f);
    private static readonly Color s_BlockLight = new(1f, 0.9f, 0.6f);
    private static readonly Color s_BlockText = new(0.8f, 0.85f, 0.95f);

    /// <summary>The share of damage that its front takes away.</summary>
    private float m_FrontBlock;

    /// <summary>The width of the arc that it guards, in degrees.</summary>
    private float m_FrontArc;

    /// <summary>How fast it turns, in degrees a second.</summary>
    private float m_TurnRate;
    private float m_SlamRange;
    private float m_SlamRadius;
    private float m_SlamMul;
    private bool m_RangedEnabled;

    /// <summary>
    /// Written by WantsAttack and read until the attack is done, so the windup and the blow agree
    /// on the kind of attack.
    /// </summary>
    private bool m_Slam;

    /// <summary>The way its front points, in degrees.</summary>
    private float m_FaceAngle;
    private double m_NextBlockFx;

    public override bool CanFlinch => false;

    public override float AccelerationScale => 0.6f;

    protected override float DefaultWindup => 0.75f;

    protected override float DefaultRecover => 0.7f;

    protected override WindupStyle WindupStyle => m_Slam ? WindupStyle.Rise : WindupStyle.Squash;

    protected override Color WindupColor => m_Slam ? s_SlamColor : Color.White;

    public override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        Turn(deltaTime);
        // Pushes the angle to the body in each tick, so the side that is seen to face the hero is
        // the side that guards.
        E.FaceDir(Vector2.FromAngle(m_FaceAngle));
    }

    public override DamageInfo FilterDamage(DamageInfo info)
    {
        if (m_FrontBlock <= 0f || info.Has(PassesGuard) || E.IsGuardBroken)
            return info;

        // A hit travels away from its origin, so the reversed direction points to where it came
        // from. A hit without direction falls back to the position of its source.
        var from = -info.Direction.Normalized;
        if (from == Vector2.Zero && info.Source.Exists())
            from = (info.Source.Transform.Position - E.Pos).Normalized;
        // The arc is split evenly about the front: 120 degrees guard 60 to either side. A hit
        // whose origin can't be told is not blocked.
        if (from == Vector2.Zero || MathF.Abs(Maths.DeltaAngle(m_FaceAngle, from.Angle)) > m_FrontArc / 2f)
            return info;

        info.IsCrit = false;
        info.Knockback *= BlockedKnockback;
        // With the default block of 0.7, a hit of 20 comes through as 6. A block of 1 leaves
        // nothing.
        info.Amount *= 1f - m_FrontBlock;
        ShowBlock(from);
        return info;
    }

    protected override void OnBind()
    {
        // Reach grows a little slower than the body and does not shrink: a ScaleMul of 1.5 gives
        // 1.35, and anything up to about 1.1 gives 1.
        float grown = MathF.Max(1f, 0.9f * E.ScaleMul);
        m_FrontBlock = Habit("front_block", 0.7f, 0f, 1f);
        m_FrontArc = Habit("front_arc", 120f, 0f, 360f);
        m_TurnRate = Habit("turn_rate", 150f, min: 10f);
        m_SlamRange = Habit("slam_range", 1.9f, min: 0.6f) * grown;
        m_SlamRadius = Habit("slam_radius", 1.7f, min: 0.6f) * grown;
        m_SlamMul = Habit("slam_damage_mult", 1.6f);
        m_RangedEnabled = E.Pattern is not null && E.ExtraFlag("ranged", true);
        m_Slam = false;
        m_NextBlockFx = 0;
        m_FaceAngle = SharedRandom.Value < 0.5f ? 180f : 0f;
        E.FaceDir(Vector2.FromAngle(m_FaceAngle));
    }

    protected override void Position(float elapsed) => Motor.MoveToPlayer(1f);

    protected override bool WantsAttack()
    {
        m_Slam = Senses.HasLos && Senses.DistToPlayer <= m_SlamRange;
        // There is a gap between the two attacks: with a slam range of 1.9 it neither slams nor
        // shoots between 1.9 and 2.9, and so keeps walking into slam range.
        return m_Slam || (m_RangedEnabled && Senses.DistToPlayer > m_SlamRange + 1f && HasShot);
    }

    protected override float WindupDuration() => m_Slam ? WindupTime : PatternWindup(0.8f);

    protected override void OnWindupBegin(float seconds)
    {
        Motor.Stop();
        if (!m_Slam)
            return;

        // Uses the radius of the later explosion and the full windup, so the circle shows just
        // what will be hit and when.
        WarnAround(m_SlamRadius, seconds);
        E.Sfx("sfx.swing_heavy", 0.6f, 0.1f);
    }

    protected override float ExecuteAttack()
    {
        if (!m_Slam)
            return E.FirePattern();

        E.Punch(0.3f, -0.3f);
        E.Explode(E.Pos, m_SlamRadius, m_SlamMul, "fx.dust", "sfx.boss_slam", 0.25f);
        Cue.Fx("fx.smoke", E.Pos, scale: 0.8f * m_SlamRadius);
        return 0.25f;
    }

    /// <summary>Towards the hero, but not during a windup or an attack; that is the moment to get behind it.</summary>
    private void Turn(float deltaTime)
    {
        if (!Senses.Aggro)
        {
            // Without aggro the front snaps to the way it walks, with no turn rate; standing still
            // keeps the last angle.
            if (Motor.IsMoving)
                m_FaceAngle = Motor.Velocity.Angle;
            return;
        }

        var way = Senses.PlayerPos - E.Pos;
        // Right on top of the hero there is no usable direction, so the angle stays as it is.
        if (!Senses.HasPlayer || way.Length <= 0.01f || State is BrainState.Windup or BrainState.Attack)
            return;

        // At 150 degrees a second and a tick of 0.02, a step is 3 degrees. Slowing effects slow
        // the turn too, down to a fifth of the rate. DeltaAngle takes the short way round, and the
        // clamp keeps it from turning past the hero.
        float step = m_TurnRate * MathF.Max(0.2f, E.StatusSpeed) * deltaTime;
        m_FaceAngle += Maths.Clamp(Maths.DeltaAngle(m_FaceAngle, way.Angle), -step, step);
    }

    private void ShowBlock(Vector2 from)
    {
        // This holds back the show alone; FilterDamage has already reduced the hit, so rapid hits
        // are blocked without a new effect for each.
        if (Clock.PreciseTime < m_NextBlockFx)
            return;

        m_NextBlockFx = Clock.PreciseTime + SecondsBetweenBlockFx;
        var shield = E.Center + E.Radius * from;
        Cue.Fx("fx.deflect", shield, from.Angle, scale: 0.9f);
        Cue.LightFlash(shield, s_BlockLight, 1f, 1.2f, 0.08f);
        E.Sfx("sfx.hit_armor", 0.8f, 0.08f);
        E.Popup(Loc.T("ui.enemies.blocked"), s_BlockText, 0.8f);
    }
}
