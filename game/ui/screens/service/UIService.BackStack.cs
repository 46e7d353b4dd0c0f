namespace Veyldrift.UI;

// What lies open, the newest on top: modal views and hub panels. Some close without a word, and are dropped when a step back meets them.
public sealed partial class UIService
{
    private readonly List<ISceneThing> m_BackStack = [];

    public bool AnyPanelOpen => m_BackStack.Exists(static open => open is not CorePauseScreen && IsOpen(open));

    /// <summary>Puts it on top, wherever it stood before.</summary>
    public void PushModal(ISceneThing modal)
    {
        m_BackStack.Remove(modal);
        m_BackStack.Add(modal);
    }

    public void RemoveModal(ISceneThing modal) => m_BackStack.Remove(modal);

    public bool CloseTopPanel() => GoBack(static _ => true);

    public bool CloseRunOverlay(bool includePanels) =>
        GoBack(top => top is CoreInventoryScreen or CoreMapScreen || (includePanels && top is UIScreen));

    public bool CloseTopConfirm() => GoBack(static top => top is CoreConfirmPopup);

    public void CloseAllPanels() => Safe(() =>
    {
        HubPanelHost.CloseAll();
        IfMade<CoreConfirmPopup>(static popup => popup.ForceClose());
        IfMade<CoreRewardsPopup>(static popup => popup.ForceClose());
        IfMade<CoreDialoguePopup>(static popup => popup.ForceClose());
        m_BackStack.RemoveAll(static open => !IsOpen(open));
    }, "CloseAllPanels");

    private static bool IsOpen(ISceneThing thing) =>
        thing.Exists() && thing switch
        {
            ICoreModal modal => modal.ModalOpen,
            UIScreen panel   => panel.IsOpen,
            _                => false,
        };

    /// <summary>Takes one step back if the topmost thing may be left. One that wants an answer may stay, but has heard the press.</summary>
    private bool GoBack(Predicate<ISceneThing> mayLeave)
    {
        while (m_BackStack is [.., var closed] && !IsOpen(closed))
            m_BackStack.RemoveAt(m_BackStack.Count - 1);
        if (m_BackStack is not [.., var top] || !mayLeave(top))
            return false;

        if (top is ICoreModal modal)
        {
            Safe(modal.OnBack, $"Back on {top.GetType().Name}");
            return true;
        }

        m_BackStack.Remove(top);
        Safe(((UIScreen)top).Close, "Closing hub panel");
        Cue.UiSound("sfx.ui_back");
        return true;
    }
}
