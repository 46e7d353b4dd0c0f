/*
 * Checks what DungeonPainter makes of a CellGrid: tiles, tints, colliders, shadows and the roof
 * around the floor. Most tests paint the small cave below through Paint and compare the result,
 * cell by cell, with a sketch. The repaint tests change the grid first and then call RepaintArea,
 * since the painter does not follow the grid by itself. WallShadows is tested separately as a mesh
 * built from a FloorInstance.
 */
using Veyldrift.Combat;
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public class DungeonPainterTests : PaintTest
{
    /// <summary>
    /// The top line is the highest row, so the line with the pit is y = 2 and the pit lies at (3,
    /// 2). Tests below name cells by these coordinates.
    /// </summary>
    private static readonly string[] s_Cave =
    [
        "#########",
        "#########",
        "##...####",
        "##.o...##",
        "#########",
        "#########",
    ];

    private readonly CellGrid m_Grid = Sketch.Grid(s_Cave);

    [Fact]
    public void CollidersHugTheFloorAndPitsAreTriggers()
    {
        Paint(m_Grid, BiomeTheme.For(Crypts));

        // Only walls that touch the floor, corners included, get a collider. The patterns also
        // demand exactly one collider per cell, so a doubled one would show as a gap.
        Assert.Equal(
            [
                "         ",
                " #####   ",
                " #   ### ",
                " # o   # ",
                " ####### ",
                "         ",
            ],
            Sketch.Of(m_Grid, (x, y) =>
                ColliderAt(x, y, Layers.Walls) is [{ IsTrigger: false }] ? '#' :
                ColliderAt(x, y, Layers.Pit) is [{ IsTrigger: true }] ? 'o' : ' '));
    }

    [Fact]
    public void ShadowsLieUnderFacesAndBesideWallsButNotInPits()
    {
        var shadows = Paint(m_Grid, BiomeTheme.For(Crypts)).Shadows;

        // Letters are the first of the shadow's name: t under a wall, l beside one on the left. A
        // cell with both, like (2, 3), gets t. The range keeps only the two rows that have floor.
        Assert.Equal(
            ["  ttt    ", "  l  tt  "],
            Sketch.Of(m_Grid, (x, y) =>
                shadows.GetTile(new(x, y)) is var tile && tile.Exists() ? tile.Name["vd_shadow_".Length] : ' ')[2..4]);
    }

    [Fact]
    public void TheRoofCoversSixteenCellsAroundTheFloorAndDarkens()
    {
        var painter = Paint(m_Grid, BiomeTheme.For(Crypts));
        var floors = m_Grid.Bounds.Cells().Where(cell => m_Grid.IsFloor(cell.X, cell.Y)).ToList();

        foreach (var cell in m_Grid.Bounds.Grown(20))
        {
            // Distance to the nearest floor cell, with diagonal steps counted as one; 0 is the
            // floor itself. The area reaches 20 cells out, so it also shows that the roof ends
            // after 16.
            int depth = floors.Min(floor => Math.Max(Math.Abs(floor.X - cell.X), Math.Abs(floor.Y - cell.Y)));
            Assert.Equal(depth is >= 1 and <= 16, painter.VoidCover.GetTile(cell).Exists() || painter.RoofFront.GetTile(cell).Exists());
        }

        // The cells lie 6 and 1 steps from the floor cell (6, 2).
        Assert.True(ShownBrightness(painter.RoofFront, new(12, 2)) < 0.2f * ShownBrightness(painter.VoidCover, new(7, 2)));
    }

    /// <summary>F lies before the figures. Beside a corridor only the upper end does, before feet but behind whoever walks there.</summary>
    [Fact]
    public void TheRoofCoversWhatHangsOverASouthWallAndNobodyWhoStandsBesideIt()
    {
        var grid = Sketch.Grid(
        [
            "#############",
            "##.........##",
            "######.######",
            "######.######",
            "#############",
        ]);
        // The sketch yields plain floor, so the passage at x = 6 has to be marked as a corridor by
        // hand.
        grid.FlagRect(new RectInt(6, 1, 1, 2), CellFlags.Corridor);
        var front = Paint(grid, BiomeTheme.For(Crypts)).RoofFront;

        // An f is a tile whose picture is less than 16 pixels high. It stands only at the upper
        // end of the walls beside the corridor; below it those walls have no front tile.
        Assert.Equal(
            [
                "             ",
                "             ",
                "FFFFFf fFFFFF",
                "FFFFF   FFFFF",
                "FFFFFFFFFFFFF",
            ],
            Sketch.Of(grid, (x, y) => front.GetTile(new(x, y)) is var tile && !tile.Exists() ? ' ' : tile!.Sprite!.Rect.Height < 16f ? 'f' : 'F'));
    }

    [Fact]
    public void TheRoofIsDarkerThanTheFloorInEveryBiome() => Assert.All(ContentDB.Biomes.All, biome =>
    {
        var painter = Paint(m_Grid, BiomeTheme.For(biome));
        // The floor is measured under the biome's ambient light, the roof below without any, since
        // only the floor is dimmed by it here.
        float unlitFloor = MathF.Sqrt(biome.AmbientIntensity) * ShownBrightness(painter.Floor, new(6, 2), biome.AmbientColor);

        // The lower limit keeps the roof from passing as plain black.
        Assert.InRange(ShownBrightness(painter.VoidCover, new(7, 2)), 0.3f * unlitFloor, 0.9f * unlitFloor);
    });

    [Fact]
    public void TheTownLiesInADarkMeadow()
    {
        var painter = Paint(m_Grid, BiomeTheme.ForHub());

        Assert.StartsWith("tile.town.meadow", painter.VoidCover.GetTile(new(0, 0))!.Sprite!.Name);
        Assert.True(painter.VoidCover.GetColor(new(0, 0)).Brightest < 0.5f * painter.Floor.GetColor(new(6, 2)).Brightest);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(7)]
    [InlineData(16)]
    public void ARevealedSecretLooksAsIfItHadBeenPaintedFromTheStart(int number)
    {
        // The secret room is in the plan but not yet painted. Revealing it repaints part of the
        // floor, which must equal a full painting of the changed grid with the same seed.
        var floor = BuildFloor(number, hasSecret: true);
        var secret = floor.Plan.Rooms[floor.Plan.SecretRoom].CenterCell;
        Assert.False(floor.Painter.Floor.GetTile(secret).Exists());

        RevealSecret();
        var fresh = Paint(floor.Grid, floor.Theme, floor.Seed);

        Assert.True(floor.Painter.Floor.GetTile(secret).Exists());
        // The shadows have to be replaced on a reveal, not added a second time.
        Assert.Single(AllIn<WallShadows>(floor.Root));
        // Pairs the layers by their order under each root, so both painters must create them in
        // the same order.
        foreach (var (repainted, painted) in AllIn<TileLayer>(floor.Painter.Root).Zip(AllIn<TileLayer>(fresh.Root)))
        {
            // One cell wider than the 16 that the roof reaches.
            var differing = floor.Grid.Bounds.Grown(17).Cells().Where(cell => repainted.GetTile(cell) != painted.GetTile(cell));
            // These three layers may differ, because the fresh painter has run nothing but
            // PaintAll.
            if (repainted != floor.Painter.Decals && repainted != floor.Painter.Hazards && repainted != floor.Painter.Glow)
                Assert.All(differing, cell => Assert.True(IsAdorned(cell)));
        }

        // Banners and cracks replace a face, and goo also the floor below it.
        bool IsAdorned(Vector2Int cell) => floor.Painter.HasFaceOverride(cell) || floor.Painter.HasFaceOverride(cell + Side.North.Step());
    }

    [Fact]
    public void ARepaintClearsDecalsOnlyWhereAWallHasRisen()
    {
        var painter = Paint(m_Grid, BiomeTheme.For(Crypts));
        painter.SetDecal(new(2, 2), Blank("bones"), Color.White);
        painter.SetDecal(new(6, 2), Blank("bones"), Color.White);

        m_Grid.SetFloor(6, 2, false);
        painter.RepaintArea(m_Grid.Bounds);

        Assert.Equal(new RectInt(2, 2, 1, 1), painter.Decals.OccupiedCells);
        Assert.Single(ColliderAt(6, 2, Layers.Walls));
        // With (6, 2) walled up, (7, 2) no longer touches any floor, so the repaint has to remove
        // its old collider.
        Assert.Empty(ColliderAt(7, 2, Layers.Walls));
    }

    [Fact]
    public void AFaceOverrideWaitsForAPlainFaceAndOutlastsItsRemovalUntilTheNextRepaint()
    {
        var painter = Paint(m_Grid, BiomeTheme.For(Crypts));
        // The wall at (5, 3) has floor to its left at (4, 3), which makes it an edge piece and no
        // plain face. Closing that cell below makes it plain, and the stored banner appears.
        var (edge, banner) = (new Vector2Int(5, 3), Blank("banner"));
        bool IsShown() => painter.Walls.GetTile(edge)!.Sprite == banner;

        painter.SetFaceOverride(edge, banner);
        Assert.False(IsShown());

        m_Grid.SetFloor(4, 3, false);
        painter.RepaintArea(m_Grid.Bounds);
        // Removal only forgets the override; the tile stays until the area is painted again.
        painter.SetFaceOverride(edge, null);
        Assert.True(IsShown());

        painter.RepaintArea(m_Grid.Bounds);
        Assert.False(IsShown());
    }

    /// <summary>
    /// The grid is a single cell, and what lies outside it acts as wall.
    /// </summary>
    [Theory]
    [InlineData(3, ".")]
    [InlineData(1, "D")]
    [InlineData(0, "o")]
    [InlineData(0, "#")]
    public void WallsCastBandsExceptOnPitsAndBesideDoorways(int bands, string cell)
    {
        var floor = new FloorInstance(new FloorPlan { Grid = Sketch.Grid(cell) }, Crypts, default, parent: null);
        floor.Painter.PaintAll();

        var shadows = WallShadows.Build(floor);

        Assert.Equal(bands > 0, shadows.Exists());
        if (!shadows.Exists())
            return;

        var mesh = shadows.SceneObject.Get<MeshRenderer>()!.Mesh!;
        // A band has three rows of two corners, joined by four triangles. The alphas 92, 41 and 0
        // below fade it out from row to row.
        Assert.Equal((6 * bands, 12 * bands), (mesh.Positions.Length, mesh.Triangles.Length));
        Assert.Equal([92, 92, 41, 41, 0, 0], mesh.Colors[..6].ToArray().Select(color => (int)((Color32)color).A));
        AssertNear(new Vector2(1f, -0.2f), mesh.Positions[5]);
    }

    private static DungeonPainter Paint(CellGrid grid, BiomeTheme theme, int seed = 5)
    {
        var painter = new DungeonPainter(null, grid, theme, seed);
        painter.PaintAll();
        return painter;
    }

    /// <summary>
    /// Returns all colliders of one layer in a cell. The radius stays below half a cell, so that
    /// those of the neighbouring cells are not found.
    /// </summary>
    private static List<Collider> ColliderAt(int x, int y, int layer)
    {
        List<Collider> found = [];
        Physics.FindInCircle(CellGrid.CellCenter(x, y), 0.45f, Layers.Mask(layer), found);
        return found;
    }

    /// <summary>Of the tile's picture under its tint and, if one is given, in a light.</summary>
    private static float ShownBrightness(TileLayer layer, Vector2Int cell, Color? light = null)
    {
        var tint = layer.GetColor(cell) * (light ?? Color.White);
        // Weighs the channels by how bright they look to the eye. The result is on the pixels'
        // scale of 0 to 255, so it is only good for comparing with other results of this method.
        return layer.GetTile(cell)!.Sprite!.GetPixels().Average(pixel => 0.21f * tint.R * pixel.R + 0.72f * tint.G * pixel.G + 0.07f * tint.B * pixel.B);
    }
}
