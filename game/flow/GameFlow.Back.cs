/*
 * Turns the back and pause presses of the host and the friend into one step back. ReadBackAndPause
 * decides whose press counts, GoBack lets an open tutorial close first, and HandleBack picks the
 * answer for the current state. Each state closes what is open before it touches the pause or asks
 * about quitting, so a press over an open panel does not also leave the game.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Flow;

public sealed partial class GameFlow
{
    private const float QuitAskCooldown = 0.4f;

    /// <summary>
    /// Starts at minus infinity, so that the first question is never held back by the cooldown.
    /// </summary>
    private double m_LastQuitAsk = double.NegativeInfinity;

    private static bool IsTutorialOpen => GameServices.Get<ITutorials>() is { IsOpen: true };

    public static void QuitApplication()
    {
        Profile.SaveNow();
        App.Quit();
    }

    /// <summary>Saves, so that the question before quitting can say what becomes of the game that is left.</summary>
    public static string SaveBeforeQuitting()
    {
        Profile.SaveNow();
        // Read after the save, since the first case depends on how it went. A failing save
        // outranks the others, even for a guest in a run.
        string becomes = Loc.T(
            Profile.IsSaveFailing ? "ui.flow.quit.unsaved"
            : !RunRef.InRun ? "ui.flow.quit.body"
            : GuestSeat.Active ? "ui.flow.quit.guest"
            : "ui.flow.quit.run");
        return Party.Friend.IsOnline ? $"{becomes}\n{Loc.T("ui.net.host_stop_body", Party.Friend.Label)}" : becomes;
    }

    private static bool AnyPanelOpen() => AskUI(ui => ui.AnyPanelOpen, "IUIService.AnyPanelOpen");

    private static bool CloseTopPanel(string context) => AskUI(ui => ui.CloseTopPanel(), context);

    /// <summary>False when no panel is open. A panel that does not go back by itself is closed with all the others.</summary>
    private static bool BackOutOfPanel(string context)
    {
        if (!AnyPanelOpen())
            return false;

        // Also false when the UI threw. The press counts as used either way, so the caller neither
        // pauses nor asks to quit on top of it.
        if (!CloseTopPanel(context))
        {
            ClosePanels();
            Audio?.PlayUi("sfx.ui_back");
        }

        return true;
    }

    private void ReadBackAndPause()
    {
        if (InputFocus.IsPressSpent || TextInput.HasPlayer || InputFocus.Top is CinematicDirector)
            return;

        bool isHosts = PlayerDevices.IsHeard(Asked.Host) && (Keyboard.WasPressed(Key.Escape) || WantsBack(Asked.Host, PlayerDevices.OfHost));
        // When both press in the same frame, only the host is heard.
        bool isFriends = !isHosts && PlayerDevices.IsHeard(Asked.Friend) && WantsBack(Asked.Friend, PlayerDevices.OfFriend);

        // The menu asks whoever has paused.
        using var turn = isFriends && InputFocus.IsInWorld ? Party.Act(Party.Friend) : default;
        if (isHosts || isFriends)
            GoBack(padStart: HasPressedStart(isFriends ? PlayerDevices.OfFriend : PlayerDevices.OfHost));
        else if (HearsPausePress() && InputSvc is { Intent.PausePressed: true })
            PauseIfPlaying();
    }

    /// <summary>
    /// On desktop the start button does not mean back at the title. No pad means no press.
    /// </summary>
    private bool HasPressedStart(Gamepad? pad) => pad?.WasPressed(Deed.Pause) == true && (GamePlatform.IsMobile || State != GameState.Title);

    /// <summary>
    /// In play the back button uses what stands before the hero, or dashes. Out of cards and choices nobody leads the other player, who reads them.
    /// </summary>
    private bool WantsBack(Asked player, Gamepad? pad)
    {
        bool isMenu = InputFocus.Cover is Cover.Menu or Cover.Panel || (State == GameState.Title && InputFocus.Cover is Cover.None or Cover.Screen);
        // Start counts in a menu or when this player is asked. Back needs a menu, and off desktop
        // it counts only from the friend's pad.
        return (HasPressedStart(pad) && (isMenu || PlayerDevices.IsAsked(player)))
            || (isMenu && (GamePlatform.IsDesktop || player == Asked.Friend) && pad?.WasPressed(Deed.Back) == true);
    }

    private bool HearsPausePress() => State is GameState.Run or GameState.Remote && InputFocus.Cover is Cover.None or Cover.Screen;

    private void GoBack(bool padStart)
    {
        if (IsTutorialOpen)
            GameServices.Get<ITutorials>()?.CloseTop();
        else
            HandleBack(padStart);
    }

    private void HandleBack(bool padStart)
    {
        // The press is dropped, not kept for later. States without a case below, such as the
        // results, ignore it too.
        if (IsTransitioning || IntroPlaying)
            return;

        switch (State)
        {
            case GameState.Title: BackAtTitle(); break;
            case GameState.Hub: BackInHub(padStart); break;
            case GameState.Run: BackInRun(); break;
            case GameState.Remote: BackAsGuest(); break;
        }
    }

    private void BackAtTitle()
    {
        if (!BackOutOfPanel("close top panel (title)"))
            AskQuit();
    }

    private void BackInHub(bool padStart)
    {
        if (BackOutOfPanel("close top panel"))
            return;

        // In an unpaused hub only a pad's start on desktop opens the pause menu; Escape asks about
        // quitting.
        if (Paused || (padStart && GamePlatform.IsDesktop))
            ChangePause(!Paused);
        else
            AskQuit();
    }

    private void BackInRun()
    {
        // Stops at the first layer that closes. One that fails answers no, and the next is tried.
        // While paused, an open confirm is left alone.
        bool closedSomething =
            AskUI(ui => ui.CloseRunOverlay(includePanels: GamePlatform.IsDesktop), "close run overlay") ||
            (!Paused && AskUI(ui => ui.CloseTopConfirm(), "close run confirm")) ||
            (GamePlatform.IsDesktop && AskUI(ui => ui.AnyPanelOpen && ui.CloseTopPanel(), "close run popup"));
        if (closedSomething)
            return;

        // Unpausing always goes through, while PauseIfPlaying may refuse, for instance when a
        // popup already holds time.
        if (Paused)
            ChangePause(false);
        else
            PauseIfPlaying();
    }

    private void BackAsGuest()
    {
        if (AnyPanelOpen())
            CloseTopPanel("close top panel (remote)");
        else
            ChangePause(!Paused);
    }

    private void AskQuit()
    {
        // Asked at 10.0, a press at 10.3 is ignored and one at 10.5 asks again. Ignored presses do
        // not extend the wait.
        if (Clock.PreciseRealTime - m_LastQuitAsk < QuitAskCooldown)
            return;

        m_LastQuitAsk = Clock.PreciseRealTime;
        // Without a UI nobody can answer, so the game quits at once. If the UI is there but
        // throws, the call is logged and the game stays open.
        if (UI is null)
        {
            QuitApplication();
            return;
        }

        void Ask(IUIService ui) => ui.ShowConfirm(
            Loc.T("ui.flow.quit.title"), SaveBeforeQuitting(), Loc.T("ui.flow.quit.confirm"), () => Dispatch(QuitApplication));

        Audio?.PlayUi("sfx.ui_open");
        Call<IUIService>(Ask, "IUIService.ShowConfirm");
    }
}
