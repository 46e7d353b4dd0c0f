using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>A grid of tiles at one place in the order. Switched off it draws nothing, but its solid cells still count.</summary>
[TemplateSettings]
public sealed partial class TileLayer : Renderer
{
    // A stack between calls, because a listener may write tiles in turn.
    private static readonly List<Vector2Int> s_Changed = [];

    private readonly TileChunks m_Tiles = new();
    private readonly Dictionary<Vector2Int, (Color Color, Matrix2D Matrix)> m_Overrides = [];

    /// <summary>Raised once for every call that changes a tile, a colour or a matrix on any layer.</summary>
    public static event TileChange? Changed;

    /// <summary>A factor on the colours of all cells.</summary>
    public Color Tint { get => Read(field); set => field = CanWrite ? value : field; } = Color.White;

    /// <summary>Where in its cell a tile's pivot sits.</summary>
    public Vector2 Anchor { get => Read(field); set => field = CanWrite ? value : field; } = Vector2.Half;

    public TileRenderMode Mode { get => Read(field); set => field = CanWrite ? value : field; }

    public Vector2 CellSize => Grid?.CellSize ?? Vector2.One;

    public Vector2 CellGap => Grid?.CellGap ?? Vector2.Zero;

    public int TileCount => Read(m_Tiles).Count;

    /// <summary>The smallest rectangle around all tiles.</summary>
    public RectInt OccupiedCells => Read(m_Tiles).Occupied;

    public override Bounds Bounds => CellMatrix.Enclose(new Bounds(OccupiedCells.Center, ((Rect)OccupiedCells).Size));

    /// <summary>Leads from cells to the world.</summary>
    public Matrix2D CellMatrix => Transform.WorldMatrix * Matrix2D.From(Vector2.Zero, 0f, CellSize + CellGap);

    /// <summary>All layers on active objects, those switched off included.</summary>
    internal static List<TileLayer> InScene { get; } = [];

    private TileGrid? Grid => SceneObject.GetInParents<TileGrid>();

    public Vector2Int CellAt(Vector2 worldPoint) => Vector2Int.Floor(CellMatrix.Inverse.Point(worldPoint));

    public Tile? GetTile(Vector2Int cell) => Read(m_Tiles)[cell];

    public bool IsSolid(Vector2Int cell) => GetTile(cell) is { IsSolid: true };

    /// <summary>The cell's own colour, else its tile's.</summary>
    public Color GetColor(Vector2Int cell) => m_Overrides.TryGetValue(cell, out var own) ? own.Color : GetTile(cell)?.Color ?? Color.White;

    /// <summary>How the cell's tile is turned, scaled and moved about the anchor.</summary>
    public Matrix2D GetMatrix(Vector2Int cell) => m_Overrides.TryGetValue(cell, out var own) ? own.Matrix : Matrix2D.Identity;

    /// <summary>None clears the cell. Another tile also ends the cell's own colour and matrix.</summary>
    public void SetTile(Vector2Int cell, Tile? tile) => SetTiles([cell], [tile]);

    public void SetTiles(ReadOnlySpan<Vector2Int> cells, ReadOnlySpan<Tile?> tiles)
    {
        ArgumentOutOfRangeException.ThrowIfNotEqual(tiles.Length, cells.Length, nameof(tiles));
        if (!CanWrite)
            return;

        int first = s_Changed.Count;
        for (int i = 0; i < cells.Length; i++)
        {
            if (!m_Tiles.Write(cells[i], tiles[i]))
                continue;

            m_Overrides.Remove(cells[i]);
            MakeRoomFor(tiles[i], Matrix2D.Identity);
            s_Changed.Add(cells[i]);
        }

        AnnounceFrom(first);
    }

    /// <summary>Does nothing unless the cell's tile allows overrides.</summary>
    public void SetColor(Vector2Int cell, Color color) => Override(cell, color, GetMatrix(cell));

    /// <summary>Does nothing unless the cell's tile allows overrides.</summary>
    public void SetMatrix(Vector2Int cell, Matrix2D matrix) => Override(cell, GetColor(cell), matrix);

    public void Clear()
    {
        if (!CanWrite)
            return;

        int first = s_Changed.Count;
        m_Tiles.AppendOccupied(s_Changed);
        for (int i = first; i < s_Changed.Count; i++)
            m_Tiles.Write(s_Changed[i], null);
        m_Overrides.Clear();
        AnnounceFrom(first);
    }

    internal static void ResetStatics() => Changed = null;

    internal override void OnInSceneChanged(bool inScene)
    {
        base.OnInSceneChanged(inScene);
        if (inScene)
            InScene.Add(this);
        else
            InScene.Remove(this);
    }

    internal override void OnCopied(Component template)
    {
        base.OnCopied(template);
        var original = (TileLayer)template;
        List<Vector2Int> cells = [];
        original.m_Tiles.AppendOccupied(cells);
        SetTiles([.. cells], [.. cells.Select(original.GetTile)]);
        foreach (var (cell, own) in original.m_Overrides)
            Override(cell, own.Color, own.Matrix);
    }

    private void Override(Vector2Int cell, Color color, Matrix2D matrix)
    {
        if (!CanWrite || m_Tiles[cell] is not { AllowsOverrides: true })
            return;

        m_Overrides[cell] = (color, matrix);
        MakeRoomFor(m_Tiles[cell], matrix);
        s_Changed.Add(cell);
        AnnounceFrom(s_Changed.Count - 1);
    }

    private void AnnounceFrom(int first)
    {
        var cells = CollectionsMarshal.AsSpan(s_Changed)[first..];
        if (cells.IsEmpty)
            return;

        foreach (var listener in Delegate.EnumerateInvocationList(Changed))
        {
            try
            {
                listener(this, cells);
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }

        s_Changed.RemoveRange(first, cells.Length);
    }
}
