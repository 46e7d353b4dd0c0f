namespace Veyldrift.Core;

/// <summary>
/// The notifications between features. Handlers are called at once and in order; subscribing or unsubscribing during a delivery
/// counts from the next one.
/// </summary>
public static class EventBus
{
    private static readonly List<Action> s_Resetters = [];

    /// <summary>A handler that already listens moves to the end; it is never called twice.</summary>
    public static void Subscribe<T>(Action<T>? handler) where T : struct
    {
        Channel<T>.EnsureRegistered();
        Channel<T>.Handlers -= handler;
        Channel<T>.Handlers += handler;
    }

    public static void Unsubscribe<T>(Action<T>? handler) where T : struct => Channel<T>.Handlers -= handler;

    /// <summary>Never throws: a failing handler is logged and ends the delivery.</summary>
    public static void Publish<T>(T notice) where T : struct => Channel<T>.Handlers.Deliver(notice);

    internal static void ResetStatics()
    {
        foreach (var reset in s_Resetters)
            reset();
        s_Resetters.Clear();
    }

    private static class Channel<T>
    {
        public static Action<T>? Handlers;

        private static bool s_Registered;

        public static void EnsureRegistered()
        {
            if (s_Registered)
                return;

            s_Registered = true;
            s_Resetters.Add(Reset);
        }

        private static void Reset()
        {
            Handlers = null;
            s_Registered = false;
        }
    }
}
