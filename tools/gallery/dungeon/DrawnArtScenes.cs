/*
 * Lays out art in tables: a panel's number gives its column by remainder and its row by division,
 * with rows going down from y = 0. The scenes end with FloorStage.LookAtTable, which must get the
 * same count, columns and cell size as the layout, or the view will not fit. Liquids builds its
 * pools from the pattern in s_Pool, Critters puts frames in rows with PutRow, and AirArt scales
 * pictures of any size to fit one cell.
 */
using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>Contact sheets of the liquids, the critters, and what light and mist are made of.</summary>
internal static class DrawnArtScenes
{
    /// <summary>
    /// The rows are written from the top down, while cells count from the bottom up; IsPool turns
    /// them over. The rows must be equally long, as the first one sets the width.
    /// </summary>
    private static readonly string[] s_Pool = [".###.", "#####", "####.", "##..#"];

    [Scene("liquids", "a pool of every liquid and hole, playing", Size = "1920x1152")]
    private static void Liquids()
    {
        const int Columns = 5;
        var panel = new Vector2Int(6, 6);
        var styles = Enum.GetValues<LiquidStyle>();
        var (floor, pools) = (Stage.Tiles("Floor", DrawLayers.Floor), Stage.Tiles("Pools", DrawLayers.FloorDecal));
        // The floor is laid for three rows of panels, 15 in all; more styles than that would lie
        // beyond it.
        foreach (var cell in new RectInt(0, -3 * panel.Y, Columns * panel.X, 3 * panel.Y))
            floor.SetTile(cell, new Tile(Art.Sprite("tile.kit_crypts.floor_1")));

        // A pool is 5 cells wide in a panel of 6, so half a cell to the right centres it.
        pools.Transform.Position = Vector2.Right / 2f;
        foreach (var (number, style) in styles.Index())
        {
            // Number 7 is in column 2 of the second row, so its corner is (12, -2 * 6 + 1) = (12,
            // -11). The extra cell leaves room for the label under the pool.
            var corner = new Vector2Int(number % Columns * panel.X, -(number / Columns + 1) * panel.Y + 1);
            foreach (var (x, y) in new RectInt(0, 0, s_Pool[0].Length, s_Pool.Length).Cells().Where(cell => IsPool(cell.X, cell.Y)))
            {
                // Neighbours beyond the pattern count as dry, so the mask also sees an edge at the
                // border of the pattern.
                int mask = ProceduralArt.LiquidMask(new(x, y), static near => IsPool(near.X, near.Y));
                var frames = ProceduralArt.LiquidAnim(style, mask, ProceduralArt.VariantOf(x, y));
                var tile = new AnimatedTile(frames, Color.White, ProceduralArt.Fps(style)) { Synced = true };
                pools.SetTile(corner + new Vector2Int(x, y), tile);
            }

            Stage.Label($"{style}", corner + new Vector2(panel.X / 2f, -0.1f));
        }

        FloorStage.LookAtTable(styles.Length, Columns, panel);
    }

    [Scene("critters", "every frame of the 18 critters, and under them what glows", Size = "1944x1296")]
    private static void Critters()
    {
        const int Columns = 3;
        var panel = new Vector2(6.75f, 2.25f);
        var kinds = Enum.GetValues<CritterKind>();
        foreach (var (number, kind) in kinds.Index())
        {
            var sheet = CritterArt.Sheet(kind);
            // Number 4 gives (1, -1) * panel = (6.75, -2.25).
            var corner = new Vector2(number % Columns, -(number / Columns)) * panel;
            var views = Enumerable.Range(0, sheet.Directional ? 3 : 1).ToArray();
            Stage.Label($"{kind}", corner + new Vector2(panel.X / 2f, -0.1f));
            PutRow(views.SelectMany(sheet.Frames), corner + new Vector2(panel.X / 2f, -1f));
            // A view without glows gives null, which becomes an empty row and puts nothing.
            PutRow(views.SelectMany(view => sheet.Glows(view) ?? []), corner + new Vector2(panel.X / 2f, -1.75f));
            // Skips just the halo, so anything meant for all kinds has to go above this line.
            if (!sheet.HasHalo)
                continue;

            var halo = Stage.Put(CritterArt.Halo, corner + new Vector2(0.625f, -1.5f), DrawLayers.FX);
            (halo.Color, halo.Material, halo.Transform.LocalScale) = (sheet.HaloColor, Stage.Additive, Vector2.One * sheet.HaloScale);
        }

        FloorStage.LookAtTable(kinds.Length, Columns, panel).ClearColor = Color.FromRgb(0x5A5468);
    }

