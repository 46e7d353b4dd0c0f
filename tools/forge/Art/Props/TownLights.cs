/*
 * Paints the garlands, the mast, the standard and the fire, steps, dais and pointer of the gate.
 * Garland, Steps and Dais work out each pixel from formulas, while the rest is put together from
 * turned posts and the text drawings at the end. Steps and Dais share the grey flags ramp, and
 * Dais and the pointer share veyl, so a change to either ramp shows in both.
 */
namespace Forge.Art;

/// <summary>What makes the town shine at night, and what shows the way to its gate.</summary>
sealed class TownLights : IArtwork
{
    static readonly Ramp
        flags = new("342c30 4c4242 685a56 7e6e66 918076 a29084 b2a092 cebea8"),
        veyl = new("1a1228 2c1e44 463066 66488e 8a66b8 b090dc d4bcf4 f4e8ff");

    /// <summary>
    /// Parts drawn later lie over earlier ones: the cloth over its pole, the flame over its bowl.
    /// The fire's frame count, 4, is given twice, to Standing and to Flame, and the two must agree.
    /// </summary>
    public IEnumerable<Picture> Pictures =>
    [
        Flat("prop.town_garland_long", () => Garland(192, 15)),
        Flat("prop.town_garland_medium", () => Garland(86, 8)),
        Flat("prop.town_garland_short", () => Garland(72, 7)),
        Standing("prop.town_mast", () => new Canvas(12, 48)
            .Part(Night, part => part.Turn(Wood, 6, 4, "2+ 3*39 5+ 6-")).Part(Night, part => part.Text(3, 1, Hook, [Iron])).Trim()),
        Standing("prop.town_standard", () => new Canvas(20, 44)
            .Part(Night, part => part.Turn(Wood, 10, 2, "2+ 2*37 4+ 6-"))
            .Part(Night, part => part.Text(3, 4, Standard, [Violet, Gold])).Trim()),
        Standing("prop.town_gate_fire", 4, 7, frame => new Canvas(16, 28)
            .Part(Night, part => part.Turn(Stone, 8, 12, "14+ 12 10- 4 3*8 5 9+ 11-")).Draw(Flames.Flame(12, 14, frame, 4, Violet), 2, 0)),
        Flat("prop.town_steps", Steps),
        Flat("prop.town_dais", Dais),
        Flat("prop.town_pointer", () => TextPicture.Paint(Pointer, [veyl])),
    ];

    /// <summary>A rope between two posts, with a lantern every few steps.</summary>
    static Canvas Garland(int width, int sag)
    {
        const int Gap = 12;
        Ramp[] papers = [Fire, Fire, Red, Fire, Gold];
        var garland = new Canvas(width, sag + 14);
        int RopeAt(int x)
        {
            // A parabola that is 0 at both ends and 1 in the middle, times sag: the long garland
            // hangs from row 1 down to row 16.
            double t = (double)x / (width - 1);
            return (int)Math.Round(1 + 4 * sag * t * (1 - t));
        }
        // Where the rope climbs to the right, a column is filled up to the row of its neighbour,
        // so no gap opens. The last column has no neighbour and is compared with itself.
        for (int x = 0; x < width; x++)
            for (int y = Math.Min(RopeAt(x), RopeAt(Math.Min(x + 1, width - 1))); y <= RopeAt(x); y++) garland[x, y] = Wood[4];
        // Lanterns are five wide and centred on x, so stopping before width - 3 keeps the last one
        // inside: a width of 72 gives six, at 6 to 66. Every third is large, starting with the
        // second, and as the papers repeat after five, the whole pattern repeats after fifteen.
        for (int x = Gap / 2, number = 0; x < width - 3; x += Gap, number++)
            garland.Part(Night, part => part.Text(x - 2, RopeAt(x) + 1, number % 3 == 1 ? Large : Small, [papers[number % papers.Length], Wood]));
        return garland;
    }

