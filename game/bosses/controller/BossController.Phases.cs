/*
 * Moves the fight on as health falls. CheckPhaseTransition compares health with the threshold of
 * the next phase, BeginTransition breaks off the current action and raises Phase, and the
 * ChangePhase routine holds the boss invulnerable for the show before Brain gets it back. Rage is
 * separate: CheckEnrage sets it once, and nothing here takes it back.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;
using Veyldrift.Localization;

namespace Veyldrift.Bosses;

// How the fight changes as its health falls.
internal sealed partial class BossController
{
    private const float PoseSeconds = 0.5f;
    private const float TransitionSeconds = 1.5f;
    private const float AfterTransitionSeconds = 0.35f;
    private const float PushReach = 3.2f;
    private const float PushSpeed = 7f;
    private const float RageHealth = 0.15f;

    private static readonly Color s_RageFlash = new(1f, 0.25f, 0.2f);
    private static readonly Color s_RageText = new(1f, 0.35f, 0.3f);

    /// <summary>A mini-boss past its first phase.</summary>
    public bool IsFurious { get; private set; }

    public bool IsEnraged { get; private set; }

    private bool CheckPhaseTransition()
    {
        int next = Phase + 1;
        // Moves by one phase at a time. MostDamage lets a hit go 1 point below the threshold, so
        // it is surely met: with 1000 health and a threshold of 0.5, the hit stops at 499.
        if (next >= PhaseCount || Health.Normalized > m_Phases[next].Threshold)
            return false;

        BeginTransition(next);
        return true;
    }

    private void BeginTransition(int phase)
    {
        // The running action is broken off while Phase still has its old value. Phase must then
        // change before the routine starts, which reads CurrentPhase for its message.
        Brain.Interrupt();
        Shield.Break(stagger: false);
        Brain.Forget();
        Phase = phase;
        // Happens once, so a mini-boss with three phases gains this aggression only at its first
        // change.
        if (Def.IsMiniBoss && !IsFurious)
        {
            IsFurious = true;
            Aggression = MathF.Min(MostAggression, Aggression + BossTuning.MiniFury(BossTuning.CurrentAct()));
        }

        // FilterDamage lets no ordinary hit through in this state, whether or not the routine has
        // taken its lock yet.
        State = BossState.Transition;
        StartRoutine(ChangePhase());
    }

    private IEnumerator<Wait> ChangePhase()
    {
        AddLifeInvuln();
        Motor.SetDesiredVelocity(Vector2.Zero);
        ShowPhaseChange();
        PushPlayerAway();
        Figure.SetTintTarget(Figure.BaseTint);
        EventBus.Publish(new BossPhaseChangedEvent(Def, Phase));
        TellOfFight(
            CurrentPhase.IsExtra ? Loc.T(CurrentPhase.LineKey!, BossText.Name(Def)) : BossText.PhaseLine(Def, CurrentPhase.LineKey, Phase),
            Def.LightColor);
        // The flair may order a flight here. The routine then runs on with the state at Dead,
        // which is why the state is checked at the end before the brain is given its rest.
        BossSvc.Guard.Try(this, static boss => boss.Flair.OnPhaseEntered(boss.Phase), "flair.phase");

        yield return Engine.Wait.Seconds(PoseSeconds);
        Figure.SetAnim(BossAnim.Idle);
        // The pose takes 0.5 of the 1.5 seconds, and this is the remaining one.
        yield return Engine.Wait.Seconds(TransitionSeconds - PoseSeconds);
        RemoveLifeInvuln();
        if (State == BossState.Transition)
            Brain.Rest(AfterTransitionSeconds);
    }

    private void ShowPhaseChange()
    {
        Cue.HitStop(0.2f);
        Cue.Shake(0.6f);
        Cue.ScreenFlash(Def.LightColor.WithAlpha(0.45f), 0.22f);
        Cue.ChromaticPulse(0.6f, 0.35f);
        BossSvc.Rumble(0.7f, 0.2f);
        Cue.LightFlash(Center, Def.LightColor, intensity: 2.5f, radius: 8f, seconds: 0.6f);
        Cue.Fx("fx.dust", Position, scale: MathF.Max(2f, 3f * BodyRadius));
        // Shots from the old phase don't reach into the new one.
        ClearBullets();
        EnemyVoices.PlayBossPhase(Def, Center, m_Parts.VisualScale);
        Sfx("sfx.boss_phase", EnemyVoices.HasOwnVoice(Def, "phase") ? 0.35f : 0.7f);
        Figure.SetAnim(BossAnim.Lift);
        Figure.Punch(1.25f, 0.8f);
    }

    private void PushPlayerAway()
    {
        if (Player.OrNone() is not { IsAlive: true } hero || Vector2.Distance(hero.Position, Position) > PushReach)
            return;

        // A hero standing on the very same spot gives no direction and is pushed downwards.
        var push = PushSpeed * DirectionTo(Position, hero.Position, otherwise: Vector2.Down);
        BossSvc.Guard.Try((hero, push), static it => it.hero.SceneObject.Get<IKnockbackable>().OrNone()?.ApplyKnockback(it.push), "push");
    }

    /// <summary>In its last phase, or when it is nearly dead, it loses all patience.</summary>
    private void CheckEnrage()
    {
        // With three phases, rage comes on entering the third, or earlier once health is at 15
        // percent or less. A boss with a single phase has only the health rule, or it would rage
        // from the start.
        if (IsEnraged || ((PhaseCount < 2 || Phase < PhaseCount - 1) && Health.Normalized > RageHealth))
            return;

        IsEnraged = true;
        Sfx("sfx.boss_roar", 0.9f);
        EnemyVoices.PlayBossEnrage(Def, Center, m_Parts.VisualScale);
        Cue.Shake(0.3f);
        Figure.Punch(1.18f, 0.85f);
        Cue.LightFlash(Center, s_RageFlash, intensity: 2f, radius: 6f, seconds: 0.5f);
        // While the name is still secret, the message uses a text of its own.
        TellOfFight(Loc.T(SecretMinis.IsHidden(Def) ? "ui.bosses.enraged_unknown" : "ui.bosses.enraged", BossText.Name(Def)), s_RageText);
        TellFlair(static flair => flair.OnEnraged(), "flair.enraged");
    }
}
