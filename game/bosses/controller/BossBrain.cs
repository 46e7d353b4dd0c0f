/*
 * Runs the boss's fight as a state machine over boss.State, with one countdown, m_Timer, shared by
 * the states that wait. Think drives it: Idle counts down to StartNextAttack, the Perform routine
 * carries out the attack and ends in EnterRecovery, and Recovering or Stunned lead back through
 * EnterIdle. What arrives during an attack is only stored: a stun waits for EnterRecovery, a
 * queued attack for StartNextAttack. Interrupt leaves this path early, and LateTick has to run
 * after it to clear up a second time.
 */
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Decides which attack comes when: the boss stands idle, attacks and recovers, over and over.</summary>
internal sealed class BossBrain(BossController boss)
{
    private const float QueuedAttackSeconds = 0.15f;
    private const float NothingToDoSeconds = 0.8f;
    private const float AfterStunSeconds = 0.4f;
    private const float AfterDeathSeconds = 1.5f;
    private const float AfterReviveSeconds = 2f;
    private const float LongestAttackSeconds = 15f;
    private const float FuryChance = 0.3f;
    private const float FuryAttackSeconds = 0.2f;
    /// <summary>
    /// Two waits of 0.8 seconds are granted while nothing fits; the third empty choice in a row
    /// takes the fallback attack.
    /// </summary>
    private const int MostEmptyChoices = 2;

    // Even a boss that no attack fits right now does not stand there for ever.
    private static readonly BossAttackDef s_FallbackAttack = BossRows.Attack(
        BossAttackKind.Pattern, weight: 0f, damage: 1f, telegraph: 0.4f);

    private static readonly Color s_StunColor = new(1f, 0.92f, 0.5f);

    /// <summary>What is left of the current state.</summary>
    private Countdown m_Timer;

    private Routine? m_AttackRoutine;
    /// <summary>
    /// Compared by reference, so two rows with the same values still count as different attacks.
    /// </summary>
    private BossAttackDef? m_LastAttack;
    private BossAttackDef? m_QueuedAttack;
    private double m_AttackStartedAt;
    private float m_PendingStun;
    private int m_EmptyChoices;
    /// <summary>
    /// Makes LosePlayer run once per loss, and tells Think that the hero has just come back.
    /// </summary>
    private bool m_PlayerDown;

    // An attack that gets itself interrupted, as when its hit kills the hero, runs on to its next wait.
    private bool m_WasInterrupted;

    /// <summary>Attacks that ran to their end.</summary>
    public int AttacksPerformed { get; private set; }

    /// <summary>Attacks that were cut short.</summary>
    public int BrokenOff { get; private set; }

    /// <summary>This attack comes next, and soon.</summary>
    public void QueueAttack(BossAttackDef? attack)
    {
        if (attack is null)
            return;

        // A later call replaces an attack that is still waiting. Outside Idle only the field is
        // set, and EnterIdle shortens the wait when it sees it.
        m_QueuedAttack = attack;
        if (boss.State == BossState.Idle)
            WaitAtMost(QueuedAttackSeconds);
    }

    /// <summary>The current phase's first attack of the kind.</summary>
    public BossAttackDef? FindAttack(BossAttackKind kind) => boss.CurrentPhase.Attacks.FirstOrDefault(attack => attack.Kind == kind);

    /// <summary>An attack that is under way ends first.</summary>
    public void Stun(float seconds)
    {
        if (seconds <= 0f || boss.State is BossState.Intro or BossState.Transition or BossState.Dead)
            return;

        // A running attack is left alone, and EnterRecovery picks the stun up. A boss already
        // stunned keeps the longer time: with 2 seconds left, a new stun of 1 second leaves 2.
        if (boss.State == BossState.Attacking)
            RequestStunAfterAttack(seconds);
        else
            EnterStun(boss.State == BossState.Stunned ? MathF.Max(m_Timer.Left, seconds) : seconds);
    }

    /// <summary>Of several requests the longest counts.</summary>
    public void RequestStunAfterAttack(float seconds) => m_PendingStun = MathF.Max(m_PendingStun, seconds);

    /// <summary>It stands there, and attacks after that time.</summary>
    public void Rest(float seconds)
    {
        // Sets the exact time and so goes round the random interval of EnterIdle.
        boss.State = BossState.Idle;
        m_Timer.Start(seconds);
    }

    /// <summary>A new phase begins with a clear head.</summary>
    public void Forget()
    {
        m_PendingStun = 0f;
        // Without a last attack, the no-repeat rule excludes nothing in the first choice of the
        // new phase.
        m_QueuedAttack = m_LastAttack = null;
    }

