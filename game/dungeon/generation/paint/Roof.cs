namespace Veyldrift.Dungeon;

/// <summary>
/// What lies between the rooms, seen from above: skulls, pipes, tree tops, whatever the place is built of. It takes no light, is
/// brightest beside the walls and lost in the dark a few cells on. A place without such a picture shows its own floor there, and the town
/// its meadow.
/// </summary>
internal sealed class Roof
{
    /// <summary>Cells from the nearest floor; beyond them the background shows.</summary>
    public const int Reach = 16;

    private const float Brightness = 0.21f;
    private const float MostTintLuma = 0.5f;

    // The weakest ambient light shows a floor at 55 % of its lit colour. A roof as bright as that would pass for more floor.
    private const float MostShareOfLitColor = 0.36f;

    private const float UnknownLuma = 0.3f;
    private const float VoidShade = 0.35f;
    private const int MostKindsOfTile = 3;
    private const int PlainPercent = 70;

    // The picture of a place repeats after so many cells.
    private const int MassCells = 4;

    // Beside a wall it is darker by so much than a floor that no lamp reaches, and has so much of the colour of the light there.
    private const float MassBrightness = 0.6f;
    private const float MassColorShare = 0.65f;

    private static readonly float[] s_ShadeByDepth = [1f, 1f, 0.94f, 0.88f, 0.83f, 0.78f, 0.74f, 0.71f];
    private static readonly float[] s_MassShadeByDepth = [1f, 1f, 0.84f, 0.67f, 0.5f, 0.33f, 0.16f];
    private static readonly string[] s_MeadowKeys = ["tile.town.meadow_1", "tile.town.meadow_2", "tile.town.meadow_3"];
    private static readonly Color s_MeadowAtNight = new(0.2f, 0.24f, 0.3f);
    private static readonly Color s_DefaultAmbient = new(0.55f, 0.55f, 0.7f);

    private readonly CellGrid m_Grid;
    private readonly int m_Seed;
    private readonly Tile?[][] m_TilesByDepth;
    private readonly bool m_IsMass;

    public Roof(CellGrid grid, BiomeTheme theme, int seed)
    {
        (m_Grid, m_Seed) = (grid, seed);
        VoidColor = theme.BackgroundColor.Scaled(VoidShade).WithAlpha(1f);
        if (theme.Mass is { Length: MassCells * MassCells } mass)
        {
            m_IsMass = true;
            m_TilesByDepth = [.. TilesOf(mass, MassTintFor(theme, mass), s_MassShadeByDepth), [TileCache.Get(ProceduralSprites.White, VoidColor)]];
            return;
        }

        Sprite[] sprites = theme.IsHub ? [.. BiomeTheme.AllOf(s_MeadowKeys)] : [.. theme.Floors.Take(MostKindsOfTile)];
        if (sprites.Length == 0 || sprites[0] == ProceduralSprites.FallbackFloor)
        {
            m_TilesByDepth = [[TileCache.Get(ProceduralSprites.White, VoidColor)]];
            return;
        }

        m_TilesByDepth = [.. TilesOf(sprites, theme.IsHub ? s_MeadowAtNight : TintFor(theme), s_ShadeByDepth)];
    }

    public Color VoidColor { get; }

    /// <summary>The tile of every cell of the region, and its steps to the nearest floor, as the grid stands now.</summary>
    public Func<int, int, (Tile? Tile, int Depth)> TilesOver(RectInt region)
    {
        var surveyed = region.Grown(Reach + 1);
        int[] depths = DepthsIn(surveyed);
        return (x, y) =>
        {
            int depth = depths[x - surveyed.X + (y - surveyed.Y) * surveyed.Width];
            return (TileAt(x, y, depth), depth);
        };
    }

    /// <summary>The hue of the floor under the biome's light, and a brightness that evens out dark and pale tile sets.</summary>
    private static Color TintFor(BiomeTheme theme)
    {
        var lit = theme.FloorTint * (theme.Biome?.AmbientColor ?? s_DefaultAmbient);
        float wanted = MathF.Min(Brightness / MathF.Sqrt(MathF.Max(AverageLuma(theme.Floors[0]), 0.04f)), MostTintLuma);
        return lit.Scaled(MathF.Min(wanted / MathF.Max(Luma(lit), 0.02f), MostShareOfLitColor)).WithAlpha(1f);
    }

    private static IEnumerable<Tile?[]> TilesOf(Sprite[] sprites, Color tint, float[] shades) =>
        shades.Select(shade => Array.ConvertAll(sprites, sprite => TileCache.Get(sprite, tint.Scaled(shade))));

    private static Color MassTintFor(BiomeTheme theme, Sprite[] mass)
    {
        var ambient = theme.Biome?.AmbientColor ?? s_DefaultAmbient;
        float strength = MathF.Sqrt(theme.Biome?.AmbientIntensity ?? 0.4f);
        float floor = strength * AverageLuma(theme.Floors[0]) * Luma(theme.FloorTint * ambient);
        var light = theme.WallTint * ambient;
        var hue = Color.Lerp(Color.White, light.Scaled(1f / MathF.Max(Luma(light), 0.02f)), MassColorShare);
        return hue.Scaled(MassBrightness * floor / MathF.Max(mass.Average(AverageLuma), 0.08f)).WithAlpha(1f);
    }

    private static float AverageLuma(Sprite sprite) =>
        sprite.GetPixels().Where(pixel => pixel.A >= 128).Select(pixel => Luma(pixel)).DefaultIfEmpty(UnknownLuma).Average();

    private static float Luma(Color color) => 0.2126f * color.R + 0.7152f * color.G + 0.0722f * color.B;

    /// <summary>Every cell's steps to the nearest floor, diagonal ones included. The area's border counts as out of reach.</summary>
    private int[] DepthsIn(RectInt area)
    {
        int[] depths = new int[area.Width * area.Height];
        Array.Fill(depths, Reach + 1);
        foreach (var (x, y) in area.Grown(-1))
        {
            if (m_Grid.IsFloor(x, y))
                depths[x - area.X + (y - area.Y) * area.Width] = 0;
        }

        // One sweep carries the distances up from the south-west, and one over the reversed cells down from the north-east.
        for (int sweep = 0; sweep < 2; sweep++)
        {
            foreach (var (column, row) in new RectInt(1, 1, area.Width - 2, area.Height - 2))
            {
                int cell = column + row * area.Width, below = cell - area.Width;
                int nearest = Math.Min(Math.Min(depths[cell - 1], depths[below]), Math.Min(depths[below - 1], depths[below + 1]));
                depths[cell] = Math.Min(depths[cell], nearest + 1);
            }

            Array.Reverse(depths);
        }

        return depths;
    }

    private Tile? TileAt(int x, int y, int depth)
    {
        if (depth is 0 or > Reach)
            return null;

        var tiles = m_TilesByDepth[Math.Min(depth, m_TilesByDepth.Length - 1)];
        if (m_IsMass && tiles.Length > 1)
            return tiles[x & (MassCells - 1) | MassCells * (~y & (MassCells - 1))];

        uint roll = CellHash.Of(x, y, m_Seed) % 100;
        return tiles.Length == 1 || roll < PlainPercent ? tiles[0] : tiles[1 + roll % (tiles.Length - 1)];
    }
}
