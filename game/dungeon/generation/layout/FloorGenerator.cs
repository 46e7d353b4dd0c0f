/*
 * Builds a floor from its parameters, taking the first route that gives a plan: the fixed
 * tutorial, the boss arena, up to forty seeded attempts, then a straight row of six rooms. The
 * tutorial and the arena place their rooms directly and then call Connect and Carve, while the
 * fallback fills a SlotGraph and hands it to Build. Each route starts its own Rng from the floor's
 * seed or a constant, so equal parameters lead to equal draws.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>Turns a seed into a floor plan. The order of the random draws is part of what a seed means: keep it.</summary>
public static partial class FloorGenerator
{
    private const int Attempts = 40;
    private const int TutorialSeed = 1234567;
    private const int TutorialCorridorLength = 7;
    private const int FallbackSlotRow = 2;

    /// <summary>
    /// Left to right in play order; a room's position here becomes its index, slot and depth.
    /// Heights are odd, so that -(height / 2) puts each middle row at y = 0: 13 gives rows -6 to 6,
    /// and 15 gives -7 to 7.
    /// </summary>
    private static readonly (RoomType Type, RoomVariant Variant, int Width, int Height)[] s_TutorialRooms =
    [
        (RoomType.Start,  RoomVariant.Default,        13, 13),
        (RoomType.Combat, RoomVariant.TutorialMove,   15, 13),
        (RoomType.Combat, RoomVariant.TutorialWeapon, 15, 13),
        (RoomType.Combat, RoomVariant.TutorialDash,   17, 13),
        (RoomType.Combat, RoomVariant.TutorialSkill,  15, 15),
        (RoomType.Elite,  RoomVariant.EliteMiniBoss,  19, 15),
        (RoomType.Exit,   RoomVariant.Default,        13, 13),
    ];

    /// <summary>The floor of these parameters, or none in the rare case that even the straight fallback cannot be joined up.</summary>
    public static FloorPlan? Generate(FloorGenParams floor)
    {
        if (floor.Mode == RunMode.Tutorial)
            return Tutorial(floor);
        if (floor.BossFloor && BossFloor(floor) is { } arena)
            return arena;

        for (int attempt = 0; attempt < Attempts; attempt++)
        {
            // A failed attempt leaves no draws behind, as the next one starts from a seed 7919
            // higher: floor seed 1 gives 48, then 7967.
            if (TryNormal(floor, new Rng(floor.Seed * 31 + attempt * 7919 + 17)) is { } plan)
                return plan;
        }

        return Linear(floor, new Rng(floor.Seed));
    }

    /// <summary>Six rooms in a row, for when no walk fitted.</summary>
    internal static FloorPlan? Linear(FloorGenParams floor, Rng rng)
    {
        var lastFight = floor.Rift ? RoomType.Elite : RoomType.Combat;
        RoomType[] types = [RoomType.Start, RoomType.Combat, RoomType.Combat, RoomType.Treasure, lastFight, RoomType.Exit];
        var graph = new SlotGraph(floor.Act);
        for (int i = 0; i < types.Length; i++)
        {
            // Parent i - 1 makes a chain and gives the first room -1, the mark of the start.
            // Columns 0 to 5 in row 2 fit even the smallest slot grid, 9 by 7.
            graph.Add(new Vector2Int(i, FallbackSlotRow), types[i], parent: i - 1).Variant = types[i] switch
            {
                RoomType.Treasure when floor.Rift => RoomVariant.RiftReliquary,
                RoomType.Elite => RoomVariant.EliteMiniBoss,
                _ => RoomVariant.Default,
            };
        }

        return Build(floor, rng, graph);
    }

    private static FloorPlan Tutorial(FloorGenParams floor)
    {
        var rng = new Rng(TutorialSeed);
        var plan = new FloorPlan { Seed = floor.Seed, Mode = floor.Mode };
        int x = 0;
        foreach (var (type, variant, width, height) in s_TutorialRooms)
        {
            AddToRow(plan, type, variant, new RectInt(x, -(height / 2), width, height));
            x += width + TutorialCorridorLength;
        }

        for (int room = 1; room < plan.Rooms.Count; room++)
            Connect(plan, room - 1, room, rng);
        Carve(plan);
        return plan;
    }

    private static FloorPlan? BossFloor(FloorGenParams floor)
    {
        var rng = new Rng(floor.Seed * 31 + 5);
        var plan = new FloorPlan { Seed = floor.Seed, Mode = floor.Mode, IsBossFloor = true };
        AddToRow(plan, RoomType.Start, RoomVariant.Default, new RectInt(0, 0, 13, 13));
        // The arena's middle row is -3 + 9 = 6, level with that of the 13-high start room. The
        // start ends at x = 13, so the gap is at least 8 cells.
        AddToRow(plan, RoomType.Boss, RoomVariant.Default, new RectInt(21 + rng.Range(0, 3), -3, 25, 19));
        if (Connect(plan, plan.StartRoom, plan.BossRoom, rng) is null)
            return null;

        Carve(plan);
        return plan;
    }

    private static void AddToRow(FloorPlan plan, RoomType type, RoomVariant variant, RectInt rect)
    {
        int place = plan.Rooms.Count;
        AddRoom(plan, new RoomPlan { Type = type, Variant = variant, Rect = rect, Slot = new(place, 0), Depth = place });
    }

    private static void AddRoom(FloorPlan plan, RoomPlan room)
    {
        // Taken before the room is added, so that it equals the room's place in the list, which is
        // what Connect is given.
        room.Index = plan.Rooms.Count;
        plan.Rooms.Add(room);
        switch (room.Type)
        {
            case RoomType.Start: plan.StartRoom = room.Index; break;
            case RoomType.Exit: plan.ExitRoom = room.Index; break;
            case RoomType.Boss: plan.BossRoom = room.Index; break;
            case RoomType.Secret: plan.SecretRoom = room.Index; break;
        }
    }
}
