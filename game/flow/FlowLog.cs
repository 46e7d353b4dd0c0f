namespace Veyldrift.Flow;

/// <summary>How the flow calls other services: one that fails or is missing is logged, and the game goes on.</summary>
public static class FlowLog
{
    private static readonly Guard s_Guard = new("Flow");

    /// <summary>False when the action threw, so that the caller can take its fallback.</summary>
    public static bool Safe(Action? action, string context) => s_Guard.Safe(action, context);

    public static void WarnOnce(string message) => s_Guard.WarnOnce(message);

    /// <summary>Says once for each context that the service is not registered.</summary>
    public static void Missing<T>(string context) => WarnOnce($"{typeof(T).Name} is not registered ({context}). Continuing without it.");
}
