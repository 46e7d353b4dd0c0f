using Veyldrift.Contracts;

namespace Veyldrift.Net;

// How a run ends for the guest.
public sealed partial class CoopNetHost
{
    /// <summary>The host is in a run whose end the guest has not been told.</summary>
    private bool m_GuestInRun;

    private void OnRunEnded(RunEndedEvent notice)
    {
        if (!m_GuestInRun)
            return;

        m_GuestInRun = false;
        SendEvent(PresentationKind.RunEnded, body => RunSummary.Write(body, notice.Result, CoopSeat.CompanionRun));
    }
}
