namespace Veyldrift.Gallery;

/// <summary>The clock of mist and light shafts, and speeds that come full circle when it starts over.</summary>
internal static class AirClock
{
    public const float WrapSeconds = 4096f;

    private static readonly PropertyId s_Time = "_GodrayTime";

    public static void Set(float seconds) => Graphics.Globals.Set(s_Time, Maths.Repeat(seconds, WrapSeconds));

    public static float Scroll(float repeatsPerSecond) => MathF.Round(repeatsPerSecond * WrapSeconds) / WrapSeconds;

    public static float Angular(float radiansPerSecond) => MathF.Tau * MathF.Max(1f / WrapSeconds, Scroll(radiansPerSecond / MathF.Tau));

    public static Vector4 Angular(float pace, float x, float y, float z, float w = 0f) =>
        new(Angular(pace * x), Angular(pace * y), Angular(pace * z), Angular(pace * w));
}
