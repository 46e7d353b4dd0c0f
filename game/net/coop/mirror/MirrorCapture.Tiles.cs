/*
 * Sends tile layers and keeps them up to date. OnTilesChanged gathers the changed cells of spawned
 * layers, and WriteTileChanges sends them once the tick has gone through all nodes. A whole layer
 * goes through Spawn instead, which calls GatherCells and later WriteTiles. Both ways fill the
 * shared m_Cells and end in WriteCells, which divides colours by the node's Gain, so the two must
 * belong to the same layer at that point.
 */
using System.Runtime.InteropServices;

namespace Veyldrift.Net.Mirror;

// Describes tile layers whole at first, and then only the cells that change.
public sealed partial class MirrorCapture
{
    private static readonly Color32 s_White = Color.White;

    private readonly List<(Vector2Int Cell, uint Sprite)> m_Cells = new(4096);
    private readonly List<Node> m_ChangedLayers = [];
    private bool m_HearsTiles;

    private void HearTiles()
    {
        // Runs at every Update but subscribes once. The event is static and keeps this object
        // alive until Dispose unsubscribes.
        if (!m_HearsTiles)
            TileLayer.Changed += OnTilesChanged;
        m_HearsTiles = true;
    }

    private void OnTilesChanged(TileLayer layer, ReadOnlySpan<Vector2Int> cells)
    {
        // A layer not yet spawned needs no list of changes, as Spawn reads all its cells.
        if (!m_ByKey.TryGetValue(layer, out var node) || !node.IsSpawned)
            return;

        node.ChangedCells ??= [];
        // A layer with cells waiting is in the list already. A cell that changes five times within
        // a tick is sent once, as it is at the end.
        if (node.ChangedCells.Count == 0)
            m_ChangedLayers.Add(node);
        foreach (var cell in cells)
            node.ChangedCells.Add(cell);
    }

    private void WriteTileChanges()
    {
        foreach (var node in m_ChangedLayers)
        {
            if (node.Key is TileLayer { IsDestroyed: false } layer)
                WriteChanges(node, layer);
            node.ChangedCells!.Clear();
        }

        m_ChangedLayers.Clear();
    }

    private void WriteChanges(Node node, TileLayer layer)
    {
        m_Cells.Clear();
        // Unlike in GatherCells, a cell without a tile is kept, since the guest has to learn that
        // it is empty.
        foreach (var cell in node.ChangedCells!)
            m_Cells.Add((cell, SpriteRef(layer.GetTile(cell).OrNone()?.Sprite)));

        // Cells sent earlier were darkened by the old Gain. If that is 1.5 and a new cell needs 2,
        // the whole layer is spawned again, which refills m_Cells; a cell that needs 1.2 fits and
        // goes as a change.
        if (GainForCells(layer) > node.Gain)
        {
            Spawn(node);
            return;
        }

        // Opened only now that m_Cells holds the sprite numbers, so no definition can land in the
        // middle of this operation.
        var changes = Open(MirrorOperation.TileChanges);
        changes.VarUInt((uint)node.Id);
        WriteCells(changes, node, layer);
    }

    private void WriteTiles(NetWriter writer, Node node, TileLayer layer)
    {
        writer.Vec2(layer.CellSize);
        writer.Vec2(layer.CellGap);
        writer.Vec2(layer.Anchor);
        writer.Byte((byte)layer.Mode);
        WriteCells(writer, node, layer);
    }

    /// <summary>Gathers all cells, which are then written with the layer.</summary>
    private void GatherCells(Node node, TileLayer layer)
    {
        m_Cells.Clear();
        foreach (var (x, y) in layer.OccupiedCells)
        {
            var cell = new Vector2Int(x, y);
            var tile = layer.GetTile(cell);
            if (tile.Exists())
                m_Cells.Add((cell, SpriteRef(tile.Sprite)));
        }

        node.Gain = GainForCells(layer);
    }

    private float GainForCells(TileLayer layer)
    {
        // Starts at 1, so dark cells are never brightened.
        float gain = 1f;
        foreach (var (cell, sprite) in CollectionsMarshal.AsSpan(m_Cells))
            gain = sprite == 0 ? gain : MathF.Max(gain, GainFor(layer.GetColor(cell)));
        return gain;
    }

    private void WriteCells(NetWriter writer, Node node, TileLayer layer)
    {
        writer.VarUInt((uint)m_Cells.Count);
        foreach (var (cell, sprite) in CollectionsMarshal.AsSpan(m_Cells))
            WriteCell(writer, cell, sprite, layer.GetColor(cell).Scaled(1f / node.Gain), layer.GetMatrix(cell));
    }

    private static void WriteCell(NetWriter writer, Vector2Int cell, uint sprite, Color32 color, in Matrix2D matrix)
    {
        writer.VarInt(cell.X);
        writer.VarInt(cell.Y);
        writer.VarUInt(sprite);
        // Without a sprite there is nothing to tint or move, and the entry ends here.
        if (sprite == 0)
            return;

        // The colour is already divided by Gain, so with a Gain of 2 even a white cell counts as
        // tinted and carries its colour.
        bool isTinted = color != s_White, isMoved = matrix != Matrix2D.Identity;
        writer.Byte((byte)((isTinted ? CellExtras.Color : CellExtras.None) | (isMoved ? CellExtras.Matrix : CellExtras.None)));
        if (isTinted)
            writer.Color32(color);
        if (!isMoved)
            return;

        // The two axes go row by row, both X parts before both Y parts, and the origin last.
        writer.Scale(matrix.AxisX.X);
        writer.Scale(matrix.AxisY.X);
        writer.Scale(matrix.AxisX.Y);
        writer.Scale(matrix.AxisY.Y);
        writer.Vec2(matrix.Origin);
    }
}