    public void Think(float deltaTime)
    {
        if (!boss.PlayerAlive)
        {
            if (!m_PlayerDown)
                LosePlayer();
            boss.Motor.Stand();
            return;
        }

        // Reached with the flag still set only if RegainPlayer has not cleared it, so the two
        // grace times do not both apply.
        if (m_PlayerDown)
            m_Timer.Extend(AfterDeathSeconds);
        m_PlayerDown = false;

        switch (boss.State)
        {
            // The wait runs on the boss's own time: at an ActionSpeed of 0.5, an idle time of 2
            // seconds takes 4. At zero the next case holds it in place and the countdown stands
            // still.
            case BossState.Idle when boss.ActionSpeed > 0f:
                boss.Motor.Roam(deltaTime);
                m_Timer.Tick(boss.ActionSpeed * deltaTime);
                if (m_Timer.IsOver)
                    StartNextAttack();
                break;

            case BossState.Idle:
                boss.Motor.Stand();
                break;

            case BossState.Attacking:
                WatchAttack();
                break;

            case BossState.Recovering:
                boss.Motor.Regroup();
                m_Timer.Tick(boss.ActionSpeed * deltaTime);
                if (m_Timer.IsOver)
                    EnterIdle();
                break;

            case BossState.Stunned:
                // Ticks on plain time, so that a chill or freeze does not draw the stun out.
                boss.Motor.SetDesiredVelocity(Vector2.Zero);
                m_Timer.Tick(deltaTime);
                if (m_Timer.IsOver)
                {
                    EnterIdle();
                    // Only caps the wait that EnterIdle has chosen; the 0.15 seconds of a queued
                    // attack stay as they are.
                    WaitAtMost(AfterStunSeconds);
                }

                break;
        }
    }

    /// <summary>Nobody is left to fight.</summary>
    public void LosePlayer()
    {
        m_PlayerDown = true;
        Interrupt();
        // Interrupt has already turned Attacking into Idle. These two follow, so that the boss
        // starts from Idle when the hero returns; Intro, Transition and Dead are kept.
        if (boss.State is BossState.Recovering or BossState.Stunned)
            boss.State = BossState.Idle;
        boss.Motor.SetDesiredVelocity(Vector2.Zero);
    }

    /// <summary>The hero stands again, and gets a moment.</summary>
    public void RegainPlayer()
    {
        m_PlayerDown = false;
        if (boss.State == BossState.Idle)
            m_Timer.Extend(AfterReviveSeconds);
    }

    /// <summary>Cuts a running attack short. What it has sent out goes on, except for its bullet patterns.</summary>
    public void Interrupt()
    {
        m_AttackRoutine?.Stop();
        m_AttackRoutine = null;
        BrokenOff++;
        m_WasInterrupted = true;
        boss.StopPatterns();
        boss.Figure.BreakOff();
        boss.ResetTransient();
        // Comes after ResetTransient and touches no other state, so that a transition or a death
        // that causes the interruption is not overwritten.
        if (boss.State == BossState.Attacking)
            boss.State = BossState.Idle;
    }

    /// <summary>Clears up once more, after an attack that was cut short from within.</summary>
    public void LateTick()
    {
        if (!m_WasInterrupted)
            return;

        // The flag falls first, so one interruption leads to one more reset and not to one in
        // every tick.
        m_WasInterrupted = false;
        boss.ResetTransient();
    }

    private void WaitAtMost(float seconds)
    {
        if (m_Timer.Left > seconds)
            m_Timer.Start(seconds);
    }

    private void WatchAttack()
    {
        // Guards against an attack whose routine never ends, which would leave the boss in
        // Attacking for good.
        if (Clock.PreciseTime - m_AttackStartedAt <= LongestAttackSeconds)
            return;

        Log.Warning($"[Bosses] {boss.Def.Id}: attack watchdog fired, recovering.");
        Interrupt();
        EnterRecovery(0.5f);
    }

    private void StartNextAttack()
    {
        // Taken out before it is checked: a queued attack that cannot be used now is dropped, not
        // kept for later. It has to pass CanUse only, not the weight, repeat and flair rules of
        // IsUsable.
        var queued = m_QueuedAttack;
        m_QueuedAttack = null;
        var attack = queued is not null && BossAttacks.Get(queued.Kind).CanUse(boss, queued)
            ? queued
            : PickAttack(allowRepeat: false) ?? PickAttack(allowRepeat: true);
        if (attack is null)
        {
            if (++m_EmptyChoices <= MostEmptyChoices)
            {
                m_Timer.Start(NothingToDoSeconds);
                return;
            }

            attack = s_FallbackAttack;
        }

        m_EmptyChoices = 0;
        m_LastAttack = attack;
        // State and start time are set before the routine starts, since Perform checks the state
        // at its end and WatchAttack measures from that time.
        boss.State = BossState.Attacking;
        boss.Motor.SetDesiredVelocity(Vector2.Zero);
        m_AttackStartedAt = Clock.PreciseTime;
        boss.StartRoutine(Perform(attack), out m_AttackRoutine);
    }

