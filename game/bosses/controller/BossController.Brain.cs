/*
 * Moves the boss through its fight from Think, which acts on State and on one countdown, m_Timer.
 * The cycle goes from Idle through StartNextAttack to the Perform routine, then through
 * EnterRecovery and EnterIdle back to Idle, with Stunned as a detour. Stun and QueueAttack may
 * come at any moment: while an attack runs they only leave a note in m_PendingStun or
 * m_QueuedAttack, which a later step reads. InterruptAttack is the way out of a running attack,
 * and relies on ResetTransient to put body, figure and beams back in order.
 */
using Veyldrift.Data;

namespace Veyldrift.Bosses;

// Which attack comes when: it stands idle, attacks and recovers, over and over.
internal sealed partial class BossController
{
    private const float QueuedAttackSeconds = 0.15f;
    private const float NothingToDoSeconds = 0.8f;
    private const float AfterStunSeconds = 0.4f;
    private const float AfterDeathSeconds = 1.5f;
    private const float AfterReviveSeconds = 2f;
    private const float LongestAttackSeconds = 15f;
    private const int MostEmptyChoices = 2;

    // Even a boss that no attack fits right now does not stand there for ever.
    private static readonly BossAttackDef s_FallbackAttack = BossRows.Attack(
        BossAttackKind.Pattern, weight: 0f, damage: 1f, telegraph: 0.4f);

    private static readonly Color s_StunColor = new(1f, 0.92f, 0.5f);

    /// <summary>What is left of the current state.</summary>
    private Countdown m_Timer;

    /// <summary>
    /// Null once Perform has finished or InterruptAttack has stopped it.
    /// </summary>
    private Routine? m_AttackRoutine;
    private BossAttackDef? m_LastAttack;
    private BossAttackDef? m_QueuedAttack;
    private double m_AttackStartedAt;
    /// <summary>
    /// Zero means that no stun is waiting; EnterRecovery uses the value up.
    /// </summary>
    private float m_PendingStun;
    private int m_EmptyChoices;
    private bool m_PlayerDown;

    // An attack that gets itself interrupted, as when its hit kills the hero, runs on to its next wait.
    private bool m_WasInterrupted;

    /// <summary>How fast its own time runs: slower while chilled, and not at all while frozen or stunned.</summary>
    public float ActionSpeed =>
        Status.OrNone() is not { } status ? 1f : status.IsDisabled ? 0f : Maths.Clamp(status.SpeedMultiplier, 0.25f, 1.5f);

    /// <summary>Attacks that ran to their end.</summary>
    public int AttacksPerformed { get; private set; }

    /// <summary>This attack comes next, and soon.</summary>
    public void QueueAttack(BossAttackDef? attack)
    {
        if (attack is null)
            return;

        // An idle boss has its wait cut to 0.15 seconds at most. In other states the attack waits
        // until the boss is idle again.
        m_QueuedAttack = attack;
        if (State == BossState.Idle)
            WaitAtMost(QueuedAttackSeconds);
    }

    /// <summary>The current phase's first attack of the kind.</summary>
    public BossAttackDef? FindAttack(BossAttackKind kind) => CurrentPhase.Attacks.FirstOrDefault(attack => attack.Kind == kind);

    /// <summary>An attack that is under way ends first.</summary>
    public void Stun(float seconds)
    {
        // During the intro, a phase transition or death a stun is dropped, not stored, since
        // EnterStun would overwrite that state.
        if (seconds <= 0f || State is BossState.Intro or BossState.Transition or BossState.Dead)
            return;

        if (State == BossState.Attacking)
            RequestStunAfterAttack(seconds);
        else
            EnterStun(State == BossState.Stunned ? MathF.Max(m_Timer.Left, seconds) : seconds);
    }

    /// <summary>Of several requests the longest counts.</summary>
    public void RequestStunAfterAttack(float seconds) => m_PendingStun = MathF.Max(m_PendingStun, seconds);

