/*
 * Draws the patch of light on the floor, one picture for each shape and variant. BuildPool seeds a
 * random source from both, picks the spots or crack path the shape needs and a noise offset, and
 * writes the light at each point as alpha. CrackPattern serves the crack and PoolPattern the other
 * shapes, then two passes of Blurred soften the result. The picks share one random source, so a
 * new or moved pick changes those after it.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// A point of a pool runs from -1 to 1 both ways.
public static partial class GodrayArt
{
    private const int PoolPixels = 64;

    private static Sprite BuildPool(GodrayShape shape, int variant)
    {
        var rng = new Rng(variant * 29 + (int)shape * 97 + 36865);
        int spotCount = shape switch { GodrayShape.Caustic => 11, GodrayShape.Canopy => rng.Range(11, 16), _ => 0 };
        var spots = Several(spotCount, _ => Spot.Pick(rng));
        var crack = shape == GodrayShape.Crack ? new CrackPath(rng, reach: 0.85f) : null;
        float offset = rng.Range(0f, 100f);

        var canvas = NewPool();
        canvas.Fill((x, y) =>
        {
            var point = canvas.FromMiddle(x, y);
            float hue = 0.45f * point.X + 0.5f + 0.2f * variant;
            var color = shape == GodrayShape.Prism ? Pastel(hue, saturation: 0.6f, share: 0.85f) : Color.White;
            return color.WithAlpha(crack is null ? PoolPattern(shape, point, spots, offset) : CrackPattern(crack, point));
        });

        // A crack is averaged over 3 pixels instead of 5, as the wider window would wash out its
        // thin line.
        int blur = crack is null ? 2 : 1;
        return Blurred(Blurred(canvas, blur, new(1, 0)), blur, new(0, 1)).ToSmoothSprite($"godray_pool_{shape}_{variant}", PoolPixels);
    }

    private static PixelCanvas NewPool() => new(PoolPixels, PoolPixels);

    private static float CrackPattern(CrackPath crack, Vector2 point) =>
        Smooth(1f, 0.6f, point.Length) * Gleam(crack.DistanceTo(point), lineVariance: 0.0012f, glow: 0.35f, glowReach: 0.12f);

    private static float PoolPattern(GodrayShape shape, Vector2 point, Spot[] spots, float offset)
    {
        var (x, y) = point;
        float disc = Smooth(1f, 0.35f, point.Length);
        return shape switch
        {
            GodrayShape.Canopy  => disc * MathF.Max(Dapples(spots, point), 0.16f),
            GodrayShape.Holy    => MathF.Max(Smooth(0.6f, 0f, point.Length), 0.45f * disc)
                                   * (0.9f + 0.1f * Mottle(offset + 2f * x, 2f * y)),
            GodrayShape.Slit    => Smooth(1f, 0.1f, new Vector2(2.2f * x, 1.05f * y).Length),
            GodrayShape.Grate   => disc * MathF.Max(0.65f * BetweenBars(x) * BetweenBars(y), 0.3f),
            GodrayShape.Caustic => disc * MathF.Max(Net(spots, point), 0.18f),
            GodrayShape.Sun     => disc * (0.8f + 0.2f * Mottle(offset + 3f * x, 3f * y)),
            _                   => disc,
        };
    }

    /// <summary>
    /// 1 in the middle of an opening, 0 on a bar, repeating every 1 / 2.2, about 0.45. Place 0
    /// becomes 0.5 after the repeat, then 0, which is full light; place 0.227 ends at 1, which is a
    /// bar.
    /// </summary>
    private static float BetweenBars(float place) => Smooth(0.95f, 0.5f, 2f * MathF.Abs(Maths.Repeat(2.2f * place + 0.5f, 1f) - 0.5f));

    private static float Dapples(Spot[] spots, Vector2 point)
    {
        float brightest = 0f;
        foreach (var spot in spots)
            brightest = MathF.Max(brightest, Smooth(1f, 0.55f, Vector2.Distance(point, spot.Center) / spot.Radius));
        return brightest;
    }

    /// <summary>Bright where two spots are equally near.</summary>
    private static float Net(Spot[] spots, Vector2 point)
    {
        // Needs two spots or more: with none the gap is 0 and the whole pool bright, with one it
        // is huge and the pool dark.
        var nearest = NearestTwo.None;
        foreach (var spot in spots)
            nearest = nearest.With(Vector2.Distance(point, spot.Center));
        return Smooth(0.09f, 0f, nearest.Gap);
    }

    /// <summary>
    /// Averages along one direction into a new canvas, so no pixel reads a neighbour that is
    /// already blurred. A pass across and a pass up together make a square window. At the edge the
    /// clamp counts the border pixel again.
    /// </summary>
    private static PixelCanvas Blurred(PixelCanvas pool, int reach, Vector2Int way) => NewPool().Fill((x, y) =>
    {
        var sum = Color.Clear;
        for (int step = -reach; step <= reach; step++)
            sum += pool[Maths.Clamp(x + step * way.X, 0, PoolPixels - 1), Maths.Clamp(y + step * way.Y, 0, PoolPixels - 1)];
        return sum * (1f / (2 * reach + 1));
    });

    private readonly record struct Spot(Vector2 Center, float Radius)
    {
        /// <summary>
        /// The root spreads the centres evenly over the disc; without it they would crowd the
        /// middle. A value of 0.25 becomes 0.5, so a quarter of them lie in the inner half.
        /// </summary>
        public static Spot Pick(Rng rng) =>
            new(Vector2.FromAngle(rng.Range(0f, 360f)) * (0.78f * MathF.Sqrt(rng.Value())), rng.Range(0.09f, 0.24f));
    }
}
