using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Localization;
using Veyldrift.UI;

namespace Veyldrift.Net;

// How the host's run ends here: it is paid into this device's own profile just once, by the host's account or else by what was seen of it.
public sealed partial class CoopNetGuest
{
    private const int LongestRunName = 64;
    private const int WorkOfRunEnd = 60;

    /// <summary>What this player has in the host's run; none before the host has told of one, and after its end.</summary>
    private GuestAccount? m_Run;

    /// <summary>The results of a run are on the screen.</summary>
    private bool m_ResultsUp;

    /// <summary>The host reads its results, and has no world to show.</summary>
    private bool m_IsWorldGone;

    /// <summary>The host's game has been closed meanwhile.</summary>
    private bool m_IsHostGone;

    /// <summary>Tells this player at home why the game is over.</summary>
    private string m_Farewell = Lost;

    /// <summary>The last victory, whose ending may still have to be shown.</summary>
    private RunResult? m_Victory;

    private void OnRun(string run, int floor, int timesContinued)
    {
        if (m_Run?.IsOf(run) != true)
            m_Run = GuestAccount.Open(run, NetRefs.Ask<IProgressionService, int>(classes => classes.Level(m_ClassId), "Level", 1));
        if (m_Run.EnterFloor(floor, timesContinued) is { } notice)
            Toast(Loc.T(notice, m_HostName));
    }

    private void OnRunEnd()
    {
        var summary = ReadSummary();
        if (m_Run is null || !Endure(WorkOfRunEnd) || !EndureTurn())
            return;

        Settle(summary);
        LeaveRoad();
        m_Waiting.Clear();
        m_ResultsUp = true;
        m_Victory = summary.Result.Won ? summary.Result : m_Victory;
        FlowRuntime.Cinematics.OrNone()?.OweEnding(summary.Result);
        NetRefs.Tell<IUIService>(static ui => ui.ShowHud(false), "HUD");
        LeaveWorld();
        if (!NetRefs.Tell<IUIService>(ui => ui.ShowResults(summary.Result, OnResultsContinue), "Results screen failed"))
            m_ResultsUp = false;
    }

    private RunSummary ReadSummary() => RunSummary.Read(m_In, m_ClassId, m_Run?.Seconds ?? 0);

    private void LeaveWorld()
    {
        m_IsWorldGone = true;
        m_IsDisplayShown = false;
        m_LastHud.InRun = false;
        ClearAirOfLostWorld();
        DropHero();
        HudControls.Remote = null;
        GuestSeat.Offer = null;
        GuestSeat.InRun = false;
        GuestSeat.RaiseChanged();
    }

    /// <summary>No motes drift through the dark that is left.</summary>
    internal void ClearAirOfLostWorld()
    {
        if (!m_IsWorldGone)
            return;

        foreach (var kind in Enum.GetValues<AmbientKind>())
            NetRefs.Tell<IFxService>(fx => fx.SetAmbient(kind, default, enabled: false), "Air");
    }

    /// <summary>Whoever has read enough waits in the dark until the host is in the town again, or in its next run.</summary>
    private void OnResultsContinue()
    {
        m_ResultsUp = false;
        if (m_IsHostGone)
            Close(m_Farewell, home: true);
        else if (!m_Leaving && m_IsWorldGone)
            NetRefs.Tell<IUIService>(ui => ui.ShowAwaitedPartner(m_HostName), "Waiting");
    }

    /// <summary>Begins the ending of the last victory if this player has yet to see it. It shows the town, the host's or the own one.</summary>
    private bool PlayEnding()
    {
        var cinematics = FlowRuntime.Cinematics;
        if (m_Victory is not { } result || !cinematics.Exists() || cinematics.Playing || !cinematics.ShouldPlayEnding(result, out bool trueEnding))
            return false;

        cinematics.StartEpilogue(trueEnding, fromResults: true);
        return true;
    }

    /// <summary>Whoever leaves gives the run up; but one that has ended already is paid as it ended.</summary>
    private void SettleLeftRun()
    {
        NetRefs.Try(SettleEndedRun, "The end of the run");
        m_Run?.Leave(isHostClosed: m_Farewell != Lost);
    }

    /// <summary>The host's account may be here without having been shown.</summary>
    private void SettleEndedRun()
    {
        foreach (var waiting in m_Events)
        {
            if (Open(waiting.Message) == PresentationKind.RunEnded)
                Settle(ReadSummary());
        }
    }

    private void Settle(RunSummary summary)
    {
        m_Run?.End(summary);
        m_Run = null;
    }
}
