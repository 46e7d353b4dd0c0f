namespace Veyldrift.Core;

/// <summary>Seconds that run down to 0. Keep it in a field that is not readonly, or it ticks a copy.</summary>
public struct Countdown(float seconds)
{
    public float Left { get; private set; } = MathF.Max(0f, seconds);

    /// <summary>The seconds that it was last started with.</summary>
    public float Length { get; private set; } = MathF.Max(0f, seconds);

    public readonly bool IsRunning => Left > 0f;

    public readonly bool IsOver => Left <= 0f;

    /// <summary>From 0 at the start to 1 when it is over.</summary>
    public readonly float Progress => Length > 0f ? 1f - Left / Length : 1f;

    public void Start(float seconds) => this = new Countdown(seconds);

    /// <summary>Goes on with so much left of a whole length.</summary>
    public void Resume(float left, float length)
    {
        Start(MathF.Max(left, length));
        Left = MathF.Max(0f, left);
    }

    /// <summary>Starts anew unless more than this is left.</summary>
    public void Extend(float seconds)
    {
        if (seconds > Left)
            Start(seconds);
    }

    public void Stop() => Left = 0f;

    /// <summary>True in the one tick in which it runs out.</summary>
    public bool Tick(float deltaTime)
    {
        if (IsOver)
            return false;

        Left = MathF.Max(0f, Left - deltaTime);
        return IsOver;
    }
}
