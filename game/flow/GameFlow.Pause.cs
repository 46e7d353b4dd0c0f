using Veyldrift.Contracts;
using Veyldrift.UI;

namespace Veyldrift.Flow;

public sealed partial class GameFlow
{
    private readonly object m_MenuPauseOwner = new();

    /// <summary>With which the host played in the last frame.</summary>
    private Gamepad? m_HostsPad;

    public bool Paused { get; private set; }

    public void SetPaused(bool paused) => Dispatch(() => ChangePause(paused));

    protected override void OnPaused(bool paused)
    {
        if (paused)
            AutoPause();
    }

    /// <summary>A host who looks at another window must not stop the guest's game.</summary>
    protected override void OnFocus(bool focused)
    {
        if (!focused && !Party.Friend.IsOnline)
            AutoPause();
    }

    /// <summary>Whoever plays with a pad has nothing else at hand when its battery is empty.</summary>
    private void WatchPad()
    {
        if (m_HostsPad is { IsConnected: false } && PlayerDevices.HasHostNothingInHand && !Party.Friend.IsOnline)
        {
            // Something else has to be read first, maybe a menu from which the friend goes on.
            if (!InputFocus.IsInWorld)
                return;

            // The dark may hold the game.
            AutoPause();
            if (!Paused)
                return;
        }

        m_HostsPad = CoreKeys.HostsPad;
    }

    private void AutoPause()
    {
        if (m_Started && State == GameState.Run)
            PauseIfPlaying();
    }

    /// <summary>
    /// No menu opens over a popup or cinematic that already holds time, nor over a dead hero whom nobody can help. Only waiting for the
    /// partner leaves nothing else to do.
    /// </summary>
    private void PauseIfPlaying()
    {
        var hero = Party.Own.Hero;
        bool isTimeHeld = TimeSvc is { IsPaused: true } && !AskUI(static ui => ui.AwaitsPartner, "IUIService.AwaitsPartner");
        if (!isTimeHeld && (!hero.Exists() || hero.IsAlive || Party.Own.AwaitsHelp))
            ChangePause(true);
    }

    /// <summary>In the town an online guest walks on while the host is in the menu, also one who joins meanwhile.</summary>
    private void TickMenuPause()
    {
        if (Paused && State == GameState.Hub && Party.Friend.IsOnline)
            TimeSvc?.PopPause(m_MenuPauseOwner);
    }

    private void ChangePause(bool paused)
    {
        bool mayPause = !IsTransitioning && State is GameState.Hub or GameState.Run or GameState.Remote;
        if (paused == Paused || (paused && !mayPause))
            return;

        Paused = paused;
        if (paused)
            TimeSvc?.PushPause(m_MenuPauseOwner);
        else
            TimeSvc?.PopPause(m_MenuPauseOwner);
        TickMenuPause();

        Call<IUIService>(ui => ui.ShowPause(paused), "IUIService.ShowPause", missedFor: paused ? "pause menu" : null);
        Call<IAudioService>(audio => audio.SetPaused(paused), "IAudioService.SetPaused");
        UpdateSleep();
    }

    /// <summary>A new state owes nothing to the pauses of the last, whoever held them.</summary>
    private void ResetPauses()
    {
        if (Paused)
        {
            Paused = false;
            HidePause();
            Call<IAudioService>(audio => audio.SetPaused(false), "unduck audio");
        }

        if (FlowRuntime.Time.Exists())
            FlowRuntime.Time.ResetAll();
        UpdateSleep();
    }
}
