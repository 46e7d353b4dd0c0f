/*
 * Runs an enemy that locks a direction, shows it as a line and then rushes along it at a fixed
 * speed. OnWindupBegin sets m_Dir, and the warning, the velocity and the test for obstacles all
 * use that same value. Crash ends a blocked rush early and sets m_Crashed, which OnAttackEnd and
 * RecoverDuration read to add the stun. While the stun lasts, FilterDamage raises the damage it
 * takes.
 */
using Veyldrift.Combat;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Enemies;

/// <summary>Draws a line and charges along it. A wall stuns it, and then it can be hurt the more.</summary>
[Brain(EnemyArchetype.Charger)]
public sealed class ChargerBrain : EnemyBrain
{
    private const float LeadSeconds = 0.2f;
    private const float StalkSpeed = 0.45f;
    private const float DizzyVulnerability = 1.25f;
    private static readonly Color s_GhostColor = new(1f, 0.55f, 0.4f, 0.45f);
    private static readonly Color s_DizzyColor = new(1f, 0.9f, 0.5f);

    private float m_ChargeRange;
    private float m_ChargeSpeed;
    private float m_ChargeDistance;
    private float m_ChargeStun;
    private float m_ChargeKnockback;
    private float m_DamageMul;

    /// <summary>
    /// Fixed at the start of the windup and not aimed again, so the hero can step off the line that
    /// was shown.
    /// </summary>
    private Vector2 m_Dir;
    private Interval m_NextGhost = new(0.04f);
    private Interval m_NextDust = new(0.2f);
    private Interval m_NextWobble = new(0.3f);
    private bool m_Crashed;
    private Countdown m_Dizzy;

    public override bool CanFlinch => State != BrainState.Attack;

    public override float AccelerationScale => 0.8f;

    protected override float DefaultWindup => 0.7f;

    protected override float DefaultRecover => 0.55f;

    protected override WindupStyle WindupStyle => WindupStyle.Shake;

    protected override Color WindupColor => new(1f, 0.55f, 0.45f);

    /// <summary>
    /// Probes a short way ahead that grows with the body: a radius of 0.4 looks 0.25 ahead.
    /// </summary>
    private bool IsBlocked => Motor.IsBlocked(m_Dir, 0.25f * E.Radius + 0.15f);

    /// <summary>
    /// Needs both the Recover state and a running timer, so leaving Recover early ends the extra
    /// damage as well.
    /// </summary>
    private bool IsDizzy => State == BrainState.Recover && m_Dizzy.IsRunning;

    public override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        if (!IsDizzy)
            return;

