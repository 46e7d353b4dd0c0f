using Veyldrift.Contracts;

namespace Veyldrift.Net;

// How a run ends for the guest.
public sealed partial class CoopNetHost
{
    /// <summary>The host is in a run whose end the guest has not been told.</summary>
    private bool m_GuestInRun;

    private void OnRunEnded(RunEndedEvent notice)
    {
        // A run that is given up ends neither the vote nor the journey that it was in.
        m_Voting = false;
        m_Journeying = false;
        if (!m_GuestInRun)
            return;

        m_GuestInRun = false;
        RunSummary.Write(BeginEvent(PresentationKind.RunEnded), notice.Result, CoopSeat.CompanionRun);
        Send(NetChannel.Reliable);
    }
}
