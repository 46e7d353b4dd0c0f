/*
 * Blends the slopes at the four corners of a point's unit cell into one value; the gradients are
 * hashed from the cell coordinates alone, so the same point gives the same result in every run.
 */
namespace Veyldrift.Engine;

/// <summary>Smooth two-dimensional gradient noise.</summary>
public static class Noise
{
    public const float Mean = 0.47f;

    private static readonly Vector2[] s_Gradients = [.. Enumerable.Range(0, 16).Select(step => Vector2.FromAngle(step * 22.5f))];

    /// <summary>In 0..1 around a mean of 0.47, with features about one unit wide.</summary>
    public static float At(double x, double y)
    {
        double left = Math.Floor(x), bottom = Math.Floor(y);
        // Going through long lets far cells wrap around in int, which a direct cast from double
        // does not promise.
        int cellX = (int)(long)left, cellY = (int)(long)bottom;
        float u = (float)(x - left), v = (float)(y - bottom);
        float across = Fade(u);
        float lower = Maths.LerpUnclamped(Slope(cellX, cellY, u, v), Slope(cellX + 1, cellY, u - 1f, v), across);
        float upper = Maths.LerpUnclamped(Slope(cellX, cellY + 1, u, v - 1f), Slope(cellX + 1, cellY + 1, u - 1f, v - 1f), across);
        return Maths.Clamp01(Mean + Maths.LerpUnclamped(lower, upper, Fade(v)));
    }

    /// <summary>
    /// Flat at both 0 and 1, so neighbouring cells join without a crease.
    /// </summary>
    private static float Fade(float t) => t * t * t * (t * (t * 6f - 15f) + 10f);

    private static float Slope(int cellX, int cellY, float dx, float dy)
    {
        uint hash = (uint)cellX * 0x9E3779B1 ^ (uint)cellY * 0x85EBCA77;
        hash = (hash ^ (hash >> 15)) * 0x2C1B3C6D;
        hash = (hash ^ (hash >> 12)) * 0x297A2D39;
        // The top four bits pick one of the 16 gradients; at the corner itself the offset, and so
        // the slope, is 0.
        return Vector2.Dot(s_Gradients[hash >> 28], new Vector2(dx, dy));
    }
}