        m_Dizzy.Tick(deltaTime);
        if (m_NextWobble.TickEvenly(deltaTime))
            E.Punch(0.08f, -0.06f);
    }

    public override DamageInfo FilterDamage(DamageInfo info)
    {
        // Damage over time is left as it is; a direct hit of 10 becomes 12.5.
        if (IsDizzy && !info.Has(DamageFlags.DamageOverTime))
            info.Amount *= DizzyVulnerability;
        return info;
    }

    public override void OnStrikeLanded() => E.ShowBlow();

    protected override void OnBind()
    {
        m_ChargeRange = Habit("charge_range", 7f, min: 1.5f);
        m_ChargeSpeed = Habit("charge_speed", 13f, min: 2f);
        m_ChargeDistance = Habit("charge_distance", 8f, min: 1f);
        m_ChargeStun = Habit("charge_stun", 1.1f);
        m_ChargeKnockback = Habit("charge_knockback", 8f);
        m_DamageMul = Habit("charge_damage_mult", 1.5f);
        m_Crashed = false;
        m_Dizzy.Stop();
    }

    /// <summary>
    /// With the default range of 7 it slows to a stalk from 6.3 inwards if it sees the hero;
    /// otherwise it comes at full speed.
    /// </summary>
    protected override void Position(float elapsed) =>
        Motor.MoveToPlayer(Senses.HasLos && Senses.DistToPlayer <= 0.9f * m_ChargeRange ? StalkSpeed : 1f);

    protected override bool WantsAttack() => Senses.HasLos && Senses.DistToPlayer <= m_ChargeRange;

    protected override void OnWindupBegin(float seconds)
    {
        Motor.Stop();
        // Aims where the hero will be in 0.2 seconds: one running at speed 5 is led by 1 unit.
        m_Dir = DirectionTo(Senses.PlayerPos + LeadSeconds * Senses.PlayerVel);
        E.FaceDir(m_Dir);

        // The line stops at a wall, so it shows the path that can really be run, but it is drawn
        // at least 1 long to stay readable.
        float length = EnemySenses.WallDistance(E.Pos, m_Dir, m_ChargeDistance + 0.5f);
        WarnLine(E.Pos, m_Dir, MathF.Max(1f, length), MathF.Max(0.35f, 2.2f * E.Radius), seconds);
        Cue.Fx("fx.dust", E.Pos - 0.3f * m_Dir, scale: 0.8f);
        m_NextDust.DueIn(0.15f);
    }

    /// <summary>It paws the ground.</summary>
    protected override void WhileWindup(float deltaTime)
    {
        if (m_NextDust.Tick(deltaTime))
            Cue.Fx("fx.dust", E.Pos - 0.35f * m_Dir, scale: 0.6f);
    }

    protected override float ExecuteAttack()
    {
        // Must be cleared before the check below, because Crash may set it again in this same call
        // and the return value depends on it.
        m_Crashed = false;
        Motor.SetVelocity(m_ChargeSpeed * m_Dir);
        E.BeginStrike(m_DamageMul, m_ChargeKnockback);
        E.Punch(-0.18f, 0.22f);
        E.Sfx("sfx.swing_heavy", 0.8f, 0.08f);
        m_NextGhost.DueIn(0f);

        // One that already stands at the edge of a pit must not take even the first step.
        if (IsBlocked)
            Crash();
        // A crash on the spot leaves no attack time. Otherwise the time is distance over speed: 8
        // / 13 is about 0.62 seconds.
        return m_Crashed ? 0f : m_ChargeDistance / m_ChargeSpeed;
    }

    protected override void WhileAttacking(float deltaTime)
    {
        if (m_NextGhost.Tick(deltaTime))
            E.Ghost(s_GhostColor, 0.25f);
        if (IsBlocked)
            Crash();
    }

    protected override void OnAttackEnd()
    {
        E.ClearFace();
        m_Dizzy.Start(m_Crashed ? m_ChargeStun : 0f);
        // The remainder places the wobbles so that the last falls at the end of the stun: 1.1 %
        // 0.3 is 0.2, which gives 0.2, 0.5, 0.8 and 1.1.
        m_NextWobble.DueIn(m_ChargeStun % m_NextWobble.Period);
    }

    /// <summary>
    /// The stun is added to the normal recovery, so a RecoverTime of 0.55 becomes 1.65 after a
    /// crash, with the dizziness in its first 1.1 seconds.
    /// </summary>
    protected override float RecoverDuration() => RecoverTime + (m_Crashed ? m_ChargeStun : 0f);

    private void Crash()
    {
        m_Crashed = true;
        CutShort();
        Motor.Halt();
        E.Punch(0.3f, -0.25f);
        E.Flash(Color.White, 0.1f);
        E.Sfx("sfx.hit_armor", 1f, 0.05f);
        E.ShakeNear(E.Pos, 0.3f);

        var front = E.Radius * m_Dir;
        Cue.Fx("fx.dust", E.Pos + front, scale: 1.4f);
        Cue.Fx("fx.hit", E.Center + front, scale: 1.2f);
        // With next to no stun there is no dizziness to announce.
        if (m_ChargeStun > 0.05f)
            E.Popup(Loc.T("ui.enemies.dazed"), s_DizzyColor, 0.9f);
    }
}
