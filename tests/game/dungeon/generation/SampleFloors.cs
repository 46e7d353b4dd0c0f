using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

/// <summary>Floors of every act and kind, picked by a number.</summary>
internal static class SampleFloors
{
    public static FloorGenParams Params(int seed)
    {
        int act = 1 + seed % 8, floorInAct = 1 + seed / 8 % 3;
        return new FloorGenParams
        {
            Seed = seed * 1_000_003, Act = act, FloorInAct = floorInAct, GlobalFloor = (act - 1) * 4 + floorInAct - 1,
            Rift = seed % 11 == 10, AllowSecret = true, SecretChance = 0.5f, ChallengeChance = 0.4f,
        };
    }

    /// <summary>The floor with its lanes, shapes and hazards of every kind.</summary>
    public static (FloorPlan Plan, List<HazardPatch> Hazards) Planned(FloorGenParams floor)
    {
        var plan = FloorGenerator.Generate(floor)!;
        var shown = plan.Rooms.FindAll(room => !room.Hidden);
        shown.ForEach(room => RoomLanes.Mark(plan.Grid, room));
        shown.ForEach(room => RoomShapes.Apply(plan.Grid, room, floor.Seed));
        return (plan, HazardPlanner.Plan(plan, Enum.GetValues<HazardKind>(), floor.Seed, floor.GlobalFloor));
    }

    /// <summary>Changes with any cell, room or hazard, and is the same in every process.</summary>
    public static int Fingerprint(FloorPlan plan, List<HazardPatch> hazards)
    {
        var grid = plan.Grid;
        var rooms = plan.Rooms.Select(room => $"{room.Type}{room.Variant}{room.Rect}{room.Shape}{room.Depth}");
        int hash = Maths.StableHash(string.Concat(rooms));
        foreach (var (x, y) in grid.Bounds)
            hash = hash * 31 + (int)grid.Flags(x, y) + (grid.RoomAt(x, y) << 17) + (grid.IsFloor(x, y) ? 1 << 16 : 0);
        return hazards.Aggregate(hash, (sum, patch) => sum * 31 + patch.Cells.Count + (int)(patch.Phase * 1000f));
    }

    /// <summary>
    /// The floor cells that no way leads to from the start. Liquid is jumped; a pit in a fight room must be walked around.
    /// </summary>
    public static int UnreachableCells(FloorPlan plan, List<HazardPatch> hazards)
    {
        var grid = plan.Grid;
        var open = new bool[grid.Width * grid.Height];
        foreach (var (x, y) in grid.Bounds)
            open[grid.Index(x, y)] = grid.IsWalkable(x, y);
        foreach (var (x, y) in hazards.Where(patch => patch.Liquid).SelectMany(patch => patch.Cells))
            open[grid.Index(x, y)] = true;

        var start = plan.Rooms[plan.StartRoom].CenterCell;
        var frontier = new Stack<int>([grid.Index(start.X, start.Y)]);
        while (frontier.TryPop(out int cell))
        {
            if (!open[cell])
                continue;

            open[cell] = false;
            foreach (int next in (ReadOnlySpan<int>)[cell - 1, cell + 1, cell - grid.Width, cell + grid.Width])
                frontier.Push(next);
        }

        return open.AsSpan().Count(true);
    }
}
