using Veyldrift.Contracts;
using Veyldrift.Run;
using Veyldrift.UI;

namespace Veyldrift.Net;

// Between two acts the guest watches the same journey, and then waits for the host to arrive.
public sealed partial class CoopNetGuest
{
    private bool m_IsOnRoad;

    internal static void ShowLoading(bool on) =>
        NetRefs.Tell<IUIService>(ui => ui.ShowLoading(on, on ? RunText.Tip(GuestSeat.Run?.Act ?? 1) : null), "Loading");

    internal void ShowJourney(ActJourney journey)
    {
        journey.ClassId = m_ClassId;
        m_IsOnRoad = true;
        NetRefs.Tell<IUIService>(ui => ui.ShowActJourney(journey, OnRoadWalked), "Journey");
    }

    private void OnRoadWalked()
    {
        if (m_IsOnRoad && !m_Leaving)
            ShowLoading(true);
    }

    internal void LeaveRoad()
    {
        m_IsOnRoad = false;
        ShowLoading(false);
        NetRefs.Tell<IUIService>(static ui => (ui as UIService).OrNone()?.CloseActJourney(), "Floor start");
    }
}
