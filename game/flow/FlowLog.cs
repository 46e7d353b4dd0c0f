using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.Flow;

/// <summary>How the flow calls other services: one that fails or is missing is logged, and the game goes on.</summary>
public static class FlowLog
{
    private static readonly HashSet<string> s_Warned = [];

    /// <summary>False when the action threw, so that the caller can take its fallback.</summary>
    public static bool Safe(Action? action, string context)
    {
        try
        {
            action?.Invoke();
            return true;
        }
        catch (Exception exception)
        {
            Log.Error($"[Flow] Exception during {context}: {exception}");
            return false;
        }
    }

    public static void WarnOnce(string message) => WarnOnce(message, message);

    /// <summary>Says once for each context that the service is not registered.</summary>
    public static void Missing<T>(string context) =>
        WarnOnce($"{typeof(T).Name}|{context}", $"{typeof(T).Name} is not registered ({context}). Continuing without it.");

    /// <summary><see cref="Existence.Exists"/> for a reference of any type.</summary>
    public static bool Alive([NotNullWhen(true)] object? thing) => thing is not (null or IDestroyable { IsDestroyed: true });

    internal static void ResetStatics() => s_Warned.Clear();

    private static void WarnOnce(string key, string message)
    {
        if (s_Warned.Add(key))
            Log.Warning($"[Flow] {message}");
    }
}
