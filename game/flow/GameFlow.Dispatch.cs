namespace Veyldrift.Flow;

public sealed partial class GameFlow
{
    private readonly int m_MainThreadId = Environment.CurrentManagedThreadId;
    private readonly Lock m_QueueLock = new();
    private readonly List<Action> m_MainQueue = [];
    private readonly List<Action> m_Drain = [];

    // Frames in which nothing waits need not take the lock.
    private volatile int m_QueuedCount;

    private bool IsMainThread => Environment.CurrentManagedThreadId == m_MainThreadId;

    /// <summary>On the main thread the action runs at once; from any other, in the next frame.</summary>
    public void Dispatch(Action? action)
    {
        if (action is null)
            return;

        if (IsMainThread)
        {
            action();
            return;
        }

        lock (m_QueueLock)
        {
            m_MainQueue.Add(action);
            m_QueuedCount = m_MainQueue.Count;
        }
    }

    private void DrainMainQueue()
    {
        if (m_QueuedCount == 0)
            return;

        lock (m_QueueLock)
        {
            m_Drain.AddRange(m_MainQueue);
            m_MainQueue.Clear();
            m_QueuedCount = 0;
        }

        foreach (var action in m_Drain)
            FlowLog.Safe(action, "main-thread callback");
        m_Drain.Clear();
    }
}
