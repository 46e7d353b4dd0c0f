using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Dungeon;

// A service that is missing or broken must never break a room: the call is skipped, and the first failure of each tag is logged.
public static partial class DRefs
{
    public static Guard Guard { get; } = new("Dungeon");

    /// <inheritdoc cref="Guard.Try(Action, string)"/>
    public static bool Try(Action? step, string tag) => Guard.Try(step, tag);

    /// <inheritdoc cref="Guard.Try(Action, string)"/>
    public static bool Try<TState>(TState state, Action<TState> step, string tag) => Guard.Try(state, step, tag);

    /// <summary>For a whole step of building: every failure is logged, as an error. False when the step threw.</summary>
    public static bool Attempt(Action step, string what)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception exception)
        {
            Log.Error($"[Dungeon] {what} failed: {exception}");
            return false;
        }
    }

    public static void LogOnce(Exception? exception, string tag) => Guard.LogOnce(exception, tag);

    public static void WarnOnce(string tag, string message) => Guard.WarnOnce(tag, message);

    /// <summary>Tells one hero of the party alone, on that hero's own screen.</summary>
    public static void ToastTo(IPlayer hero, string text, Color color, string tag)
    {
        Cue.TellTo(hero, text, color);
    }
}
