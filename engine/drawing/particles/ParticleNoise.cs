namespace Veyldrift.Engine;

/// <summary>A wandering breeze: at most this many units a second, with so many eddies a unit, which pass by at the scroll speed.</summary>
public readonly record struct ParticleNoise(float Strength, float Frequency, float ScrollSpeed)
{
    // Far enough apart in the noise that the two directions have nothing in common.
    private const double SecondAxisOffset = 317.5;

    internal Vector2 At(Vector2 position, double seconds)
    {
        double x = position.X * Frequency, y = position.Y * Frequency, scroll = seconds * ScrollSpeed;
        return new Vector2(Signed(x + scroll, y), Signed(x + SecondAxisOffset, y + scroll)) * Strength;
    }

    private static float Signed(double x, double y) => MathF.Min(Noise.At(x, y) / Noise.Mean - 1f, 1f);
}
