namespace Forge;

/// <summary>
/// Helps to draw what fills the ground between the rooms, seen from above: a picture of 4 x 4 cells that repeats to all sides.
/// The game shows it dark, so its shapes must be bold, and its shadows deep.
/// </summary>
public static class Masses
{
    public const int Cells = 4, Size = Cells * Steps.Size;

    /// <summary>Room for what lies across the border.</summary>
    const int Margin = 32;

    /// <summary>How far a pixel of cracked ground is from the middle of its stone and from the gap beside it, and which stone it is.</summary>
    public readonly record struct Piece(double X, double Y, double Gap, int Stone);

    /// <summary>Plain ground.</summary>
    public static Canvas On(Rgba ground) => new Canvas(Size, Size).Rect(0, 0, Size, Size, ground);

    /// <summary>Pixel by pixel.</summary>
    public static Canvas Each(Func<int, int, Rgba> colour)
    {
        var canvas = new Canvas(Size, Size);
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++) canvas[x, y] = colour(x, y);
        return canvas;
    }

    /// <summary>Draws the same on the picture and on all its neighbours, so that whatever leaves on one side enters on the other.</summary>
    public static Canvas Across(this Canvas mass, Action<Canvas, int, int> draw)
    {
        var wide = new Canvas(Size + 2 * Margin, Size + 2 * Margin);
        for (int y = Margin - Size; y <= Margin + Size; y += Size)
            for (int x = Margin - Size; x <= Margin + Size; x += Size) draw(wide, x, y);
        return mass.Draw(wide.Crop(Margin, Margin, Size, Size), 0, 0);
    }

    /// <summary>Heaps things up by the middle of their feet, the nearest last.</summary>
    public static Canvas Heap(this Canvas mass, params IEnumerable<(Canvas Thing, int X, int Y)> things)
    {
        int[] copies = [-Size, 0, Size];
        var all = things.SelectMany(thing => copies.SelectMany(down => copies.Select(aside => thing with { X = thing.X + aside, Y = thing.Y + down })));
        foreach (var (thing, x, y) in all.OrderBy(thing => thing.Y)) mass.Draw(thing, x - thing.Width / 2, y - thing.Height);
        return mass;
    }

    /// <summary>Places in rows, every second row half a place further, and all of them a little astray.</summary>
    public static IEnumerable<(int X, int Y, int Number)> Rows(int columns, int rows, int seed = 0, float stray = 0) =>
        Enumerable.Range(0, columns * rows).Select(i =>
        {
            float Astray(int axis) => (Noise.Hash(i, axis, seed) - 0.5f) * 2 * stray;
            float x = (i % columns + 0.25f + i / columns % 2 * 0.5f) * Size / columns, y = (i / columns + 0.5f) * Size / rows;
            return ((int)(x + Astray(1)), (int)(y + Astray(2)), i);
        });

    /// <summary>The ground broken into so many stones.</summary>
    public static Piece Broken(int x, int y, int columns, int rows, int seed, double stray = 0.7)
    {
        double wide = (double)Size / columns, high = (double)Size / rows, second = 99;
        var nearest = new Piece(0, 0, 99, 0);
        for (int j = -1; j <= rows; j++)
            for (int i = -1; i <= columns; i++)
            {
                int column = (i + columns) % columns, row = (j + rows) % rows;
                double dx = x + 0.5 - (i + 0.5 + stray * (Noise.Hash(column, row, seed) - 0.5) + (row & 1) * 0.5 - 0.25) * wide;
                double dy = y + 0.5 - (j + 0.5 + stray * (Noise.Hash(column, row, seed + 1) - 0.5)) * high;
                double distance = double.Hypot(dx, dy);
                if (distance < nearest.Gap) (second, nearest) = (nearest.Gap, new(dx, dy, distance, column + row * columns));
                else if (distance < second) second = distance;
            }
        return nearest with { Gap = second - nearest.Gap };
    }

    /// <summary>Waves that meet themselves again at the border: so many across, and so many down.</summary>
    public static double Wave(int x, int y, int across, int down, double phase = 0) => Math.Sin(Math.Tau * ((double)(x * across + y * down) / Size + phase));

    /// <summary>The top of a tree, a bush, a coral or a cloud: lumps round a middle, light where they look up.</summary>
    public static Canvas Crown(Ramp ramp, int radius, int seed, int lump = 4, int tone = 0)
    {
        var crown = new Canvas(2 * radius + 8, 2 * radius + 6);
        int middleX = crown.Width / 2, middleY = crown.Height / 2;
        var lumps = Enumerable.Range(0, 3 * radius).Select(i =>
        {
            double turn = i * 2.39996 + seed, far = (radius - lump + 1) * Math.Sqrt((i + 0.5) / (3 * radius));
            return (X: far * Math.Cos(turn), Y: 0.85 * far * Math.Sin(turn));
        });
        foreach (var (i, (x, y)) in lumps.OrderByDescending(at => at.Y).Index())
        {
            int body = 3 + tone + (y < -0.35 * radius ? 1 : 0) - (y > 0.4 * radius ? 1 : 0) + (x + y < -0.7 * radius ? 1 : 0);
            double size = lump - 0.6 + 0.9 * Noise.Hash(i, seed, 3);
            foreach (var (left, down) in Geometry.Area(middleX + x - size, middleY + y - size, middleX + x + size, middleY + y + size))
            {
                double u = (left + 0.5 - middleX - x) / size, v = (down + 0.5 - middleY - y) / size, far = u * u + v * v;
                if (far > 1) continue;
                double light = -0.5 * u - 0.8 * v;
                crown[left, down] = ramp[Math.Max(1, light > 0.45 ? body + 1 : far > 0.55 && light < -0.1 ? body - 2 : light < -0.2 ? body - 1 : body)];
            }
        }
        return crown.Outline(ramp[0]);
    }
}
