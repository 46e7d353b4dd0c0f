/*
 * Tests tile layers through the notices they send, the quads they draw and the walls they form for
 * lights. The constructor makes one layer and records the cells of each notice. Since Changed is
 * static, writes to other layers are recorded too. Tests write tiles and then compare these
 * records, the occupied area or the picture; the last one casts a light's rays against solid tiles
 * instead.
 */
namespace Veyldrift.Engine.Tests;

public sealed class TileLayerTests : DrawingTest
{
    private readonly TileLayer m_Layer;
    private readonly List<Vector2Int[]> m_Notices = [];

    public TileLayerTests()
    {
        m_Layer = new SceneObject("Tiles").Add<TileLayer>();
        // Copies the cells, so the record does not depend on the argument after the handler
        // returns.
        TileLayer.Changed += (_, cells) => m_Notices.Add(cells.ToArray());
    }

    [Fact]
    public void EachCallGivesOneNoticeOfWhatReallyChanged()
    {
        var (stone, moss) = (new Tile(Square), new Tile(Square));
        Vector2Int a = new(-1, -33), b = new(31, 0), c = new(32, 0);
        // Clearing the empty cell c is no change, so the notice names only a and b. Later, a keeps
        // its stone and drops out of the second notice, and setting moss on b again sends none.
        m_Layer.SetTiles([a, b, c], [stone, stone, null]);
        m_Layer.SetTiles([a, b], [stone, moss]);
        m_Layer.SetTile(b, moss);
        // The upper edges are exclusive: the last cell (31, 0) gives 32 and 1.
        Assert.Equal(RectInt.FromEdges(-1, -33, 32, 1), m_Layer.OccupiedCells);

        m_Layer.SetTile(a, null);
        Assert.Equal(new RectInt(31, 0, 1, 1), m_Layer.OccupiedCells);

        m_Layer.Clear();
        Assert.Equal([[a, b], [b], [a], [b]], m_Notices);
        Assert.Equal(0, m_Layer.TileCount);
    }

    [Fact]
    public void AListenerMayWriteTilesInTurn()
    {
        var (echo, stone) = (new SceneObject("Echo").Add<TileLayer>(), new Tile(Square));
        // The echo's own write raises the event again; that inner call sets the same tile, changes
        // nothing and so ends the recursion.
        TileLayer.Changed += (_, _) => echo.SetTile(new Vector2Int(9, 9), stone);
        List<Vector2Int> heardLast = [];
        TileLayer.Changed += (_, cells) => heardLast.AddRange(cells);
        m_Layer.SetTile(new Vector2Int(1, 2), new Tile(Square));

        // The inner notice is completed before the outer one reaches the last listener, whose
        // cells must have survived the write in between.
        Assert.Equal([new(9, 9), new(1, 2)], heardLast);
    }

    [Fact]
    public void OnlyTilesThatAllowItTakeACellsColourAndMatrix()
    {
        Vector2Int locked = new(0, 0), free = new(1, 0);
        var (red, doubled) = (new Color(1.05f, 0f, 0f), Matrix2D.From(Vector2.Zero, 0f, new Vector2(2f, 2f)));
        m_Layer.SetTiles([locked, free], [new Tile(Square, Color.Black), new Tile(Square) { AllowsOverrides = true }]);
        foreach (var cell in (Vector2Int[])[locked, free])
        {
            m_Layer.SetColor(cell, red);
            m_Layer.SetMatrix(cell, doubled);
        }

        Assert.Equal([Color.Black, red], Vertices().Chunk(4).Select(quad => quad[0].Color));
        Assert.Equal([new(new(0.5f, 0.5f), Vector2.One), new(new(1.5f, 0.5f), new(2f, 2f))], Quads());
        // One notice for the tiles and two for the free cell's colour and matrix; the refused
        // changes to the locked cell send none.
        Assert.Equal(3, m_Notices.Count);

        // A new tile resets the cell's colour and matrix, even if it allows overrides as well.
        m_Layer.SetTile(free, new Tile(Square) { AllowsOverrides = true });
        Assert.Equal((Color.White, Matrix2D.Identity), (m_Layer.GetColor(free), m_Layer.GetMatrix(free)));
    }

