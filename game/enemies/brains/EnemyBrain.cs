using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>
/// Decides where its body goes, and when and how it attacks. Every kind runs the same cycle: it engages, winds up, attacks and recovers.
/// Each enemy gets one of its own, although its body has been another's.
/// </summary>
public abstract partial class EnemyBrain
{
    private const float ShortestWindup = 0.15f;
    private const float LongestWindup = 3f;
    private const float InterruptionSeconds = 0.3f;

    /// <summary>In harder acts some attacks follow each other after this many seconds.</summary>
    private const float FollowUpSeconds = 0.3f;

    /// <summary>What is left of the current windup, attack or recovery.</summary>
    private Countdown m_Timer;

    public BrainState State { get; set; }

    public virtual bool CanBeAggroed => true;

    /// <summary>Its touch hurts nobody.</summary>
    public virtual bool SuppressContact => false;

    public virtual bool IsTargetable => true;

    /// <summary>Neither stun nor freeze stops it, and its guard cannot break.</summary>
    public virtual bool IgnoresDisable => false;

    public virtual bool CanFlinch => true;

    public virtual bool LootOnDetonate => false;

    public virtual bool ResistsKnockbackWhileOverride => true;

    public virtual float AccelerationScale => 1f;

    /// <summary>The body that it drives.</summary>
    protected EnemyController E { get; private set; } = null!;

    protected EnemyMotor Motor => E.Motor;

    protected EnemySenses Senses => E.Senses;

    protected float WindupTime { get; private set; }

    protected float RecoverTime { get; private set; }

    protected abstract float DefaultWindup { get; }

    protected virtual float DefaultRecover => 0.45f;

    protected virtual WindupStyle WindupStyle => WindupStyle.Squash;

    protected virtual Color WindupColor => Color.White;

    protected bool SeesPlayer => Senses.HasLos || !Senses.RequiresLos;

    protected bool IsInRange => Senses.DistToPlayer <= E.Def.AttackRange;

    protected bool HasShot => IsInRange && SeesPlayer && E.CanShoot;

    /// <summary>Whether its own pattern can play, and not just the single bullet that stands in for one.</summary>
    protected bool CanPlayPattern => E.Pattern is not null && GameServices.Get<IPatternService>() is not null;

    public void Bind(EnemyController body)
    {
        E = body;
        State = BrainState.Idle;
        m_Timer.Stop();
        WindupTime = Habit("windup", DefaultWindup, ShortestWindup, LongestWindup);
        RecoverTime = Habit("recover", DefaultRecover);
        Motor.SetWeave(0f, 0f);
        ResetMoves();
        TakeTemper(HasTemper ? RollTemper() : Temper.Steady);
        OnBind();
    }

    /// <summary>A decision while it hunts a hero.</summary>
    public virtual void Think(float elapsed)
    {
        m_StrafeTimer.Tick(elapsed);
        if (State is BrainState.Idle or BrainState.Engage)
        {
            if (TemperThink(elapsed))
                return;
            State = BrainState.Engage;
        }

        switch (State)
        {
            case BrainState.Engage:
                Position(elapsed);
                if (State == BrainState.Engage && E.AttackReady && WantsAttack())
                    BeginWindup();
                break;

            case BrainState.Recover:
                RecoverMove(elapsed);
                break;

            case BrainState.Special:
                ThinkSpecial(elapsed);
                break;
        }
    }

    /// <summary>Every frame in which the body is not stunned or frozen. A slowed body winds up and recovers more slowly.</summary>
    public virtual void Tick(float deltaTime)
    {
        switch (State)
        {
            case BrainState.Windup:
                m_Timer.Tick(E.AttackSpeedMul * deltaTime);
                WhileWindup(deltaTime);
                if (State == BrainState.Windup && m_Timer.IsOver)
                    Attack();
                break;

            case BrainState.Attack:
                m_Timer.Tick(deltaTime);
                WhileAttacking(deltaTime);
                if (State == BrainState.Attack && m_Timer.IsOver)
                    FinishAttack();
                break;

            case BrainState.Recover:
                m_Timer.Tick(E.AttackSpeedMul * deltaTime);
                if (m_Timer.IsOver)
                    EndRecover();
                break;

            case BrainState.Special:
                TickSpecial(deltaTime);
                break;
        }
    }

    /// <summary>Breaks off a windup or an attack.</summary>
    public virtual void Interrupt()
    {
        if (State is not (BrainState.Windup or BrainState.Attack))
            return;

        E.BreakOff();
        E.StopPatterns();
        E.EndStrike();
        Motor.ClearVelocity();
        E.ClearFace();
        OnInterrupted();
        E.StartCooldown(0.5f);
        State = BrainState.Recover;
        m_Timer.Start(InterruptionSeconds);
    }

