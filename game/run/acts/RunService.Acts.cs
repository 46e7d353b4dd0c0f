using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Run;

// A boss falls, its loot is gathered, the way on is chosen, and the next act begins.
public sealed partial class RunService
{
    private const int FloorXp = 25;

    // The player may gather loot for this long after the boss, unless the exit is used.
    private const float LootWindowSeconds = 5f;
    private const float MinActDelay = 0.35f;
    private const float ActAutoCompleteSeconds = 90f;

    private static readonly Color s_GateFlash = new(0.55f, 0.3f, 0.9f, 0.45f);

    public void CompleteAct()
    {
        if (!InRun || m_Floor.IsActCompleted)
            return;

        if (Phase is not (RunPhase.Playing or RunPhase.Dead))
        {
            Log.Warning($"[Run] CompleteAct ignored in phase {Phase}.");
            return;
        }

        // While the hero lies dead, the end of the act waits for a revival.
        m_Floor.IsActCompleted = true;
        if (Phase == RunPhase.Playing)
            TakeStep(EndAct());
    }

    private void LeaveAct()
    {
        m_Floor.IsExitUsed = true;
        if (m_Floor.IsActCompleted)
            TakeStep(EndAct());
        else
            CompleteAct();
    }

    /// <summary>The boss is dead, but no way out has opened. Where there is one, the heroes may take their time with the loot.</summary>
    private void TickActSafetyNet(bool isPaused)
    {
        if (isPaused || m_Floor.SecondsSinceBoss is not { } seconds)
            return;

        m_Floor.SecondsSinceBoss = seconds += FrameSeconds;
        if (seconds < ActAutoCompleteSeconds || m_Floor.IsActCompleted || !m_Floor.IsBossFloor || Phase != RunPhase.Playing
            || RunRefs.Ask<IDungeonService, bool>(static dungeon => dungeon.HasActPortal, "HasActPortal", neutral: false))
        {
            return;
        }

        Log.Warning("[Run] The act boss fell but no portal/CompleteAct followed: completing the act.");
        LeaveAct();
    }

    private IEnumerator<Wait> EndAct()
    {
        Phase = RunPhase.Transition;
        m_Hero.Hold(safe: true, still: false);
        RunRefs.Tell<IEnemyService>(enemies => enemies.KillAll(silent: true), "Enemies.KillAll");
        RunRefs.Tell<IProjectileService>(projectiles => projectiles.ClearTeam(Team.Enemy, withFx: true), "Projectiles.ClearTeam");
        if (!m_Floor.IsActAnnounced)
        {
            yield return Wait.For(WaitUnpaused(LootSecondsLeft()));
            SendActEvents();
        }

        m_Step = null;
        if (!InRun)
            yield break;

        if (HostRun.Act < RunMath.LastOpenAct)
            OfferBiomeChoice();
        else if (HostRun.Act == RunMath.LastOpenAct && RunBiomes.BehindGate(HostRun) is { } hollow)
            OfferVeylGate(hollow);
        else
            FinishRun(won: true);
    }

    /// <summary>The game was closed at the cards. Behind them stands the lord's floor again, but nobody goes back to it.</summary>
    private IEnumerator<Wait> ReturnToCards()
    {
        yield return Wait.Until(static () => InputFocus.IsInWorld);
        m_Step = null;
        CompleteAct();
    }

    private float LootSecondsLeft() =>
        m_Floor.IsExitUsed ? MinActDelay : MathF.Max(MinActDelay, LootWindowSeconds - (m_Floor.SecondsSinceBoss ?? 0f));

    private void SendActEvents()
    {
        if (m_Floor.IsActAnnounced || !InRun)
            return;

        m_Floor.IsActAnnounced = true;
        NotifyFloorCleared();
        Lifeline.UnlockByDepth(HostRun);
        SaveActEnd(HostRun);
    }

    /// <summary>
    /// Whoever closes the game at the cards finds them again, and not the lord. They count as a floor of their own: a guest, too, keeps what the
    /// lord's floor has brought.
    /// </summary>
    private void SaveActEnd(RunState run)
    {
        run.IsActOver = true;
        run.FallenLord = m_Floor.FallenBoss?.Id;
        run.FloorsEntered++;
        WriteSnapshot();
    }

    private void NotifyFloorCleared()
    {
        if (m_Floor.IsCleared || !InRun)
            return;

        m_Floor.IsCleared = true;
        EventBus.Publish(new FloorClearedEvent(HostRun.GlobalFloor, HostRun.BiomeId ?? ""));
        NotifyRiftCleared();
        Profile.Data.AddCounter("floors_cleared", 1);
        Profile.MarkDirty();
        GrantXp(FloorXp);
    }

    private void OfferVeylGate(BiomeDef hollow)
    {
        var floor = m_Floor;
        void Descend() => Answer(floor, () =>
        {
            floor.Asked = WayQuestion.None;
            ChooseNextBiome(hollow.Id);
        });
        void Decline() => Answer(floor, () => FinishRun(won: true));
        void Ask(IUIService ui) => ui.ShowConfirmStrict(
            Loc.T("ui.run.gate_title"), Loc.T("ui.run.gate_body"), Loc.T("ui.run.gate_descend"), Descend, Decline, Loc.T("ui.run.gate_back"));

        if (GameServices.Get<IUIService>() is null)
        {
            ChooseNextBiome(hollow.Id);
            return;
        }

        EnterChoosing();
        floor.Asked = WayQuestion.Gate;
        Cue.Sfx("sfx.secret");
        Cue.ScreenFlash(s_GateFlash, 0.5f);
        if (!RunRefs.Tell<IUIService>(Ask, "ShowConfirm (Veyl Gate)"))
            Decline();
    }

    private void EnterChoosing()
    {
        Phase = RunPhase.Choosing;
        m_Hero.Hold(safe: true, still: true);
        PushPause();
    }

    /// <summary>An answer counts only while its question is open: on the same floor, and before the way on is fixed.</summary>
    private void Answer(FloorProgress floor, Action answer)
    {
        if (InRun && m_Floor == floor && floor.NextBiome is null)
            answer();
    }
}
