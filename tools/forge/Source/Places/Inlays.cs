namespace Forge;

/// <summary>A pixel of an inlay: how far from its middle, in pixels, and which way round, from 0 to 1 clockwise from the left.</summary>
public readonly record struct InlaySpot(int X, int Y, double Far, double Turn)
{
    /// <summary>Which of so many equal pieces of a ring it lies in, and how far from the piece's middle: 0 there, 1 at its ends.</summary>
    public (int Number, double Aside) Piece(int pieces, double shift = 0)
    {
        double at = (Turn + shift / pieces + 1) % 1 * pieces;
        return ((int)at, 2 * Math.Abs(at % 1 - 0.5));
    }
}

/// <summary>
/// Helps to draw what lies in the middle of a room's floor. It is seen a little from the south, and so is never as round as a warning.
/// </summary>
public static class Inlays
{
    public const int Width = 96, Height = 76, Radius = Width / 2;

    /// <summary>A round piece. Its rim has crumbled, the more the larger <paramref name="worn"/> is.</summary>
    public static Canvas Round(Func<InlaySpot, Rgba> colour, double worn = 6)
    {
        var picture = new Canvas(Width, Height);
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
            {
                double dx = x + 0.5 - Width / 2.0, dy = (y + 0.5 - Height / 2.0) * Width / Height, far = double.Hypot(dx, dy);
                if (far >= Radius || Noise.Hash(x / 3, y / 2, 5) < 0.7 * (far - Radius + worn) / worn) continue;
                picture[x, y] = colour(new(x, y, far, Math.Atan2(dy, dx) / Math.Tau + 0.5));
            }
        return picture;
    }

    /// <summary>A ring of laid stones, in their steps: joints between them, some a little darker.</summary>
    public static int Stones(this InlaySpot at, int pieces, int step, double shift = 0)
    {
        var (number, aside) = at.Piece(pieces, shift);
        return aside > 1 - pieces / (Math.PI * Math.Max(at.Far, 4)) ? step - 2 : Noise.Hash(number, pieces, 8) < 0.25f ? step - 1 : step;
    }
}
