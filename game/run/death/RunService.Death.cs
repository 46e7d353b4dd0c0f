/*
 * Follows the death of a hero from the first report to its outcome. Damage and death events fill
 * two DeathNotes, one for the run's own hero and one for the friend. The own hero's death also
 * reaches OnPlayerDied, which sets Phase to Dead and starts Die; after a short wait that step
 * plays on, revives the hero or finishes the run as lost. FillDeathRecap turns the notes into the
 * killers and tips of the result.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Run;

public sealed partial class RunService
{
    private const float DeathSequenceSeconds = 1.5f;
    private const string TipPrefix = "ui.run.death_tip.";
    private const string SigilTip = "ui.core.tip.8";

    private DeathNotes m_Death = new();
    private DeathNotes m_FriendDeath = new();

    // A hero who died between two floors dies when it arrives.
    private bool m_IsDeathDeferred;

    /// <summary>The first one of the tutorial. Whoever quits at it finds the tutorial again.</summary>
    private bool IsDeathForgiven => HostRun is { Config.Mode: RunMode.Tutorial, ReviveUsed: false };

    public void OnPlayerDied(string? killerName)
    {
        // One death is reported by several. A held one waits for the friend, who may still help.
        if (!InRun || Phase == RunPhase.Dead || Party.Own.AwaitsHelp)
            return;

        // An empty name must not wipe out one that an earlier report has noted.
        if (!string.IsNullOrEmpty(killerName))
            m_Death.KillerName = killerName;
        if (IsBetweenFloors)
        {
            // EnterPlay takes up this mark on the next floor, and drops it if the hero is alive
            // again by then.
            m_IsDeathDeferred = true;
            return;
        }

        StopStep();
        PopPause();
        Phase = RunPhase.Dead;
        m_Hero.Free();
        if (!IsDeathForgiven)
            WriteDyingSnapshot();
        TakeStep(Die());
    }

    private static Health? FriendHealth() =>
        Party.Friend.Run is not null ? Party.Friend.Hero.OrNone()?.Health : null;

    private void ForgetDeath()
    {
        m_Death = new DeathNotes();
        m_FriendDeath = new DeathNotes();
        m_IsDeathDeferred = false;
    }

    private void OnPlayerDiedEvent(PlayerDiedEvent notice) => OnPlayerDied(notice.KillerName);

    private void OnEntityDied(EntityDiedEvent notice)
    {
        if (!InRun)
            return;

        // Only the own hero's death starts the dying. The friend's is just noted, with the key
        // beside the name.
        if (notice.Target == m_Hero.Health)
            OnPlayerDied(Killers.NameOf(notice));
        else if (notice.Target == FriendHealth())
            (m_FriendDeath.KillerName, m_FriendDeath.KillerKey) = (Killers.NameOf(notice), Killers.KeyOf(notice));
    }

    private void OnDamageTaken(DamageTakenEvent notice)
    {
        // A hit that did not land or took nothing leaves HitThisFloor and the notes as they are.
        if (!InRun || !notice.Result.Landed || notice.Result.Total <= 0f)
            return;

        if (notice.Target == m_Hero.Health)
        {
            HostRun.HitThisFloor = true;
            // Each hit overwrites the one before, so at death the last one stands here.
            m_Death.LastHit = Killers.Classify(notice.Info);
        }
        else if (notice.Target == FriendHealth())
        {
            m_FriendDeath.LastHit = Killers.Classify(notice.Info);
        }
    }

    /// <summary>Whoever quits now must not come back to life: the next start pays this run out as lost.</summary>
    private void WriteDyingSnapshot()
    {
        CaptureLiveState();
        Profile.Data.SetFlag(DyingFlag);
        // If the run cannot be serialized, the JSON stored earlier is kept.
        StoreRun(RunSnapshot.Serialize(HostRun) ?? Profile.Data.ActiveRunJson);
    }

    private IEnumerator<Wait> Die()
    {
        yield return Wait.RealSeconds(DeathSequenceSeconds);
        if (!InRun || Phase != RunPhase.Dead)
            yield break;

        // The slot is given up before going on, because PlayOn and Revive may take a new step, and
        // TickDueBoon waits for an empty one.
        m_Step = null;
        if (m_Hero.IsAlive)
            PlayOn();
        else if (IsDeathForgiven)
            Revive(Loc.T("msg.run.tutorial_revive"));
        else
            FinishRun(won: false);
    }

    /// <summary>Somebody else has brought the hero back.</summary>
    private void PlayOn()
    {
        RestoreFloorSnapshot(reviveUsed: false);
        Phase = RunPhase.Playing;
        ResumeInterruptedFlow();
    }

    /// <summary>The death may have interrupted the end of an act.</summary>
    private void ResumeInterruptedFlow()
    {
        // NextBiome is checked first: once the way is chosen, EndAct must not run again.
        // EnterNextAct can start over, since it skips a boon already chosen.
        if (m_Floor.NextBiome is { } next)
            TakeStep(EnterNextAct(next));
        else if (m_Floor.IsActCompleted)
            TakeStep(EndAct());
    }

    private void FillDeathRecap(RunResult result, RunState run)
    {
        if (result.Won && run.Sigils is > 0 and < RunMath.SigilsOfGate)
            result.DeathTipKey = SigilTip;
        if (result.Won || result.Abandoned)
            return;

        result.KilledBy = m_Death.KillerName ?? Killers.UnknownName;
        result.DeathTipKey = TipFor(m_Death.LastHit, run, run);
        if (Party.Friend.Run is not { } seat)
            return;

        // A friend with no noted death shares the host's killer, and then has no key of its own.
        bool hasFallen = !string.IsNullOrEmpty(m_FriendDeath.KillerName);
        result.FriendKilledBy = hasFallen ? m_FriendDeath.KillerName : result.KilledBy;
        result.FriendKilledByKey = hasFallen ? m_FriendDeath.KillerKey : null;
        result.FriendDeathTipKey = TipFor(m_FriendDeath.LastHit == LastHit.None ? m_Death.LastHit : m_FriendDeath.LastHit, seat, run);
    }

    /// <summary>
    /// The first match wins, so unused flask charges outrank the kind of foe: an elite's blow with
    /// one charge left gives "flask", with none "elites". A plain enemy gives "grow" in acts 1 and
    /// 2, "dodge" from act 3.
    /// </summary>
    private static string TipFor(LastHit hit, RunState seat, RunState run) => TipPrefix + (hit switch
    {
        _ when hit == LastHit.Reaper || ReaperRule.FellToIt => "reaper",
        _ when seat.FlaskCharges > 0 => "flask",
        LastHit.Elite => "elites",
        LastHit.Hazard => "hazard",
        LastHit.Boss => "damage",
        _ => run.Act < 3 ? "grow" : "dodge",
    });
}
