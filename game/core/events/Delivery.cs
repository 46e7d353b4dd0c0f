namespace Veyldrift.Core;

/// <summary>How the game raises an event: a failing handler is logged and ends the delivery, and the raiser carries on.</summary>
public static class Delivery
{
    public static void Deliver(this Action? handlers) => Deliver(static call => call?.Invoke(), handlers);

    public static void Deliver<T1, T2>(this Action<T1, T2>? handlers, T1 first, T2 second) =>
        Deliver(static call => call.handlers?.Invoke(call.first, call.second), (handlers, first, second));

    public static void Deliver<T>(this Action<T>? handlers, T argument)
    {
        try
        {
            handlers?.Invoke(argument);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }
}
