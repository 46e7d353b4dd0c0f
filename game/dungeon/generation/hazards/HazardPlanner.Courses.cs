/*
 * Lays out hazards in set patterns: a strip, a flooded room with paths, tidal bands and rings.
 * Each method picks cells from the room and the grid's flags and hands them to Place as one patch.
 * Order matters, since the flags on the grid steer later choices: TideBands finds its cells by the
 * pits beside them, so the liquid has to be there first.
 */
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

public sealed partial class HazardPlanner
{
    // Phases are shares of a spike's cycle.
    private const float SpikePairPhaseStep = 0.37f;
    private const float RingPhaseStep = 0.5f;
    private const float RingHalfDelay = 0.18f;
    private const int TideBandWidth = 3;
    private const int TideBandPeriod = 7;
    private const CellFlags Spared = CellFlags.Doorway | CellFlags.Reserved;

    /// <summary>Spikes from wall to wall, which only a dash gets past.</summary>
    private void TutorialStrip()
    {
        var column = new RectInt(m_Room.CenterCell.X + 2, m_Room.Rect.YMin, 1, m_Room.Rect.Height);
        Place(new HazardPatch { Kind = HazardKind.Spikes }, column.Cells().Where(cell => m_Grid.IsFloor(cell.X, cell.Y)));
    }

    /// <summary>Floods the room but for a path from each doorway to the centre.</summary>
    private void ParkourCourse(int globalFloor)
    {
        var course = new ParkourPaths(m_Room, m_Rng, globalFloor);
        Place(new HazardPatch { Kind = HazardKind.Pit, Liquid = true }, OpenCells(Spared).Where(cell => !course.Ground.Contains(cell)));
        // Marks the dry ground as lanes, which IsFree refuses unless its caller allows them.
        foreach (var (x, y) in course.Ground.Where(cell => m_Grid.IsFloor(cell.X, cell.Y)))
            m_Grid.AddFlags(x, y, CellFlags.Lane);

        foreach (var (index, pair) in course.SpikePairs.Index())
        {
            var cells = pair.Where(cell => m_Grid.IsFloor(cell.X, cell.Y) && !m_Grid.Has(cell.X, cell.Y, Spared | CellFlags.Pit));
            // Successive pairs start 0.37 of a cycle apart, wrapped to stay below 1: pair 3 gets
            // 1.11 and so 0.11.
            PlaceTimedSpikes(SpikePairPhaseStep * index % 1f, cells);
        }
    }

    /// <summary>The path cells between the liquid, in diagonal bands.</summary>
    private void TideBands()
    {
        int offset = m_Rng.Range(0, TideBandPeriod);
        // A cell needs pits on at least two of its four sides. Diagonals with a remainder of 0 to
        // 2 out of 7 flood: with offset 2, cell (5, 7) gives 0 and does, (5, 4) gives 4 and does
        // not.
        var cells =
            from cell in OpenCells(Spared | CellFlags.Pit | CellFlags.Spikes)
            where !RectInt.Around(m_Room.CenterCell, 2).Contains(cell) && (offset + cell.X + cell.Y) % TideBandPeriod < TideBandWidth
            where SideUtil.All.Select(side => cell + side.Step()).Count(next => m_Grid.Has(next.X, next.Y, CellFlags.Pit)) >= 2
            select cell;
        Place(new HazardPatch { Kind = HazardKind.Pit, Liquid = true, Tidal = true }, cells);
    }

    /// <summary>Two square rings around the centre, each firing in two halves.</summary>
    private void TrapRings()
    {
        var center = m_Room.CenterCell;
        for (int ring = 0; ring < 2; ring++)
        {
            var square = RectInt.Around(center, 2 + 2 * ring);
            // Taking away the square shrunk by one leaves its outline. ToLookup runs at once, so
            // both halves are chosen before either is placed.
            var halves = square.Cells()
                .Where(cell => !square.Grown(-1).Contains(cell) && IsFree(cell, wallMargin: 1, allowLanes: true))
                .ToLookup(cell => cell.X + cell.Y < center.X + center.Y);
            PlaceTimedSpikes(RingPhaseStep * ring, halves[false]);
            // The half with the smaller X + Y fires later; the four phases are 0, 0.18, 0.5 and
            // 0.68.
            PlaceTimedSpikes(RingPhaseStep * ring + RingHalfDelay, halves[true]);
        }
    }

    private IEnumerable<Vector2Int> OpenCells(CellFlags without) =>
        m_Room.Rect.Cells().Where(cell => m_Grid.IsFloorOf(m_Room.Index, cell) && !m_Grid.Has(cell.X, cell.Y, without));

    private void PlaceTimedSpikes(float phase, IEnumerable<Vector2Int> cells) =>
        Place(new HazardPatch { Kind = HazardKind.Spikes, Phase = phase, FixedPhase = true }, cells);
}