    [Fact]
    public void DrawsWhatReachesIntoViewAndLittleElse()
    {
        var stone = new Tile(Square);
        foreach (var cell in new RectInt(-100, -100, 200, 200))
            m_Layer.SetTile(cell, stone);
        var covered = Quads().Aggregate((a, b) => a.Union(b));
        Assert.True(covered.Contains(Camera.View.Min) && covered.Contains(Camera.View.Max));
        Assert.InRange(Quads().Length, 30 * 18, 33 * 20);

        m_Layer.Clear();
        // 80 pixels are five units, so the sprite reaches into view from a cell below it. Culling
        // by cell alone would lose it.
        m_Layer.SetTile(new Vector2Int(0, -12), new Tile(new Sprite(new Texture(16, 80), new Vector2(0.5f, 0f))));
        Assert.Single(Quads());
    }

    /// <summary>
    /// At four frames a second 1.3 seconds are 5.2 frames, which wraps to frame 0 of five. The
    /// neighbours start at frame 3 unless synced.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false, 0.0, 0)]
    [InlineData(1, 0, false, 0.0, 3)]
    [InlineData(1, 0, true, 0.0, 0)]
    [InlineData(0, 1, false, 0.2, 3)]
    [InlineData(0, 0, false, 1.3, 0)]
    public void NeighboursPlayOutOfStepUnlessSynced(int x, int y, bool synced, double seconds, int expectedFrame)
    {
        var sheet = new Texture(80, 16);
        Sprite[] frames = [.. Enumerable.Range(0, 5).Select(i => new Sprite(sheet, new Rect(16f * i, 0f, 16f, 16f), Vector2.Half))];
        m_Layer.SetTile(new Vector2Int(x, y), new AnimatedTile(frames, Color.White, 4f) { Synced = synced });
        Step(1, seconds);
        // With time stopped, the next 0.3 seconds would otherwise advance the animation by more
        // than a frame.
        Clock.TimeScale = 0f;
        Step(1, 0.3);

        Assert.Equal(expectedFrame, (int)Vertices()[0].Place.TexelX / 16);
        Assert.Single(m_Notices);
    }

    [Fact]
    public void OnlySolidTilesOfTheWallLayerEndALightsRays()
    {
        const int East = 0, North = ShadowRings.Rays / 4, West = ShadowRings.Rays / 2, South = 3 * ShadowRings.Rays / 4;
        var solid = new Tile(null) { IsSolid = true };
        var walls = new SceneObject("Walls") { Layer = 12 }.Add<TileLayer>();
        (walls.Enabled, Light.WallLayer) = (false, 12);
        walls.SetTiles([new(0, 0), new(3, 0), new(4, 0), new(-2, 0), new(0, 2)], [solid, solid, solid, solid, new Tile(Square)]);
        m_Layer.SetTile(new Vector2Int(0, -2), solid);

        var rings = new ShadowRings();
        rings.Add(new Vector2(0.25f, 0.5f), reach: 4.5f);
        // From x = 0.25 the wall begins 2.75 away, and the light's own solid cell does not count.
        // The second number is 4, short of 4.75, where the two wall cells end.
        Assert.Equal((2.75f, 4f), (rings.Rows[East].X, rings.Rows[East].Y));
        // A single cell from -1 to -2 gives both its near and its far side.
        Assert.Equal((1.25f, 2.25f), (rings.Rows[West].X, rings.Rows[West].Y));
        // The tile to the north is not solid and the one to the south is on another layer, so both
        // rays pass beyond the reach.
        Assert.True(rings.Rows[North].X > 4.5f && rings.Rows[South].X > 4.5f);
    }
}
