/*
 * Draws a cage as two pictures of equal size, so that a figure can be placed between them. Half
 * makes both: the front with light steel, rims that bend down and a hook, the back with darker
 * iron and rims that bend up. Bend and Dome give it the curves.
 */
namespace Forge.Art;

/// <summary>The cage of a captive, in two halves: who sits in it is drawn between them, with the face free between two bars.</summary>
sealed class Cages : IArtwork
{
    const int Width = 27, Height = 34, Middle = 13, Shoulder = 12, Foot = 30;

    public IEnumerable<Picture> Pictures =>
    [
        Standing("prop.cage", () => Half(Steel, [1, 8, 18, 25], 2, 4).Outline(Night)),
        Standing("prop.cage_back", () => Half(Iron, [4, 13, 22], -2, 3)),
    ];

    /// <param name="bulge">How far the rims bend towards the viewer.</param>
    static Canvas Half(Ramp metal, int[] bars, int bulge, int step)
    {
        var canvas = new Canvas(Width, Height);
        foreach (int bar in bars)
        {
            for (int y = Shoulder; y <= Foot + Bend(bar, bulge); y++) canvas[bar, y] = metal[step];
            // Zero for a bar in the middle, which skips the loop and with it a division by zero.
            int inwards = Math.Sign(Middle - bar);
            for (int x = bar; x != Middle + inwards && inwards != 0; x += inwards)
            {
                float across = (float)(x - Middle) / (bar - Middle), next = (float)(x + inwards - Middle) / (bar - Middle);
                // Filling up to the next column's height keeps the steep part of the arch
                // unbroken. It rises from row 12 at the bar to row 5 in the middle.
                for (int y = Dome(across); y >= Math.Min(Dome(across), Dome(next) + 1); y--) canvas[x, y] = metal[x < Middle ? step + 1 : step - 1];
            }
        }

        for (int x = 1; x < Width - 1; x++)
            foreach (int rim in new[] { Shoulder, Foot })
                canvas[x, rim + Bend(x, bulge)] = metal[step + (x < Middle ? 1 : 0)];
        return bulge > 0 ? canvas.Text(Middle - 1, 1, Hook, [metal]) : canvas;
    }

    static int Bend(int x, int bulge)
    {
        // The bend is full in the middle and fades towards the sides: with a bulge of 2 the middle
        // moves 2 rows and column 1 only 1. A negative bulge bends upwards.
        float across = (x - Middle) / (Middle - 0.5f);
        return (int)MathF.Round(bulge * MathF.Sqrt(Math.Max(0, 1 - across * across)));
    }

    static int Dome(float across) => Shoulder - (int)MathF.Round(7 * MathF.Sqrt(Math.Max(0, 1 - across * across)));

    const string Hook = """
        .6.
        6.4
        .5.
        """;
}
