/*
 * Fixes its aim when the windup begins, shows it as a line and fires along it later, wherever the
 * hero has gone by then. OnWindupBegin stores the aim that ExecuteAttack and FireBolt use, so it
 * has to run before them. The face turned to the aim is released when the attack ends or is
 * interrupted.
 */
using Veyldrift.CombatSystems;
using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Shows where it aims, for long, and then fires exactly there.</summary>
[Brain(EnemyArchetype.Sniper)]
public sealed class SniperBrain : ShooterBrain
{
    private static readonly Color s_BoltColor = new(1f, 0.45f, 0.4f);
    private static readonly Color s_RecoilColor = new(1f, 0.4f, 0.35f, 0.5f);

    private float m_BulletSpeed;
    private float m_LaserWidth;

    /// <summary>From its middle to the point that it shoots at.</summary>
    private Vector2 m_Aim;
    private Vector2 m_AimDir;

    protected override float DefaultWindup => 0.8f;

    protected override float DefaultRecover => 0.6f;

    protected override float DefaultPreferred => 8f;

    protected override bool DefaultMoveWhileFiring => false;

    protected override Color WindupColor => new(1f, 0.55f, 0.5f);

    protected override void OnBind()
    {
        base.OnBind();
        m_BulletSpeed = Habit("bullet_speed", 16f, min: 4f);
        m_LaserWidth = Habit("laser_width", 0.12f, min: 0.03f);
    }

    protected override void OnWindupBegin(float seconds)
    {
        Motor.Stop();

        m_Aim = E.AimAtPlayer() - E.Center;
        m_AimDir = CombatUtil.SafeDir(m_Aim, E.Facing);
        E.FaceDir(m_AimDir);
        // The line ends at a wall or at its greatest length: an attack range of 8 gives 12, while
        // a range of 1 gives 6 rather than 5.
        float length = EnemySenses.WallDistance(E.Center, m_AimDir, MathF.Max(6f, E.Def.AttackRange + 4f));
        WarnLine(E.Center, m_AimDir, length, m_LaserWidth, seconds);
    }

    protected override float ExecuteAttack()
    {
        // Whoever has pushed it has pushed its line, too.
        E.LockAim(E.Center + m_Aim);
        float seconds = CanPlayPattern ? E.FirePattern(lockAim: true) : FireBolt();
        E.Punch(-0.15f, 0.12f);
        E.Ghost(s_RecoilColor, 0.2f);
        return seconds;
    }

    protected override void OnAttackEnd() => E.ClearFace();

    protected override void OnInterrupted() => E.ClearFace();

    private float FireBolt()
    {
        // Without a shot there is neither sound nor attack time, as the returned 0 shows.
        if (!E.Fire(E.Shot(m_AimDir, m_BulletSpeed) with { SpriteKey = "proj.bolt", Color = s_BoltColor }))
            return 0f;

        E.Sfx("sfx.crossbow", 0.9f, 0.05f);
        return 0.15f;
    }
}
