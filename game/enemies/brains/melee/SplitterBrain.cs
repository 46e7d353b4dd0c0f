/*
 * Replaces the steady run of a melee enemy with separate hops, unless its definition turns them
 * off. Position and IdleThink decide on the ground when and where to hop, StartHop gives the
 * velocity, and Tick follows the flight until Land ends it and starts the wait for the next one.
 * While m_Hopping is set, neither of them steers and no windup begins, so the velocity of the
 * take-off carries the body. Landings are counted, and some of them fire the pattern after a
 * warning that starts on the ground. OnDeathSpawns handles the splitting separately.
 */
using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Hops after the hero, may burst into shots as it lands, and breaks into smaller ones when it is killed.</summary>
[Brain(EnemyArchetype.Splitter)]
public sealed class SplitterBrain : MeleeBrain
{
    private const float HopHeight = 0.32f;
    private const float WanderSpeed = 0.45f;

    private bool m_Hop;
    private float m_HopInterval;
    private float m_HopTime;
    private float m_HopSpeedMul;

    /// <summary>Every so many landings fire the pattern; 0 means none.</summary>
    private int m_PatternEvery;

    private int m_SplitCount;
    private int m_SplitDepth;
    private float m_SplitScale;
    private float m_SplitHealth;
    private bool m_SplitLoot;
    private EnemyDef m_ChildDef = null!;

    private Countdown m_Flight;
    private bool m_Hopping;
    private Countdown m_HopTimer;
    private Countdown m_WanderTimer;
    private int m_Hops;
    private bool m_Crouching;

    public override bool ResistsKnockbackWhileOverride => false;

    protected override float DefaultWindup => 0.4f;

    protected override float DefaultRecover => 0.35f;

    protected override float DefaultFlank => 1.2f;

    protected override bool DefaultLunge => false;

    /// <summary>
    /// Asks about the next landing, hence the 1. With m_PatternEvery at 3 it is true while m_Hops
    /// is 2 or 5, so the third and sixth landings burst. Wandering hops count too.
    /// </summary>
    private bool BurstsOnLanding => m_PatternEvery > 0 && E.Pattern is not null && (m_Hops + 1) % m_PatternEvery == 0;

    public override void IdleThink(float elapsed)
    {
        if (!m_Hop || State is not (BrainState.Idle or BrainState.Engage))
        {
            base.IdleThink(elapsed);
            return;
        }

        // It may come here from Engage, and a hop at leisure belongs to Idle.
        State = BrainState.Idle;
        if (m_Hopping)
            return;

        Motor.Stop();
        m_WanderTimer.Tick(elapsed);
        if (m_WanderTimer.IsRunning || !E.ExtraFlag("wander", true))
            return;

        // Restarted before the way is checked, so a spot that is too near or blocked costs it this
        // turn and it waits again.
        m_WanderTimer.Start(SharedRandom.Range(1.2f, 2.4f));
        var way = Senses.Home + 2f * SharedRandom.InsideUnitDisc - E.Pos;
        if (way.Length >= 0.2f && !Motor.IsBlocked(way, 1f))
            StartHop(way.Normalized, WanderSpeed);
    }

    public override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        if (!m_Hopping)
            return;