    [Scene("air-art", "shafts, pools, sources, rays, wisps, the noise, the caustic net and the fog's four fields", Size = "1920x1440")]
    private static void AirArt()
    {
        const int Columns = 8;
        var cell = Vector2.One * 4f;
        var shapes = Enum.GetValues<GodrayShape>();
        // The place in this list is the cell in the table. A new picture in the middle moves those
        // after it.
        Sprite[] pictures =
        [
            .. shapes.Select(shape => GodrayArt.Shaft(shape, 0)), .. shapes.Select(shape => GodrayArt.Pool(shape, 0)),
            .. shapes.Select(shape => GodrayArt.Shaft(shape, 1)), .. shapes.Select(shape => GodrayArt.Pool(shape, 1)),
            GodrayArt.Source(GodrayShape.Slit, 0)!, GodrayArt.Source(GodrayShape.Crack, 0)!, GodrayArt.Source(GodrayShape.Crack, 1)!,
            GodrayArt.Ray(0), GodrayArt.Ray(1), AtmosphereArt.WispCore, AtmosphereArt.WispHalo, AtmosphereArt.WispGlow,
            Field(GodrayArt.Noise, pixel => pixel.R), Field(AtmosphereArt.Caustic, pixel => pixel.R),
            Field(FogArt.Texture, pixel => pixel.R), Field(FogArt.Texture, pixel => pixel.G),
            Field(FogArt.Texture, pixel => pixel.B), Field(FogArt.Texture, pixel => pixel.A),
        ];
        foreach (var (number, picture) in pictures.Index())
        {
            // Makes the longer side 0.95 * 4 = 3.8 units, which leaves a small gap between cells:
            // a picture of 64 x 128 pixels gets 128 / 3.8, about 33.7 pixels per unit.
            float pixelsPerUnit = MathF.Max(picture.Rect.Width, picture.Rect.Height) / (0.95f * cell.X);
            FloorStage.Pin(new Sprite(picture.Texture!, pixelsPerUnit: pixelsPerUnit), number, Columns, cell);
        }

        FloorStage.LookAtTable(pictures.Length, Columns, cell);
    }

    /// <summary>
    /// A negative number turns into a huge uint, so one comparison checks both ends. y = 0 reads
    /// the last row, "##..#", where x = 2 is dry.
    /// </summary>
    private static bool IsPool(int x, int y) => (uint)y < s_Pool.Length && (uint)x < s_Pool[0].Length && s_Pool[^(y + 1)][x] == '#';

    private static void PutRow(IEnumerable<Sprite> frames, Vector2 middle)
    {
        Sprite[] row = [.. frames];
        foreach (var (number, frame) in row.Index())
        {
            // Centres the row on middle: three frames lie at -0.6875, 0 and 0.6875.
            float right = 0.6875f * (number - (row.Length - 1) / 2f);
            // Taking off the centre of the bounds cancels the pivot, so frames with different
            // pivots still line up by their middles.
            Stage.Put(frame, middle + Vector2.Right * right - frame.Bounds.Center, DrawLayers.Entities);
        }
    }

    /// <summary>One channel as grey, moved by half its size, so that a seam would run through the middle.</summary>
    private static Sprite Field(Texture texture, Func<Color, float> channel) => new PixelCanvas(texture.Width, texture.Height)
        .Fill((x, y) => Color.White.Scaled(channel(texture.GetPixel(x ^ (texture.Width / 2), y ^ (texture.Height / 2)))))
        .ToSmoothSprite(texture.Name);
}
