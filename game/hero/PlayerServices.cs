/*
 * Gives the hero's code one place to reach other systems and to call them without letting a
 * failure spread unlogged. The properties ask GameServices on each read and keep nothing here, so
 * callers have to allow for null every time. The helpers at the end forward to a single static
 * Guard, which runs the call or logs the exception under the caller's tag.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Player;

/// <summary>How the hero and its weapons reach the rest of the game. Any service may be missing.</summary>
public static class PlayerServices
{
    /// <summary>
    /// One guard serves all callers. Two places that use the same tag therefore share its single
    /// log entry, and the second failure stays silent; give each place a tag of its own.
    /// </summary>
    private static readonly Guard s_Guard =
        new("Player", static (context, exception) => Log.Error($"[Player] {context} failed (further errors suppressed): {exception}"));

    public static IInputService? Input => GameServices.Get<IInputService>();
    public static IFxService? Fx => GameServices.Get<IFxService>();
    public static ITimeService? Time => GameServices.Get<ITimeService>();
    public static ICameraRig? Camera => GameServices.Get<ICameraRig>();
    public static IUIService? UI => GameServices.Get<IUIService>();
    public static IRunService? Run => GameServices.Get<IRunService>();
    public static IEnemyService? Enemies => GameServices.Get<IEnemyService>();
    public static IBossService? Bosses => GameServices.Get<IBossService>();
    public static IAreaDamage? Area => GameServices.Get<IAreaDamage>();
    public static IProjectileService? Projectiles => GameServices.Get<IProjectileService>();
    public static IPotionService? Potions => GameServices.Get<IPotionService>();
    public static IProgressionService? Progression => GameServices.Get<IProgressionService>();
    public static ISkillRegistry? Skills => GameServices.Get<ISkillRegistry>();

    /// <summary>
    /// The comparison binds tighter than ??, so a time service decides alone if there is one, even
    /// at a time scale of 0. Only without it does a scale of 0 or less count as paused.
    /// </summary>
    public static bool IsPaused => Time?.IsPaused ?? Clock.TimeScale <= 0f;

    /// <summary>Logs the first failure of each tag.</summary>
    public static void LogOnce(Exception? exception, string tag) => s_Guard.LogOnce(exception, tag);

    /// <inheritdoc cref="Guard.Try(Action, string)"/>
    public static bool Try(Action? step, string tag) => s_Guard.Try(step, tag);

    /// <inheritdoc cref="Guard.Try(Action, string)"/>
    public static bool Try<TState>(TState state, Action<TState> step, string tag) => s_Guard.Try(state, step, tag);

    /// <inheritdoc cref="Guard.Tell"/>
    public static bool Tell<TService, T>(TService? service, T argument, Action<TService, T> call, string tag)
        where TService : class => s_Guard.Tell(service, argument, call, tag);

    /// <inheritdoc cref="Guard.Ask"/>
    public static TAnswer Ask<TSubject, TAnswer>(TSubject? subject, Func<TSubject, TAnswer> question, string tag, TAnswer neutral) =>
        s_Guard.Ask(subject, question, tag, neutral);
}
