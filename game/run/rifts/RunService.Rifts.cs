/*
 * Carries the planned rift through its stages on the host's run: Pending until the party goes in,
 * Inside while it is there, then Done, or Closed if an open rift is passed by. Once
 * NotifyRiftOpened has marked the floor, RequestEnterRift puts the question and AnswerRift lets
 * the answer through, while the public EnterRift goes in without asking. The stage lives in the
 * RunState; whether the portal is open and what is being asked belong to the current floor in
 * m_Floor.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Run;

// A rift is one more floor between two floors of the act, which the player may take or leave.
public sealed partial class RunService
{
    private const float RiftFlashAlpha = 0.55f;
    private const float RiftFlashSeconds = 0.3f;

    public bool InRift => InRun && HostRun.RiftStage == RiftStage.Inside;

    /// <summary>One that found no place on its floor stays due on those that follow.</summary>
    public bool RiftDue =>
        InRun && Phase == RunPhase.Playing && !m_Floor.IsBossFloor && !m_Floor.IsRiftOpen && HostRun.Config.Mode != RunMode.Tutorial
        && HostRun.RiftStage == RiftStage.Pending && HostRun.RiftFloor >= 0 && HostRun.GlobalFloor >= HostRun.RiftFloor;

    /// <summary>
    /// False while the question is up, since the phase is then Choosing; EnterRift therefore checks
    /// AskedOfHost as well.
    /// </summary>
    public bool RiftEnterable =>
        InRun && Phase == RunPhase.Playing && m_Floor.IsRiftOpen && HostRun.RiftStage == RiftStage.Pending;

    public BiomeDef? RiftBiome => ContentDB.Biomes.TryGet(HostRun?.RiftBiomeId, out var rift) ? rift : null;

    /// <summary>
    /// The phase counts too, so a question left standing in m_Floor.Asked means nothing once the
    /// run has moved on.
    /// </summary>
    public WayQuestion AskedOfHost => Phase == RunPhase.Choosing ? m_Floor.Asked : WayQuestion.None;

    public void NotifyRiftOpened()
    {
        if (!InRun || m_Floor.IsRiftOpen)
            return;

        m_Floor.IsRiftOpen = true;
        EventBus.Publish(new RiftOpenedEvent(HostRun.RiftBiomeId ?? "", HostRun.GlobalFloor));
    }

    public void RequestEnterRift()
    {
        if (!RiftEnterable || m_Floor.IsBossFloor)
            return;

        if (RiftBiome is not { } rift)
        {
            Log.Warning($"[Run] RequestEnterRift: the planned rift biome '{HostRun!.RiftBiomeId}' is not registered.");
            return;
        }

        if (GameServices.Get<IUIService>() is null)
        {
            EnterRift(rift);
            return;
        }

        // Kept for AnswerRift, which drops an answer that arrives when m_Floor is another one.
        var floor = m_Floor;
        void Enter() => AnswerRift(floor, () => EnterRift(rift));
        void Decline() => AnswerRift(floor, DeclineRift);
        string body = Loc.T(RiftTuning.QuestionKey(rift, isForTwo: Party.Friend.Run is not null));
        // The phase must be Choosing before anything can answer, even the Decline below, because
        // AnswerRift ignores other phases.
        EnterChoosing();
        floor.Asked = WayQuestion.Rift;
        // A missing or failing dialog counts as a no; otherwise the run would stay held by a
        // question nobody sees.
        if (!RunRefs.Tell<IUIService>(
            ui => ui.ShowConfirm(Loc.T("ui.run.rift_title"), body, Loc.T("ui.run.rift_enter"), Enter, Decline), "ShowConfirm (rift)"))
            Decline();
    }

    public void EnterRift()
    {
        bool isHostAsked = AskedOfHost == WayQuestion.Rift;
        if ((!RiftEnterable && !isHostAsked) || m_Floor.IsBossFloor || RiftBiome is not { } rift)
            return;

        using (Party.Act(Party.Own))
        {
            EnterRift(rift);
            if (isHostAsked)
                RunRefs.Tell<IUIService>(static ui => ui.CancelConfirms(), "CancelConfirms");
        }
    }

    /// <summary>
    /// The question holds the run, so that an answer at any other time comes late. Whoever gives it, it is the host's run that goes on.
    /// </summary>
    private void AnswerRift(FloorProgress floor, Action answer)
    {
        if (!InRun || m_Floor != floor || Phase != RunPhase.Choosing)
            return;

        using (Party.Act(Party.Own))
            answer();
    }

    /// <summary>The portal stays, and can be used again on this floor.</summary>
    private void DeclineRift()
    {
        // RiftStage stays Pending and IsRiftOpen stays set, so the return to Playing is all that
        // RiftEnterable needs to hold again.
        m_Floor.Asked = WayQuestion.None;
        PopPause();
        m_Hero.Free();
        Phase = RunPhase.Playing;
    }

    private void EnterRift(BiomeDef rift)
    {
        Cue.ScreenFlash(rift.BloomTint.WithAlpha(RiftFlashAlpha), RiftFlashSeconds);
        Party.ShareFlag(RiftTuning.FlagEntered(rift.Id));
        EventBus.Publish(new RiftEnteredEvent(rift.Id, HostRun!.Act));
        BeginTransition(new FloorTransition { EntersRift = true });
    }

    private void OnRiftEntered(RiftEnteredEvent notice)
    {
        if (!InRun)
            return;

        Profile.Data.AddCounter("rifts_entered", 1);
        // RiftPlan reads this flag: in later runs, daily ones aside, this rift's weight falls from
        // 2 to 1, before the whimsical factor.
        Profile.Data.SetFlag(RiftTuning.FlagEntered(notice.BiomeId));
        Profile.MarkDirty();
    }

    /// <summary>A rift does not count as a floor of the run.</summary>
    private static void EnterRiftFloor(RunState run)
    {
        // BiomePath and GlobalFloor are left alone, so LeaveRiftBehind can take the act's biome
        // back from the end of the path.
        run.BiomeId = run.RiftBiomeId;
        run.RiftStage = RiftStage.Inside;
        run.FloorSeed = RunMath.RiftFloorSeed(run.Config.Seed, run.GlobalFloor);
    }

    /// <summary>The id of the rift that closes because the party has passed it by.</summary>
    private string? LeaveRiftBehind(RunState run)
    {
        switch (run.RiftStage)
        {
            case RiftStage.Inside:
                run.RiftStage = RiftStage.Done;
                run.BiomeId = run.BiomePath.LastOrDefault() ?? RunBiomes.DefaultIdForAct(run.Act);
                return null;

            case RiftStage.Pending when m_Floor.IsRiftOpen:
                run.RiftStage = RiftStage.Closed;
                return run.RiftBiomeId;

            // A rift that has not opened stays Pending, and so can come due on the next floor.
            default:
                return null;
        }
    }

    private void PresentRiftClosed()
    {
        if (m_Floor.ClosedRiftId is not { } rift)
            return;

        // Cleared before the announcement, so a second call finds nothing to tell.
        m_Floor.ClosedRiftId = null;
        Cue.Toast(Loc.T("msg.run.rift_closed"));
        EventBus.Publish(new RiftClosedEvent(rift));
    }

    private void NotifyRiftCleared()
    {
        if (!InRift || HostRun?.BiomeId is not { } rift)
            return;

        // Once this is marked, RiftPlan.Make no longer plans the lifeline for certain.
        if (RiftTuning.IsLifeline(rift))
            Profile.Mark(RiftTuning.FlagLifelineCleared(rift), isShared: true);
        EventBus.Publish(new RiftClearedEvent(rift));
    }
}
