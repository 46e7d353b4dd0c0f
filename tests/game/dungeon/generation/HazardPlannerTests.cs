/*
 * Checks where the planner puts hazards on sample floors and on the tutorial. Patches in fight
 * rooms must leave lanes and walls free, while the courses of event rooms must still be passable
 * by jumping. JumpFromCenter supplies the cells that such jumps can reach.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class HazardPlannerTests : GameTest
{
    [Fact]
    public void FightHazardsKeepOffLanesWallsAndEachOther()
    {
        var kinds = new HashSet<HazardKind>();
        foreach (var (plan, hazards) in Enumerable.Range(0, 40).Select(seed => SampleFloors.Planned(SampleFloors.Params(seed))))
        {
            // Event rooms are left out, because their courses are allowed to fill what a fight
            // needs free.
            var inFights = hazards.FindAll(patch => plan.Rooms[patch.RoomIndex].Type != RoomType.Event);
            Assert.Distinct(inFights.SelectMany(patch => patch.Cells));
            foreach (var patch in inFights)
            {
                kinds.Add(patch.Kind);
                // Ice and thorns keep one cell away from the walls, the other kinds two: in a room
                // 13 cells wide that leaves 11 or 9.
                var inside = plan.Rooms[patch.RoomIndex].Rect.Grown(patch.Kind is HazardKind.Ice or HazardKind.Thorns ? -1 : -2);
                Assert.DoesNotContain(patch.Cells, cell => !inside.Contains(cell) || !plan.Grid.Has(cell.X, cell.Y, CellFlags.AnyHazard));
                // Ice is the one kind that may lie on a lane.
                Assert.DoesNotContain(patch.Cells, cell => patch.Kind != HazardKind.Ice && plan.Grid.Has(cell.X, cell.Y, CellFlags.Lane));
            }
        }

        Assert.Equal(Enum.GetValues<HazardKind>(), kinds.Order());
    }

    [Fact]
    public void EveryCourseCanBeCrossedWithStraightJumps()
    {
        for (int seed = 0; seed < 120; seed++)
        {
            var floor = SampleFloors.Params(seed);
            var (plan, _) = SampleFloors.Planned(floor);
            foreach (var room in plan.Rooms.Where(room => room.Variant is RoomVariant.EventParkour or RoomVariant.EventTide))
            {
                // From global floor 6 on, a jump may have to clear two cells instead of one. The
                // goal is the cell just inside each doorway.
                var reached = JumpFromCenter(plan.Grid, room, gap: floor.GlobalFloor >= 6 ? 2 : 1);
                Assert.All(room.Doorways, door => Assert.Contains(Vector2Int.Floor(door.WorldCenter) - door.Side.Step(), reached));
            }
        }
    }

    [Fact]
    public void TrapRingsFireInFourParts()
    {
        var (plan, hazards) = SampleFloors.Planned(SampleFloors.Params(0));

        var rings = hazards.Where(patch => plan.Rooms[patch.RoomIndex].Variant == RoomVariant.EventTraps);
        // The parts come in two pairs, 0 with 0.5 and 0.18 with 0.68, so the halves of a pair are
        // 0.5 apart.
        Assert.Equal([(9, 0f), (7, 0.18f), (17, 0.5f), (15, 0.68f)], rings.Select(patch => (patch.Cells.Count, patch.Phase)));
    }

    [Fact]
    public void TheTutorialHasOnlyItsStripOfSpikes()
    {
        var plan = FloorGenerator.Generate(new FloorGenParams { Mode = RunMode.Tutorial })!;
        // Lanes are marked before hazards are planned, as in SampleFloors, since the planner reads
        // them from the grid.
        plan.Rooms.ForEach(room => RoomLanes.Mark(plan.Grid, room));

        // Lava is offered as well, but the tutorial must take only the spikes, in one patch.
        var strip = Assert.Single(HazardPlanner.Plan(plan, [HazardKind.Lava, HazardKind.Spikes], 1, 0));
        Assert.Equal((3, HazardKind.Spikes, 13), (strip.RoomIndex, strip.Kind, strip.Cells.Count));
    }

    private static HashSet<Vector2Int> JumpFromCenter(CellGrid grid, RoomPlan room, int gap)
    {
        // Searches outward from the centre, straight along the four sides. A gap of 1 allows moves
        // of one or two cells. Only the landing has to be walkable, not the cell jumped over.
        HashSet<Vector2Int> reached = [room.CenterCell];
        for (var frontier = new Queue<Vector2Int>(reached); frontier.TryDequeue(out var cell);)
        {
            var landings = SideUtil.All.SelectMany(side => Enumerable.Range(1, gap + 1).Select(length => cell + side.Step() * length));
            var safe = landings.Where(next => grid.IsFloorOf(room.Index, next) && grid.IsWalkable(next.X, next.Y));
            // Add is true only for a new cell, so it marks and filters at once. Each cell is
            // queued once, and the search ends.
            foreach (var next in safe.Where(reached.Add))
                frontier.Enqueue(next);
        }

        return reached;
    }
}
