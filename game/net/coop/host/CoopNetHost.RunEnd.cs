namespace Veyldrift.Net;

// How a run ends for the guest.
public sealed partial class CoopNetHost
{
    /// <summary>The host is in a run whose end the guest has not been told.</summary>
    private bool m_GuestInRun;
}
