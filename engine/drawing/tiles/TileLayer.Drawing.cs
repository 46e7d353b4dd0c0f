namespace Veyldrift.Engine;

public sealed partial class TileLayer
{
    // Units by which the largest tile ever written, or moved by a cell's matrix, reaches from its anchor.
    private float m_Reach;

    internal override bool IsBackdrop => true;

    /// <summary>Only the cells in view are visited, so neither the size of the layer nor writing to it costs anything here.</summary>
    internal override void Draw(DrawList list)
    {
        var world = Transform.WorldMatrix;
        var (cellSize, pitch) = (CellSize, CellSize + CellGap);
        if (m_Tiles.Count == 0 || CellMatrix.Determinant == 0f || !list.Brush.Begin(this))
            return;

        var seen = world.Inverse.Enclose(new Bounds(list.View.Center, list.View.Size));
        Vector2 anchor = Anchor * cellSize, reach = Vector2.One * m_Reach;
        Vector2 corner = (seen.Min - reach - anchor) / pitch, opposite = (seen.Max + reach - anchor) / pitch;
        var cells = m_Tiles.Written;
        var first = Vector2Int.Floor(Vector2.Max(Vector2.Min(corner, opposite), new Vector2(cells.XMin, cells.YMin)));
        var last = Vector2Int.Floor(Vector2.Min(Vector2.Max(corner, opposite), new Vector2(cells.XMax, cells.YMax)));

        // From the top down, so that a tall tile covers the row behind it.
        for (var cell = last; cell.Y >= first.Y; cell.Y--)
        {
            for (cell.X = first.X; cell.X <= last.X; cell.X++)
            {
                if (m_Tiles[cell] is { IsDestroyed: false } tile)
                    DrawCell(list.Brush, world, cell, cell * pitch + anchor, tile);
            }
        }
    }

    private void DrawCell(SpriteBrush brush, in Matrix2D world, Vector2Int cell, Vector2 pivot, Tile tile)
    {
        var sprite = tile.SpriteAt(cell, Clock.PreciseTime);
        if (!brush.SetPicture(sprite))
            return;

        if (tile.AllowsOverrides && m_Overrides.TryGetValue(cell, out var own))
            brush.Add(world * (own.Matrix with { Origin = own.Matrix.Origin + pivot }), sprite.Area, own.Color * Tint);
        else
            brush.Add(world, new Rect(pivot + sprite.Area.Min, sprite.Area.Size), tile.Color * Tint);
    }

    private void MakeRoomFor(Tile? tile, in Matrix2D matrix)
    {
        if (tile?.Sprite is not { } sprite)
            return;

        var bounds = matrix.Enclose(sprite.Bounds);
        var reach = Vector2.Abs(bounds.Center) + bounds.Extents;
        m_Reach = MathF.Max(m_Reach, MathF.Max(reach.X, reach.Y));
    }
}
