namespace Veyldrift.Net;

// How the host's run ends here.
public sealed partial class CoopNetGuest
{
    private int m_RunKills;
    private double m_RunStartedAt;

    /// <summary>The results of a run are on the screen.</summary>
    private bool m_ResultsUp;

    /// <summary>The host has begun a run.</summary>
    private void BeginRunTally()
    {
        m_RunKills = 0;
        m_RunStartedAt = Clock.PreciseRealTime;
        m_ResultsUp = false;
    }

    private void SettleLeftRun() { }

    private void LeaveRoad() { }
}
