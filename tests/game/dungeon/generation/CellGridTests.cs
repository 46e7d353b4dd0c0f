/*
 * Checks how rectangles are carved into a small grid with negative coordinates, and what the flags
 * of a cell allow there.
 */
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class CellGridTests
{
    private readonly CellGrid m_Grid = new(new RectInt(-2, -2, 6, 6));

    [Fact]
    public void CarvingStaysInsideAndKeepsRoomsUnlessToldOtherwise()
    {
        // The negative size reaches back from the corner: x 1 to 9 and y -8 to 0, of which only
        // the part inside the grid is carved. The corridor then adds its flag at (1, 0), but room
        // 5 keeps the cell. A face is a solid cell right above floor, such as (1, 1).
        m_Grid.CarveRect(new RectInt(10, 1, -9, -9), 5, CellFlags.Lane);
        m_Grid.CarveRect(new RectInt(0, 0, 2, 1), CellGrid.NoRoom, CellFlags.Corridor);

        Assert.Equal((-1, 5, CellFlags.Lane | CellFlags.Corridor), (m_Grid.RoomAt(0, 0), m_Grid.RoomAt(1, 0), m_Grid.Flags(1, 0)));
        Assert.Equal((true, -1, CellFlags.None), (m_Grid.IsSolid(4, 0), m_Grid.RoomAt(4, 0), m_Grid.Flags(4, 0)));
        Assert.Equal((true, false), (m_Grid.IsFace(1, 1), m_Grid.IsFace(1, 2)));
    }

    [Theory]
    [InlineData(CellFlags.Ice | CellFlags.Decal | CellFlags.Lane, true, true)]
    [InlineData(CellFlags.Lava, true, false)]
    [InlineData(CellFlags.Reserved, true, false)]
    [InlineData(CellFlags.Gate, false, false)]
    [InlineData(CellFlags.Pit, false, false)]
    public void FlagsDecideWhoMayStandThere(CellFlags flags, bool walkable, bool spawnable)
    {
        m_Grid.CarveRect(m_Grid.Bounds, 0, flags);

        Assert.Equal((walkable, spawnable), (m_Grid.IsWalkable(0, 0), m_Grid.IsSpawnable(0, 0)));
    }
}
