namespace Veyldrift.Run;

/// <summary>How the run calls the rest of the game. Any service may be missing or broken, and none of them may stop a run.</summary>
internal static class RunRefs
{
    private static readonly Guard s_Guard = new("Run", static (what, exception) => Log.Error($"[Run] {what} failed: {exception}"));

    /// <inheritdoc cref="Guard.Try(Action, string)"/>
    public static bool Try(Action step, string what) => s_Guard.Try(step, what);

    /// <summary>True when the service is there and the call came back.</summary>
    public static bool Tell<TService>(Action<TService> call, string what) where TService : class =>
        GameServices.Get<TService>() is { } service && s_Guard.Try((call, service), static told => told.call(told.service), what);

    /// <summary>The service's answer, or the neutral one.</summary>
    public static TAnswer Ask<TService, TAnswer>(Func<TService, TAnswer> question, string what, TAnswer neutral) where TService : class =>
        s_Guard.Ask(GameServices.Get<TService>(), question, what, neutral);
}
