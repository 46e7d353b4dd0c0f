using Veyldrift.Contracts;
using Veyldrift.Flow;
using Veyldrift.Run;
using Veyldrift.UI;

namespace Veyldrift.Net;

// While the host's game changes place, this screen is as dark as the host's, or shows the same journey. But this player's menu always lies
// above that, or nobody could leave a host who stays in the dark; and so do the results, which each player reads for as long as they like.
public sealed partial class CoopNetGuest
{
    private const float ToBlackSeconds = 0.3f;
    private const float FromBlackSeconds = 0.4f;

    /// <summary>Each floor brings four.</summary>
    private const int WorkOfDark = 5;

    private bool m_IsBlack;
    private bool m_IsLoading;
    private bool m_IsOnRoad;

    /// <summary>The player reads the menu or the results.</summary>
    private bool m_IsReading;

    internal void ShowBlack(bool on)
    {
        if (!Endure(WorkOfDark))
            return;

        m_IsBlack = on;
        if (!m_IsReading)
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
        if (m_IsReading)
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
        if (!m_IsReading)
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

    /// <summary>Whoever comes back from there finds the loading screen where the journey was.</summary>
    private void WatchReading()
    {
        bool isReading = m_ResultsUp || GameServices.Get<IGameFlow>() is { Paused: true };
        if (isReading == m_IsReading)
            return;

        m_IsReading = isReading;
        m_IsLoading |= m_IsOnRoad;
        if (isReading)
            CloseJourney();
        if (m_IsLoading)
            TellLoading(!isReading);
        if (m_IsBlack)
            FadeBlack(!isReading);
    }
}
