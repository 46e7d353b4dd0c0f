using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Flow;

public sealed partial class GameFlow
{
    public const float FadeOutSeconds = 0.3f;
    public const float FadeInSeconds = 0.4f;

    private const float PlayerSpawnTimeout = 4f;

    private Action? m_Pending;
    private bool m_IsDark;

    public bool IsTransitioning { get; private set; }

    /// <summary>A change of place is a scene in itself: nothing opens over it, and no hero moves in the dark.</summary>
    Cover ICover.Cover => m_IsDark ? Cover.Scene : Cover.None;

    Asked ICover.Asks => Asked.Everyone;

    UIRect? ICover.Area => FlowRuntime.Overlay.OrNone()?.Canvas.Rect;

    public void FadeTransition(Action? work, Action? onDone = null) => Request(() => StartTransition(work, waitForPlayer: true, onDone));

    /// <summary>Without an overlay it costs not even a frame.</summary>
    private static Wait Fade(float alpha, float seconds) =>
        FlowRuntime.Overlay.Exists() ? Wait.For(FlowRuntime.Overlay.FadeTo(alpha, seconds)) : Wait.Until(static () => true);

    private static void SetLoading(bool visible)
    {
        if (FlowRuntime.Overlay.Exists())
            FlowRuntime.Overlay.SetLoading(visible);
    }

    /// <summary>From any thread, for a state that has no hero to wait for.</summary>
    private void TransitionTo(Action enter, Action? after = null) =>
        Dispatch(() => Request(() => StartTransition(enter, waitForPlayer: false, after)));

    /// <summary>While a transition runs there is one place to wait in, and the newest request takes it.</summary>
    private void Request(Action request)
    {
        if (IsTransitioning)
            m_Pending = request;
        else
            request();
    }

    private void StartTransition(Action? work, bool waitForPlayer, Action? after = null) =>
        StartRoutine(Transition(work, waitForPlayer, after));

    private IEnumerator<Wait> Transition(Action? work, bool waitForPlayer, Action? after)
    {
        IsTransitioning = m_IsDark = true;
        NetHooks.Raise(new FadeCue(ToBlack: true));
        yield return Fade(1f, FadeOutSeconds);

        // The loading text gets a frame of its own, so that it is on the screen while the work holds the next one up.
        SetLoading(true);
        yield return Wait.NextFrame;
        FlowLog.Safe(work, "flow transition");
        yield return Wait.NextFrame;

        if (waitForPlayer)
        {
            double deadline = Clock.PreciseRealTime + PlayerSpawnTimeout;
            yield return Wait.Until(() => Party.Own.Hero.Exists() || Clock.PreciseRealTime >= deadline);
            EnsureCameraOn(Party.Own.Hero);
        }

        yield return Wait.NextFrame;

        SetLoading(false);
        m_IsDark = false;
        NetHooks.Raise(new FadeCue(ToBlack: false));
        yield return Fade(0f, FadeInSeconds);

        IsTransitioning = false;
        FlowLog.Safe(after, "flow transition completion");
        RunPending();

        // Whoever looked at another window meanwhile finds the game waiting.
        if (!App.HasFocus)
            OnFocus(false);
    }

    /// <summary>If the completion has started a transition of its own, the request goes on waiting for the end of that one.</summary>
    private void RunPending()
    {
        if (m_Pending is not { } request)
            return;

        m_Pending = null;
        Request(request);
    }
}
