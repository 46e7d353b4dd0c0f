/*
 * Furnishes a room by its type, and a fight also by its size and shape. DecorateRoom runs the
 * layout for the type, then the biome's props, the inlay, the walls and last the litter. The
 * layouts only propose cells: the placing methods refuse those that are taken or too near a door,
 * so whatever comes first keeps its place. Numbers are drawn along the way, so a changed order
 * changes the room.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// What each kind of room is furnished with.
public sealed partial class FloorDecorator
{
    /// <summary>
    /// A fight room below either measure draws no columns; 15 by 13 is the smallest that can.
    /// </summary>
    private const int NarrowestFurnishedFight = 15;
    private const int LowestFurnishedFight = 13;

    // Carved into the floor, and no brighter than it: what glows there is a warning.
    private const float SealAlpha = 0.5f;

    /// <summary>
    /// PickFightLayout draws a number from 0 up to Open, so Open has to stay last for every layout
    /// to be drawn.
    /// </summary>
    private enum FightLayout { FourColumns, ColumnRows, ColumnsAndCrates, ScatteredCrates, Open }

    public void DecorateRoom(RoomPlan room)
    {
        var rect = room.Rect;
        switch (room.Type)
        {
            case RoomType.Start:
                CornerCandles(room, lit: true);
                // The coin is tossed only if there are statues, and the cell is tested only if it
                // falls right.
                if (m_Statues.Count > 0 && m_Rng.Chance(0.5f) && CanStandAlone(room, OneCell(rect.XMin + 2, rect.YMax - 2)))
                    Statue(new(rect.XMin + 2, rect.YMax - 2));
                // The upper bound is left out: one or two pieces of clutter, and at most one solid
                // prop.
                BiomeProps(room, clutter: m_Rng.Range(1, 3), solid: m_Rng.Range(0, 2));
                break;
            case RoomType.Combat or RoomType.Elite or RoomType.Challenge:
                CombatLayout(room);
                BiomeProps(room, clutter: m_Rng.Range(1, 4), solid: m_Rng.Range(0, 3));
                break;
            case RoomType.Treasure or RoomType.Shrine or RoomType.Exit:
                bool isExit = room.Type == RoomType.Exit;
                CornerColumns(room);
                CornerCandles(room, lit: !isExit);
                BiomeProps(room, clutter: 1, solid: isExit ? 1 : 0);
                break;
            case RoomType.Shop:
                CrateCluster(room, new(rect.XMin + 1, rect.YMax - 2), count: 3);
                CrateCluster(room, new(rect.XMax - 2, rect.YMax - 2), count: 2);
                CornerCandles(room, lit: false);
                break;
            case RoomType.Secret:
                CornerCandles(room, lit: true);
                if (m_Rng.Chance(0.6f))
                    CrateCluster(room, new(rect.XMin + 2, rect.YMin + 2), count: 2);
                BiomeProps(room, clutter: 2, solid: 0);
                break;
            case RoomType.Boss:
                BossLayout(room);
                BiomeProps(room, clutter: m_Rng.Range(2, 4), solid: 0);
                break;
            case RoomType.Event:
                EventLayout(room);
                break;
        }

        if (room.Type is not (RoomType.Shop or RoomType.Secret or RoomType.Boss or RoomType.Event))
            LayInlay(room);
        DressWalls(room);
        // Litter comes last, since it skips the cells that clutter has flagged.
        ScatterDecals(room);
    }

    private static bool NeedsWholeFloor(RoomPlan room) =>
        room.Variant is RoomVariant.EventGallery or RoomVariant.EventTraps || EventRooms.IsPathTrial(room.Variant);

    private void CombatLayout(RoomPlan room)
    {
        var rect = room.Rect;
        // Open has no case and adds nothing here; the crates and candles below come with every
        // layout.
        switch (PickFightLayout(room))
        {
            case FightLayout.FourColumns:
                FourColumns(room);
                break;
            case FightLayout.ColumnRows:
                ColumnRows(room);
                break;
            case FightLayout.ColumnsAndCrates:
                // The two stand diagonally across the centre: in a room 15 wide they are at 5 and
                // 9 from the left edge, one two rows above the middle and one two below.
                TryColumn(room, rect.XMin + rect.Width / 3, room.CenterCell.Y + 2);
                TryColumn(room, rect.XMax - 1 - rect.Width / 3, room.CenterCell.Y - 2);
                CrateCluster(room, new(rect.XMin + 2, rect.YMin + 2), count: 3);
                break;
            case FightLayout.ScatteredCrates:
                // Two or three clusters of two or three crates each, for the upper bounds are left
                // out.
                for (int clusters = m_Rng.Range(2, 4); clusters > 0; clusters--)
                    CrateCluster(room, AnyCellOf(rect.Grown(-3)), m_Rng.Range(2, 4));
                break;
        }

        if (m_Rng.Chance(0.7f))
            CrateCluster(room, new(rect.XMax - 2, rect.YMin + 1), m_Rng.Range(1, 4));
        if (m_Rng.Chance(0.5f))
            CrateCluster(room, new(rect.XMin + 1, rect.YMax - 2), m_Rng.Range(1, 3));
        CornerCandles(room, lit: m_Rng.Chance(0.5f));
    }

    private FightLayout PickFightLayout(RoomPlan room)
    {
        // Drawn before size and shape are looked at, so this draw is used up in every fight room.
        var layout = (FightLayout)m_Rng.Range(0, (int)FightLayout.Open + 1);
        if (room.Rect is { Width: < NarrowestFurnishedFight } or { Height: < LowestFurnishedFight })
            layout = FightLayout.Open;

        // The shape has the last word. Pillars and Nave ignore the layout found so far and take
        // crates four times in ten; Cross and Notch trade rows for four columns.
        return room.Shape switch
        {
            RoomShape.Pillars or RoomShape.Nave => m_Rng.Chance(0.4f) ? FightLayout.ScatteredCrates : FightLayout.Open,
            RoomShape.Split or RoomShape.Quarters => FightLayout.Open,
            RoomShape.Cross or RoomShape.Notch when layout == FightLayout.ColumnRows => FightLayout.FourColumns,
            _ => layout,
        };
    }

    private void FourColumns(RoomPlan room)
    {
        var rect = room.Rect;
        // A quarter of the way in, but at least 3 cells: a width of 24 gives 6, and a width of 13
        // gives 3.
        int insetX = Math.Max(3, rect.Width / 4), insetY = Math.Max(3, rect.Height / 4);
        ColumnPair(room, insetX, rect.YMin + insetY);
        ColumnPair(room, insetX, rect.YMax - 1 - insetY);
    }

    private void ColumnRows(RoomPlan room)
    {
        var rect = room.Rect;
        // Every fourth cell, so a room 15 wide has them at 3, 7 and 11 from its left edge. The
        // lower row mirrors the upper one and needs a height of 15.
        for (int x = rect.XMin + 3; x < rect.XMax - 3; x += 4)
        {
            TryColumn(room, x, rect.YMax - 3);
            if (rect.Height > 14)
                TryColumn(room, x, rect.YMin + 2);
        }
    }

    private void BossLayout(RoomPlan room)
    {
        // The columns mark the corners of an area four cells in from each wall, which leaves the
        // middle open.
        var arena = room.Rect.Grown(-4);
        foreach (int x in (ReadOnlySpan<int>)[arena.XMin, arena.XMax - 1])
        {
            TryColumn(room, x, arena.YMin);
            TryColumn(room, x, arena.YMax - 1);
        }

        CornerCandles(room, lit: true);
        LayLordsFloor(room);
        PropFactory.Flat(
            m_Props, "Seal", Art.TrySprite("prop.boss_seal"), room.WorldCenter, m_Theme.FloorTint.WithAlpha(SealAlpha),
            DrawLayers.FloorDecal, CircleOrder);
    }

    private void EventLayout(RoomPlan room)
    {
        // Where the event takes up the floor, only the candles in the corners remain.
        if (!NeedsWholeFloor(room))
        {
            CornerColumns(room);
            BiomeProps(room, clutter: 1, solid: 0);
        }

        CornerCandles(room, lit: true);
    }

    private void CornerColumns(RoomPlan room) => ColumnPair(room, inset: 2, room.Rect.YMax - 3);

    private void ColumnPair(RoomPlan room, int inset, int y)
    {
        // XMax lies just past the last cell, hence the 1: with inset 2 in a room of cells 0 to 11,
        // the pair is at 2 and 9. Each is nudged on its own, so the pair can end up uneven.
        TryColumn(room, room.Rect.XMin + inset, y);
        TryColumn(room, room.Rect.XMax - 1 - inset, y);
    }
}
