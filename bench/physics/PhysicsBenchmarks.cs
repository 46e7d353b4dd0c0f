/*
 * Times physics queries, steps, tile changes and box replacement on a generated floor of 64 rooms.
 * NewHost gives an empty scene and OnAFloor fills one with walls, pits and props, while the small
 * helpers at the end supply cells, tiles, places and bodies. Queries and crowds keep to the first
 * room, with the rest of the floor as ballast. The tile and box benchmarks build their own scene
 * and end each round with a query, so that work which colliders put off until then is counted.
 */
using Veyldrift.Combat;

namespace Veyldrift.Bench;

/// <summary>Bodies and queries on a floor as large as the largest: 328 x 230 cells, 7,000 wall tiles, 300 boxes, 150 triggers.</summary>
internal static class PhysicsBenchmarks
{
    private const float FixedStep = 0.02f;

    /// <summary>
    /// Eight by eight rooms, 41 cells apart across and 29 up: room 10 starts at (84, 31). The gaps
    /// of 9 and 8 cells keep the wall rings of neighbours apart.
    /// </summary>
    private static readonly RectInt[] s_Rooms =
        [.. Enumerable.Range(0, 64).Select(i => new RectInt(2 + i % 8 * 41, 2 + i / 8 * 29, 32, 21))];

    [Benchmark("physics-queries", "a frame of 1,500 wall casts, 200 circle overlaps and 64 enemies thinking")]
    private static void Queries()
    {
        using var host = OnAFloor();
        var enemies = AddCrowd(64, s_Rooms[0]);
        // Drawn once beforehand, so that each round repeats the same casts and no random numbers
        // are timed.
        var shots = Enumerable.Range(0, 1500).Select(_ => (Place: AnywhereIn(s_Rooms[0]), Way: AnyDirection())).ToArray();
        var found = new Collider[32];
        int obstacles = Layers.Mask(Layers.Walls, Layers.Destructible, Layers.Pit);

        Measure.Rounds("physics-queries", goalMs: 1.0, round: () =>
        {
            foreach (var (place, way) in shots)
                Physics.CastCircle(place, 0.1f, way, 0.2f, Layers.BlocksProjectiles);
            foreach (var (place, _) in shots.AsSpan(0, 200))
                Physics.FindInCircle(place, 0.6f, Layers.HittableByPlayer, found);
            // The middle of the room stands in for the hero. Each enemy casts rays at -35, 0 and
            // 35 degrees to it, one line and one circle, which makes 320 queries for 64 enemies.
            foreach (var enemy in enemies)
            {
                var toHero = s_Rooms[0].Center - enemy.Position;
                for (int whisker = -1; whisker <= 1; whisker++)
                    Physics.CastRay(enemy.Position, toHero.Rotated(35f * whisker), 1.2f, obstacles);
                Physics.CastLine(enemy.Position, s_Rooms[0].Center, Layers.BlocksProjectiles);
                Physics.FindInCircle(enemy.Position, 1f, 1 << Layers.Enemy, found);
            }
        });
    }

    [Benchmark("physics-step", "a step of 100 bodies that roam a room; of 300 that press towards its middle")]
    private static void Step()
    {
        using var host = OnAFloor();
        var crowd = AddCrowd(100, s_Rooms[0]);
        // A body has a 5 % chance before each step to turn, so it keeps its way for about 20
        // steps, or 0.4 seconds.
        Measure.Rounds("physics-step 100", () => PhysicsStep.Run(FixedStep), goalMs: 0.2, prepare: () =>
            crowd.ForEach(body => body.Velocity = SharedRandom.Value < 0.05f ? AnyDirection() * 5f : body.Velocity));

        // Joins the first 100 to make 300. Heading for the middle anew before each step keeps them
        // pressed together.
        crowd.AddRange(AddCrowd(200, s_Rooms[0]));
        Measure.Rounds("physics-step 300", () => PhysicsStep.Run(FixedStep), goalMs: 1.0, prepare: () =>
            crowd.ForEach(body => body.Velocity = (s_Rooms[0].Center - body.Position).Normalized * 4f));
    }

    [Benchmark("physics-tiles", "the two collision layers of a floor built; 45 x 40 cells of one repainted")]
    private static void Tiles()
    {
        using var host = NewHost();
        var (wallCells, pitCells) = (WallCells(), PitCells());
        var solids = Solids(wallCells.Length);
        TileLayer? walls = null;
        Measure.Rounds("physics-tiles build", goalMs: 5, count: 50, prepare: () => ClearScene(host), round: () =>
        {
            walls = AddTiles(Layers.Walls, wallCells, solids);
            AddTiles(Layers.Pit, pitCells, solids);
            Physics.CastRay(s_Rooms[0].Center, Vector2.Right, 40f, Physics.AllLayers);
        });

        var patch = CellsOf(new(0, 0, 45, 40)).ToArray();
        // One look fills all 1,800 cells and the other, all null, empties them. Taking turns makes
        // each repaint change the patch; the same look twice would leave nothing to do.
        Tile?[][] looks = [solids[..patch.Length], new Tile?[patch.Length]];
        int turn = 0;
        // Works on the walls of the last build, which still stand because only the preparation
        // clears the scene.
        Measure.Rounds("physics-tiles repaint", goalMs: 0.5, round: () =>
        {
            walls!.SetTiles(patch, looks[turn++ % 2]);
            Physics.CastRay(s_Rooms[0].Center, Vector2.Right, 40f, Physics.AllLayers);
        });
    }

