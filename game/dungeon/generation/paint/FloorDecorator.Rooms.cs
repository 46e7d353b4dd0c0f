using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// Where things stand in a room. Doorways, lanes and reserved cells stay free, and nothing solid touches another blocker.
public sealed partial class FloorDecorator
{
    private const int NarrowestFurnishedFight = 15;
    private const int LowestFurnishedFight = 13;
    private const int MostLitCandles = 2;
    private const float CornerCandleChance = 0.65f;
    private const int TriesPerCrate = 4;
    private const int TriesPerProp = 12;

    private static readonly int[] s_ColumnNudges = [0, 1, -1, 2, -2, 3];

    private enum FightLayout { FourColumns, ColumnRows, ColumnsAndCrates, ScatteredCrates, Open }

    public void DecorateRoom(RoomPlan room)
    {
        var rect = room.Rect;
        switch (room.Type)
        {
            case RoomType.Start:
                CornerCandles(room, lit: true);
                if (m_Statues.Count > 0 && m_Rng.Chance(0.5f))
                    Statue(new(rect.XMin + 2, rect.YMax - 2));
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

        ScatterDecals(room);
    }

    private void CombatLayout(RoomPlan room)
    {
        var rect = room.Rect;
        switch (PickFightLayout(room))
        {
            case FightLayout.FourColumns:
                FourColumns(room);
                break;
            case FightLayout.ColumnRows:
                ColumnRows(room);
                break;
            case FightLayout.ColumnsAndCrates:
                TryColumn(room, rect.XMin + rect.Width / 3, room.CenterCell.Y + 2);
                TryColumn(room, rect.XMax - 1 - rect.Width / 3, room.CenterCell.Y - 2);
                CrateCluster(room, new(rect.XMin + 2, rect.YMin + 2), count: 3);
                break;
            case FightLayout.ScatteredCrates:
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
        var layout = (FightLayout)m_Rng.Range(0, (int)FightLayout.Open + 1);
        if (room.Rect is { Width: < NarrowestFurnishedFight } or { Height: < LowestFurnishedFight })
            layout = FightLayout.Open;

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
        int insetX = Math.Max(3, rect.Width / 4), insetY = Math.Max(3, rect.Height / 4);
        ColumnPair(room, insetX, rect.YMin + insetY);
        ColumnPair(room, insetX, rect.YMax - 1 - insetY);
    }

    private void ColumnRows(RoomPlan room)
    {
        var rect = room.Rect;
        for (int x = rect.XMin + 3; x < rect.XMax - 3; x += 4)
        {
            TryColumn(room, x, rect.YMax - 3);
            if (rect.Height > 14)
                TryColumn(room, x, rect.YMin + 2);
        }
    }

    private void BossLayout(RoomPlan room)
    {
        var arena = room.Rect.Grown(-4);
        foreach (int x in (ReadOnlySpan<int>)[arena.XMin, arena.XMax - 1])
        {
            TryColumn(room, x, arena.YMin);
            TryColumn(room, x, arena.YMax - 1);
        }

        CornerCandles(room, lit: true);
        Circle(room.WorldCenter, (m_Theme.TorchColor * new Color(1f, 0.6f, 0.6f)).WithAlpha(0.22f), scale: 2.2f);
    }

    private void EventLayout(RoomPlan room)
    {
        bool needsWholeFloor = room.Variant is RoomVariant.EventGallery or RoomVariant.EventTraps || EventRooms.IsPathTrial(room.Variant);
        if (!needsWholeFloor)
        {
            CornerColumns(room);
            BiomeProps(room, clutter: 1, solid: 0);
        }

        CornerCandles(room, lit: true);
    }

    private void CornerColumns(RoomPlan room) => ColumnPair(room, inset: 2, room.Rect.YMax - 3);

    private void ColumnPair(RoomPlan room, int inset, int y)
    {
        TryColumn(room, room.Rect.XMin + inset, y);
        TryColumn(room, room.Rect.XMax - 1 - inset, y);
    }

    private void TryColumn(RoomPlan room, int x, int y)
    {
        foreach (int nudge in s_ColumnNudges)
        {
            if (!CanStandAlone(room, x + nudge, y))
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
            if (isFree && !NearDoor(room, x, y, distance: 1) && m_Rng.Chance(CornerCandleChance))
                Candle(Feet(x, y, CandleLift), lit && placed++ < MostLitCandles);
        }
    }

    private void CrateCluster(RoomPlan room, Vector2Int around, int count)
    {
        for (int tries = TriesPerCrate * count; tries > 0 && count > 0; tries--)
        {
            var cell = AnyCellOf(RectInt.Around(around, 1));
            if (CanProp(room, cell.X, cell.Y) && Breakable(cell, lootScale: 1f).Exists())
                count--;
        }
    }

    private void BiomeProps(RoomPlan room, int clutter, int solid)
    {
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
        m_Grid.AddFlags(x, y, CellFlags.Decal);
        return true;
    }

    private bool TrySolidProp(RoomPlan room)
    {
        var (x, y) = AnyCellOf(room.Rect.Grown(-2));
        if (!CanStandAlone(room, x, y))
            return false;

        string key = m_Rng.Pick(m_Theme.SolidProps)!;
        var (sprite, feet) = (Art.Sprite(key), Feet(x, y, PropLift));
        PropFactory.FootprintBlocker(PlaceProp(key, feet, shadowWidth: 1f), sprite);
        foreach (var cell in CellsUnder(sprite, feet))
        {
            if (m_Grid.IsFloor(cell.X, cell.Y))
                m_Grid.AddFlags(cell.X, cell.Y, CellFlags.Blocked);
        }

        return true;
    }

    private static RectInt CellsUnder(Sprite sprite, Vector2 feet)
    {
        const float Graze = 0.01f;
        if (!PropFactory.IsWide(sprite))
            return RectInt.Around(CellGrid.WorldToCell(feet), 0);

        var size = PropFactory.WideFootprint(sprite);
        var corner = feet + Vector2.Left * (size.X / 2f);
        var (first, last) = (CellGrid.WorldToCell(corner), CellGrid.WorldToCell(corner + size - Vector2.One * Graze));
        return RectInt.FromEdges(first.X, first.Y, last.X + 1, last.Y + 1);
    }

    private bool CanProp(RoomPlan room, int x, int y) =>
        room.Rect.Contains(x, y) && !NearDoor(room, x, y, DoorClearance) &&
        IsFloorWithout(x, y, CellFlags.NotSpawnable | CellFlags.Doorway | CellFlags.Lane | CellFlags.Decal);

    /// <summary>For what cannot be broken: off the room's walls, and with no other blocker next to it.</summary>
    private bool CanStandAlone(RoomPlan room, int x, int y) =>
        room.Rect.Grown(-1).Contains(x, y) && CanProp(room, x, y) && !m_Grid.HasAny(RectInt.Around(new(x, y), 1), CellFlags.Blocked);
}
