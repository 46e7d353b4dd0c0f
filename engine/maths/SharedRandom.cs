namespace Veyldrift.Engine;

/// <summary>The random source for cosmetics, which need not repeat; a start option or a test can seed it.</summary>
public static class SharedRandom
{
    private static Random s_Source = new();

    /// <summary>A number from 0 up to, but never, 1.</summary>
    public static float Value => s_Source.NextSingle();

    public static Vector2 InsideUnitDisc => Vector2.FromAngle(360f * Value) * MathF.Sqrt(Value);

    public static float Range(float min, float max) => min + (max - min) * Value;

    /// <summary>The upper bound is left out; an empty range gives its lower bound.</summary>
    public static int Range(int min, int max) => max <= min ? min : s_Source.Next(min, max);

    /// <summary>Starts the sequence anew, from the seed or, without one, unpredictably.</summary>
    public static void Seed(int? seed) => s_Source = seed is { } value ? new Random(value) : new Random();
}