    public virtual void OnDeaggro()
    {
        Interrupt();
        E.BreakOff();
        State = BrainState.Idle;
    }

    /// <summary>Rewrites a hit before the body takes it.</summary>
    public virtual DamageInfo FilterDamage(DamageInfo info) => info;

    public virtual void OnDamaged(DamageInfo info, DamageResult result) { }

    public virtual void OnStrikeLanded() { }

    /// <summary>What it leaves behind as enemies, while it still counts as living.</summary>
    public virtual void OnDeathSpawns(DeathCause cause) { }

    public virtual void OnDeath(DeathCause cause) { }

    public virtual void OnDespawn() { }

    protected virtual void OnBind() { }

    /// <summary>Steers the body while it waits for its chance to attack.</summary>
    protected abstract void Position(float elapsed);

    /// <summary>Whether it attacks now; a brain with several attacks chooses one here.</summary>
    protected abstract bool WantsAttack();

    protected virtual float WindupDuration() => WindupTime;

    protected virtual void OnWindupBegin(float seconds) { }

    protected virtual void WhileWindup(float deltaTime) { }

    /// <summary>Returns how many seconds the attack takes.</summary>
    protected abstract float ExecuteAttack();

    protected virtual void WhileAttacking(float deltaTime) { }

    protected virtual void OnAttackEnd() { }

    protected virtual void OnInterrupted() { }

    protected virtual float RecoverDuration() => RecoverTime;

    protected virtual void RecoverMove(float elapsed) => Motor.Stop();

    protected virtual void EndRecover() => State = BrainState.Engage;

    protected virtual void ThinkSpecial(float elapsed) { }

    protected virtual void TickSpecial(float deltaTime) { }

    protected void BeginWindup()
    {
        float seconds = MathF.Max(0.05f, WindupDuration());
        State = BrainState.Windup;
        m_Timer.Start(seconds);
        E.Windup.Begin(seconds, WindupColor, WindupStyle, sound: true);
        OnWindupBegin(seconds);
    }

    /// <summary>An attack ends in this frame.</summary>
    protected void CutShort() => m_Timer.Stop();

    /// <summary>Marks the floor around it for a blow that comes in so many seconds of its own time. Whoever pushes it, pushes the mark.</summary>
    protected void WarnAround(float radius, float seconds) =>
        Cue.TelegraphCircle(E.Pos, radius, seconds, EnemyTuning.TelegraphRed, E, follows: true);

    /// <inheritdoc cref="WarnAround"/>
    protected void WarnLine(Vector2 from, Vector2 direction, float length, float width, float seconds) =>
        Cue.TelegraphLine(from, direction, length, width, seconds, EnemyTuning.TelegraphRed, E, follows: true);

    /// <summary>Marks a place where somebody will appear.</summary>
    protected void WarnAt(Vector2 center, float radius, float seconds, Color color) =>
        Cue.TelegraphCircle(center, radius, seconds, color, E);

    /// <summary>How long a light lasts that goes with a windup of this length.</summary>
    protected float LightSeconds(float windup) => windup / MathF.Max(0.1f, E.AttackSpeedMul);

    /// <summary>A pattern is never fired before its own warning time is over.</summary>
    protected float PatternWindup(float share = 1f) => MathF.Max(share * WindupTime, E.PatternTelegraph);

    /// <summary>From the body's feet to a point, at length 1; the way it faces, if it stands there.</summary>
    protected Vector2 DirectionTo(Vector2 point) => CombatUtil.SafeDir(point - E.Pos, E.Facing);

    /// <summary>A number that the enemy's definition can change.</summary>
    protected float Habit(string key, float usual, float min = 0f, float max = float.MaxValue) => Maths.Clamp(E.Extra(key, usual), min, max);

    /// <inheritdoc cref="Habit(string, float, float, float)"/>
    protected int HabitCount(string key, int usual, int min, int max = int.MaxValue) =>
        Maths.Clamp(Maths.RoundToInt(E.Extra(key, usual)), min, max);

    private void Attack()
    {
        E.Windup.End();
        E.ShowBlow();
        State = BrainState.Attack;
        m_Timer.Start(ExecuteAttack());
        if (State == BrainState.Attack && m_Timer.IsOver)
            FinishAttack();
    }

    private void FinishAttack()
    {
        OnAttackEnd();
        Motor.ClearVelocity();
        E.EndStrike();
        E.StartCooldown(1f);
        if (E.Aggression > 0f && SharedRandom.Value < 1.1f * E.Aggression)
            E.SetCooldown(FollowUpSeconds);
        State = BrainState.Recover;
        m_Timer.Start((1f - 0.5f * E.Aggression) * RecoverDuration());
    }
}