    private void Think(float deltaTime)
    {
        // While the hero is down nothing below runs, so the countdown does not tick and no attack
        // begins.
        if (!PlayerAlive)
        {
            if (!m_PlayerDown)
                LosePlayer();
            Motor.Stand();
            return;
        }

        if (m_PlayerDown)
            m_Timer.Extend(AfterDeathSeconds);
        m_PlayerDown = false;

        // Intro, Transition and Dead have no case here: the boss's thinking leaves them alone, and
        // other code has to end them.
        switch (State)
        {
            // ActionSpeed is zero while the boss is disabled, otherwise 0.25 to 1.5, or 1 without
            // a status. The guard keeps a frozen boss from roaming, and from attacking on a
            // countdown that is already over.
            case BossState.Idle when ActionSpeed > 0f:
                Motor.Roam(deltaTime);
                m_Timer.Tick(ActionSpeed * deltaTime);
                if (m_Timer.IsOver)
                    StartNextAttack();
                break;

            case BossState.Idle:
                Motor.Stand();
                break;

            case BossState.Attacking:
                WatchAttack();
                break;

            case BossState.Recovering:
                Motor.Regroup();
                // At an ActionSpeed of zero this adds nothing, so a frozen boss stays in recovery.
                m_Timer.Tick(ActionSpeed * deltaTime);
                if (m_Timer.IsOver)
                    EnterIdle();
                break;

            case BossState.Stunned:
                Motor.SetDesiredVelocity(Vector2.Zero);
                m_Timer.Tick(deltaTime);
                if (m_Timer.IsOver)
                {
                    // EnterIdle has to come first, as it starts the countdown that the next line
                    // shortens.
                    EnterIdle();
                    WaitAtMost(AfterStunSeconds);
                }

                break;
        }
    }

    /// <summary>Nobody is left to fight.</summary>
    private void LosePlayer()
    {
        m_PlayerDown = true;
        // Goes before the check of the state, because it turns Attacking into Idle by itself.
        InterruptAttack();
        if (State is BossState.Recovering or BossState.Stunned)
            State = BossState.Idle;
        Motor.SetDesiredVelocity(Vector2.Zero);
    }

    /// <summary>
    /// Shortens and never lengthens: 3 seconds left become 0.4 after a stun, while 0.2 seconds left
    /// stay.
    /// </summary>
    private void WaitAtMost(float seconds)
    {
        if (m_Timer.Left > seconds)
            m_Timer.Start(seconds);
    }

    private void WatchAttack()
    {
        if (Clock.PreciseTime - m_AttackStartedAt <= LongestAttackSeconds)
            return;

        Log.Warning($"[Bosses] {Def.Id}: attack watchdog fired, recovering.");
        // Leaves the boss in Idle; EnterRecovery then sets Recovering, or Stunned if a stun is
        // pending.
        InterruptAttack();
        EnterRecovery(0.5f);
    }

    private void StartNextAttack()
    {
        var queued = m_QueuedAttack;
        m_QueuedAttack = null;
        // The choice has three steps: the queued attack, a draw without the last attack, then a
        // draw that allows it. A boss with one usable attack thus repeats it instead of waiting.
        var attack = queued is not null && BossAttacks.Get(queued.Kind).CanUse(this, queued)
            ? queued
            : PickAttack(allowRepeat: false) ?? PickAttack(allowRepeat: true);
        if (attack is null)
        {
            // The counter goes back to zero with every attack that starts, so only empty choices
            // in a row add up to the fallback.
            if (++m_EmptyChoices <= MostEmptyChoices)
            {
                m_Timer.Start(NothingToDoSeconds);
                return;
            }

            attack = s_FallbackAttack;
        }

        m_EmptyChoices = 0;
        m_LastAttack = attack;
        State = BossState.Attacking;
        Motor.SetDesiredVelocity(Vector2.Zero);
        m_AttackStartedAt = Clock.PreciseTime;
        StartRoutine(Perform(attack), out m_AttackRoutine);
    }

    /// <summary>
    /// Both passes must apply the same filter, or the roll would be measured against a sum that
    /// does not match.
    /// </summary>
    private BossAttackDef? PickAttack(bool allowRepeat)
    {
        BossAttackDef? last = null;
        int usable = 0;
        float weights = 0f;
        foreach (var attack in CurrentPhase.Attacks)
        {
            if (!IsUsable(attack, allowRepeat))
                continue;

            usable++;
            weights += WeightOf(attack);
            last = attack;
        }

        // None or one usable attack needs no roll, so no random number is drawn from Rng.
        if (usable < 2)
            return last;

        float left = weights * Rng.Value();
        // For weights 2, 1 and 1 a roll of 0.6 starts at 2.4; it goes to 0.4, then to -0.6, and
        // the second attack is taken. A roll of zero takes the first usable one.
        foreach (var attack in CurrentPhase.Attacks)
        {
            if (IsUsable(attack, allowRepeat) && (left -= WeightOf(attack)) <= 0f)
                return attack;
        }

        return last;
    }

