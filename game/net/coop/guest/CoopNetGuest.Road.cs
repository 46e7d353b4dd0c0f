using Veyldrift.Contracts;
using Veyldrift.Run;
using Veyldrift.UI;

namespace Veyldrift.Net;

// Between two acts the guest watches the same journey, and then waits for the host to arrive.
public sealed partial class CoopNetGuest
{
    private bool m_IsOnRoad;

    private void ShowJourney()
    {
        int fromAct = ReadNumber();
        string from = m_In.String(), to = m_In.String();
        var journey = new ActJourney
        {
            FromAct = fromAct,
            FromBiome = RunBiomes.ResolveOrFallback(from, fromAct),
            ToBiome = RunBiomes.ResolveOrFallback(to, fromAct + 1),
            Floors = ReadNumber(),
            NextFloors = ReadNumber(),
            Kills = ReadNumber(),
            ElapsedSeconds = m_In.FiniteFloat(),
            ClassId = m_ClassId,
        };
        m_IsOnRoad = true;
        NetRefs.Tell<IUIService>(ui => ui.ShowActJourney(journey, OnRoadWalked), "Journey");
    }

    private void OnRoadWalked()
    {
        if (m_IsOnRoad && !m_Leaving)
            ShowLoading(true);
    }

    private void LeaveRoad()
    {
        m_IsOnRoad = false;
        ShowLoading(false);
        NetRefs.Tell<IUIService>(static ui => (ui as UIService).OrNone()?.CloseActJourney(), "Floor start");
    }

    /// <summary>For a number that is only shown.</summary>
    private int ReadNumber() => (int)Math.Min(m_In.VarUInt(), short.MaxValue);
}
