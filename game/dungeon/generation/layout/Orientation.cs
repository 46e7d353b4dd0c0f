namespace Veyldrift.Dungeon;

/// <summary>
/// Lets corridors and walls be worked out once, as if they ran from west to east: x is along, y is across.
/// <see cref="Turn(RectInt)"/> leads into that view and out of it again.
/// </summary>
internal readonly record struct Orientation(bool Horizontal)
{
    public RectInt Turn(RectInt rect) => Horizontal ? rect : new RectInt(rect.Y, rect.X, rect.Height, rect.Width);

    public Vector2Int Turn(Vector2Int cell) => Horizontal ? cell : new Vector2Int(cell.Y, cell.X);

    public RectInt Rect(int along, int across, int length, int width) => Turn(new RectInt(along, across, length, width));
}