    /// <summary>Three steps as wide as the way, each a little higher and lighter than the one before.</summary>
    static Canvas Steps()
    {
        const int Width = 84, Deep = 9;
        var steps = new Canvas(Width, 3 * Deep);
        for (int y = 0; y < steps.Height; y++)
            for (int x = 0; x < Width; x++)
            {
                // The farthest step is the narrowest: insets of 4, 2 and 0 leave 76, 80 and 84
                // columns.
                int step = y / Deep, down = y % Deep, inset = 2 * (2 - step);
                if (x < inset || x >= Width - inset) continue;
                bool isJoint = (x + 9 * step) % 21 == 0 && down < Deep - 3;
                // From back to front a step has one dark row, five rows of tread, a bright edge
                // and two dark rows for its front. Joints run through the tread only.
                int tone = down == 0 ? 2 : down >= Deep - 3 ? down == Deep - 3 ? 6 : 2 : isJoint ? 2 : 4;
                // One hash per slab of 21 columns, with the same shift as the joints, so the
                // lighter tone stops exactly at them.
                steps[x, y] = flags[tone + (down < Deep - 3 && Noise.Hash((x + 9 * step) / 21, step, 5) < 0.3f ? 1 : 0)];
            }
        return steps;
    }

    /// <summary>The round stone on which the gate opens, with violet signs in its rim.</summary>
    static Canvas Dais()
    {
        const int Width = 88, Height = 62;
        var dais = new Canvas(Width, Height);
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
            {
                // Stretching dy by 88 / 62 lets a plain distance describe the flattened disc; 44,
                // half the width, is its rim on every side.
                double dx = x + 0.5 - Width / 2.0, dy = (y + 0.5 - Height / 2.0) * Width / Height, far = double.Hypot(dx, dy);
                // The place within one of sixteen equal sectors, from 0 up to 1. Adding 1 first
                // keeps the remainder from being negative where Atan2 is.
                double turn = (Math.Atan2(dy, dx) / Math.Tau + 1) * 16 % 1;
                if (far >= 44) continue;
                // The last condition keeps just the border of the patch, so each sector gets a
                // hollow sign.
                bool isSign = far is > 32 and < 38 && turn is > 0.3 and < 0.7 && (far is < 33.5 or > 36.5 || turn is < 0.42 or > 0.58);
                // The order of the arms matters: the grooves are taken out before > 30 claims the
                // ring between them. Inside, rings of 8 and half sectors alternate: far 20 and
                // turn 0.7 give 2 + 1, which is odd and so the darker tone.
                dais[x, y] = isSign ? veyl[6] : far switch
                {
                    > 42 => flags[dy < 0 ? 5 : 2],
                    > 40 or (> 29 and < 30.5) => flags[1],
                    > 30 => flags[turn < 0.06 ? 1 : 3],
                    _ => flags[((int)(far / 8) + (int)(turn * 2)) % 2 == 0 ? 3 : 2],
                };
            }
        return dais;
    }

    const string Hook = """
        444444
        4....4
        4....3
        """;

    const string Large = """
        ..c..
        .ccc.
        56665
        67776
        67776
        56665
        .ccc.
        ..5..
        """;

    const string Small = """
        ..c..
        .565.
        .676.
        .565.
        ..c..
        """;

    const string Standard = """
        ffffffffffffff
        .555555555544.
        .566555554443.
        .5655ff554443.
        .565feef54443.
        .565e..e54443.
        .565e..e44443.
        .565f..f44433.
        .565f..f44433.
        .55ffffff4433.
        .555555444433.
        .555554444333.
        .455544443333.
        .4554.444.333.
        .454...4...33.
        .f4.........f.
        """;

    const string Pointer = """
        ..........55..........
        ........556655........
        ......5566446655......
        ....5566443344665.....
        ..55664433..33446655..
        55664433......33446655
        664433..........334466
        4433..............3344
        """;
}