    /// <summary>
    /// Weights below 0.0001 are raised to it, so that each attack in the draw keeps a share.
    /// </summary>
    private static float WeightOf(BossAttackDef attack) => MathF.Max(0.0001f, attack.Weight);

    /// <summary>
    /// The cheap checks come first; flair and CanUse are asked only about attacks that pass them.
    /// </summary>
    private bool IsUsable(BossAttackDef attack, bool allowRepeat) =>
        (attack.Weight > 0f || CurrentPhase.Attacks.Count == 1)
        && (allowRepeat || !ReferenceEquals(attack, m_LastAttack))
        && !Flair.BlocksAttack(attack)
        && BossAttacks.Get(attack.Kind).CanUse(this, attack);

    private IEnumerator<Wait> Perform(BossAttackDef attack)
    {
        BossSvc.Guard.Try((Flair, attack), static it => it.Flair.OnAttackStarted(it.attack), "flair.attack");
        // Waits for the whole attack. What follows runs only if the attack reaches its end, so an
        // interrupted one is not counted and does not report to the flair as finished.
        yield return Engine.Wait.For(BossAttacks.Get(attack.Kind).Execute(this, attack));

        // Cleared first, so that an interruption from the steps below does not stop a routine that
        // is already at its end.
        m_AttackRoutine = null;
        ResetTransient();
        AttacksPerformed++;
        BossSvc.Guard.Try((Flair, attack), static it => it.Flair.OnAttackFinished(it.attack), "flair.attacked");
        if (State == BossState.Attacking)
            EnterRecovery(attack.Recovery);
    }

    /// <summary>Cuts a running attack short. What it has sent out goes on, except for its bullet patterns.</summary>
    private void InterruptAttack()
    {
        m_AttackRoutine?.Stop();
        m_AttackRoutine = null;
        m_WasInterrupted = true;
        StopPatterns();
        ResetTransient();
        if (State == BossState.Attacking)
            State = BossState.Idle;
    }

    /// <summary>
    /// With an interval of 2 seconds and aggression 0.5, the normal wait lies between 1 and 2.4
    /// seconds.
    /// </summary>
    private void EnterIdle()
    {
        State = BossState.Idle;
        if (m_QueuedAttack is not null)
            m_Timer.Start(QueuedAttackSeconds);
        else if (m_Fury && Rng.Chance(FuryChance))
            m_Timer.Start(FuryAttackSeconds);
        else
            m_Timer.Start(AttackInterval() * SharedRandom.Range(1f - Aggression, 1f + 0.4f * Aggression));
    }

    /// <summary>
    /// In phase 1, without rage or aggression and with a flair of 1, an interval of 2 becomes 1.86.
    /// The clamp lets the flair change it by a factor of 0.3 to 3 at most.
    /// </summary>
    private float AttackInterval()
    {
        float pace = MathF.Max(0.6f, 1f - 0.07f * Phase) * (IsEnraged ? 0.7f : 1f) * Maths.Clamp(Flair.IntervalMultiplier, 0.3f, 3f);
        return MathF.Max(0.25f, CurrentPhase.AttackInterval * pace * (1f - 0.7f * Aggression));
    }

    /// <summary>
    /// Aggression and rage shorten the pause: a recovery of 1 second with aggression 0.5 and rage
    /// becomes 0.75 * 0.75, about 0.56 seconds. It never falls below 0.1.
    /// </summary>
    private void EnterRecovery(float recovery)
    {
        if (m_PendingStun > 0f)
        {
            EnterStun(m_PendingStun);
            m_PendingStun = 0f;
            return;
        }

        State = BossState.Recovering;
        m_Timer.Start(MathF.Max(0.1f, recovery * (1f - 0.5f * Aggression) * (IsEnraged ? 0.75f : 1f)));
        Motor.Stand();
    }

    /// <summary>
    /// Restarts the countdown with the time given, so a caller that wants to keep a longer stun has
    /// to compare first, as Stun does.
    /// </summary>
    private void EnterStun(float seconds)
    {
        State = BossState.Stunned;
        m_Timer.Start(seconds);
        Motor.SetDesiredVelocity(Vector2.Zero);
        Figure.SetAnim(BossAnim.Hit);
        Popup("ui.bosses.stunned", s_StunColor, 1.1f);
        Cue.Fx("fx.sparkle", Center + new Vector2(0f, CenterHeight), follow: Transform);
    }
}
