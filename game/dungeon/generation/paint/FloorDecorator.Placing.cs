/*
 * Picks cells for columns, candles, crates and biome props and sets them down there. Cells are
 * drawn at random a limited number of times, or tried in a fixed order, and tested against the
 * grid's flags. CanProp is the test for a single cell, and CanStandAlone builds on it for whatever
 * blocks the way. Accepted props flag their cells in turn, so what is placed early decides what
 * still fits later.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// Where things may stand. Doorways, lanes, reserved cells and the floor under a torch stay free,
// and nothing solid touches another blocker.
public sealed partial class FloorDecorator
{
    private const int MostLitCandles = 2;
    private const float CornerCandleChance = 0.65f;
    private const int TriesPerCrate = 4;
    private const int TriesPerProp = 12;

    /// <summary>
    /// Tried in this order and along the row only: for column 10 that is 10, 11, 9, 12, 8, 13. If
    /// all are refused, there is no column.
    /// </summary>
    private static readonly int[] s_ColumnNudges = [0, 1, -1, 2, -2, 3];

    private void TryColumn(RoomPlan room, int x, int y)
    {
        foreach (int nudge in s_ColumnNudges)
        {
            if (!CanStandAlone(room, OneCell(x + nudge, y)))
                continue;

            Column(new(x + nudge, y));
            return;
        }
    }

    private void CornerCandles(RoomPlan room, bool lit)
    {
        var (left, right, bottom, top) = (room.Rect.XMin, room.Rect.XMax - 1, room.Rect.YMin, room.Rect.YMax - 1);
        int placed = 0;
        foreach (var (x, y) in (ReadOnlySpan<Vector2Int>)[new(left, bottom), new(right, bottom), new(left, top), new(right, top)])
        {
            bool isFree = IsFloorWithout(x, y, CellFlags.NotSpawnable | CellFlags.Doorway | CellFlags.Decal);
            // The chance is drawn only for a corner that is free. When lit, the first two candles
            // placed burn and the others stand dark; the bottom corners come first.
            if (isFree && !NearDoor(room, x, y, distance: 1) && m_Rng.Chance(CornerCandleChance))
                Candle(Feet(x, y, CandleLift), lit && placed++ < MostLitCandles);
        }
    }

    private void CrateCluster(RoomPlan room, Vector2Int around, int count)
    {
        // The limit is set once from the first count, 12 tries for 3 crates, so a crowded corner
        // ends with fewer instead of looping on.
        for (int tries = TriesPerCrate * count; tries > 0 && count > 0; tries--)
        {
            var cell = AnyCellOf(RectInt.Around(around, 1));
            if (CanProp(room, cell.X, cell.Y) && Breakable(cell, lootScale: 1f).Exists())
                count--;
        }
    }

    private void BiomeProps(RoomPlan room, int clutter, int solid)
    {
        // A theme without such props stops here before anything is drawn.
        for (int tries = TriesPerProp * clutter; tries > 0 && clutter > 0 && m_Theme.ClutterProps.Count > 0; tries--)
            clutter -= TryClutter(room) ? 1 : 0;
        for (int tries = TriesPerProp * solid; tries > 0 && solid > 0 && m_Theme.SolidProps.Count > 0; tries--)
            solid -= TrySolidProp(room) ? 1 : 0;
    }

    private bool TryClutter(RoomPlan room)
    {
        var (x, y) = AnyCellOf(room.Rect);
        if (!TouchesWall(x, y) || !CanProp(room, x, y))
            return false;

        PlaceProp(m_Rng.Pick(m_Theme.ClutterProps)!, Feet(x, y, ClutterLift), shadowWidth: 0.5f);
        // Keeps litter, corner candles and further props off this cell.
        m_Grid.AddFlags(x, y, CellFlags.Decal);
        return true;
    }

    private bool TrySolidProp(RoomPlan room)
    {
        var (x, y) = AnyCellOf(room.Rect.Grown(-2));
        // One cell is tested first, so that a refused try draws no prop. The whole footprint can
        // be tested only once the sprite is known.
        if (!CanStandAlone(room, OneCell(x, y)))
            return false;

        string key = m_Rng.Pick(m_Theme.SolidProps)!;
        var (sprite, feet) = (Art.Sprite(key), Feet(x, y, PropLift));
        var footprint = CellsUnder(sprite, feet);
        if (!CanStandAlone(room, footprint))
            return false;

        PropFactory.FootprintBlocker(PlaceProp(key, feet, shadowWidth: 1f), sprite);
        // CanStandAlone looks for this flag around the next solid prop, and so keeps the two
        // apart.
        m_Grid.FlagRect(footprint, CellFlags.Blocked);
        return true;
    }

    private static RectInt OneCell(int x, int y) => new(x, y, 1, 1);

    private static RectInt CellsUnder(Sprite sprite, Vector2 feet)
    {
        const float Graze = 0.01f;
        if (!PropFactory.IsWide(sprite))
            return RectInt.Around(CellGrid.WorldToCell(feet), radius: 0);

        var size = PropFactory.WideFootprint(sprite);
        var corner = feet + Vector2.Left * (size.X / 2f);
        // Without the graze, an edge that ends just on a cell's border would claim the next cell
        // too: from 4 to 6 it covers cells 4 and 5, not 6.
        var (first, last) = (CellGrid.WorldToCell(corner), CellGrid.WorldToCell(corner + size - Vector2.One * Graze));
        return RectInt.FromEdges(first.X, first.Y, last.X + 1, last.Y + 1);
    }

    private bool CanProp(RoomPlan room, int x, int y) =>
        room.Rect.Contains(x, y) && !NearDoor(room, x, y, DoorClearance) && !m_Grid.Has(x, y + 1, CellFlags.WallDecor) &&
        IsFloorWithout(x, y, CellFlags.NotSpawnable | CellFlags.Doorway | CellFlags.Lane | CellFlags.Decal);

    /// <summary>For what cannot be broken: off the room's walls, with no other blocker beside it, and with a way around it.</summary>
    private bool CanStandAlone(RoomPlan room, RectInt footprint) =>
        footprint.Cells().All(cell => room.Rect.Grown(-1).Contains(cell) && CanProp(room, cell.X, cell.Y)) &&
        !m_Grid.HasAny(footprint.Grown(1), CellFlags.Blocked) && !PlugsAGap(footprint);

    /// <summary>Whether the way around is broken in two places. A foe that spawned behind such a plug could never be reached.</summary>
    private bool PlugsAGap(RectInt footprint)
    {
        var around = footprint.Grown(1).Cells().Where(cell => !footprint.Contains(cell)).ToList();
        var closed = around.FindAll(cell => !m_Grid.IsWalkable(cell.X, cell.Y));
        // Counts where open cells of the ring meet closed ones. A wall along one side gives 2 and
        // passes; walls on two opposite sides of a single cell give 4, and the prop is refused.
        int deadEnds = around.Except(closed).Sum(cell => SideUtil.All.Count(side => closed.Contains(cell + side.Step())));
        return deadEnds > 2;
    }
}
