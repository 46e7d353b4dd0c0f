namespace Veyldrift.Dungeon;

/// <summary>One point in each cell of a square grid that repeats without end.</summary>
internal sealed class ScatteredCells
{
    private readonly int m_Side;
    private readonly Vector2[] m_Points;

    /// <param name="pointInCell">From 0 to 1 within the cell; asked row by row.</param>
    public ScatteredCells(int side, Func<int, int, Vector2> pointInCell)
    {
        m_Side = side;
        m_Points = [.. Enumerable.Range(0, side * side).Select(index => pointInCell(index % side, index / side))];
    }

    /// <param name="place">In cells, and no further than one cell below or left of the grid.</param>
    public NearestTwo DistancesFrom(Vector2 place)
    {
        var (column, row) = Vector2Int.Floor(place);
        var squares = NearestTwo.None;
        for (int y = row - 1; y <= row + 1; y++)
        {
            int rowStart = (y + m_Side) % m_Side * m_Side;
            for (int x = column - 1; x <= column + 1; x++)
                squares = squares.With((m_Points[rowStart + (x + m_Side) % m_Side] + new Vector2(x, y) - place).LengthSquared);
        }

        return new NearestTwo(MathF.Sqrt(squares.First), MathF.Sqrt(squares.Second));
    }
}
