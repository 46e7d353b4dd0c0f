using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.UI;

/// <summary>Reveals rewards one by one, and waits for the player. Those that come meanwhile wait their turn.</summary>
public sealed partial class CoreRewardsPopup : CoreView, ICoreModal
{
    private const float FadeSeconds = 0.16f;
    private const float FirstCellAfterSeconds = 0.15f;
    private const float CellSeconds = 0.11f;

    // A tap that was meant to skip the reveal does not close the popup.
    private const float CloseAfterSeconds = 0.5f;

    private readonly Queue<Request> m_Queue = [];
    private Request? m_Current;
    private double m_OpenedOrSkippedAt;
    private bool m_IsRevealing;
    private bool m_Skips;

    public bool ModalOpen => m_Current is not null;

    public override Cover Cover => ModalOpen ? Cover.Menu : Cover.None;

    public void Enqueue(string? title, IReadOnlyList<RewardDef> rewards, Action? onClose)
    {
        m_Queue.Enqueue(new Request(title, [.. rewards], onClose));
        if (m_Current is null)
            ShowNext();
    }

    public void OnBack() => Close();

    /// <summary>Closes at once, as if the player had seen every reward that was shown or waited.</summary>
    public void ForceClose()
    {
        Request[] dropped = m_Current is null ? [.. m_Queue] : [m_Current, .. m_Queue];
        m_Current = null;
        m_Queue.Clear();
        StopRoutines();
        Ui.RemoveModal(this);
        HideImmediate();
        foreach (var request in dropped)
            CoreRefs.Invoke(request.OnClose, "Rewards.onClose");
    }

    protected override void Tick(float deltaTime)
    {
        if (m_Current is not null && CoreKeys.Confirms(this))
            TapAnywhere();
    }

    private void ShowNext()
    {
        if (!m_Queue.TryDequeue(out m_Current))
        {
            Ui.RemoveModal(this);
            HideView(FadeSeconds);
            return;
        }

        Show(m_Current);
        m_OpenedOrSkippedAt = Clock.PreciseRealTime;
        ShowView(FadeSeconds);
        Ui.PushModal(this);
        CorePunch.On(m_Panel).Punch(0.08f, 0.3f);
        Cue.UiSound("sfx.ui_reward");
        PlaySequence(Reveal(Math.Min(m_Current.Rewards.Length, MostCells)));
    }

    private void TapAnywhere()
    {
        if (m_IsRevealing || Clock.PreciseRealTime - m_OpenedOrSkippedAt > CloseAfterSeconds)
            Close();
    }

    /// <summary>While the rewards are still being revealed it only shows the rest of them.</summary>
    private void Close()
    {
        if (m_IsRevealing)
        {
            m_Skips = true;
            m_OpenedOrSkippedAt = Clock.PreciseRealTime;
            return;
        }

        if (m_Current is not { } request)
            return;

        m_Current = null;
        Cue.UiSound("sfx.ui_close");
        CoreRefs.Invoke(request.OnClose, "Rewards.onClose");

        // More rewards may have come of it, which are on the screen by now.
        if (m_Current is null)
            ShowNext();
    }

    private IEnumerator<Wait> Reveal(int count)
    {
        m_IsRevealing = true;
        m_Skips = false;
        m_Continue.Rect.Active = false;
        yield return Wait.For(CoreTween.WaitOrSkip(FirstCellAfterSeconds, IsSkipping));
        for (int i = 0; i < count; i++)
        {
            StartRoutine(m_Cells[i].Pop(IsSkipping));
            if (m_Skips)
                continue;

            if (i % 3 == 0 || i == count - 1)
                m_Burst.PlayFrom(m_Cells[i].Slot, m_Cells[i].Color, speed: 90f, life: 0.7f);
            Cue.UiSound("sfx.ui_tab");
            yield return Wait.For(CoreTween.WaitOrSkip(CellSeconds, IsSkipping));
        }

        m_IsRevealing = false;
        m_Continue.Rect.Active = true;
        CorePunch.On(m_Continue).Punch(0.2f, 0.3f);

        // It may come up under the second of two quick clicks, which was meant to skip, too.
        ScreenChanges.Note();
    }

    private bool IsSkipping() => m_Skips;

    private sealed record Request(string? Title, RewardDef[] Rewards, Action? OnClose);
}
