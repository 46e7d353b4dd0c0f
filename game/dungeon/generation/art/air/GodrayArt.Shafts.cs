/*
 * Draws the hanging shaft of light for each shape and variant. BuildShaft picks beams, branches
 * and a noise offset from one seeded random source, in an order that fixes the picture. For each
 * pixel it multiplies a common fade at the ends and sides by the light of ShaftPattern, then by
 * what each branch lets through, and stores the product as alpha. Only canopies have branches, and
 * only canopies, holy shafts and cracks have beams.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// A point of a shaft runs from 0 to 1 across it, and from 0 at the floor to 1 where it hangs.
public static partial class GodrayArt
{
    private const int ShaftWidth = 48;
    private const int ShaftHeight = 160;

    private static Sprite BuildShaft(GodrayShape shape, int variant)
    {
        var rng = new Rng(variant * 17 + (int)shape * 131 + 24791);
        var beams = PickBeams(shape, rng);
        var branches = Several(shape == GodrayShape.Canopy ? rng.Range(2, 4) : 0, _ => Branch.Pick(rng));
        float offset = rng.Range(0f, 100f);

        return new PixelCanvas(ShaftWidth, ShaftHeight).Fill((x, y) =>
        {
            // The half takes the middle of the pixel, which keeps the picture even from left to
            // right.
            var point = new Vector2((x + 0.5f) / ShaftWidth, (y + 0.5f) / ShaftHeight);
            // Light grows towards the top but fades to nothing at both ends and both sides, so no
            // hard edge of the sprite shows.
            float light = Maths.Lerp(0.6f, 1f, point.Y) * Smooth(0f, 0.5f, point.Y) * Smooth(1f, 0.8f, point.Y) * Sides(point.X);
            light *= ShaftPattern(shape, point, beams, offset);
            foreach (var branch in branches)
                light *= branch.LetsThrough(point);

            var color = shape == GodrayShape.Prism ? Pastel(0.9f * point.X + 0.2f * variant, saturation: 0.65f, share: 0.8f) : Color.White;
            return color.WithAlpha(light);
        }).ToSmoothSprite($"godray_shaft_{shape}_{variant}", ShaftWidth, new Vector2(0.5f, 1f));
    }

    private static float Sides(float across) => Smooth(0f, 0.2f, across) * Smooth(1f, 0.8f, across);

    private static Beam[] PickBeams(GodrayShape shape, Rng rng)
    {
        int count = shape switch
        {
            GodrayShape.Canopy => rng.Range(4, 7),
            GodrayShape.Holy   => 3,
            GodrayShape.Crack  => rng.Range(2, 4),
            _                  => 0,
        };
        // Holy and crack beams each get their own slice of the width, so they can't bunch up. For
        // the first of three holy beams, 0.3 to 0.7 over 3 puts the centre between about 0.28 and
        // 0.35; the second starts at 0.46.
        return Several(count, i => shape switch
        {
            GodrayShape.Canopy => new Beam(rng.Range(0.12f, 0.88f), rng.Range(0.06f, 0.13f)),
            GodrayShape.Holy   => new Beam(Maths.Lerp(0.22f, 0.78f, (rng.Range(0.3f, 0.7f) + i) / count), rng.Range(0.1f, 0.16f)),
            _                  => new Beam(Maths.Lerp(0.28f, 0.72f, (rng.Range(0.2f, 0.8f) + i) / count), rng.Range(0.07f, 0.12f)),
        });
    }

    private static float ShaftPattern(GodrayShape shape, Vector2 point, Beam[] beams, float offset)
    {
        var (across, height) = point;
        switch (shape)
        {
            case GodrayShape.Canopy:
                float leaves = Maths.Lerp(0.35f, 1f, Smooth(0.3f, 0.65f, Mottle(offset + 5f * across, 9f * height)));
                return MathF.Max(BrightestBeam(beams, across) * leaves, 0.2f * Sides(across));
            case GodrayShape.Holy:
                // Draws the beams together towards the floor. A beam centred at 0.7 shows at 0.5 +
                // 0.2 / 0.9 = 0.72 at the top and at 0.5 + 0.2 / 1.15 = 0.67 on the floor.
                float fanned = (1.15f - 0.25f * height) * (across - 0.5f) + 0.5f;
                return Maths.Lerp(0.55f, 1f, BrightestBeam(beams, fanned))
                    * Maths.Lerp(0.85f, 1f, Mottle(offset + 3f * across, 2.5f * height));
            case GodrayShape.Slit:
                return MathF.Max(Bell(across - 0.5f, 0.16f), 0.2f);
            case GodrayShape.Crack:
                float brightest = 0.42f * Sides(across);
                // Each beam sways with height by its own stretch of noise, which the 7.3 keeps
                // apart. A noise value of 1 moves it 0.06 to the right.
                for (int i = 0; i < beams.Length; i++)
                    brightest = MathF.Max(brightest, beams[i].At(across - 0.12f * (Mottle(offset + 7.3f * i, 6f * height) - 0.5f)));
                return brightest;
            case GodrayShape.Grate:
                // Five openings side by side. Across 0.1 is the middle of the first and gives full
                // light; across 0.2 is the border to the next and gives half.
                return 1f - 0.5f * Smooth(0.45f, 0.95f, 2f * MathF.Abs(5f * across % 1f - 0.5f));
            case GodrayShape.Caustic:
                // The inner sine bends the stripes as they rise. They stand 2 pi / 19, about 0.33,
                // apart, and the light stays between 0.4 and 1.
                return 0.7f + 0.3f * MathF.Sin(2.2f * MathF.Sin(offset + 7f * height) + 19f * across);
            case GodrayShape.Sun:
                // The noise changes much faster across than upward, which draws it out into long
                // streaks.
                return 0.75f + 0.25f * Mottle(offset + 10f * across, 1.5f * height);
            default:
                return 0.8f + 0.2f * Mottle(offset + 6f * across, 2f * height);
        }
    }

    /// <summary>
    /// Takes the strongest beam instead of the sum, so overlapping beams never exceed 1. Without
    /// beams the result is 0.
    /// </summary>
    private static float BrightestBeam(Beam[] beams, float across)
    {
        float brightest = 0f;
        foreach (var beam in beams)
            brightest = MathF.Max(brightest, beam.At(across));
        return brightest;
    }

    private readonly record struct Beam(float Center, float Width)
    {
        public float At(float across) => Bell(across - Center, Width);
    }

    /// <summary>The shadow of a bough across a canopy's beams.</summary>
    private readonly record struct Branch(float Radians, Vector2 Center, float Thickness)
    {
        public static Branch Pick(Rng rng) => new(
            Radians: rng.Range(0.35f, 1.2f) * (rng.Chance(0.5f) ? 1f : -1f),
            Center: new(rng.Range(0.2f, 0.8f), rng.Range(0.55f, 0.92f)),
            Thickness: rng.Range(0.02f, 0.034f));

        public float LetsThrough(Vector2 point)
        {
            // Scales the height by 160 / 48, so that both directions are measured in shaft widths
            // and the angle and thickness hold on the stretched sprite.
            var offset = (point - Center) * new Vector2(1f, (float)ShaftHeight / ShaftWidth);
            // Height counts only a fifth here, so the bough ends mainly by its distance to the
            // side: whole up to 0.3, gone at 0.65.
            float reach = Smooth(0.65f, 0.3f, (offset with { Y = 0.2f * offset.Y }).Length);
            // The bell takes the distance at right angles to a line through Center at the angle
            // Radians. In the heart of the bough a quarter of the light remains.
            return 1f - 0.75f * reach * Bell(offset.X * MathF.Sin(Radians) - offset.Y * MathF.Cos(Radians), Thickness);
        }
    }
}
