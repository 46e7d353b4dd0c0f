using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.UI;

/// <summary>The first screen, over the sleeping town. Any press starts the game; a saved run can be continued instead.</summary>
public sealed partial class CoreTitleScreen : CoreView
{
    private const float ShowSeconds = 0.4f;
    private const float StartSeconds = 0.45f;
    private const float DismissSeconds = 0.35f;

    // A press that was meant for what lay here before must not start the game.
    private const float TakesInputAfterSeconds = 0.8f;

    // Nor may a hasty one lead to the town before it can be read that a run waits.
    private const float OffersRunAfterSeconds = 1.6f;

    private Action? m_OnStart;
    private bool m_IsLeaving;
    private float m_Age;

    public override Cover Cover => IsVisible ? Cover.Screen : Cover.None;

    public override Asked Asks => Asked.Everyone;

    /// <param name="onStart">Called at most once, and not if the player continues a run instead.</param>
    public void Present(Action? onStart)
    {
        m_OnStart = onStart;
        m_IsLeaving = false;
        m_Age = 0f;
        Nameplate.Suppressed = true;

        m_Continue.Refresh();
        RefreshNotice();
        Animate();
        ShowView(ShowSeconds);
    }

    /// <summary>Leaves the title without starting the game.</summary>
    public void Dismiss() => Leave(DismissSeconds);

    protected override void Tick(float deltaTime)
    {
        m_Age += deltaTime;
        Animate();
        if (CoreKeys.Confirms(this, hasFocus: m_Continue.Rect.Active))
            Begin();
    }

    protected override void OnHidden() => Nameplate.Suppressed = false;

    private void Begin()
    {
        if (m_IsLeaving || m_Age < (m_Continue.Rect.Active ? OffersRunAfterSeconds : TakesInputAfterSeconds))
            return;

        Cue.UiSound("sfx.ui_confirm");
        var onStart = m_OnStart;
        Leave(StartSeconds);
        CoreRefs.Invoke(onStart, "Title.onStart");
    }

    private void ContinueRun()
    {
        if (m_IsLeaving)
            return;

        if (CoreRefs.Flow is not { } flow)
        {
            Begin();
            return;
        }

        Leave(StartSeconds);
        UIService.Safe(flow.ContinueRun, "IGameFlow.ContinueRun");
    }

    private void Leave(float fadeSeconds)
    {
        m_OnStart = null;
        m_IsLeaving = true;
        Nameplate.Suppressed = false;
        if (IsVisible)
            HideView(fadeSeconds);
    }
}
