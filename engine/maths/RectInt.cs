namespace Veyldrift.Engine;

/// <summary>A rectangle of cells or pixels; the maxima lie just outside it, and a negative size covers the same cells.</summary>
public record struct RectInt(int X, int Y, int Width, int Height)
{
    public int X = X;
    public int Y = Y;
    public int Width = Width;
    public int Height = Height;

    public readonly int XMin => Math.Min(X, X + Width);
    public readonly int YMin => Math.Min(Y, Y + Height);
    public readonly int XMax => Math.Max(X, X + Width);
    public readonly int YMax => Math.Max(Y, Y + Height);
    public readonly Vector2 Center => new(X + Width / 2f, Y + Height / 2f);

    public static implicit operator Rect(RectInt cells) => new(cells.X, cells.Y, cells.Width, cells.Height);

    public static RectInt FromEdges(int xMin, int yMin, int xMax, int yMax) => new(xMin, yMin, xMax - xMin, yMax - yMin);

    /// <summary>The square of all cells at most the radius away.</summary>
    public static RectInt Around(Vector2Int cell, int radius) => new(cell.X - radius, cell.Y - radius, 2 * radius + 1, 2 * radius + 1);

    public readonly bool Contains(int x, int y) => x >= XMin && x < XMax && y >= YMin && y < YMax;

    public readonly bool Contains(Vector2Int cell) => Contains(cell.X, cell.Y);

    public readonly bool Overlaps(RectInt other) => other.XMax > XMin && other.XMin < XMax && other.YMax > YMin && other.YMin < YMax;

    public readonly RectInt Grown(int margin) => FromEdges(XMin - margin, YMin - margin, XMax + margin, YMax + margin);

    /// <summary>The smallest rectangle that covers both.</summary>
    public readonly RectInt Union(RectInt other) =>
        FromEdges(Math.Min(XMin, other.XMin), Math.Min(YMin, other.YMin), Math.Max(XMax, other.XMax), Math.Max(YMax, other.YMax));

    /// <summary>Walks the cells row by row from the south-west corner.</summary>
    public readonly Enumerator GetEnumerator() => new(this);

    /// <summary>The same walk as a sequence, for queries outside the frame's hot paths.</summary>
    public readonly IEnumerable<Vector2Int> Cells()
    {
        foreach (var cell in this)
            yield return cell;
    }

    public override readonly string ToString() => FormattableString.Invariant($"({X}, {Y}, {Width} x {Height})");

    /// <summary>The walk over a rectangle's cells.</summary>
    public struct Enumerator(RectInt rect)
    {
        private readonly int m_Left = rect.XMin, m_Right = rect.XMax, m_Top = rect.Width == 0 ? rect.YMin : rect.YMax;
        private Vector2Int m_Cell = new(rect.XMin - 1, rect.YMin);

        public readonly Vector2Int Current => m_Cell;

        public bool MoveNext()
        {
            if (++m_Cell.X >= m_Right)
                m_Cell = new Vector2Int(m_Left, m_Cell.Y + 1);
            return m_Cell.Y < m_Top;
        }
    }
}
