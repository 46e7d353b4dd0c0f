using Veyldrift.Save;

namespace Veyldrift.Monetization;

/// <summary>The clock and mailbox of the live operations. Whoever fails in here is logged, and the next one's turn comes.</summary>
public sealed class MonetizationRuntime : Component
{
    private const float TickSeconds = 1f;

    /// <summary>A frame that hung does not count in full as time in the foreground.</summary>
    private const float LongestForegroundStep = 0.1f;

    private readonly List<Delayed> m_Delayed = new(8);
    private readonly List<Delayed> m_Due = new(8);
    private readonly List<ForegroundTimer> m_Foreground = new(2);
    private readonly List<Action> m_Tickers = new(8);
    private readonly List<Action<bool>> m_PauseListeners = new(2);
    private readonly List<Action> m_StartListeners = new(4);
    private List<Action> m_FrameFlush = new(8);
    private List<Action> m_FlushWork = new(8);
    private double m_NextTick;
    private bool m_Started;
    private bool m_AppPaused;

    public static MonetizationRuntime? Instance { get; private set; }

    /// <summary>Runs on the main thread: at once, or in the next frame when called from another one.</summary>
    public static void Post(Action action)
    {
        if (MainThread.IsCurrent)
            Mz.Invoke(action, "posted");
        else
            MainThread.Post(() => Mz.Invoke(action, "posted"));
    }

    /// <summary>Runs it after some real time, which also passes while the game is paused.</summary>
    public void Delay(float realSeconds, Action action, string what) =>
        m_Delayed.Add(new Delayed(Clock.PreciseRealTime + Math.Max(0f, realSeconds), action, what));

    /// <summary>Runs it after some time that counts only while the application is in the foreground.</summary>
    public ForegroundTimer DelayForeground(float seconds, Action action, string what)
    {
        var timer = new ForegroundTimer(action, what) { Left = Math.Max(0f, seconds) };
        m_Foreground.Add(timer);
        return timer;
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
        RunDelayed(now);
        RunForeground(m_AppPaused ? 0f : Math.Min(Clock.RealDeltaTime, LongestForegroundStep));
        RunFlush();
        if (now >= m_NextTick)
            RunTick(now);
    }

    protected override void OnPaused(bool paused)
    {
        m_AppPaused = paused;
        TellPaused(paused, "pause");
    }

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

    /// <summary>What a timer starts here waits for the next frame at least.</summary>
    private void RunDelayed(double now)
    {
        int waiting = 0;
        for (int i = 0; i < m_Delayed.Count; i++)
        {
            var timer = m_Delayed[i];
            if (timer.At <= now)
                m_Due.Add(timer);
            else
                m_Delayed[waiting++] = timer;
        }

        m_Delayed.RemoveRange(waiting, m_Delayed.Count - waiting);
        foreach (var timer in m_Due)
            Mz.Invoke(timer.Action, timer.What);
        m_Due.Clear();
    }

    private void RunForeground(float step)
    {
        for (int i = m_Foreground.Count - 1; i >= 0; i--)
        {
            var timer = m_Foreground[i];
            timer.Left -= step;
            if (!timer.Cancelled && timer.Left > 0f)
                continue;

            m_Foreground.RemoveAt(i);
            if (!timer.Cancelled)
                Mz.Invoke(timer.Action, timer.What);
        }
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

    private readonly record struct Delayed(double At, Action Action, string What);

    public sealed class ForegroundTimer(Action action, string what)
    {
        internal float Left;

        internal Action Action => action;
        internal string What => what;
        internal bool Cancelled { get; private set; }

        public void Cancel() => Cancelled = true;
    }
}
