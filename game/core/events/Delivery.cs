namespace Veyldrift.Core;

/// <summary>How the game raises an event: a failing handler is logged and ends the delivery, and the raiser carries on.</summary>
public static class Delivery
{
    public static void Deliver(this Action? handlers) => Deliver(static call => call?.Invoke(), handlers);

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
