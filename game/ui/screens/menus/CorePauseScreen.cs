using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Localization;
using Veyldrift.Net;

namespace Veyldrift.UI;

/// <summary>
/// The menu over the halted game: in a run with the run's numbers and boons, in the town with its panels. This file says what it does when
/// something is pressed; its others say what it shows, and where.
/// </summary>
public sealed partial class CorePauseScreen : CoreView, ICoreModal
{
    private const float ShowSeconds = 0.14f;
    private const float HideSeconds = 0.12f;

    private const float RunInfoSeconds = 0.5f;

    private Interval m_RunInfoIsDue = new(RunInfoSeconds);
    private bool m_AsksToAbandon;

    public bool ModalOpen { get; private set; }

    public override Cover Cover => ModalOpen ? Cover.Menu : Cover.None;

    internal override bool BelongsToRun => true;

    public void Present()
    {
        ModalOpen = true;
        m_AsksToAbandon = false;

        ShowView(ShowSeconds);
        Refresh();
        Arrange();
        CorePunch.On(m_Panel).Punch(0.05f, 0.25f);
        Cue.UiSound("sfx.ui_open");
    }

    public void Hide()
    {
        ModalOpen = false;
        Ui.RemoveModal(this);
        if (m_AsksToAbandon)
            Ui.CancelConfirms();
        if (IsVisible)
            HideView(HideSeconds);
    }

    public override void PutAway() => Hide();

    public void OnBack() => Resume();

    /// <summary>Under the menu of an online guest the run goes on.</summary>
    protected override void Tick(float deltaTime)
    {
        if (ModalOpen && CoreRefs.InRun && m_RunInfoIsDue.Tick(deltaTime) && CoreRefs.RunState is { } run)
            ShowRun(run);
    }

    /// <summary>The flow hides the menu, unless it is missing or fails.</summary>
    private void Resume()
    {
        if (ModalOpen && CoreRefs.Flow is { } flow)
            UIService.Safe(() => flow.SetPaused(false), "IGameFlow.SetPaused(false)");
        if (ModalOpen)
            Hide();
    }

    /// <summary>The town's panels belong to the game that runs, not to the menu.</summary>
    private void ResumeWith(Action openPanel)
    {
        if (!ModalOpen)
            return;

        // Whoever was asked by the menu is asked by the panel.
        using var turn = Party.Act(Party.Of(Asks));
        Resume();
        UIService.Safe(openPanel, "Town panel from the menu");
    }

    private void OpenTutorials() => GameServices.Get<ITutorials>()?.ShowLibrary();

    /// <summary>Whoever reads that the run ends knows of their own.</summary>
    private string OthersRun()
    {
        var other = Asks == Asked.Friend ? Party.Own : Party.Friend;
        return Party.Friend.Run is null ? "" : "\n" + Loc.T("ui.core.pause.abandon_friend", other.Label);
    }

    private void AskToAbandon()
    {
        if (!ModalOpen || m_AsksToAbandon)
            return;

        m_AsksToAbandon = true;
        var run = CoreRefs.Run?.HostRun;
        bool isDaily = run?.Config.Mode == RunMode.Daily;
        string body = (isDaily, Asks == Asked.Friend) switch
        {
            (false, false) => Loc.T("ui.core.pause.abandon_body"),
            (false, true)  => Loc.T("ui.core.pause.abandon_body_friend"),
            (true, false)  => Loc.T("ui.core.pause.abandon_body_daily"),
            (true, true)   => Loc.T("ui.core.pause.abandon_body_daily_friend"),
        };
        Ui.ShowConfirm(
            Loc.T("ui.core.pause.abandon_title"), body + OthersRun() + FullBag.Warning(run), Loc.T("ui.core.pause.abandon_confirm"),
            onConfirm: Abandon, onCancel: () => m_AsksToAbandon = false);
    }

    private void Abandon()
    {
        m_AsksToAbandon = false;
        if (CoreRefs.Run is { } run)
            UIService.Safe(() => run.AbandonRun(), "IRunService.AbandonRun");
    }

    private void AskToQuit()
    {
        if (ModalOpen)
            Ui.ShowConfirm(Loc.T("ui.flow.quit.title"), GameFlow.SaveBeforeQuitting(), Loc.T("ui.flow.quit.confirm"), onConfirm: Quit);
    }

    internal static void Quit()
    {
        UIService.Safe(CoopNetGuest.Leave, "CoopNetGuest.Leave");
        GameFlow.QuitApplication();
    }

    private void ToggleConsole()
    {
        DevConsole.Set(!DevConsole.Enabled);
        RefreshDeveloperLabels();
    }

    /// <summary>Copies the errors for a report that a player can send in.</summary>
    private void CopyErrors()
    {
        int count = ErrorLog.Count;
        if (count == 0)
        {
            Cue.Tell(Loc.T("ui.core.pause.errors_none"));
            return;
        }

        string report = ErrorLog.Dump();
        Clipboard.Text = report;
        ErrorLog.SaveToFile(report);
        Cue.Tell(Loc.T("ui.core.pause.errors_copied", count));
        Cue.UiSound("sfx.ui_confirm");
    }
}
