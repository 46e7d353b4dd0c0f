using static Forge.Landscape;

namespace Forge.Art;

/// <summary>
/// What lies behind the end of a run and of an act. Panels cover the middle, so these scenes are told above, below, beside and between them.
/// Each layer is drawn one by one, for the game to move it.
/// </summary>
sealed class Sceneries : IArtwork
{
    /// <summary>A screen of 640 x 360, and what its layers may move.</summary>
    const int Width = 672, Height = 378;

    const int Middle = Width / 2;

    /// <summary>The road between two acts passes by as the hero walks.</summary>
    const int RoadWidth = 800, RoadTop = 238;

    static readonly Ramp steel = new("0b0910 17141f 262231 3a3548 544d63 756b80 a3949c d8c4b8");
    static readonly Ramp grip = new("0b0910 1a1018 2c1a22 44262a 623632 86503c b0744c d8a068");

    public IEnumerable<Picture> Pictures =>
    [
        Layer("dawn_1", Daybreak),
        Layer("dawn_2", City),
        Layer("dawn_3", Victors),
        Layer("fallen_1", Afterglow),
        Layer("fallen_2", FarSwords),
        Layer("fallen_3", Graves),
        Layer("road_1", Twilight),
        Layer("road_2", Wayside),
        Layer("road_3", Road, RoadWidth),
    ];

    static Picture Layer(string name, Action<Canvas> draw, int width = Width) => new("scenery." + name, () =>
    {
        var canvas = new Canvas(width, Height);
        draw(canvas);
        return Drawing.Centred(canvas);
    }) { IsLayer = true };

    /// <summary>Lightens the sky in beams that fan out from a point.</summary>
    static Canvas Beams(Canvas c, double x, double y, double reach, Rgba light, float strength, int seed)
    {
        for (int j = 0; j < c.Height; j++)
            for (int i = 0; i < c.Width; i++)
            {
                double far = double.Hypot(i - x, j - y), turn = Math.Atan2(j - y, i - x);
                float beam = Noise.Smooth((float)(40 * turn), 0, 3, seed) - 0.45f, near = (float)Math.Max(0, 1 - far / reach);
                int step = (int)Math.Ceiling(5 * near * Math.Clamp(4 * beam, 0, 1));
                if (step > 0) c[i, j] = c[i, j].Toward(light, strength * step / 5);
            }
        return c;
    }

    static void Daybreak(Canvas c)
    {
        const int Horizon = 326;
        c.Sky(Horizon, 1.5f, 12, "0e0a1c", "150e28", "201434", "321a40", "4c2246", "6e2e46", "983f42", "c25a3c", "e47e3c", "f8a848", "ffcb66", "ffe394");
        Beams(c, Middle, Horizon, 420, "ffd88c", 0.32f, 4);
        foreach (var (radius, colour) in new[] { (46, "ffd070"), (38, "ffe59c"), (30, "fff6d4") })
            for (int y = -radius; y <= 0; y++)
                for (int x = -radius; x <= radius; x++)
                    if (x * x + y * y < radius * radius) c[Middle + x, Horizon + y] = colour;
    }

    /// <summary>Vaelmoor on the horizon, and two of its towers near enough to frame the picture.</summary>
    static void City(Canvas c)
    {
        Masonry far = new("7c3440", "9c4842", "ffb45c", "ffd488"), near = new("2a1526", "43202e", "ff9c4c", "ffc46c");
        for (int i = 0; i < 30; i++)
        {
            int x = 12 + i * 23 + (int)(10 * Noise.Hash(i, 2)), high = 14 + (int)(26 * Noise.Hash(i, 5));
            if (Math.Abs(x - Middle) < 60) continue;
            c.Tower(far, x, 334, 8 + i % 3 * 3, high, 8 + i % 4 * 3, x < Middle ? 1 : -1, i);
        }
        c.Hills(326, 3, 90, 8, "5c2838", "d8783e");
        c.Tower(near, 34, 336, 30, 190, 62, 1, 3).Tower(near, 62, 336, 16, 96, 30, 1, 5);
        c.Tower(near, 642, 336, 28, 160, 54, -1, 7).Tower(near, 614, 336, 18, 118, 34, -1, 9);
    }

    /// <summary>One raises his sword before the sun; the others stand where the panels leave room.</summary>
    static void Victors(Canvas c)
    {
        Shadow New(double size, int sun) => new(size, "180c18", "ffb45c", sun);
        New(46, 1).Knight().Stand(c, Middle - 4, 341);
        c.Hills(342, 4, 120, 21, "1c0e1c", "ffa050").Hills(358, 4, 70, 23, "0f0812", "5c2a2a");
        New(42, 1).Witch().Stand(c, 104, 345);
        New(42, 1).Doctor().Stand(c, 152, 347);
        New(42, 1).Ranger().Stand(c, 204, 346);
        New(44, -1).Dwarf().Stand(c, 480, 346, mirrored: true);
        New(42, -1).Lizard().Stand(c, 540, 347, mirrored: true);
    }