    [Benchmark("physics-boxes", "a co-op guest replaces its 3,000 wall boxes and 2,048 prop boxes")]
    private static void Boxes()
    {
        using var host = NewHost();
        var cells = WallCells();
        Measure.Rounds("physics-boxes", goalMs: 5, count: 50, round: () =>
        {
            // Belongs to the round here, since replacing the boxes includes removing the old ones.
            ClearScene(host);
            AddBoxes(cells.AsSpan(0, 3000));
            AddBoxes(cells.AsSpan(3000, 2048));
            Physics.AnyInCircle(Vector2.Zero, 1f, Physics.AllLayers);
        });

        static void AddBoxes(ReadOnlySpan<Vector2Int> cells)
        {
            var holder = new SceneObject("boxes") { Layer = Layers.Walls };
            foreach (var cell in cells)
                holder.Add<BoxCollider>().Offset = cell + Vector2.Half;
        }
    }

    private static Host NewHost()
    {
        var host = new Host(new HostOptions { HasWindow = false, Seed = 1 });
        Layers.ResetStatics();
        return host;
    }

    private static Host OnAFloor()
    {
        var host = NewHost();
        var solids = Solids(WallCells().Length);
        AddTiles(Layers.Walls, WallCells(), solids);
        AddTiles(Layers.Pit, PitCells(), solids);
        // The props go to rooms 0 to 19 in turn, first 300 solid boxes, then 150 triggers. Room 0,
        // where the queries run, gets 15 boxes and 8 triggers.
        for (int i = 0; i < 450; i++)
        {
            var prop = new SceneObject("prop", null, AnywhereIn(s_Rooms[i % 20])) { Layer = i < 300 ? Layers.Walls : Layers.Interactable };
            prop.Add<BoxCollider>().IsTrigger = i >= 300;
        }

        return host;
    }

    private static void ClearScene(Host host)
    {
        // Loops over a copy, so that the loop holds even if Destroy changes the list of roots.
        foreach (var root in Scene.Roots.ToArray())
            root.Destroy();
        host.Step();
    }

    private static Vector2 AnyDirection() => Vector2.FromAngle(SharedRandom.Value * 360f);

    private static Vector2 AnywhereIn(Rect room) => room.Min + room.Size * new Vector2(SharedRandom.Value, SharedRandom.Value);

    /// <summary>
    /// Goes row by row from the lowest X and Y: in an area 45 wide at the origin, i = 46 is cell
    /// (1, 1).
    /// </summary>
    private static IEnumerable<Vector2Int> CellsOf(RectInt area) =>
        Enumerable.Range(0, area.Width * area.Height).Select(i => new Vector2Int(area.X + i % area.Width, area.Y + i / area.Width));

    /// <summary>
    /// The ring around a room has 34 x 23 - 32 x 21 = 110 cells, so there are 7,040 in all. Boxes
    /// slices 5,048 of them and would throw if there were fewer.
    /// </summary>
    private static Vector2Int[] WallCells() => [.. s_Rooms.SelectMany(room => CellsOf(room.Grown(1)).Where(cell => !room.Contains(cell)))];

    private static Vector2Int[] PitCells() => [.. s_Rooms.SelectMany(room => CellsOf(new(room.X + 4, room.Y + 4, 4, 3)))];

    /// <summary>
    /// All entries are the same Tile. The array must be at least as long as the longest list of
    /// cells, because AddTiles takes a slice of it.
    /// </summary>
    private static Tile?[] Solids(int count) => [.. Enumerable.Repeat(new Tile(null) { IsSolid = true }, count)];

    private static TileLayer AddTiles(int layer, Vector2Int[] cells, Tile?[] solids)
    {
        var holder = new SceneObject("tiles") { Layer = layer };
        var tiles = holder.Add<TileLayer>();
        holder.Add<TileCollider>().IsTrigger = layer == Layers.Pit;
        tiles.SetTiles(cells, solids.AsSpan(0, cells.Length));
        return tiles;
    }

    private static List<PhysicsBody> AddCrowd(int count, RectInt room) =>
    [
        .. Enumerable.Range(0, count).Select(_ =>
        {
            var enemy = new SceneObject("enemy", null, AnywhereIn(room)) { Layer = Layers.Enemy };
            enemy.Add<CircleCollider>().Radius = 0.35f;
            return enemy.Add<PhysicsBody>();
        }),
    ];
}
