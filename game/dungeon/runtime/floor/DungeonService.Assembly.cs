/*
 * Turns a planned floor into a playable one. Assemble prepares the grid and lets the room contents
 * reserve their places, then plans hazards, paints and decorates around them. The room controllers
 * follow once the hazards stand, and the floor-wide systems come last. RevealSecret later takes
 * the hidden room through Prepare, Decorate and AddRoom in the same order.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Dungeon;

// Each step finds what the steps before it have left in the grid, so their order matters.
public sealed partial class DungeonService
{
    /// <summary>
    /// Mixed into the floor's seed when the secret room is decorated, so that it does not start
    /// from the seed of the other rooms.
    /// </summary>
    private const int SecretSalt = 0x5EC;

    private static RoomContent Prepare(FloorInstance floor, RoomPlan room)
    {
        var content = RoomContent.Create(room, floor);
        // The outcome of the reservation is not looked at: the content is returned either way, and
        // the room is still built with it.
        DRefs.Try(content, static content => content.Reserve(), $"room.reserve.{room.Type}");
        return content;
    }

    private static void Decorate(FloorInstance floor, int seed, List<RoomPlan> rooms, List<CorridorPlan> corridors)
    {
        var decorator = new FloorDecorator(floor.Grid, floor.Theme, floor.Painter, floor.PropsRoot, seed);
        foreach (var room in rooms)
        {
            decorator.DecorateNorthWall(room, boss: room.Type == RoomType.Boss);
            decorator.DecorateRoom(room);
        }

        foreach (var corridor in corridors)
            decorator.DecorateCorridor(corridor);
    }

    private static void AddHazards(FloorInstance floor)
    {
        var hazards = floor.Hazards = new SceneObject("Hazards", floor.Root).Add<HazardField>();
        hazards.Floor = floor;
        // Uses the patches that Assemble has planned earlier, so the plan must be in place before
        // this runs.
        hazards.Build(floor.Grid, floor.Theme, floor.Painter, floor.HazardPatches, spawn: Vector2.Zero);
    }

    /// <summary>
    /// Lifeline is asked first and wins. Of the other rifts only those that are not whimsical get
    /// the curse; ordinary biomes get neither.
    /// </summary>
    private static void AddRiftAir(FloorInstance floor)
    {
        if (floor.Biome is { IsRift: true, Lifeline: true })
            LifelineFlair.Attach(floor);
        else if (floor.Biome is { IsRift: true, Whimsical: false })
            RiftCurse.Attach(floor);
    }

    /// <summary>
    /// Each system has its own Try and label, so a failure is reported by name and the next system
    /// still gets its turn. Critters look for free cells, which is why they come after shapes and
    /// contents.
    /// </summary>
    private static void AddFloorSystems(FloorInstance floor)
    {
        DRefs.Try(floor, static floor => BiomeGodrays.Build(floor), "dungeon.godrays");
        DRefs.Try(floor, static floor => RoomCritters.Build(floor), "dungeon.critters");
        DRefs.Try(floor, static floor => BiomeAtmosphere.Build(floor), "dungeon.atmosphere");
        DRefs.Try(floor, static floor => WallShadows.Build(floor), "dungeon.wallshadows");
        DRefs.Try(floor, static floor => BiomeEvents.Build(floor), "dungeon.events");
        DRefs.Try(floor, static floor => HeroCombatRing.Build(floor), "dungeon.herering");
    }

    private void Assemble(FloorInstance floor)
    {
        var plan = floor.Plan;
        var rooms = plan.Rooms.FindAll(room => !room.Hidden);
        rooms.ForEach(room => RoomLanes.Mark(floor.Grid, room));
        if (plan.Mode != RunMode.Tutorial)
            rooms.ForEach(room => RoomShapes.Apply(floor.Grid, room, floor.Seed));

        // Every room reserves before the hazards are planned and the decoration is placed, so both
        // can respect it. The list keeps the order of rooms, on which the Zip below depends.
        var contents = rooms.ConvertAll(room => Prepare(floor, room));
        floor.HazardPatches = HazardPlanner.Plan(plan, floor.Theme.Hazards, floor.Seed, floor.GlobalFloor);
        floor.Painter.PaintAll();
        AddSecretWall(floor);
        NetHooks.RaiseStillHere();
        Decorate(floor, floor.Seed, rooms, plan.Corridors);
        AddHazards(floor);
        AddRiftAir(floor);
        foreach (var (room, content) in rooms.Zip(contents))
            AddRoom(floor, room, content);
        AddFloorSystems(floor);
    }

    private void AddRoom(FloorInstance floor, RoomPlan plan, RoomContent content)
    {
        NetHooks.RaiseStillHere();
        var room = RoomController.Create(floor, plan, content);
        // The room is entered in both lookups before BuildContent runs, so its content can already
        // find it through the floor.
        floor.Rooms.Add(room);
        floor.ByIndex[plan.Index] = room;
        room.StateChanged += _ => m_MinimapDirty = true;
        room.BuildContent();
    }

    private void AddSecretWall(FloorInstance floor)
    {
        // Needs both an entrance and a valid room index. The wall holds while its room is in
        // combat; a room that does not exist counts as calm.
        if (floor.Plan is not { SecretEntrance: { } entrance, SecretRoom: >= 0 })
            return;

        floor.SecretWall = SecretWall.Create(
            floor.PropsRoot, entrance, floor.Theme, floor.Painter, onBreak: () => RevealSecret(floor),
            canBreak: () => floor.Room(entrance.RoomIndex).OrNone() is not { InCombat: true });
    }
}
