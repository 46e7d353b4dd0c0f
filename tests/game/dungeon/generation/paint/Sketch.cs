using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

/// <summary>Small grids drawn as text, north at the top: '.' is floor, 'o' a pit, 'D' a doorway, and all else wall.</summary>
internal static class Sketch
{
    public static CellGrid Grid(params string[] rows)
    {
        var grid = new CellGrid(new RectInt(0, 0, rows[0].Length, rows.Length));
        foreach (var (x, y) in grid.Bounds)
        {
            char sign = rows[^(y + 1)][x];
            grid.SetFloor(x, y, sign is '.' or 'o' or 'D');
            grid.AddFlags(x, y, sign switch { 'o' => CellFlags.Pit, 'D' => CellFlags.Doorway, _ => CellFlags.None });
        }

        return grid;
    }

    /// <summary>A sign for every cell, in rows like those that the grid was made from.</summary>
    public static string[] Of(CellGrid grid, Func<int, int, char> signAt) =>
        [.. grid.Bounds.Cells().Select(cell => signAt(cell.X, cell.Y)).Chunk(grid.Width).Select(row => new string(row)).Reverse()];
}
