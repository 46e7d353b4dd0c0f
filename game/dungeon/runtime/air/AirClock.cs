using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>What all programs of the air read: the clock by which they move, and the heroes from whom the mist draws back.</summary>
internal static class AirClock
{
    /// <summary>The clock starts over after so long, before a graphics device runs out of digits.</summary>
    public const float WrapSeconds = 4096f;

    private static readonly PropertyId s_Time = "_GodrayTime";
    private static readonly PropertyId s_Heroes = "_FogHeroes";
    private static readonly Vector2 s_FarAway = new(100000f, 100000f);

    public static void ShowTime() => ShowTime(Clock.PreciseRealTime);

    public static void ShowTime(double seconds) => Graphics.Globals.Set(s_Time, Wrapped(seconds));

    public static void ShowHeroes(Vector2? first, Vector2? second)
    {
        Vector2 one = first ?? s_FarAway, two = second ?? s_FarAway;
        Graphics.Globals.Set(s_Heroes, new Vector4(one.X, one.Y, two.X, two.Y));
    }

    /// <summary>Where a hero stands, dead or alive.</summary>
    public static Vector2? PlaceOf(IPlayer? hero) => hero.Exists() ? hero.Position : null;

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
