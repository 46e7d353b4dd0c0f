/*
 * Times the work on the processor around sprites and tiles: building a draw list, writing tiles in
 * bulk, and reading back the values of renderers. The three benchmarks share one set of options
 * without a window and with a fixed seed, so places and sorting orders drawn from SharedRandom
 * repeat from run to run. Scenes are built before the rounds start; changes that a round needs in
 * order to have real work are made in its prepare callback.
 */
namespace Veyldrift.Bench;

/// <summary>What drawing costs on one core, before any pixel is touched.</summary>
internal static class DrawListBenchmarks
{
    private static readonly HostOptions s_Headless = new() { HasWindow = false, Seed = 1 };

    [Benchmark("draw-list", "cull, sort and fill for 40,000 renderers, 5,000 in view and moving, 400 groups, 500 blocks")]
    public static void Build()
    {
        using var host = new Host(s_Headless);
        var camera = new SceneObject("Camera").Add<Camera>();
        var sprite = new Sprite(new Texture(16, 16));
        // The camera must exist by now, because InView picks the places from its view.
        var groups = Enumerable.Range(0, 400).Select(_ => new SceneObject("Group", null, InView(camera)).Add<SortingGroup>()).ToArray();
        var renderers = new SpriteRenderer[40_000];
        for (int i = 0; i < renderers.Length; i++)
        {
            // One renderer in eight gets a place in view, 5,000 in all; the others are pushed 100
            // units to the right, where culling has to reject them.
            var place = InView(camera) + (i % 8 == 0 ? Vector2.Zero : Vector2.Right * 100f);
            // Multiples of 32 are multiples of 8 too, so the 1,250 grouped renderers come from
            // those placed in view. The remainder wraps around the 400 groups: renderer 12,832
            // gives 401 and lands in group 1. Groups 0 to 49 get four members, the rest three.
            var parent = i % 32 == 0 ? groups[i / 32 % groups.Length].SceneObject : null;
            renderers[i] = new SceneObject("Sprite", parent, place).Add<SpriteRenderer>();
            (renderers[i].Sprite, renderers[i].SortingOrder) = (sprite, SharedRandom.Range(-2, 12));
            // Makes 500 blocks. Multiples of 80 are multiples of 8 as well, so no block is spent
            // on a renderer that was pushed out of view.
            if (i % 80 == 0)
                renderers[i].WriteBlock(Flash());
        }

        var list = new DrawList();
        Measure.Rounds("draw list", () => list.Build(camera, camera.View), goalMs: 3, prepare: () =>
        {
            // The step of 8 matches the placing above, so exactly the renderers placed in view are
            // turned.
            for (int i = 0; i < renderers.Length; i += 8)
                renderers[i].Transform.LocalRotation += 1f;
        });
    }

    [Benchmark("tile-writes", "a bulk write of 63,000 cells, and a repaint of 30 x 30 cells with a rim of 16")]
    public static void WriteTiles()
    {
        using var host = new Host(s_Headless);
        var sprite = new Sprite(new Texture(16, 16));
        var layer = new SceneObject("Tiles").Add<TileLayer>();
        // An empty handler gives the event a listener, so raising it has someone to call.
        TileLayer.Changed += (_, _) => { };

        var (all, roof) = Paint(300, 210);
        // Clearing in prepare makes each round write its 300 x 210 cells into an empty layer.
        Measure.Rounds("63,000 cells", () => layer.SetTiles(all, roof), goalMs: 15, count: 30, prepare: layer.Clear);
        // The side is 30 cells plus a rim of 16 at both ends, 62 in all, so 3,844 cells are
        // written. Prepare puts the full layer back first, so a round replaces tiles by different
        // Tile objects instead of writing the same ones again.
        var (rim, floor) = Paint(62, 62);
        Measure.Rounds("repaint", () => layer.SetTiles(rim, floor), goalMs: 4, prepare: () => layer.SetTiles(all, roof));

        (Vector2Int[] Cells, Tile[] Tiles) Paint(int width, int height) => (
            [.. new RectInt(0, 0, width, height).Cells()],
            [.. Enumerable.Range(0, width * height).Select(_ => new Tile(sprite))]);
    }

    [Benchmark("mirror-values", "every value that the co-op mirror reads, of 10,000 sprite renderers, 500 of them with a block")]
    public static void ReadValues()
    {
        using var host = new Host(s_Headless);
        var sprite = new Sprite(new Texture(16, 16));
        for (int i = 0; i < 10_000; i++)
        {
            var renderer = new SceneObject("Sprite", null, SharedRandom.InsideUnitDisc * 100f).Add<SpriteRenderer>();
            renderer.Sprite = sprite;
            if (i % 20 == 0)
                renderer.WriteBlock(Flash());
        }

        List<SpriteRenderer> renderers = [];
        var block = new PropertyBlock();
        var states = new MirroredState[10_000];
        Measure.Rounds("mirror values", goalMs: 4, round: () =>
        {
            // The search is part of the round. The loop relies on the list being refilled and not
            // added to, as states has just 10,000 slots. List, block and array are reused between
            // rounds.
            Renderer.FindAll(renderers);
            for (int i = 0; i < renderers.Count; i++)
                states[i] = Read(renderers[i], block);
        });
    }

    /// <summary>
    /// Gathers one renderer into a value. The block is scratch space of the caller, overwritten for
    /// renderers that have a block of their own; for the others the sum stays 0. The renderer must
    /// have a sprite.
    /// </summary>
    private static MirroredState Read(SpriteRenderer renderer, PropertyBlock block)
    {
        float blockSum = 0f;
        if (renderer.HasBlock)
        {
            renderer.ReadBlock(block);
            foreach (var property in renderer.Material.Program.Properties)
                blockSum += block.IsSet(property.Id) ? block.GetFloat(property.Id) : 0f;
        }

        var place = renderer.Transform;
        return new MirroredState(
            ((place.Position, place.Z), place.Rotation, place.Scale, renderer.Bounds),
            (renderer.SceneObject.IsActiveInScene, renderer.Enabled, renderer.FlipX, renderer.FlipY, renderer.DrawMode, renderer.TileMode),
            (renderer.Sprite!.Id, renderer.Material.Id, renderer.SortingLayer.Value, renderer.SortingOrder),
            (renderer.Color, renderer.Size, blockSum));
    }

    /// <summary>
    /// Takes a random share of the view's width and of its height and adds them to the lower
    /// corner. In a view of 16 x 8, shares of 0.25 and 0.5 give an offset of (4, 4).
    /// </summary>
    private static Vector2 InView(Camera camera) =>
        camera.View.Min + new Vector2(SharedRandom.Value, SharedRandom.Value) * camera.View.Size;

    private static PropertyBlock Flash()
    {
        var block = new PropertyBlock();
        block.Set(SpriteProperties.FlashColor, Color.White);
        block.Set(SpriteProperties.FlashAmount, 0.5f);
        return block;
    }

    /// <summary>
    /// A struct, so filling the array of states stores the values in place and makes no object per
    /// renderer.
    /// </summary>
    private readonly record struct MirroredState(
        ((Vector2, float), float, Vector2, Bounds) Place,
        (bool, bool, bool, bool, SpriteDrawMode, SpriteTileMode) Flags,
        (int, int, int, int) Numbers,
        (Color32, Vector2, float) Look);
}
