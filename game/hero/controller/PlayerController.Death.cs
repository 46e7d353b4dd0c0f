using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Player;

// The waits of a death are in real time, since the game runs slowly then.
public sealed partial class PlayerController
{
    private const float SlowMoScale = 0.25f;
    private const float SecondsToReport = 0.9f;
    private const float SecondsToRiseInHub = 0.5f;
    private const float BlinkSecondsAfterHit = 0.6f;
    private const float SafeSecondsAfterRevive = 2f;

    private Routine? m_DeathReport;
    private bool m_HasReviveToShow;
    private bool m_WasDown;

    /// <summary>The hero lies and waits for a revive, or for the end of the run.</summary>
    public bool IsDown { get; private set; }

    /// <summary>A fall into a pit shows as a shrinking hero. The squash of a cast or a dash is none.</summary>
    public bool LooksFalling => VisualRoot.Transform.LocalScale.X < 0.9f;

    /// <summary>Tells everyone of the death, and after a moment the run, which decides what comes of it.</summary>
    public void ReportDeath(string killer)
    {
        if (!IsInPlay || !IsDown)
            return;

        m_Visuals.ReleaseBody();
        WriteRunVitals();
        EventBus.Publish(new PlayerDiedEvent(this, killer));
        m_DeathReport?.Stop();
        StartRoutine(AwaitVerdict(killer), out m_DeathReport);
    }

    private void OnDamaged(DamageInfo info, DamageResult result)
    {
        if (IsDown || result.Total <= 0f)
            return;

        m_Visuals.OnHit();
        if (!info.Has(DamageFlags.DamageOverTime))
            m_Visuals.Blink(BlinkSecondsAfterHit);
        HitApplier.StrikeBack(this, info, Stats.Get(StatType.Thorns));
    }

    private void OnShieldBroken()
    {
        if (IsDown)
            return;

        Cue.Fx("fx.shield_break", Center);
        Cue.Sfx("sfx.shield_break", Center, 0.9f);
    }

    private void OnDied(DamageInfo info)
    {
        if (IsDown)
            return;

        IsDown = true;
        m_HasReviveToShow = false;
        Halt();
        m_Interactor.Clear();
        m_AimAssist.Clear();
        m_Skill.ResetBuffer();

        PlayerServices.Tell(
            PlayerServices.Time, SecondsToReport, static (time, seconds) => time.SlowMo(SlowMoScale, seconds), "time.SlowMo");
        Cue.LightFlash(Center, PlayerTuning.Ember, intensity: 1.5f, radius: 3.5f, seconds: 0.35f);
        Cue.Sfx("sfx.player_die", Position, pitchVariance: 0f);

        // A body stays for its partner to raise it.
        string killer = Killer.NameOf(info);
        bool mayRise = IsFriend || CoopService.TryHoldHostDeath(this, killer);
        m_Visuals.PlayDeath(stays: mayRise, blood: true);
        if (mayRise)
            WriteRunVitals();
        else
            ReportDeath(killer);
    }

    private IEnumerator<Wait> AwaitVerdict(string killer)
    {
        yield return Wait.RealSeconds(SecondsToReport);
        if (!IsHubMode && PlayerServices.Ask(PlayerServices.Run, static run => run.InRun, "run.InRun", false))
        {
            PlayerServices.Tell(PlayerServices.Run, killer, static (run, killer) => run.OnPlayerDied(killer), "run.OnPlayerDied");
            yield break;
        }

        yield return Wait.RealSeconds(SecondsToRiseInHub);
        Health.Revive(1f, SafeSecondsAfterRevive);
    }

    private void OnRevived()
    {
        m_DeathReport?.Stop();
        m_WasDown = IsDown;
        IsDown = false;
        m_Walk = m_Knockback = Vector2.Zero;
        m_Visuals.ResetAfterDeath();
        m_Visuals.PlayRevive();
        m_Visuals.Blink(SafeSecondsAfterRevive);
        Health.GrantInvulnerability(SafeSecondsAfterRevive);
        m_Interactor.ForceRefresh();
        m_HasReviveToShow = true;
        m_Dashes.Fill();
        WriteRunVitals();
    }

    /// <summary>Whoever announces a revive shows it too.</summary>
    private void OnReviveAnnounced(PlayerRevivedEvent revive)
    {
        if (!revive.Player.Exists() || ReferenceEquals(revive.Player, this))
            m_HasReviveToShow = false;
    }

    private void ShowRevive()
    {
        if (!m_HasReviveToShow)
            return;

        m_HasReviveToShow = false;
        Cue.LightFlash(Center, PlayerTuning.AuraColor, intensity: 3f, radius: 7f, seconds: 0.5f);
        Cue.ScreenFlash(PlayerTuning.Ember.WithAlpha(0.35f), 0.2f);
        Cue.Shake(0.35f);
        Cue.Fx("fx.holy", Position, scale: 1.6f);
        Cue.Sfx("sfx.revive", Center, pitchVariance: 0f);
        if (m_WasDown && !IsHubMode)
            ReviveBlast.Strike(this);
    }
}
