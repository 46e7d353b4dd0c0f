namespace Veyldrift.Engine.Synthesis;

/// <summary>A value that passes through points in time, moving by equal ratios between two of them.</summary>
internal sealed class Curve(params (float Seconds, float Value)[] points)
{
    /// <summary>The values are multiples of the note's own pitch instead of Hertz.</summary>
    public bool Relative { get; init; }

    public static Curve One { get; } = new((0, 1)) { Relative = true };

    public bool Still => points.Length == 1;

    public float At(float seconds)
    {
        if (seconds <= points[0].Seconds)
            return points[0].Value;
        for (int i = 1; i < points.Length; i++)
        {
            var (end, value) = points[i];
            if (seconds < end)
            {
                var (start, first) = points[i - 1];
                return first * MathF.Pow(value / first, (seconds - start) / (end - start));
            }
        }
        return points[^1].Value;
    }
}
