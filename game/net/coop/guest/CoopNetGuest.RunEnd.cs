using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Localization;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Net;

// How the host's run ends here: it is paid into this device's own profile just once, by the host's account or else by what was seen of it.
public sealed partial class CoopNetGuest
{
    private const int LongestRunName = 64;

    /// <summary>What this player has in the host's run; none before the host has told of one, and after its end.</summary>
    private GuestAccount? m_Run;

    /// <summary>The results of a run are on the screen.</summary>
    private bool m_ResultsUp;

    private void OnRun(string run, int floor, int timesContinued)
    {
        if (m_Run?.IsOf(run) != true)
            m_Run = GuestAccount.Open(run, NetRefs.Ask<IProgressionService, int>(classes => classes.Level(m_ClassId), "Level", 1));
        if (m_Run.EnterFloor(floor, timesContinued))
            Toast(Loc.T("ui.net.floor_anew", m_HostName));
    }

    private void OnRunEnd()
    {
        var summary = RunSummary.Read(m_In, m_ClassId);
        if (m_Run is null)
            return;

        Settle(summary);
        LeaveRoad();
        m_WaitingCards.Clear();
        m_ResultsUp = true;
        GuestSeat.Offer = null;
        NetRefs.Tell<IUIService>(static ui => ui.ShowHud(false), "HUD");
        if (!NetRefs.Tell<IUIService>(ui => ui.ShowResults(summary.Result, () => OnResultsContinue(summary.Result)), "Results screen failed"))
            m_ResultsUp = false;
    }

    private void OnResultsContinue(RunResult result)
    {
        m_ResultsUp = false;
        if (m_Leaving)
            return;

        var cinematics = FlowRuntime.Cinematics;
        if (cinematics.Exists() && !cinematics.Playing && cinematics.ShouldPlayEnding(result, out bool trueEnding))
            cinematics.StartEpilogue(trueEnding, fromResults: true);
        else
            NetRefs.Tell<IUIService>(static ui => ui.ShowHud(true), "HUD");
    }

    /// <summary>Whoever leaves gives the run up; but one that has ended already is paid as it ended.</summary>
    private void SettleLeftRun()
    {
        NetRefs.Try(SettleEndedRun, "The end of the run");
        m_Run?.Leave();
    }

    /// <summary>The host's account may be here without having been shown.</summary>
    private void SettleEndedRun()
    {
        foreach (var waiting in m_Events)
        {
            if (Open(waiting.Message) == PresentationKind.RunEnded)
                Settle(RunSummary.Read(m_In, m_ClassId));
        }
    }

    private void Settle(RunSummary summary)
    {
        m_Run?.End(summary);
        m_Run = null;
    }
}
