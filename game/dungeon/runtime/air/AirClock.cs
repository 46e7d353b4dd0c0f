namespace Veyldrift.Dungeon;

/// <summary>The clock by which all programs of the air move.</summary>
internal static class AirClock
{
    /// <summary>The clock starts over after so long, before a graphics device runs out of digits.</summary>
    public const float WrapSeconds = 4096f;

    private static readonly PropertyId s_Time = "_GodrayTime";

    public static void ShowTime() => ShowTime(Clock.PreciseRealTime);

    public static void ShowTime(double seconds) => Graphics.Globals.Set(s_Time, Wrapped(seconds));

    public static float Wrapped(double seconds) => (float)(seconds - Math.Floor(seconds / WrapSeconds) * WrapSeconds);

    /// <summary>The nearest speed at which a scrolling picture comes full circle when the clock starts over.</summary>
    public static float Scroll(float repeatsPerSecond) => MathF.Round(repeatsPerSecond * WrapSeconds) / WrapSeconds;

    /// <summary>The nearest speed at which a wave comes full circle when the clock starts over. It never stands still.</summary>
    public static float Angular(float radiansPerSecond)
    {
        const float OneRound = MathF.Tau / WrapSeconds;
        return MathF.Max(1f, MathF.Round(radiansPerSecond / OneRound)) * OneRound;
    }

    public static Vector4 Angular(float pace, float x, float y, float z, float w) =>
        new(Angular(pace * x), Angular(pace * y), Angular(pace * z), Angular(pace * w));
}
