/*
 * Builds a floor for show and can open its secret room later. Params words the request to the
 * generator, and Build carries it out in a fixed order: lanes, shapes, hazard plan, paint,
 * decoration, shadows, light. Each step works on the grid or the floor that the earlier ones have
 * prepared. RevealSecret runs the lanes, paint, shadows and decoration once more for the hidden
 * room and its corridors.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Run;

namespace Veyldrift.Dungeon;

/// <summary>
/// Assembles a floor that nobody lives on: painted, furnished and lit, with solid walls, but without doors, fights or hazards at work.
/// </summary>
public static class BareFloor
{
    private const float SecretChance = 0.45f;
    private const float ChallengeChance = 0.25f;
    /// <summary>
    /// Equals the salt in DungeonService, so a secret room is decorated from the same seed on both
    /// kinds of floor.
    /// </summary>
    private const int SecretSalt = 0x5EC;

    /// <summary>What a run asks the generator for on such a floor.</summary>
    public static FloorGenParams Params(
        BiomeDef biome, int seed, int act, int floorInAct = 1, bool bossFloor = false, RunMode mode = RunMode.Normal) => new()
    {
        Seed = seed,
        Act = act,
        FloorInAct = floorInAct,
        GlobalFloor = RunMath.GlobalFloorOf(act, floorInAct, bossFloor),
        BossFloor = bossFloor,
        Mode = mode,
        AllowSecret = mode != RunMode.Tutorial,
        SecretChance = SecretChance,
        ChallengeChance = biome.IsRift ? 0f : ChallengeChance,
        Rift = biome.IsRift,
        HazardIntensityBonus = MathF.Max(0f, biome.HazardIntensityBonus),
    };

    /// <summary>None in the rare case that the seed gives no layout.</summary>
    public static FloorInstance? Build(BiomeDef biome, FloorGenParams wish, SceneObject? parent = null)
    {
        if (FloorGenerator.Generate(wish) is not { } plan)
            return null;

        // Hidden rooms get no lanes, shapes or decoration here; RevealSecret sees to them when the
        // way is opened.
        var rooms = plan.Rooms.FindAll(room => !room.Hidden);
        rooms.ForEach(room => RoomLanes.Mark(plan.Grid, room));
        if (plan.Mode != RunMode.Tutorial)
            rooms.ForEach(room => RoomShapes.Apply(plan.Grid, room, wish.Seed));

        var floor = new FloorInstance(plan, biome, wish, parent);
        floor.HazardPatches = HazardPlanner.Plan(plan, floor.Theme.Hazards, wish.Seed, wish.GlobalFloor);
        // The sink is static, so the floor built last holds it. It is set before painting and
        // decorating begin.
        DungeonLights.Sink = floor.Lights;
        floor.Painter.PaintAll();
        Decorate(floor, wish.Seed, rooms, plan.Corridors);
        WallShadows.Build(floor);
        LightUp(floor.Root, biome);
        return floor;
    }

    /// <summary>Where the hero arrives.</summary>
    public static Vector2 SpawnPoint(FloorInstance floor) => CellGrid.CellCenter(floor.Plan.Rooms[floor.Plan.StartRoom].CenterCell);

    /// <summary>Opens the way to the secret room, if the floor still hides one.</summary>
    public static void RevealSecret(FloorInstance floor)
    {
        // A floor without a secret room, or one whose room is no longer hidden, is left as it is.
        if (floor.Plan.Room(floor.Plan.SecretRoom) is not { Hidden: true } room)
            return;

        FloorGenerator.RevealSecret(floor.Plan);
        RoomLanes.Mark(floor.Grid, room);
        var corridors = floor.Plan.Corridors.FindAll(corridor => corridor.RoomA == room.Index || corridor.RoomB == room.Index);
        // Starts from the room's rectangle and widens it by each corridor piece, so that one
        // repaint, two cells larger on each side, covers everything that was opened.
        var opened = corridors.SelectMany(corridor => corridor.Pieces).Aggregate(room.Rect, (area, piece) => area.Union(piece));
        floor.Painter.RepaintArea(opened.Grown(2));
        WallShadows.Rebuild(floor);
        Decorate(floor, floor.Seed ^ SecretSalt, [room], corridors);
    }

    /// <summary>
    /// One decorator serves the whole call, with rooms before corridors. The seed comes from the
    /// caller, so that a later call for the secret room can use another.
    /// </summary>
    private static void Decorate(FloorInstance floor, int seed, List<RoomPlan> rooms, List<CorridorPlan> corridors)
    {
        var decorator = new FloorDecorator(floor.Grid, floor.Theme, floor.Painter, floor.PropsRoot, seed);
        foreach (var room in rooms)
        {
            decorator.DecorateNorthWall(room, boss: room.Type == RoomType.Boss);
            decorator.DecorateRoom(room);
        }

        corridors.ForEach(decorator.DecorateCorridor);
    }

    /// <summary>The biome's ambient light goes with the floor; its grading stays until somebody sets another.</summary>
    private static void LightUp(SceneObject root, BiomeDef biome)
    {
        float darkness = Maths.Clamp01(biome.Darkness);
        var ambient = new SceneObject("Ambient", root).Add<Light>();
        ambient.Type = LightType.Global;
        ambient.Color = biome.AmbientColor.WithAlpha(1f);
        // Full darkness takes 15 percent off before the limits apply: an intensity of 0.5 becomes
        // 0.425, while 1 becomes 0.85 and is then held at 0.6.
        ambient.Intensity = Maths.Clamp(biome.AmbientIntensity * (1f - 0.15f * darkness), 0.3f, 0.6f);

        bool isFinest = QualityTier.Current == QualityTier.Highest;
        // Scales the ambient colour until its brightest channel is 1, so (0.2, 0.4, 0.1) gives
        // (0.5, 1, 0.25). The lower bound avoids a division by zero for black. The filter then
        // goes only 12 percent of the way from white to this hue.
        var hue = ambient.Color.Scaled(1f / MathF.Max(ambient.Color.Brightest, 0.0001f));
        Graphics.PostProcessing = new PostProcessing
        {
            BloomIntensity = 0.8f + 0.15f * darkness,
            BloomTint = biome.BloomTint.Brightest > 0.01f ? biome.BloomTint : Color.White,
            Filter = Color.Lerp(Color.White, hue, 0.12f),
            Contrast = 8f + 6f * darkness,
            Saturation = -10f,
            VignetteIntensity = 0.3f + 0.1f * darkness,
            VignetteColor = biome.FogColor.Scaled(0.5f).WithAlpha(1f),
            HasGrain = isFinest,
            BloomSteps = isFinest ? 6 : 4,
        };
    }
}
