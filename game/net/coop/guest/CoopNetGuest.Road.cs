using Veyldrift.Contracts;
using Veyldrift.Flow;
using Veyldrift.Run;
using Veyldrift.UI;

namespace Veyldrift.Net;

// While the host's game changes place, this screen is as dark as the host's, or shows the same journey. But this player's menu always lies
// above that, or nobody could leave a host who stays in the dark.
public sealed partial class CoopNetGuest
{
    private const float ToBlackSeconds = 0.3f;
    private const float FromBlackSeconds = 0.4f;

    /// <summary>Each floor brings four.</summary>
    private const int WorkOfDark = 5;

    private bool m_IsBlack;
    private bool m_IsLoading;
    private bool m_IsOnRoad;
    private bool m_IsMenuOpen;

    internal void ShowBlack(bool on)
    {
        if (!Endure(WorkOfDark))
            return;

        m_IsBlack = on;
        if (!m_IsMenuOpen)
            FadeBlack(on);
    }

    internal void ShowLoading(bool on)
    {
        if (Endure(WorkOfDark))
            SetLoading(on);
    }

    internal void ShowJourney(ActJourney journey)
    {
        if (!EndureTurn())
            return;

        journey.ClassId = m_ClassId;
        m_IsOnRoad = true;
        if (m_IsMenuOpen)
            m_IsLoading = true;
        else
            NetRefs.Tell<IUIService>(ui => ui.ShowActJourney(journey, OnRoadWalked), "Journey");
    }

    internal void LeaveRoad()
    {
        m_IsOnRoad = false;
        SetLoading(false);
        CloseJourney();
    }

    private static void CloseJourney() =>
        NetRefs.Tell<IUIService>(static ui => (ui as UIService).OrNone()?.CloseActJourney(), "Journey over");

    private static void TellLoading(bool on) =>
        NetRefs.Tell<IUIService>(ui => ui.ShowLoading(on, on ? RunText.Tip(GuestSeat.Run?.Act ?? 1) : null), "Loading");

    private void OnRoadWalked()
    {
        if (m_IsOnRoad && !m_Leaving)
            SetLoading(true);
    }

    private void SetLoading(bool on)
    {
        m_IsLoading = on;
        if (!m_IsMenuOpen)
            TellLoading(on);
    }

    /// <summary>A narrow line takes seconds for a floor, and nobody must think that the game hangs.</summary>
    private void FadeBlack(bool on)
    {
        if (FlowRuntime.Overlay.OrNone() is not { } overlay)
            return;

        overlay.SetLoading(on);
        StartRoutine(overlay.FadeTo(on ? 1f : 0f, on ? ToBlackSeconds : FromBlackSeconds));
    }

    /// <summary>Whoever comes back from the menu finds the loading screen where the journey was.</summary>
    private void WatchMenu()
    {
        bool isOpen = GameServices.Get<IGameFlow>() is { Paused: true };
        if (isOpen == m_IsMenuOpen)
            return;

        m_IsMenuOpen = isOpen;
        m_IsLoading |= m_IsOnRoad;
        if (isOpen)
            CloseJourney();
        if (m_IsLoading)
            TellLoading(!isOpen);
        if (m_IsBlack)
            FadeBlack(!isOpen);
    }
}
