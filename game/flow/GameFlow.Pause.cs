using Veyldrift.Contracts;

namespace Veyldrift.Flow;

public sealed partial class GameFlow
{
    private readonly object m_MenuPauseOwner = new();
    private bool m_InputDisabledByPause;
    private int m_PauseChangedFrame = -1;

    public bool Paused { get; private set; }

    /// <summary>One press must not both close the menu and open it again.</summary>
    private bool PauseJustChanged => m_PauseChangedFrame == Clock.Frame;

    public void SetPaused(bool paused) => Dispatch(() => ChangePause(paused));

    protected override void OnPaused(bool paused)
    {
        if (paused)
            AutoPause();
    }

    /// <summary>A host who looks at another window must not stop the guest's game.</summary>
    protected override void OnFocus(bool focused)
    {
        if (!focused && !CoopState.CompanionOnline)
            AutoPause();
    }

    private void AutoPause()
    {
        if (m_Started && State == GameState.Run)
            PauseIfPlaying();
    }

    private void HandlePauseIntent()
    {
        if (!PauseJustChanged)
            PauseIfPlaying();
    }

    /// <summary>
    /// No menu opens over a popup or cinematic that already holds time, nor over a dead hero whom nobody can help. Only waiting for the
    /// partner leaves nothing else to do.
    /// </summary>
    private void PauseIfPlaying()
    {
        var hero = PlayerRef.Current;
        bool isTimeHeld = TimeSvc is { IsPaused: true } && !AskUI(static ui => ui.AwaitsPartner, "IUIService.AwaitsPartner");
        if (!isTimeHeld && (!hero.Exists() || hero.IsAlive || CoopState.HostDeathHeld))
            ChangePause(true);
    }

    private void ChangePause(bool paused)
    {
        bool mayPause = !IsTransitioning && State is GameState.Hub or GameState.Run or GameState.Remote;
        if (paused == Paused || (paused && !mayPause))
            return;

        Paused = paused;
        m_PauseChangedFrame = Clock.Frame;

        // In the hub an online guest walks on while the host is in the menu.
        if (!paused)
            TimeSvc?.PopPause(m_MenuPauseOwner);
        else if (State != GameState.Hub || !CoopState.CompanionOnline)
            TimeSvc?.PushPause(m_MenuPauseOwner);

        Call<IUIService>(ui => ui.ShowPause(paused), "IUIService.ShowPause", missedFor: paused ? "pause menu" : null);
        Call<IAudioService>(audio => audio.SetPaused(paused), "IAudioService.SetPaused");
        if (paused)
            TakeInput();
        else
            ReturnInput();
        UpdateSleep();
    }

    /// <summary>Input that somebody else has switched off stays off after the pause.</summary>
    private void TakeInput()
    {
        if (InputSvc is not { Enabled: true } input)
            return;

        input.Enabled = false;
        m_InputDisabledByPause = true;
    }

    private void ReturnInput()
    {
        if (!m_InputDisabledByPause)
            return;

        m_InputDisabledByPause = false;
        InputSvc?.Enabled = true;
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

        ReturnInput();
        if (FlowRuntime.Time.Exists())
            FlowRuntime.Time.ResetAll();
        UpdateSleep();
    }
}