    /// <summary>
    /// Draws by weight in two passes, the first to add up the usable weights, the second to find
    /// where the roll lands. Null means that nothing is usable.
    /// </summary>
    private BossAttackDef? PickAttack(bool allowRepeat)
    {
        BossAttackDef? last = null;
        int usable = 0;
        float weights = 0f;
        foreach (var attack in boss.CurrentPhase.Attacks)
        {
            if (!IsUsable(attack, allowRepeat))
                continue;

            usable++;
            weights += WeightOf(attack);
            last = attack;
        }

        if (usable < 2)
            return last;

        // With weights 3 and 1 and a roll of 0.8, left starts at 3.2, falls to 0.2 after the first
        // attack and to -0.8 after the second, which is chosen.
        float left = weights * boss.Rng.Value();
        foreach (var attack in boss.CurrentPhase.Attacks)
        {
            if (IsUsable(attack, allowRepeat) && (left -= WeightOf(attack)) <= 0f)
                return attack;
        }

        // Catches a rest that rounding has left just above zero.
        return last;
    }

    private static float WeightOf(BossAttackDef attack) => MathF.Max(0.0001f, attack.Weight);

    /// <summary>
    /// An attack of weight zero stays out of the draw unless it is the phase's only one;
    /// QueueAttack can still bring it.
    /// </summary>
    private bool IsUsable(BossAttackDef attack, bool allowRepeat) =>
        (attack.Weight > 0f || boss.CurrentPhase.Attacks.Count == 1)
        && (allowRepeat || !ReferenceEquals(attack, m_LastAttack))
        && !boss.Flair.BlocksAttack(attack)
        && BossAttacks.Get(attack.Kind).CanUse(boss, attack);

    private IEnumerator<Wait> Perform(BossAttackDef attack)
    {
        BossSvc.Guard.Try((boss.Flair, attack), static it => it.Flair.OnAttackStarted(it.attack), "flair.attack");
        yield return Wait.For(BossAttacks.Get(attack.Kind).Execute(boss, attack));

        m_AttackRoutine = null;
        boss.ResetTransient();
        AttacksPerformed++;
        BossSvc.Guard.Try((boss.Flair, attack), static it => it.Flair.OnAttackFinished(it.attack), "flair.attacked");
        // If the state has changed during the attack or in the flair's callback, that state stands
        // and the recovery is left out.
        if (boss.State == BossState.Attacking)
            EnterRecovery(attack.Recovery);
    }

    /// <summary>
    /// A queued attack comes before the fury roll, and that before the normal interval. Aggression
    /// widens the spread mostly downwards: 0 gives exactly the interval, 0.5 gives 0.5 to 1.2 times
    /// as much.
    /// </summary>
    private void EnterIdle()
    {
        boss.State = BossState.Idle;
        if (m_QueuedAttack is not null)
            m_Timer.Start(QueuedAttackSeconds);
        else if (boss.IsFurious && boss.Rng.Chance(FuryChance))
            m_Timer.Start(FuryAttackSeconds);
        else
            m_Timer.Start(AttackInterval() * SharedRandom.Range(1f - boss.Aggression, 1f + 0.4f * boss.Aggression));
    }

    /// <summary>
    /// Phase, rage, flair and aggression multiply. An interval of 3 in phase 2, enraged, with
    /// aggression 0.5 and a flair of 1, gives 3 * 0.86 * 0.7 * 0.65, about 1.17 seconds. The phase
    /// factor stops falling at 0.6, the result at 0.25.
    /// </summary>
    private float AttackInterval()
    {
        float pace = MathF.Max(0.6f, 1f - 0.07f * boss.Phase) * (boss.IsEnraged ? 0.7f : 1f)
            * Maths.Clamp(boss.Flair.IntervalMultiplier, 0.3f, 3f);
        return MathF.Max(0.25f, boss.CurrentPhase.AttackInterval * pace * (1f - 0.7f * boss.Aggression));
    }

    /// <summary>
    /// A pending stun takes the place of the recovery, so the two times do not add up.
    /// </summary>
    private void EnterRecovery(float recovery)
    {
        if (m_PendingStun > 0f)
        {
            EnterStun(m_PendingStun);
            m_PendingStun = 0f;
            return;
        }

        boss.State = BossState.Recovering;
        m_Timer.Start(MathF.Max(0.1f, recovery * (1f - 0.5f * boss.Aggression) * (boss.IsEnraged ? 0.75f : 1f)));
        boss.Motor.Stand();
    }

    private void EnterStun(float seconds)
    {
        boss.State = BossState.Stunned;
        m_Timer.Start(seconds);
        boss.Motor.SetDesiredVelocity(Vector2.Zero);
        boss.Figure.SetAnim(BossAnim.Hit);
        boss.Popup("ui.bosses.stunned", s_StunColor, 1.1f);
        Cue.Fx("fx.sparkle", boss.Center + new Vector2(0f, boss.CenterHeight), follow: boss.Transform);
    }
}
