using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Net;

// How the host's run ends here: it is paid into this device's own profile just once, by the host's account or else by what was seen of it.
public sealed partial class CoopNetGuest
{
    private RunTally m_Run = new(startLevel: 1, found: []);

    /// <summary>The results of a run are on the screen.</summary>
    private bool m_ResultsUp;

    private int Level => NetRefs.Ask<IProgressionService, int>(classes => classes.Level(m_ClassId), "Level", 1);

    private void TallyRun(in GuestHud hud)
    {
        if (!m_LastHud.InRun)
            m_Run = new RunTally(Level, GuestAccount.Finds());
        m_Run.LastHud = hud;
    }

    private void OnRunEnd()
    {
        var summary = RunSummary.Read(m_In, m_ClassId);
        Settle(summary, isOver: true);
        LeaveRoad();
        m_WaitingCards.Clear();
        m_ResultsUp = true;
        OfferWeapon(null);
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
        if (m_Run.LastHud is { } hud)
            Settle(AbandonedRun(hud), isOver: false);
    }

    /// <summary>The host's account may be here without having been shown.</summary>
    private void SettleEndedRun()
    {
        foreach (var waiting in m_Events)
        {
            if (Open(waiting.Message) == PresentationKind.RunEnded)
                Settle(RunSummary.Read(m_In, m_ClassId), isOver: true);
        }
    }

    private RunSummary AbandonedRun(in GuestHud hud)
    {
        int gold = Math.Max(0, hud.Gold);
        var result = new RunResult
        {
            Abandoned = true,
            ClassId = m_ClassId,
            BiomeId = hud.BiomeId,
            Act = Math.Max(1, hud.Act),
            GlobalFloorReached = m_Run.Floor + 1,
            Kills = m_Run.Kills,
            EliteKills = m_Run.EliteKills,
            BossKills = m_Run.BossKills,
            Seconds = m_Run.Seconds,
            GoldEarned = gold,
            GoldKept = gold / 2,
        };
        return new RunSummary(result, new RunState { Config = new() { ClassId = m_ClassId } }, FellToReaper: false);
    }

    /// <summary>Adds what only this device knows, and pays the run into the profile.</summary>
    private void Settle(RunSummary summary, bool isOver)
    {
        var (result, seat, _) = summary;
        result.XpGained = m_Run.Xp;
        result.LevelsGained = Math.Max(0, Level - m_Run.StartLevel);
        result.Items = m_Run.Found;
        seat.RoomsCleared = m_Run.RoomsCleared;
        if (m_Run.IsSettled)
            return;

        m_Run.IsSettled = true;
        GuestAccount.Pay(summary, isOver);
    }
}
