namespace Veyldrift.Core;

/// <summary>
/// How an area of the game calls what it does not own: a call that fails is logged under the area's tag, and the game goes on.
/// Hand the state in and make the lambda static, and a guarded call allocates nothing.
/// </summary>
/// <param name="report">Logs the first failure of a tag, for an area whose lines have a form of their own.</param>
public sealed class Guard(string area, Action<string, Exception?>? report = null)
{
    private static readonly HashSet<(string Area, string Key, bool IsFailure)> s_Logged = [];

    /// <summary>True when the step ran to its end. Only the first failure of each tag is logged.</summary>
    public bool Try(Action? step, string tag) => step is not null && Try(step, static call => call(), tag);

    /// <inheritdoc cref="Try(Action, string)"/>
    public bool Try<TState>(TState state, Action<TState> step, string tag)
    {
        try
        {
            step(state);
            return true;
        }
        catch (Exception exception)
        {
            LogOnce(exception, tag);
            return false;
        }
    }

    /// <summary>The subject's answer, or the neutral one if the subject is missing or fails.</summary>
    public TAnswer Ask<TSubject, TAnswer>(TSubject? subject, Func<TSubject, TAnswer> question, string tag, TAnswer neutral)
    {
        try
        {
            return subject is null ? neutral : question(subject);
        }
        catch (Exception exception)
        {
            LogOnce(exception, tag);
            return neutral;
        }
    }

    /// <summary>Calls a service that may be missing.</summary>
    public bool Tell<TService, T>(TService? service, T argument, Action<TService, T> call, string tag) where TService : class =>
        service is not null && Try((service, argument, call), static told => told.call(told.service, told.argument), tag);

    /// <summary>For a step that runs seldom: every failure is logged, as an error. False when the step threw.</summary>
    public bool Safe(Action? step, string context)
    {
        try
        {
            step?.Invoke();
            return true;
        }
        catch (Exception exception)
        {
            Log.Error($"[{area}] Exception during {context}: {exception}");
            return false;
        }
    }

    public void LogOnce(Exception? exception, string tag)
    {
        if (!s_Logged.Add((area, tag, true)))
            return;

        if (report is not null)
            report(tag, exception);
        else
            Log.Warning($"[{area}] {tag} failed: {exception}");
    }

    public void WarnOnce(string message) => WarnOnce(message, message);

    public void WarnOnce(string key, string message)
    {
        if (IsFirst(key))
            Log.Warning($"[{area}] {message}");
    }

    /// <summary>True once for each key, for a line that has a form of its own or is costly to put together.</summary>
    public bool IsFirst(string key) => s_Logged.Add((area, key, false));

    internal static void ResetStatics() => s_Logged.Clear();
}
