using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>
/// Decides which cells of a floor carry hazards, and flags them in its grid. The order of the draws is part of what a seed means.
/// </summary>
public sealed partial class HazardPlanner
{
    private const int Salt = 0x51A7E;
    private const int MinFightWidth = 13;
    private const int MinFightHeight = 11;
    private const CellFlags Occupied = CellFlags.AnyHazard | CellFlags.Blocked | CellFlags.Doorway | CellFlags.Reserved;

    private readonly CellGrid m_Grid;
    private readonly RoomPlan m_Room;
    private readonly Rng m_Rng;
    private readonly List<HazardPatch> m_Patches;

    private HazardPlanner(CellGrid grid, RoomPlan room, Rng rng, List<HazardPatch> patches) =>
        (m_Grid, m_Room, m_Rng, m_Patches) = (grid, room, rng, patches);

    /// <summary>Call it once lanes, shapes and the cells that room contents reserve are in the grid.</summary>
    public static List<HazardPatch> Plan(FloorPlan? plan, HazardKind[]? kinds, int seed, int globalFloor)
    {
        var patches = new List<HazardPatch>();
        if (plan is null)
            return patches;

        var rng = new Rng(seed ^ Salt);
        foreach (var room in plan.Rooms.Where(room => !room.Hidden))
            new HazardPlanner(plan.Grid, room, rng, patches).PlanRoom(plan, kinds ?? [], globalFloor);
        foreach (var patch in patches.Where(patch => !patch.FixedPhase))
            patch.Phase = rng.Value();
        return patches;
    }

    private void PlanRoom(FloorPlan plan, HazardKind[] kinds, int globalFloor)
    {
        switch (m_Room)
        {
            case { Variant: RoomVariant.TutorialDash } when plan.Mode == RunMode.Tutorial:
                TutorialStrip();
                break;
            case var _ when plan.Mode == RunMode.Tutorial:
                break;
            case { Type: RoomType.Combat or RoomType.Elite or RoomType.Challenge }
                when m_Room.Rect is { Width: >= MinFightWidth, Height: >= MinFightHeight }:
                AmbientPools();
                foreach (var kind in kinds)
                    Scatter(kind, globalFloor, MathF.Max(plan.HazardIntensityBonus, 0f));
                break;
            case { Type: RoomType.Event, Variant: RoomVariant.EventParkour }:
                ParkourCourse(globalFloor);
                break;
            case { Type: RoomType.Event, Variant: RoomVariant.EventTide }:
                ParkourCourse(globalFloor);
                TideBands();
                break;
            case { Type: RoomType.Event, Variant: RoomVariant.EventTraps }:
                TrapRings();
                break;
        }
    }

    private bool IsFree(Vector2Int cell, int wallMargin, bool allowLanes = false) =>
        m_Room.Rect.Grown(-wallMargin).Contains(cell)
        && m_Grid.IsFloorOf(m_Room.Index, cell)
        && !m_Grid.Has(cell.X, cell.Y, allowLanes ? Occupied : Occupied | CellFlags.Lane);

    /// <summary>Adds the patch with these cells, unless there are none, and flags them.</summary>
    private void Place(HazardPatch patch, IEnumerable<Vector2Int> cells)
    {
        patch.RoomIndex = m_Room.Index;
        patch.Cells.AddRange(cells);
        if (patch.Cells.Count > 0)
            m_Patches.Add(patch);

        // The tide comes and goes; its cells stay path cells.
        if (!patch.Tidal)
            patch.Cells.ForEach(cell => m_Grid.AddFlags(cell.X, cell.Y, HazardPatch.FlagOf(patch.Kind)));
    }
}
