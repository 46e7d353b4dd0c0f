/*
 * Takes an enemy from its last moment to its return to the pool. SelfDestruct, Expire,
 * KillFromService and the health's news of death lead to Die, which stops what the body was doing
 * and then runs s_DeathSteps in order. The last step, ShowDeath, picks a death clip, a dissolve or
 * a plain fade and starts m_Death. TickDeath then counts that down and releases the body. The
 * Death record carries the cause and the place through the steps, and its two flags decide which
 * of them take effect.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    private const float FadeSeconds = 0.3f;
    private const float PlainFadeSeconds = 0.35f;
    private const float DissolveSeconds = 0.45f;
    private const float SilentDissolveSeconds = 0.3f;
    private const float AfterDissolveSeconds = 0.1f;

    // In this order. What bursts out of it is born before it leaves the living, or the room's doors would open in between.
    private static readonly (string Name, Action<EnemyController, Death> Take)[] s_DeathSteps =
    [
        ("brain.spawns", static (enemy, death) => enemy.BrainSpawns(death)),
        ("elite.spawns", static (enemy, death) => enemy.EliteSpawns(death)),
        ("leave",        static (enemy, _)     => enemy.Svc.NotifyDeath(enemy)),
        ("killed",       static (enemy, death) => enemy.AnnounceKill(death)),
        ("loot",         static (enemy, death) => enemy.DropLoot(death)),
        ("brain.death",  static (enemy, death) => enemy.Brain.OnDeath(death.Cause)),
        ("elite.death",  static (enemy, death) => enemy.EliteDies(death)),
        ("died",         static (enemy, _)     => enemy.Svc.RaiseDied(enemy)),
        ("show",         static (enemy, death) => enemy.ShowDeath(death)),
    ];

    /// <summary>
    /// Set while KillFromService runs Health.Kill, so that OnHealthDied reports the service's cause
    /// and not an ordinary kill.
    /// </summary>
    private DeathCause? m_CauseFromService;
    private Countdown m_Death;
    private AnimClip? m_DeathClip;
    private bool m_Fades;
    private float m_FadeAt;
    private float m_FadeSeconds;

    /// <summary>Only its first death counts. Each step may send the body back to the pool, which ends the others.</summary>
    public void Die(DamageInfo info, DeathCause cause)
    {
        if (!IsActive)
            return;

        IsDying = true;
        ClearGuard();
        StopPatterns();
        EndStrike();
        Motor.ClearVelocity();
        Windup.End();
        // A detonating body skips this here; Deactivate calls BreakOff later for whatever the
        // cause was.
        if (cause != DeathCause.Detonated)
            BreakOff();
        m_Collider.Enabled = false;

        // Deactivate and Activate both raise Generation, so a changed number after a step means
        // that the body has been released, perhaps even reused, and the remaining steps would act
        // on the wrong life.
        int generation = Generation;
        // Centre and position are noted before the steps run, so loot and effects stay at the
        // place of death even if a step moves the body.
        var death = new Death(info, cause, Center, Pos);
        foreach (var step in s_DeathSteps)
        {
            EnemyService.Guard.Try((Enemy: this, death, step.Take), static it => it.Take(it.Enemy, it.death), step.Name);
            if (generation != Generation)
                return;
        }
    }

    public void SelfDestruct()
    {
        if (IsLiving)
            Die(DamageInfo.Simple(0f, Team.Enemy, SceneObject), DeathCause.Detonated);
    }

    /// <summary>It ends together with whoever summoned it.</summary>
    public void Expire(SceneObject? cause)
    {
        if (IsLiving)
            Die(DamageInfo.Simple(0f, Team.Neutral, cause), DeathCause.Expired);
    }

    public void KillFromService(bool silent)
    {
        if (!IsLiving)
            return;

        var cause = silent ? DeathCause.KillAllSilent : DeathCause.KillAllLoud;
        if (!silent)
        {
            m_CauseFromService = cause;
            Health.Kill();
            m_CauseFromService = null;
        }

        // A brain may have turned the killing hit away.
        if (IsLiving)
            Die(DamageInfo.Simple(0f, Team.Neutral), cause);
    }

    /// <summary>Back into the pool at once, without a death.</summary>
    public void DespawnImmediate()
    {
        if (!IsReleased)
            Svc.Release(this);
    }

    /// <summary>The news of a hit can reach a body that has come back from the pool since.</summary>
    private void OnHealthDied(DamageInfo info)
    {
        // Health.Setup has filled a reused body again, so late news of its former death finds it
        // alive and is dropped.
        if (!Health.IsAlive)
            Die(info, m_CauseFromService ?? DeathCause.Killed);
    }

    private void BrainSpawns(Death death)
    {
        if (death.IsFought)
            Brain.OnDeathSpawns(death.Cause);
    }

    private void EliteSpawns(Death death)
    {
        if (death.IsFought)
            Elite?.OnDeathSpawns();
    }

    private void AnnounceKill(Death death)
    {
        if (!death.IsKill)
            return;

        // Whoever strikes the last blow, the kill is the party's, and what comes of it begins with the host.
        using var host = Party.Act(Party.Own);
        EventBus.Publish(new EnemyKilledEvent(Def, Boss: null, death.Center, IsElite, IsBoss: false, death.Info.Source));
    }

    private void DropLoot(Death death)
    {
        // A detonation pays if the brain allows it, a kill without asking. Options.DropsLoot can
        // forbid both, as for children spawned without loot.
        bool pays = death.IsKill || (death.Cause == DeathCause.Detonated && Brain.LootOnDetonate);
        if (pays && Options.DropsLoot)
            GameServices.Get<ILootService>()?.DropEnemyLoot(death.Position, Def, IsElite);
    }

    private void EliteDies(Death death)
    {
        if (death.IsFought)
            Elite?.OnDeath();
    }

    private void ShowDeath(Death death)
    {
        AnimLocked = true;
        Entrance.BreakOff();
        m_Sink = 0f;
        // It may have died hidden, sunk or in the middle of its entrance; all of that is undone
        // first so that the death can be seen.
        m_Renderer.Enabled = true;
        m_Renderer.Color = Tint;
        DropLocks();
        ReleaseLight();
        Elite?.HideVisuals();

        bool silent = death.Cause == DeathCause.KillAllSilent;
        if (!silent)
            SoundDeath(death);
        Punch(0.25f, -0.2f);
        m_DeathClip = silent ? null : Clips.Death;
        // The fade waits for the clip: one of 0.5 seconds puts m_FadeAt at 0.5 and ends the death
        // at 0.8.
        if (m_DeathClip is not null)
        {
            m_Animator.Speed = 1f;
            m_Animator.Play(m_DeathClip, restart: true);
            FadeOut(m_DeathClip.Duration, FadeSeconds);
            return;
        }

        m_Animator.Speed = 0f;
        // Without the effects service there is nothing to dissolve the body, so it fades from the
        // first moment.
        if (GameServices.Get<IFxService>() is null)
        {
            FadeOut(0f, PlainFadeSeconds);
            return;
        }

        float seconds = silent ? SilentDissolveSeconds : DissolveSeconds;
        Cue.Dissolve(m_Renderer, seconds, EnemyTuning.ElementTint(Def.Element, magical: false));
        m_Fades = false;
        // The body outlasts its dissolve by 0.1 seconds, 0.55 in all or 0.4 when silent, so that
        // it is not released in the middle of the effect.
        m_Death.Start(seconds + AfterDissolveSeconds);
    }

    private void SoundDeath(Death death)
    {
        EnemyVoices.PlayDeath(this, death.Center, death.Cause == DeathCause.Expired ? 0.5f : 1f);
        Cue.Fx(Or(Def.DeathFxKey, "fx.death_puff"), death.Center, scale: MathF.Max(0.8f, VisualScale));
        if (Elite is null)
            return;

        Cue.HitStop(0.1f);
        Cue.Shake(0.4f);
        Cue.LightFlash(death.Center, Elite.Color, intensity: 2.5f, radius: 3.5f, seconds: 0.3f);
    }

    private void FadeOut(float after, float seconds)
    {
        m_Fades = true;
        m_FadeAt = after;
        m_FadeSeconds = seconds;
        m_Death.Start(after + seconds);
    }

    private void TickDeath(float deltaTime)
    {
        bool isOver = m_Death.Tick(deltaTime);
        // Holds the last frame while the body fades, so that the clip cannot start over.
        if (m_DeathClip is { } clip && m_Animator.Frame == clip.Frames.Length - 1)
            m_Animator.Speed = 0f;
        if (m_Fades)
        {
            // With m_FadeAt 0.5, m_FadeSeconds 0.3 and 0.15 seconds left of 0.8, this is (0.65 -
            // 0.5) / 0.3 = 0.5, half faded. Before m_FadeAt it is negative and clamps to 0.
            float faded = Maths.Clamp01((m_Death.Length - m_Death.Left - m_FadeAt) / m_FadeSeconds);
            m_Renderer.Color = Tint.WithAlpha(Tint.A * (1f - faded));
        }

        // The shadow follows the whole countdown, so it thins while the clip is still playing.
        m_Shadow.Color = s_ShadowColor.WithAlpha(s_ShadowColor.A * (1f - m_Death.Progress));
        ApplyBodyTransform(deltaTime, disabled: true);
        if (isOver)
            Svc.Release(this);
    }

    private readonly record struct Death(DamageInfo Info, DeathCause Cause, Vector2 Center, Vector2 Position)
    {
        /// <summary>
        /// Killed is both a kill and fought. KillAllLoud is a kill that is announced and may drop
        /// loot, but lets no children out. Detonated is fought, so children may come, yet no kill
        /// is published. Expired and KillAllSilent are neither, though Brain.OnDeath still hears of
        /// them.
        /// </summary>
        public bool IsKill => Cause is DeathCause.Killed or DeathCause.KillAllLoud;

        /// <summary>It fell to a blow or to its own blast, and was not just removed.</summary>
        public bool IsFought => Cause is DeathCause.Killed or DeathCause.Detonated;
    }
}
