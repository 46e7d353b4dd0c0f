namespace Veyldrift.Engine;

/// <summary>What a routine yields to say when it wants to go on. It holds no progress, so many routines can share one.</summary>
public readonly struct Wait
{
    private Wait(WaitKind kind, float duration = 0f, object? subject = null)
    {
        Kind = kind;
        Duration = duration;
        Subject = subject;
    }

    public static Wait NextFrame => default;

    internal WaitKind Kind { get; }

    internal float Duration { get; }

    /// <summary>The condition, the inner steps or the timeline.</summary>
    internal object? Subject { get; }

    /// <summary>Game time, which stands still in a pause; at least until the next frame.</summary>
    public static Wait Seconds(float seconds) => seconds > 0f ? new(WaitKind.GameTime, seconds) : NextFrame;

    /// <summary>Real time; at least until the next frame.</summary>
    public static Wait RealSeconds(float seconds) => seconds > 0f ? new(WaitKind.RealTime, seconds) : NextFrame;

    /// <summary>Time as the timeline has it; at least until the next frame.</summary>
    public static Wait Seconds(float seconds, Timeline time) => seconds > 0f ? new(WaitKind.OwnTime, seconds, time) : NextFrame;

    /// <summary>The condition is tested at once, then in every frame.</summary>
    public static Wait Until(Func<bool> condition) => new(WaitKind.Condition, subject: condition);

    /// <summary>Runs the steps as a part of this routine; going in and coming back cost no frame.</summary>
    public static Wait For(IEnumerator<Wait> steps) => new(WaitKind.Inner, subject: steps);
}
