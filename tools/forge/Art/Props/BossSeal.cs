/*
 * Draws one flat picture: two rings, an eight-pointed star inside them and a band of twenty signs
 * between them. Seal passes the pixels of lines and signs to Carve, which leaves some out as worn.
 * LightEdges has to run last, since it finds the grooves by what has been carved by then. Pixels
 * that are neither groove nor lit edge stay transparent.
 */
namespace Forge.Art;

/// <summary>The seal that is carved into the floor of a boss's hall, and worn: a star of eight between two rings of signs. The game tints it like the floor.</summary>
sealed class BossSeal : IArtwork
{
    /// <summary>
    /// The size follows from the outer ring: 2 * 58 is 116 wide and, flattened by 0.72, about 83.5
    /// high, which leaves a narrow margin. A larger ring needs a larger canvas.
    /// </summary>
    const int Width = 118, Height = 86, Points = 8, Signs = 20;
    const float Flatness = 0.72f, OuterRing = 58, InnerRing = 44.5f, Worn = 0.3f;

    public IEnumerable<Picture> Pictures => [Flat("prop.boss_seal", Seal)];

    static Canvas Seal()
    {
        var canvas = new Canvas(Width, Height);
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
            {
                // Dividing by Flatness undoes the foreshortening, so the rings and the star can be
                // tested as if seen from straight above.
                float dx = x + 0.5f - Width / 2f, dy = (y + 0.5f - Height / 2f) / Flatness, distance = MathF.Sqrt(dx * dx + dy * dy);
                bool isLine = distance is > OuterRing - 2.2f and <= OuterRing or > InnerRing - 1.3f and <= InnerRing || IsOnStar(dx, dy);
                if (isLine) Carve(canvas, x, y);
            }

        for (int i = 0; i < Signs; i++)
        {
            float angle = 2 * MathF.PI * (i + 0.5f) / Signs, reach = (OuterRing + InnerRing) / 2 - 0.5f;
            // Taking off 2.5 centres a sign of five by five pixels on its place, midway between
            // the rings. Only the place is flattened, not the sign.
            int left = (int)MathF.Round(Width / 2f + reach * MathF.Cos(angle) - 2.5f);
            int top = (int)MathF.Round(Height / 2f + reach * MathF.Sin(angle) * Flatness - 2.5f);
            // Steps of three through five signs give the order 0, 3, 1, 4, 2, so that neighbours
            // differ.
            string[] rows = signs[i * 3 % signs.Length].Rows();
            for (int y = 0; y < rows.Length; y++)
                for (int x = 0; x < rows[y].Length; x++)
                    if (rows[y][x] == '#') Carve(canvas, left + x, top + y);
        }
        LightEdges(canvas);
        return canvas;
    }

    /// <summary>Feet have worn away a part of every line.</summary>
    static void Carve(Canvas canvas, int x, int y)
    {
        // Noise up to 0.3 leaves the stone whole, up to 0.6 carves a shallow groove, and above
        // that a deep, darker one.
        float left = Noise.Smooth(x, y, 9, 31);
        if (left > Worn) canvas[x, y] = PlainStone[left > 0.6f ? 0 : 1];
    }

    /// <summary>The light falls from the upper left, onto the far side of each groove.</summary>
    static void LightEdges(Canvas canvas)
    {
        // Grooves are read from this copy while the canvas changes; otherwise a lit pixel would
        // count as a groove and light the next one. The loops start at 1 because they look one
        // pixel up and left.
        var grooves = canvas.Map(static colour => colour);
        for (int y = 1; y < Height; y++)
            for (int x = 1; x < Width; x++)
                if (grooves[x, y].A == 0 && (grooves[x, y - 1].A > 0 || grooves[x - 1, y].A > 0)) canvas[x, y] = PlainStone[6];
    }

    static bool IsOnStar(float x, float y)
    {
        // Joining each point to the third one after it gives a star in a single closed line.
        // Point(i + 3) may exceed 7, which does no harm to an angle. Clamping along to 0 and 1
        // measures to the segment, not to the endless line.
        for (int i = 0; i < Points; i++)
        {
            var (ax, ay) = Point(i);
            var (bx, by) = Point(i + 3);
            float wx = bx - ax, wy = by - ay, along = Math.Clamp(((x - ax) * wx + (y - ay) * wy) / (wx * wx + wy * wy), 0, 1);
            float aside = MathF.Sqrt(MathF.Pow(x - ax - along * wx, 2) + MathF.Pow(y - ay - along * wy, 2));
            if (aside < 0.8f) return true;
        }
        return false;
    }

    static (float X, float Y) Point(int number)
    {
        float angle = 2 * MathF.PI * (number + 0.5f) / Points;
        return (InnerRing * MathF.Cos(angle), InnerRing * MathF.Sin(angle));
    }

    static readonly string[] signs =
    [
        "#...#\n#.#.#\n.###.\n..#..\n..#..",
        ".###.\n#...#\n#.#.#\n#...#\n.###.",
        "..#..\n.#.#.\n#...#\n..#..\n..#..",
        "#.#.#\n..#..\n#####\n..#..\n#.#.#",
        ".##..\n#....\n####.\n...#.\n.##..",
    ];
}
