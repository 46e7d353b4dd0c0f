using Veyldrift.Save;

namespace Veyldrift.Monetization;

/// <summary>The clock and mailbox of the live operations. Whoever fails in here is logged, and the next one's turn comes.</summary>
public sealed class MonetizationRuntime : Component
{
    private const float TickSeconds = 1f;

    private readonly List<Action> m_Tickers = new(8);
    private readonly List<Action<bool>> m_PauseListeners = new(2);
    private readonly List<Action> m_StartListeners = new(4);
    private List<Action> m_FrameFlush = new(8);
    private List<Action> m_FlushWork = new(8);
    private double m_NextTick;
    private bool m_Started;

    public static MonetizationRuntime? Instance { get; private set; }

    /// <summary>Runs on the main thread: at once, or in the next frame when called from another one.</summary>
    public static void Post(Action action)
    {
        if (MainThread.IsCurrent)
            Mz.Invoke(action, "posted");
        else
            MainThread.Post(() => Mz.Invoke(action, "posted"));
    }

    /// <summary>Calls it once a second. A long stall is not made up for.</summary>
    public void AddTicker(Action ticker) => AddOnce(m_Tickers, ticker);

    /// <summary>Runs it once in the next frame, however often it is asked for in this one.</summary>
    public void FlushNextFrame(Action action) => AddOnce(m_FrameFlush, action);

    public void AddPauseListener(Action<bool> listener) => AddOnce(m_PauseListeners, listener);

    /// <summary>Runs it in the first frame, or at once if that has passed.</summary>
    public void OnStarted(Action listener)
    {
        if (m_Started)
            Mz.Invoke(listener, "start");
        else
            m_StartListeners.Add(listener);
    }

    internal static void ResetStatics() => Instance = null;

    protected override void OnCreated()
    {
        if (Instance.Exists())
            SceneObject.Destroy();
        else
            Instance = this;
    }

    protected override void OnStart()
    {
        m_Started = true;
        foreach (var listener in m_StartListeners)
            Mz.Invoke(listener, "start");
        m_StartListeners.Clear();
    }

    protected override void OnTick(float deltaTime)
    {
        double now = Clock.PreciseRealTime;
        RunFlush();
        if (now >= m_NextTick)
            RunTick(now);
    }

    protected override void OnPaused(bool paused) => TellPaused(paused, "pause");

    protected override void OnFocus(bool focused)
    {
        if (!focused && GamePlatform.IsMobile)
            TellPaused(paused: true, "focus");
    }

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }

    private static void AddOnce<T>(List<T> list, T item)
    {
        if (!list.Contains(item))
            list.Add(item);
    }

    private void RunFlush()
    {
        (m_FrameFlush, m_FlushWork) = (m_FlushWork, m_FrameFlush);
        foreach (var action in m_FlushWork)
            Mz.Invoke(action, "flush");
        m_FlushWork.Clear();
    }

    private void RunTick(double now)
    {
        m_NextTick = now + TickSeconds;
        if (Profile.IsLoaded)
            UtcClock.Observe();
        foreach (var ticker in m_Tickers)
            Mz.Invoke(ticker, "tick");
    }

    private void TellPaused(bool paused, string what)
    {
        foreach (var listener in m_PauseListeners)
            Mz.Invoke(listener, paused, what);
    }
}
