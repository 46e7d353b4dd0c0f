using Veyldrift.Contracts;
using Veyldrift.Player;
using Veyldrift.Run;

namespace Veyldrift.Net;

// Which run the guest plays in, how it stands there, and how the run ends for it. The guest's own profile keeps the account.
public sealed partial class CoopNetHost
{
    private const float SecondsBetweenAccounts = 1f;

    private Interval m_AccountDue = new(SecondsBetweenAccounts);

    /// <summary>The host is in a run whose end the guest has not been told.</summary>
    private bool m_GuestInRun;

    /// <summary>The run and its floor, as the guest was last told.</summary>
    private (string Id, int Floor, int TimesContinued) m_ToldRun;

    private static RunState? OwnRun => Party.Own.Run;

    private void WatchRun()
    {
        if (OwnRun is not { } run)
            return;

        bool isNew = m_ToldRun != (run.Id, run.FloorsEntered, run.TimesContinued);
        if (isNew)
            SendRun(run);
        if (isNew | m_AccountDue.Tick(Clock.RealDeltaTime))
            SendAccount(run);
    }

    private void SendRun(RunState run)
    {
        m_ToldRun = (run.Id, run.FloorsEntered, run.TimesContinued);
        var body = BeginUi(UiKind.Run);
        body.String(run.Id);
        body.VarUInt((uint)run.FloorsEntered);
        body.VarUInt((uint)run.TimesContinued);
        Send(NetChannel.Reliable);
    }

    /// <summary>A guest whose line is cut has no time to ask.</summary>
    private void SendAccount(RunState run)
    {
        RunSummary.Write(BeginUi(UiKind.Account), run, RunPayout.BuildResult(run, won: false, abandoned: true), CoopService.SeatInRun);
        Send(NetChannel.Reliable);
    }

    private void OnRunEnded(RunEndedEvent notice)
    {
        // A run that is given up ends neither the vote nor the journey that it was in.
        m_Voting = false;
        m_Journeying = false;
        if (!m_GuestInRun || GameServices.Get<IRunService>()?.HostRun is not { } run)
            return;

        m_GuestInRun = false;
        RunSummary.Write(BeginEvent(PresentationKind.RunEnded), run, notice.Result, CoopService.SeatInRun);
        Send(NetChannel.Reliable);
    }
}
