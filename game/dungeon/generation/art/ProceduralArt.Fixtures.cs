/*
 * Draws gate bars, vent, ritual circle, thorns and blood splats into pixel canvases. Vent and
 * circle compute each pixel from its place alone; bars, vines and droplets are laid over what is
 * there, so the order of the drawing calls decides what shows. Thorns and splats take their shapes
 * from Hash, with seeds built from the variant number, so a variant looks the same at every
 * drawing.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

public static partial class ProceduralArt
{
    private const int BarsHeight = 24;
    private const int CirclePixels = 32;
    private const int VinesInBramble = 4;

    private static readonly Color s_Iron       = new(0.5f,   0.5f,  0.56f);
    private static readonly Color s_IronLight  = new(0.78f,  0.78f, 0.84f);
    private static readonly Color s_IronDark   = new(0.3f,   0.3f,  0.36f);
    private static readonly Color s_IronEdge   = new(0.05f,  0.04f, 0.06f);
    private static readonly Color s_Vine       = new(0.18f,  0.22f, 0.12f);
    private static readonly Color s_VineLight  = new(0.32f,  0.38f, 0.2f);
    private static readonly Color s_Spur       = new(0.78f,  0.72f, 0.6f);
    private static readonly Color s_SplatRim   = new(0.28f,  0.03f, 0.05f, 0.85f);
    private static readonly Color s_SplatBody  = new(0.322f, 0.03f, 0.05f, 0.85f);
    private static readonly Color s_SplatWet   = new(0.45f,  0.05f, 0.08f, 0.8f);
    private static readonly Color s_VentRim    = new(0.3f,   0.27f, 0.26f);
    private static readonly Color s_VentGrate  = new(0.22f,  0.2f,  0.2f);
    private static readonly Color s_VentSlot   = new(0.12f,  0.03f, 0.02f);

    private static readonly Drawn<Sprite> s_Bars = new(MakeBars);
    private static readonly Drawn<Sprite> s_BarsSide = new(MakeBarsSide);
    private static readonly Drawn<Sprite> s_Vent = new(() => new PixelCanvas().Fill(VentPixel).ToSprite("vd_vent"));
    private static readonly Drawn<Sprite> s_Circle =
        new(() => new PixelCanvas(CirclePixels, CirclePixels).Fill(CirclePixel).ToSprite("vd_circle"));
    private static readonly Drawn<Sprite>[] s_Thorns = [new(() => MakeThorns(0)), new(() => MakeThorns(1))];
    private static readonly Drawn<Sprite>[] s_Blood = [new(() => MakeSplat(0)), new(() => MakeSplat(1)), new(() => MakeSplat(2))];

    public static Sprite GateBars => s_Bars.Value;

    /// <summary>The bars of gates in an east or west wall.</summary>
    public static Sprite GateBarsSide => s_BarsSide.Value;

    public static Sprite Vent => s_Vent.Value;

    /// <summary>White and two cells across; its users tint it.</summary>
    public static Sprite RitualCircle => s_Circle.Value;

    /// <summary>
    /// The remainder is taken before Math.Abs, so int.MinValue cannot overflow it. Numbers past
    /// either end wrap into the array: 3 and -1 both give variant 1.
    /// </summary>
    public static Sprite Thorns(int variant) => s_Thorns[Math.Abs(variant % s_Thorns.Length)].Value;

    public static Sprite BloodSplat(int variant) => s_Blood[Math.Abs(variant % s_Blood.Length)].Value;

    private static Sprite MakeBars()
    {
        var canvas = new PixelCanvas(PixelCanvas.CellPixels, BarsHeight);
        // Rails go first, in rows 5 to 8 and 16 to 19, and the bars then cover them. With left
        // edges at 1 and 9, bars stay 8 pixels apart across neighbouring cells too.
        foreach (int rail in (ReadOnlySpan<int>)[5, 16])
            DrawRail(canvas, rail);
        DrawBar(canvas, left: 1, foot: 0, BarsHeight);
        DrawBar(canvas, left: 9, foot: 0, BarsHeight);
        return canvas.ToSprite("vd_gate_bars", new Vector2(0.5f, 0f));
    }

    /// <summary>Rank behind rank, since a single one would be a mere line from this side.</summary>
    private static Sprite MakeBarsSide()
    {
        var canvas = new PixelCanvas(PixelCanvas.CellPixels, BarsHeight);
        // The far rank, 8 rows up, must come first so that the near one covers its lower part.
        // Each is 16 rows high, so the far rank ends on the canvas's top row, 23.
        foreach (int foot in (ReadOnlySpan<int>)[8, 0])
        {
            DrawRail(canvas, foot + 6);
            DrawBar(canvas, left: 2, foot, BarsHeight - 8);
            DrawBar(canvas, left: 9, foot, BarsHeight - 8);
        }

        return canvas.ToSprite("vd_gate_bars_side", new Vector2(0.5f, 0f));
    }

    private static void DrawRail(PixelCanvas canvas, int bottom)
    {
        for (int x = 0; x < canvas.Width; x++)
        {
            canvas[x, bottom] = canvas[x, bottom + 3] = s_IronEdge;
            canvas[x, bottom + 1] = s_IronDark;
            canvas[x, bottom + 2] = s_Iron;
        }
    }

    /// <summary>Five pixels wide, and pointed.</summary>
    private static void DrawBar(PixelCanvas canvas, int left, int foot, int height)
    {
        for (int y = 0; y < height; y++)
        {
            // Stays 0 up to the last two rows, where it grows to 1 and 2: with a height of 24, row
            // 22 is three pixels wide and row 23 a single one.
            int narrowed = Math.Max(0, y + 3 - height);
            for (int x = narrowed; x < 5 - narrowed; x++)
            {
                bool isEdge = y == 0 || x == narrowed || x == 4 - narrowed;
                canvas[left + x, foot + y] = isEdge ? s_IronEdge : x switch { 1 => s_IronLight, 2 => s_Iron, _ => s_IronDark };
            }
        }
    }

    private static Sprite MakeThorns(int variant)
    {
        var canvas = new PixelCanvas();
        for (int vine = 0; vine < VinesInBramble; vine++)
            DrawVine(canvas, vine, seed: 31 * variant + 5);
        return canvas.ToSprite($"vd_thorns_{variant}");
    }

    private static void DrawVine(PixelCanvas canvas, int vine, int seed)
    {
        double length = 9 + 6 * Hash(vine, seed);
        double root = 2 + 12 * Hash(vine + seed, 3);
        // SinCos returns the sine first. Angles run from 60 to 120 degrees, so a vine always
        // climbs and leans at most 30 degrees to either side.
        var (rise, lean) = Math.SinCos(double.DegreesToRadians(60 + 60 * Hash(seed, 7 * vine)));
        for (int step = 0; step / 2.0 < length; step++)
        {
            double along = step / 2.0;
            int x = (int)Math.Round(root + along * lean + 1.2 * Math.Sin(0.5 * along + vine));
            int y = (int)Math.Round(1 + along * rise);
            if (!canvas.Holds(x, y))
                continue;

            canvas[x, y] = step % 3 == 0 ? s_VineLight : s_Vine;
            if (step % 5 == 2)
                canvas[x + 1, y] = s_Spur;
            if (step % 7 == 4)
                canvas[x - 1, y] = s_Spur;
        }
    }

    private static Sprite MakeSplat(int variant)
    {
        int seed = 57 * variant + 101;
        var center = new Vector2(6f + 3f * Hash(seed, 1), 6f + 3f * Hash(seed, 2));
        float radius = 2.6f + 1.6f * Hash(seed, 3);
        var canvas = new PixelCanvas().Fill((x, y) =>
        {
            var offset = PixelCanvas.Offset(x, y, center);
            float angle = MathF.Atan2(offset.Y, offset.X);
            // The angle is multiplied by whole numbers only, so the outline closes where Atan2
            // jumps from pi to -pi. The lobes move the edge by at most 1.4 pixels.
            float lobes = 0.9f * MathF.Sin((variant + 3) * angle + seed) + 0.5f * MathF.Sin(0.3f * seed + 7f * angle);
            // Distance from the lobed edge, negative inside: the outer 0.9 pixel becomes rim, and
            // about one pixel in five of the rest looks wet.
            return (offset.Length - radius - lobes) switch
            {
                >= 0f => Color.Clear,
                > -0.9f => s_SplatRim,
                _ => Hash(x + seed, y) > 0.8f ? s_SplatWet : s_SplatBody,
            };
        });

        for (int droplet = 0; droplet < variant + 4; droplet++)
        {
            // Starts 1.8 pixels beyond the radius, more than the 1.4 that the lobes can reach, so
            // droplets are placed outside the body's edge.
            var spot = center + Vector2.FromAngle(360f * Hash(seed + droplet, 9)) * (radius + 1.8f + 3.5f * Hash(droplet, seed));
            int x = Maths.RoundToInt(spot.X), y = Maths.RoundToInt(spot.Y);
            canvas[x, y] = s_SplatRim;
            if (droplet % 2 == 0 && canvas.Holds(x, y))
                canvas[x + 1, y] = s_SplatRim;
        }

        return canvas.ToSprite($"vd_blood_{variant}");
    }

    private static Color VentPixel(int x, int y) => PixelCanvas.Offset(x, y, Vector2.Half * PixelCanvas.CellPixels).Length switch
    {
        > 6.5f => Color.Clear,
        > 5.5f => s_VentRim,
        _ => y % 3 == 0 ? s_VentGrate : s_VentSlot,
    };

    private static Color CirclePixel(int x, int y)
    {
        var offset = PixelCanvas.Offset(x, y, Vector2.Half * CirclePixels);
        float distance = offset.Length, angle = MathF.Atan2(offset.Y, offset.X);
        if (MathF.Abs(distance - 14.5f) < 0.6f || MathF.Abs(distance - 11.5f) < 0.5f)
            return Color.White.WithAlpha(0.8f);

        // Repeat brings the negative half of the angles into 0..2 as well. A full turn spans 12,
        // which makes six ticks, each 0.35 / 2 of its 60 degrees, or 10.5 degrees wide.
        bool isTick = distance is > 11.8f and < 14.2f && Maths.Repeat(6f * angle / MathF.PI, 2f) < 0.35f;
        // The sine peaks five times in a turn, at 36 degrees and every 72 from there, so this
        // draws five short marks between 9.6 and 11 pixels from the middle.
        bool isStar = distance < 11f && distance * MathF.Abs(MathF.Sin(2.5f * angle)) > 9.6f;
        return isTick || isStar ? Color.White.WithAlpha(0.55f) : Color.Clear;
    }
}
