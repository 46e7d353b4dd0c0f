/*
 * Calls each handler of a delegate in turn on the caller's thread and logs what one throws, so
 * that the next still runs.
 */
namespace Veyldrift.Engine;

/// <summary>Raises the engine's events so that every handler hears them, also after one has failed.</summary>
internal static class Notice
{
    public static void Raise(Action? handlers)
    {
        // A null delegate enumerates as empty, so an event that nobody listens to needs no check.
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler();
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }

    public static void Raise<T>(Action<T>? handlers, T argument)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler(argument);
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }
}
