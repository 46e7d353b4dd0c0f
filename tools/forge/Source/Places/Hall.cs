namespace Forge;

/// <summary>
/// What the hall of a lord has of its own: one thing in its north wall, and one in the floor from there to beneath him.
/// Nothing of it blocks, so the floor's part is as flat and quiet as an <see cref="Inlays">inlay</see>; the wall's part may shine.
/// </summary>
public abstract class Hall(Place place) : IArtwork
{
    /// <summary>The foot of the wall is the lower edge, its face the lowest 16 rows. Above the lowest 40 nobody sees much.</summary>
    protected const int WallWidth = 144, WallHeight = 48;

    /// <summary>The upper edge lies at the foot of the wall, and the lord comes from (<see cref="LordX"/>, <see cref="LordY"/>).</summary>
    protected const int GroundWidth = 192, GroundHeight = 128, LordX = GroundWidth / 2, LordY = 76;

    protected const int Middle = WallWidth / 2;

    protected static readonly int[] Sides = [-1, 1];

    protected Kit Kit => place.Kit;

    protected abstract void Wall(Canvas wall);

    protected abstract void Ground(Canvas ground);

    public IEnumerable<Picture> Pictures =>
    [
        Flat(place.Key + ".lord_wall", () => Draw(WallWidth, WallHeight, Wall)),
        Flat(place.Key + ".lord_floor", () => Draw(GroundWidth, GroundHeight, Ground)),
    ];

    static Canvas Draw(int width, int height, Action<Canvas> draw)
    {
        var canvas = new Canvas(width, height);
        draw(canvas);
        return canvas;
    }

    /// <summary>A colour that has lain on this floor for long: it keeps only a share of itself.</summary>
    protected Rgba Faded(Rgba colour, float share = 0.5f, int step = 3) => Kit.Floor[step].Toward(colour, share);

    /// <summary>A slab that is let into the floor, worn at its edges.</summary>
    protected void Slab(Canvas ground, int x, int y, int width, int height, int body = 6)
    {
        for (int j = 0; j < height; j++)
            for (int i = 0; i < width; i++)
            {
                int rim = Math.Min(Math.Min(i, width - 1 - i), Math.Min(j, height - 1 - j));
                if (rim < 2 && Noise.Hash((x + i) / 3, (y + j) / 3, 3) < 0.2f) continue;
                int step = rim == 0 ? 1 : rim == 1 && (i == 1 || j == 1) ? body + 1 : rim == 1 ? body - 2 : body;
                ground[x + i, y + j] = Kit.Floor[step - (rim > 2 && Noise.Hash((x + i) / 4, (y + j) / 2, 4) < 0.12f ? 1 : 0)];
            }
    }

    /// <summary>A fire whose flames stand side by side on one line, the highest in the middle.</summary>
    protected static void Fires(Canvas wall, int foot, params (int X, int Width, int Height)[] flames)
    {
        for (int i = 0; i < flames.Length; i++)
        {
            var (x, width, height) = flames[i];
            wall.Draw(Flames.Flame(width, height, i * 3 % 8, 8, Fire), x - width / 2, foot - height);
        }
    }

    /// <summary>Draws things as they look when they are trodden into the floor.</summary>
    protected void Trodden(Canvas ground, float share, Action<Canvas> draw)
    {
        var things = new Canvas(ground.Width, ground.Height);
        draw(things);
        ground.Draw(things.Map(colour => Faded(colour, share)), 0, 0);
    }

    /// <summary>Paints what lies within an ellipse round the lord, where the function gives a colour. Distances count from 0 to 1.</summary>
    protected static void Round(Canvas ground, double radiusX, double radiusY, Func<InlaySpot, Rgba> colour)
    {
        foreach (var (x, y) in Geometry.Area(LordX - radiusX, LordY - radiusY, LordX + radiusX, LordY + radiusY))
        {
            double dx = (x + 0.5 - LordX) / radiusX, dy = (y + 0.5 - LordY) / radiusY, far = double.Hypot(dx, dy);
            if (far < 1) ground.Blend(x, y, colour(new(x, y, far, Math.Atan2(dy, dx) / Math.Tau + 0.5)));
        }
    }
}
