namespace Veyldrift.Enemies;

/// <summary>Comes in from its own side, warns and lunges. From farther off it fires its pattern, if it has one.</summary>
public abstract class MeleeBrain : EnemyBrain
{
    private const float LeadSeconds = 0.12f;

    /// <summary>The share of the windup during which the lunge still follows the hero.</summary>
    private const float TrackedShare = 0.6f;

    /// <summary>How far to the side it may swing out, as a share of the way to the hero.</summary>
    private const float WidestFlank = 0.8f;

    /// <summary>How far beyond its lunge the hero has to be for a shot.</summary>
    private const float ShotMargin = 0.5f;

    private const float GhostSeconds = 0.22f;
    private static readonly Color s_GhostColor = new(1f, 0.9f, 0.8f, 0.45f);

    private bool m_LungeEnabled;
    private float m_LungeRange;
    private float m_LungeSpeed;
    private float m_LungeTime;
    private float m_LungeKnockback;
    private float m_LungeDamageMul;
    private Vector2 m_FlankOffset;

    private bool m_RangedAttack;
    private Vector2 m_LungeDir;
    private Countdown m_TrackTime;
    private Interval m_NextGhost = new(0.05f);

    /// <summary>It may fire its pattern from farther off.</summary>
    protected bool RangedEnabled { get; set; }

    protected virtual float DefaultLungeRange => 1.8f;

    protected virtual float DefaultLungeSpeed => 9f;

    protected virtual float DefaultLungeTime => 0.2f;

    protected virtual float DefaultLungeKnockback => 5f;

    protected virtual float DefaultFlank => 0.8f;

    protected virtual float DefaultZigzag => 0f;

    protected virtual bool DefaultLunge => true;

    /// <summary>A little ahead of a hero that runs.</summary>
    private Vector2 LungeTarget => Senses.PlayerPos + LeadSeconds * Senses.PlayerVel;

    public override void OnStrikeLanded()
    {
        if (State == BrainState.Attack)
            Motor.SetVelocity(Motor.Velocity / 4f);
    }

    protected override void OnBind()
    {
        m_LungeEnabled = E.ExtraFlag("lunge", DefaultLunge);
        m_LungeRange = Habit("lunge_range", DefaultLungeRange, min: 0.5f) * MathF.Max(1f, 0.85f * E.ScaleMul);
        m_LungeSpeed = Habit("lunge_speed", DefaultLungeSpeed, min: 1f);
        m_LungeTime = Habit("lunge_time", DefaultLungeTime, 0.05f, 1f);
        m_LungeKnockback = Habit("lunge_knockback", DefaultLungeKnockback);
        m_LungeDamageMul = Habit("lunge_damage_mult", 1f);
        RangedEnabled = E.Pattern is not null && E.ExtraFlag("ranged", true);
        m_RangedAttack = false;
        m_TrackTime.Stop();

        float zigzag = Habit("zigzag", DefaultZigzag) * (1f + 2f * E.Aggression);
        Motor.SetWeave(zigzag, zigzag > 0f ? SharedRandom.Range(5f, 8f) : 0f);
        m_FlankOffset = FlankRadius(Habit("flank", DefaultFlank) * (1f + E.Aggression)) * SharedRandom.InsideUnitDisc.Normalized;
    }

    protected override void Position(float elapsed)
    {
        float outside = Senses.DistToPlayer - (Temper == Temper.Flanker ? 1.6f : 2.4f);
        if (outside <= 0f)
        {
            Motor.MoveToPlayer(1f);
            return;
        }

        // However wide it swings out, its way must lead inwards, or it would stay there for good.
        var offset = Maths.Clamp01(0.4f + outside / 3f) * m_FlankOffset;
        Motor.MoveToPlayer(1f, offset.Limited(WidestFlank * Senses.DistToPlayer));
    }

    protected override bool WantsAttack()
    {
        bool lunges = m_LungeEnabled && Senses.HasLos && Senses.DistToPlayer <= m_LungeRange;
        m_RangedAttack = !lunges && RangedEnabled && Senses.DistToPlayer > m_LungeRange + ShotMargin && HasShot;
        return lunges || m_RangedAttack;
    }

    protected override float WindupDuration() => m_RangedAttack ? PatternWindup() : WindupTime;

    protected override void OnWindupBegin(float seconds)
    {
        Motor.Stop();
        if (m_RangedAttack)
            return;

        m_TrackTime.Start(TrackedShare * seconds);
        AimLunge();
    }

    protected override void WhileWindup(float deltaTime)
    {
        m_TrackTime.Tick(deltaTime);
        if (!m_RangedAttack && Senses.HasPlayer && m_TrackTime.IsRunning)
            AimLunge();
    }

    protected override float ExecuteAttack()
    {
        if (m_RangedAttack)
            return E.FirePattern();

        Motor.SetVelocity(m_LungeSpeed * m_LungeDir);
        E.BeginStrike(m_LungeDamageMul, m_LungeKnockback);
        E.Punch(-0.12f, 0.2f);
        E.Sfx("sfx.swing", 0.6f, 0.08f);
        m_NextGhost.DueIn(0f);
        return m_LungeTime;
    }

    protected override void WhileAttacking(float deltaTime)
    {
        if (m_RangedAttack)
            return;

        if (m_NextGhost.Tick(deltaTime))
            E.Ghost(s_GhostColor, GhostSeconds);
        if (Motor.IsBlocked(m_LungeDir, 0.25f))
            CutShort();
    }

    protected override void OnAttackEnd() => E.ClearFace();

    private float FlankRadius(float usual) => Temper switch
    {
        Temper.Bold    => usual / 2f,
        Temper.Flanker => MathF.Max(1.6f, 2.2f * usual),
        _              => usual,
    };

    private void AimLunge()
    {
        m_LungeDir = DirectionTo(LungeTarget);
        E.FaceDir(m_LungeDir);
    }
}
