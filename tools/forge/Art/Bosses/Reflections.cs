namespace Forge.Art;

/// <summary>Every hero once more, twice as fine: the Mirrorborn out of dark glass with a crack in it, and the hero's own shadow.</summary>
sealed class Reflections : IArtwork
{
    const int Times = 2;

    /// <summary>Where glass has split, counted from the middle of the feet; it runs down through body and head alike.</summary>
    static readonly (int X, int Y)[] crack =
        [(5, -43), (4, -42), (4, -41), (3, -40), (3, -39), (2, -38), (3, -37), (4, -36), (4, -35), (3, -34), (2, -33), (1, -32), (0, -31), (0, -30), (1, -29), (1, -28),
         (0, -27), (-1, -26), (-2, -25), (-2, -24), (-1, -23), (0, -22), (0, -21), (-1, -20), (-2, -19), (-3, -18), (-4, -17), (1, -22), (2, -21), (3, -20), (4, -20),
         (5, -19), (-1, -32), (-2, -32), (-3, -31), (-4, -30), (-5, -30), (-3, -17), (-3, -16), (-4, -15), (-4, -14)];

    static readonly Rgba[] depths = ["1c1040", "3c2480", "7450c8", "b898f4", "f4ecff"];
    static readonly Rgba edge = "120a2c", light = "c8fcff";

    public IEnumerable<Picture> Pictures => [.. Of("boss.rift_mirrorborn", InGlass), .. Of("boss.mirror_shade", InShade)];

    static IEnumerable<Picture> Of(string key, Func<Canvas, Canvas> change) =>
        new Heroes().Pictures.Select(hero => new Picture(key + hero.Key["hero".Length..], () => Mirrored(hero.Drawing, change))
            { Rate = hero.Rate, Loops = hero.Loops, Finer = Times });

    static Drawing Mirrored(Drawing hero, Func<Canvas, Canvas> change) =>
        new([.. hero.Frames.Select(frame => change(Doubled(frame)))], Times * hero.PivotX, Times * hero.PivotY);

    /// <summary>Black below, as a shadow grows out of the floor; the game tints the rest.</summary>
    static Canvas InShade(Canvas hero)
    {
        for (int y = 0; y < hero.Height; y++)
            for (int x = 0; x < hero.Width; x++)
            {
                float low = (y + 1f) / hero.Height;
                if (hero.Solid(x, y)) hero[x, y] = hero[x, y] == Palette.Ink ? edge : hero[x, y].Toward("6a6480", .5f).Toward("1c1428", .8f * low * low * low);
            }
        return hero;
    }

    static Canvas InGlass(Canvas hero)
    {
        var glass = new Canvas(hero.Width, hero.Height);
        for (int y = 0; y < hero.Height; y++)
            for (int x = 0; x < hero.Width; x++)
            {
                if (!hero.Solid(x, y)) continue;
                Rgba colour = hero[x, y];
                double shine = (colour.R * .3 + colour.G * .55 + colour.B * .15) / 255;
                int gleam = (x + y) % 22 is 0 or 1 or 2 or 5 ? 1 : 0;
                glass[x, y] = colour == Palette.Ink ? edge : depths[Math.Min(4, (int)(shine * 4.6) + gleam)];
            }
        foreach (var (x, y) in crack)
            if (glass.Solid(hero.Width / 2 + x, hero.Height + y)) glass[hero.Width / 2 + x, hero.Height + y] = light;
        return glass;
    }

    /// <summary>Twice as fine: a corner takes the colour of the two neighbours that meet there, so that slants become smooth.</summary>
    static Canvas Doubled(Canvas small)
    {
        var large = new Canvas(Times * small.Width, Times * small.Height);
        for (int y = 0; y < small.Height; y++)
            for (int x = 0; x < small.Width; x++)
            {
                Rgba self = small[x, y], up = small[x, y - 1], down = small[x, y + 1], left = small[x - 1, y], right = small[x + 1, y];
                bool isCorner = up != down && left != right;
                large[2 * x, 2 * y] = isCorner && left == up ? left : self;
                large[2 * x + 1, 2 * y] = isCorner && right == up ? right : self;
                large[2 * x, 2 * y + 1] = isCorner && left == down ? left : self;
                large[2 * x + 1, 2 * y + 1] = isCorner && right == down ? right : self;
            }
        return large;
    }
}
