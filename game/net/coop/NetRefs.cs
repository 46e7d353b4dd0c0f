namespace Veyldrift.Net;

/// <summary>How an online game calls the rest of the game. Any service may be missing or broken, and none of them may end the session.</summary>
internal static class NetRefs
{
    public static Guard Guard { get; } = new("Net", static (what, exception) => Log.Warning($"[Net] {what}: {exception?.Message}"));

    /// <inheritdoc cref="Core.Guard.Try(Action, string)"/>
    public static bool Try(Action? step, string what) => Guard.Try(step, what);

    /// <summary>True when the service is there and the call came back.</summary>
    public static bool Tell<TService>(Action<TService> call, string what) where TService : class =>
        GameServices.Get<TService>() is { } service && Guard.Try((call, service), static told => told.call(told.service), what);

    /// <summary>The service's answer, or the neutral one.</summary>
    public static TAnswer Ask<TService, TAnswer>(Func<TService, TAnswer> question, string what, TAnswer neutral) where TService : class =>
        Guard.Ask(GameServices.Get<TService>(), question, what, neutral);
}