    static void Afterglow(Canvas c)
    {
        const int Horizon = 322;
        c.Sky(Horizon, 1.6f, 31, "07060c", "0a0812", "0e0b18", "130e1f", "1a1226", "24162c", "341a2e", "4c1f2e", "6c2a2c", "94402e");
        Beams(c, Middle, Horizon + 20, 330, "c04a34", 0.16f, 9);
        c.Aura(Middle, Horizon, 90, "d8582e", 130, 6);
    }

    static void FarSwords(Canvas c)
    {
        c.Hills(318, 5, 100, 41, "2a1626", "7c3432");
        for (int i = 0; i < 46; i++)
        {
            int x = 6 + i * 15 + (int)(9 * Noise.Hash(i, 1)), foot = 322 + (int)(8 * Noise.Hash(i, 3)), high = 12 + (int)(16 * Noise.Hash(i, 4));
            int lean = (int)(5 * (Noise.Hash(i, 6) - 0.5f));
            for (int j = 0; j < high; j++) c.Rect(x + lean * j / high, foot - j, 1, 1, "1c1020");
            int guard = foot - high * 3 / 4;
            c.Rect(x - 2 + lean * 3 / 4, guard, 5, 1, "1c1020").Rect(x + lean * 3 / 4, guard, 1, 1, "b04e34");
        }
        c.Hills(334, 4, 70, 44, "1c101e", "4c2230");
    }

    /// <summary>A great sword between the panels, and around it what the others have left.</summary>
    static void Graves(Canvas c)
    {
        GreatSword(c, Middle, 98);
        c.Sword(30, 150, 82, 190, steel, grip).Sword(58, 236, 99, 110, steel, grip);
        c.Sword(646, 128, 97, 210, steel, grip).Sword(616, 246, 84, 100, steel, grip);
        c.Helmet(150, 338, 13, steel, grip).RoundShield(216, 348, 15, grip, steel).Helmet(500, 340, 12, steel, grip).RoundShield(560, 344, 14, grip, steel);
        c.Hills(346, 5, 90, 52, "100a13", "3c2028").Hills(360, 4, 60, 55, "08060b", "1c1219");
    }

    /// <summary>So slender that the sky shows on both sides of its blade.</summary>
    static void GreatSword(Canvas c, int x, int guard)
    {
        c.Part(Night, part => part
            .Plate(steel, 0, 2, (x - 6, guard), (x, guard), (x, 330), (x - 6, 310))
            .Plate(steel, 0, -1, (x, guard), (x + 6, guard), (x + 6, 310), (x, 330)));
        c.Part(Night, part => part.Tube(grip, 0, (x, guard, 2.6), (x, guard - 15, 2.4)).Ball(grip, x, guard - 17, 4, 4, 1));
        c.Part(Night, part => part.Tube(grip, 0, (x - 31, guard - 3, 1.6), (x, guard, 4), (x + 31, guard - 3, 1.6)));
    }

    /// <summary>Without a colour: the game gives it that of the place.</summary>
    static void Twilight(Canvas c)
    {
        c.Sky(RoadTop, 1.4f, 62, "1a1a1e", "202025", "28282e", "323238", "3e3e45", "4e4e55", "626268", "7c7c80", "9a9a9c", "bcbcbc");
        Beams(c, Middle, RoadTop, 360, "d8d8d8", 0.14f, 14);
        for (int y = -38; y <= 0; y++)
            for (int x = -38; x <= 38; x++)
                if (x * x + y * y < 38 * 38) c[Middle + x, RoadTop + y] = x * x + y * y < 30 * 30 ? "ffffff" : "dcdcdc";
    }

    static void Wayside(Canvas c)
    {
        Masonry wall = new("38383e", "46464c", "98989c", "38383e");
        for (int i = 0; i < 11; i++) c.Ruin(wall, 20 + i * 64 + (int)(20 * Noise.Hash(i, 3)), RoadTop + 6, 26 + i % 3 * 8, 20 + (int)(36 * Noise.Hash(i, 8)), i < 6 ? 1 : -1, i);
        c.Hills(RoadTop - 6, 4, 80, 71, "2c2c32", "6c6c70");
    }

    /// <summary>Bare ground, and now and then the sword of somebody who came no farther.</summary>
    static void Road(Canvas c)
    {
        for (int i = 0; i < 14; i++)
        {
            int x = 26 + i * 58 + (int)(24 * Noise.Hash(i, 2)), high = 16 + (int)(14 * Noise.Hash(i, 7)), lean = (int)(7 * (Noise.Hash(i, 9) - 0.5f));
            for (int j = 0; j < high; j++) c.Rect(x + lean * j / high, RoadTop - j, 2, 1, "121216");
            c.Rect(x - 3 + lean * 3 / 4, RoadTop - high * 3 / 4, 8, 2, "121216").Rect(x - 3 + lean * 3 / 4, RoadTop - high * 3 / 4, 8, 1, "74747a");
        }
        c.Hills(RoadTop, 1.5f, 50, 75, "16161b", "8c8c90").Hills(RoadTop + 28, 5, 70, 77, "101014", "26262c").Hills(RoadTop + 76, 6, 90, 79, "0a0a0d", "18181d");
    }
}
