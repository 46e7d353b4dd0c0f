using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// What frames a room once it is furnished, and what it is about. None of it can be touched or hit.
public sealed partial class FloorDecorator
{
    private const string VigilKey = "prop.ombrel.candles_a";
    private const int MostVigils = 2;
    private const float VigilRadius = 3.2f;

    /// <summary>Units from the nearest flame, beyond which a stretch of wall counts as dark.</summary>
    private const float DarkDistance = 5.5f;

    /// <summary>Units from a side wall's edge to the middle of a column that is set into it.</summary>
    private const float PilasterInset = 0.3f;

    private const int InlayOrder = 1;
    private const float InlayAlpha = 0.85f;

    private static readonly Vector2Int s_InlayCells = new(7, 5);
    private static readonly Side[] s_SideWalls = [Side.West, Side.East];
    private static readonly int[] s_PilasterNudges = [0, -1, 1, -2, 2];
    private static readonly Vector2 s_PilasterTorchOffset = new(0f, 1.25f);

    /// <summary>The place's own piece of laid, cut or grown floor, where the middle of a room is whole and wide enough for it.</summary>
    private void LayInlay(RoomPlan room)
    {
        var sprite = m_Theme.KitSprite("inlay");
        var cells = new RectInt(room.CenterCell.X - s_InlayCells.X / 2, room.CenterCell.Y - s_InlayCells.Y / 2, s_InlayCells.X, s_InlayCells.Y);
        if (!sprite.Exists() || !cells.Cells().All(cell => room.Rect.Contains(cell) && IsFloorWithout(cell.X, cell.Y, CellFlags.AnyHazard)))
            return;

        PropFactory.Flat(
            m_Props, "Inlay", sprite, CellGrid.CellCenter(room.CenterCell), m_Theme.FloorTint.WithAlpha(InlayAlpha), DrawLayers.Floor, InlayOrder);
    }

    private void DressWalls(RoomPlan room)
    {
        var rect = room.Rect;
        PilasterPair(room, rect.YMin + rect.Height / 5);
        PilasterPair(room, rect.YMax - 2 - rect.Height / 5);
        if (NeedsWholeFloor(room))
            return;

        var spots = rect.Cells().Where(cell => CanLeanOnWall(room, cell)).ToList();
        m_DressingRng.Shuffle(spots);
        Vigils(room, spots);
    }

    /// <summary>Columns set into both side walls, where they are in nobody's way. They carry torches if no other flame is near.</summary>
    private void PilasterPair(RoomPlan room, int y)
    {
        if (!m_Column.Exists())
            return;

        var pair = s_PilasterNudges
            .Select(nudge => s_SideWalls.Select(side => PilasterFeet(room, side, y + nudge)).OfType<Vector2>().ToList())
            .MaxBy(row => row.Count)!;
        bool carryTorches = Art.HasSprite(m_Theme.TorchKey) && pair.Exists(feet => IsDark(feet + s_PilasterTorchOffset));
        foreach (var feet in pair)
        {
            var column = PropFactory.RootOf(PropFactory.Standing(m_Props, "Pilaster", m_Column, feet, m_Theme.WallTint))!;
            if (carryTorches)
                Kindle(TorchFlame(column, feet + s_PilasterTorchOffset, order: 1), intensity: 0.8f, radius: 4.2f);
        }
    }

    /// <summary>None unless the room's outer wall runs straight and bare there for the height of a column, away from doors.</summary>
    private Vector2? PilasterFeet(RoomPlan room, Side side, int y)
    {
        int outwards = side.Step().X;
        int x = side == Side.West ? room.Rect.XMin : room.Rect.XMax - 1;
        while (room.Rect.Contains(x, y) && m_Grid.IsSolid(x, y))
            x -= outwards;

        bool fits = !NearDoor(room, x, y, distance: 1) && Enumerable.Range(y - 1, 4).All(row =>
            IsFloorWithout(x, row, CellFlags.Blocked) && m_Grid.IsSolid(x + outwards, row) && m_Grid.IsSolid(x + 2 * outwards, row));
        return fits ? Feet(x, y, StoneLift) + Vector2.Right * (outwards * (0.5f + PilasterInset)) : null;
    }

    /// <summary>A few candles at the foot of the walls that no torch reaches.</summary>
    private void Vigils(RoomPlan room, List<Vector2Int> spots)
    {
        if (!Art.HasSprite(VigilKey))
            return;

        foreach (var (x, y) in spots.Where(spot => CanLeanOnWall(room, spot) && IsDark(CellGrid.CellCenter(spot))).Take(MostVigils))
        {
            // The top of a south wall would hide all but the flames.
            PlaceProp(VigilKey, Feet(x, y, lift: 0.4f), shadowWidth: 0.6f, VigilRadius);
            m_Grid.AddFlags(x, y, CellFlags.Decal);
        }
    }

    private bool CanLeanOnWall(RoomPlan room, Vector2Int cell) => TouchesWall(cell.X, cell.Y) && CanProp(room, cell.X, cell.Y);

    private bool IsDark(Vector2 point) => m_Flames.TrueForAll(flame => Vector2.Distance(flame, point) > DarkDistance);
}
