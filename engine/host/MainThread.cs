using System.Collections.Concurrent;

namespace Veyldrift.Engine;

/// <summary>The thread that made the host. All engine calls belong to it, but for the log, the process clock and this class.</summary>
public static class MainThread
{
    private static Inbox s_Inbox = new();
    private static SynchronizationContext? s_OuterContext;

    public static int Id { get; private set; }

    public static bool IsCurrent => Environment.CurrentManagedThreadId == Id;

    /// <summary>Hands work over from any thread. Like a finished await, it runs early in the next frame.</summary>
    public static void Post(Action work) => s_Inbox.Add(work);

    /// <summary>From here on, awaits that begin on this thread come back to it.</summary>
    internal static void Claim()
    {
        Id = Environment.CurrentManagedThreadId;
        s_OuterContext = SynchronizationContext.Current;
        s_Inbox = new Inbox();
        SynchronizationContext.SetSynchronizationContext(s_Inbox);
    }

    internal static void Release() => SynchronizationContext.SetSynchronizationContext(s_OuterContext);

    internal static void RunPosted() => s_Inbox.RunWaiting();

    // One for each host, so that a task that outlives its host cannot reach into the next.
    private sealed class Inbox : SynchronizationContext
    {
        private readonly ConcurrentQueue<Action> m_Waiting = new();

        public void Add(Action work) => m_Waiting.Enqueue(work);

        public override void Post(SendOrPostCallback callback, object? state) => Add(() => callback(state));

        public override SynchronizationContext CreateCopy() => this;

        /// <summary>What arrives meanwhile waits for the next frame, or work that posts itself would never let this one end.</summary>
        public void RunWaiting()
        {
            for (int left = m_Waiting.Count; left > 0 && m_Waiting.TryDequeue(out var work); left--)
                Notice.Raise(work);
        }
    }
}
