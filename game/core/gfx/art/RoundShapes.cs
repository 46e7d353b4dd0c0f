namespace Veyldrift.Gfx;

/// <summary>
/// Rings and discs on the floor, drawn in code: white, with the shape in the alpha, to be tinted. However they are scaled, they keep to
/// the art's pixels.
/// </summary>
public static class RoundShapes
{
    private const int LeastRadius = 2;
    private const int MostRadius = 128;

    // Larger ones come in steps, so that there are never many of them.
    private const int ExactRadius = 32;
    private const int RadiusStep = 8;

    private static readonly Dictionary<int, Sprite> s_Rings = [];
    private static readonly Dictionary<int, Sprite> s_Discs = [];

    /// <summary>A hard rim with a faint band inside it. Scale it by <see cref="Scale"/>: large ones come in steps.</summary>
    public static Sprite Ring(float radius) => Round(s_Rings, "ring", radius, RingAlpha);

    /// <summary>Three steps of alpha that grow towards the rim. Scale it as told at <see cref="Ring"/>.</summary>
    public static Sprite Disc(float radius) => Round(s_Discs, "disc", radius, DiscAlpha);

    /// <summary>The scale in which the sprite has this radius.</summary>
    public static float Scale(Sprite round, float radius) => radius / round.Bounds.Extents.X;

    private static int RadiusPx(float radius)
    {
        int pixels = Maths.Clamp(Maths.RoundToInt(radius * Sprite.ArtPixelsPerUnit), LeastRadius, MostRadius);
        return pixels <= ExactRadius ? pixels : Maths.Clamp(Maths.RoundToInt(pixels / (float)RadiusStep) * RadiusStep, ExactRadius, MostRadius);
    }

    private static Sprite Round(Dictionary<int, Sprite> kept, string name, float radius, Func<float, int, float> alphaAt)
    {
        int pixels = RadiusPx(radius);
        return kept.TryGetValue(pixels, out var sprite) && sprite.Exists() ? sprite : kept[pixels] = Draw(name, pixels, alphaAt);
    }

    private static Sprite Draw(string name, int radius, Func<float, int, float> alphaAt)
    {
        var middle = new Vector2(radius, radius);
        return new PixelCanvas(2 * radius, 2 * radius)
            .Fill((x, y) => Color.White.WithAlpha(alphaAt(PixelCanvas.Offset(x, y, middle).Length, radius)))
            .ToGrowingSprite($"{name} {radius}");
    }

    private static float RingAlpha(float distance, int radius) => (radius - distance) switch
    {
        < 0f     => 0f,
        <= 1.6f  => 1f,
        <= 3.2f  => 90f / 255f,
        _        => 0f,
    };

    private static float DiscAlpha(float distance, int radius)
    {
        if (distance > radius - 0.5f)
            return 0f;

        float share = distance / radius;
        return MathF.Round(4f * (0.45f + 0.55f * share * share)) / 4f;
    }
}
