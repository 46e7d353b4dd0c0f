namespace Veyldrift.Net;

/// <summary>How an online game calls the rest of the game: what fails there is logged, and the connection lives on.</summary>
internal static class NetLog
{
    /// <summary>False when the step threw.</summary>
    public static bool Try(Action? step, string what)
    {
        try
        {
            step?.Invoke();
            return true;
        }
        catch (Exception exception)
        {
            Log.Warning($"[Net] {what}: {exception.Message}");
            return false;
        }
    }
}