        m_Flight.Tick(deltaTime);
        // Half a sine wave: zero at both ends of the flight and highest in the middle. Small
        // bodies count as at least 0.6, so the peak is never below 0.192.
        E.SetJump(HopHeight * MathF.Max(0.6f, E.VisualScale) * MathF.Sin(MathF.PI * m_Flight.Progress));
        if (m_Flight.IsOver || Motor.IsBlocked(Motor.Velocity, 0.12f))
            Land(allowBurst: true);
    }

    public override void Interrupt()
    {
        // The inherited Interrupt acts only during a windup or an attack, but a hop or a crouch
        // happens outside both. They are ended here first, and without a burst.
        if (m_Hopping)
            Land(allowBurst: false);
        EndCrouch();
        base.Interrupt();
    }

    public override void OnDespawn()
    {
        m_Hopping = false;
        E.SetJump(0f);
    }

    public override void OnDeathSpawns(DeathCause cause)
    {
        var self = E.Variant;
        // This Generation counts splits and is not the one that EnemyLife compares. With the usual
        // depth of 1, generation 0 splits and its children, at 1, do not.
        if (cause != DeathCause.Killed || m_SplitCount == 0 || self.Generation >= m_SplitDepth)
            return;

        // Shares add up only within one kind: a parent at ScaleMul 0.7 with a share of 0.7 passes
        // on 0.49. Another kind starts at its own full size and health.
        bool sameKind = m_ChildDef == E.Def;
        float scale = sameKind ? m_SplitScale * self.ScaleMul : 1f;
        float health = sameKind ? m_SplitHealth * self.HealthMul : 1f;
        E.SpawnSplits(m_ChildDef, m_SplitCount, scale, health, self.Generation + 1, m_SplitLoot);
        E.Sfx("sfx.poison", 0.6f, 0.1f);
    }

    protected override void OnBind()
    {
        base.OnBind();
        m_Hop = E.ExtraFlag("hop", true);
        m_HopInterval = Habit("hop_interval", 0.85f, min: 0.2f);
        m_HopTime = Habit("hop_time", 0.32f, 0.1f, 1.2f);
        m_HopSpeedMul = Habit("hop_speed_mult", 2.4f, min: 0.5f);
        m_PatternEvery = HabitCount("hop_pattern_every", 0, min: 0);
        m_SplitCount = HabitCount("split_count", 2, 0, 6);
        m_SplitDepth = HabitCount("split_depth", 1, min: 0);
        m_SplitScale = Habit("split_scale", 0.7f, 0.3f, 1f);
        m_SplitHealth = Habit("split_health", 0.45f, 0.05f, 1f);
        m_SplitLoot = E.ExtraFlag("split_loot", false);
        m_ChildDef = ContentDB.Enemies.Get(E.Def.SummonId) ?? E.Def;
        // The landings fire the pattern instead of the ranged attack. This must follow the
        // inherited OnBind, which sets RangedEnabled.
        if (m_Hop && m_PatternEvery > 0)
            RangedEnabled = false;

        m_Hopping = m_Crouching = false;
        m_Flight.Stop();
        m_Hops = 0;
        // A random first wait keeps a group from hopping in step. The interval is at least 0.2, so
        // the range is never reversed.
        m_HopTimer.Start(SharedRandom.Range(0.15f, m_HopInterval));
        m_WanderTimer.Start(SharedRandom.Range(0.5f, 1.5f));
    }

    protected override void Position(float elapsed)
    {
        if (!m_Hop)
        {
            base.Position(elapsed);
            return;
        }

        if (m_Hopping)
            return;

        Motor.Stop();
        m_HopTimer.Tick(elapsed);
        if (BurstsOnLanding && !m_Crouching && m_HopTimer.Left <= WindupTime)
        {
            m_Crouching = true;
            // The warning covers the rest of the wait and the flight as well, since the shots come
            // at landing: 0.38 left and a hop of 0.32 make 0.7 seconds. State stays Engage
            // meanwhile.
            E.Windup.Begin(MathF.Max(0.15f, m_HopTimer.Left + m_HopTime), E.BulletColor, WindupStyle.Squash, sound: true);
        }

        if (m_HopTimer.IsOver)
            StartHop(DirectionOfHop(), 1f);
    }

    /// <summary>
    /// Think calls Position first, so a hop that starts in the same decision already rules out an
    /// attack.
    /// </summary>
    protected override bool WantsAttack() => !m_Hopping && base.WantsAttack();

    /// <summary>From far off it does not hop straight at the hero.</summary>
    private Vector2 DirectionOfHop()
    {
        // Grows with distance up to a limit: none within 2.5, 1 at a distance of 4, and 1.5 from 6
        // onwards.
        float scatter = Senses.DistToPlayer > 2.5f ? MathF.Min(1.5f, 0.25f * Senses.DistToPlayer) : 0f;
        return Motor.LeapToHero(scatter * SharedRandom.InsideUnitDisc, Motor.MoveSpeed * m_HopSpeedMul * m_HopTime);
    }

    private void StartHop(Vector2 direction, float speedMul)
    {
        m_Hopping = true;
        m_Flight.Start(m_HopTime);
        Motor.SetVelocity(Motor.MoveSpeed * m_HopSpeedMul * speedMul * direction);
        E.FaceDir(direction);
        E.Punch(-0.16f, 0.3f);
    }

    private void Land(bool allowBurst)
    {
        // Has to be read before m_Hops goes up, or it would ask about the landing after this one.
        bool bursts = allowBurst && BurstsOnLanding;
        m_Hopping = false;
        m_Hops++;
        m_HopTimer.Start(m_HopInterval * SharedRandom.Range(0.85f, 1.15f));
        EndCrouch();

        Motor.ClearVelocity();
        E.ClearFace();
        E.SetJump(0f);
        E.Punch(0.26f, -0.22f);
        Cue.Fx("fx.dust", E.Pos, scale: MathF.Max(0.5f, 0.7f * E.VisualScale), tint: E.Tint);
        // The burst stays outside the attack cycle: State does not change and no recovery follows,
        // so the hop timer alone spaces the landings.
        if (bursts && Senses.Aggro && SeesPlayer && E.CanShoot)
        {
            E.FirePattern();
            E.ShowBlow();
        }
    }

    private void EndCrouch()
    {
        if (m_Crouching)
            E.Windup.End();
        m_Crouching = false;
    }
}
