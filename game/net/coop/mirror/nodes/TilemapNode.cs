using System.Runtime.InteropServices;

namespace Veyldrift.Net.Mirror;

internal sealed class TilemapNode : DrawnNode
{
    // Thousands of tiles in one place would take minutes to draw.
    private const float ClosestCells = 1f / 16f;

    private const int FurthestCell = 1 << 20;
    private const int LeastBytesPerCell = 3;
    private const int BytesPerCell = 8;

    // The list that is being read; only one is at a time.
    private static readonly List<Vector2Int> s_Cells = [];
    private static readonly List<Tile?> s_Tiles = [];
    private static readonly List<(int Index, Color? Color, Matrix2D? Matrix)> s_Looks = [];

    private readonly TileLayer m_Layer;

    /// <summary>Around all cells that it was ever sent.</summary>
    private RectInt m_Area;

    // One picture too large for its cells would be painted over and over again, once for each of thousands of cells.
    private int m_CellsSent;
    private float m_MostOverlap = 1f;

    public TilemapNode(SceneObject sceneObject) : this(sceneObject, sceneObject.Add<TileLayer>()) { }

    private TilemapNode(SceneObject sceneObject, TileLayer layer) : base(sceneObject, layer) => m_Layer = layer;

    /// <param name="target">Without one, the cells are read and dropped.</param>
    public static void ReadCells(NetReader reader, TilemapNode? target, ReceivedAssets assets)
    {
        s_Cells.Clear();
        s_Tiles.Clear();
        s_Looks.Clear();
        for (int left = reader.Count(reader.Remaining / LeastBytesPerCell); left > 0; left--)
            ReadCell(reader, assets);
        if (s_Cells.Count > 0)
            target?.TakeCells();
    }

    protected override float Paint => ScreenArea * (m_MostOverlap < m_CellsSent ? m_MostOverlap : m_CellsSent);

    public override void ReadStart(NetReader reader)
    {
        var grid = Object.Add<TileGrid>();
        grid.CellSize = reader.Vec2();
        grid.CellGap = reader.Vec2();
        var pitch = grid.CellSize + grid.CellGap;
        if (MathF.Min(pitch.X, pitch.Y) < ClosestCells)
            throw new NetReadException();

        m_Layer.Anchor = reader.Vec2();
        m_Layer.Mode = (TileRenderMode)reader.Choice((int)TileRenderMode.Batched);
        ReadCells(reader, this, Assets);
    }

    public override void ReadColor(NetReader reader) => m_Layer.Tint = reader.Color32();

    private static void ReadCell(NetReader reader, ReceivedAssets assets)
    {
        int x = reader.VarInt(), y = reader.VarInt();
        if (Math.Max(Math.Abs((long)x), Math.Abs((long)y)) > FurthestCell)
            throw new NetReadException();

        uint reference = reader.VarUInt();
        s_Cells.Add(new Vector2Int(x, y));
        s_Tiles.Add(assets.TileOf(reference));
        if (reference == 0)
            return;

        var extras = (CellExtras)reader.Byte();
        Color? color = (extras & CellExtras.Color) != 0 ? reader.Color32() : null;
        Matrix2D? matrix = (extras & CellExtras.Matrix) != 0 ? ReadMatrix(reader) : null;
        if (extras != CellExtras.None)
            s_Looks.Add((s_Cells.Count - 1, color, matrix));
    }

    /// <summary>It travels row by row.</summary>
    private static Matrix2D ReadMatrix(NetReader reader)
    {
        float xToX = reader.Scale(), yToX = reader.Scale(), xToY = reader.Scale(), yToY = reader.Scale();
        return new Matrix2D(new Vector2(xToX, xToY), new Vector2(yToX, yToY), reader.Vec2());
    }

    private void TakeCells()
    {
        MakeRoom();
        m_Layer.SetTiles(CollectionsMarshal.AsSpan(s_Cells), CollectionsMarshal.AsSpan(s_Tiles));
        m_CellsSent += s_Cells.Count;
        foreach (var tile in s_Tiles)
            NoteOverlap(tile, Matrix2D.Identity);
        foreach (var (index, color, matrix) in s_Looks)
        {
            if (color is { } own)
                m_Layer.SetColor(s_Cells[index], own);
            if (matrix is not { } placed)
                continue;

            m_Layer.SetMatrix(s_Cells[index], placed);
            NoteOverlap(s_Tiles[index], placed);
        }

        FitIn();
    }

    private void NoteOverlap(Tile? tile, in Matrix2D matrix)
    {
        if (tile.OrNone()?.Sprite.OrNone() is not { } sprite)
            return;

        Vector2 size = sprite.Bounds.Size, cell = m_Layer.CellSize + m_Layer.CellGap;
        m_MostOverlap = MathF.Max(m_MostOverlap, MathF.Abs(size.X * size.Y * matrix.Determinant / (cell.X * cell.Y)));
    }

    /// <summary>A layer has memory for whole squares of cells, so a few that lie far apart would take a great deal of it.</summary>
    private void MakeRoom()
    {
        var area = m_Area;
        foreach (var (x, y) in s_Cells)
        {
            if (!area.Contains(x, y))
                area = area.Width == 0 ? new RectInt(x, y, 1, 1) : area.Union(new RectInt(x, y, 1, 1));
        }

        Charge((long)BytesPerCell * area.Width * area.Height);
        m_Area = area;
    }
}
