using System.Runtime.InteropServices;
using Veyldrift.Combat;
using Veyldrift.Dungeon;

namespace Veyldrift.Net;

/// <summary>What an online guest's own hero runs into: the host's walls and props, without their pictures.</summary>
public sealed class GuestWorld : Component
{
    private const float ThinnestProp = 0.01f;

    private SceneObject? m_Walls;
    private SceneObject? m_Props;
    private SceneObject? m_SoftProps;

    public static GuestWorld Create(SceneObject? parent) => new SceneObject("[GuestWorld]", parent).Add<GuestWorld>();

    /// <param name="solid">One bit for each cell, row by row from the south-west corner, the lowest bit of a byte first.</param>
    public void SetWalls(RectInt bounds, byte[]? solid)
    {
        Replace(ref m_Walls, "Walls", Layers.Walls);
        if (solid is null || bounds.Width <= 0)
            return;

        CastShadows(m_Walls!, bounds, solid);

        // A box grows upwards while the row above it has a run of the same extent.
        var open = new Dictionary<(int Start, int End), int>();
        var next = new Dictionary<(int Start, int End), int>();
        for (int row = 0; row <= bounds.Height; row++)
        {
            if (row < bounds.Height)
                TakeRuns(row);
            foreach (var ((start, end), bottom) in open)
                AddBox(m_Walls!, new Rect(bounds.X + start, bounds.Y + bottom, end - start, row - bottom));
            (open, next) = (next, open);
            next.Clear();
        }

        void TakeRuns(int row)
        {
            for (int x = 0; x < bounds.Width; x++)
            {
                int start = x;
                while (x < bounds.Width && Bit(solid, x + bounds.Width * row))
                    x++;
                if (x > start)
                    next[(start, x)] = open.Remove((start, x), out int bottom) ? bottom : row;
            }
        }
    }

    /// <param name="stopsShots">A prop that lets shots pass stops only the hero. One without a flag stops both.</param>
    public void SetProps(Rect[]? boxes, bool[]? stopsShots)
    {
        Replace(ref m_Props, "Props", Layers.Walls);
        Replace(ref m_SoftProps, "PropsHeroOnly", Layers.Default);
        for (int i = 0; i < boxes?.Length; i++)
        {
            bool isSoft = i < stopsShots?.Length && !stopsShots[i];
            if (boxes[i].Width > ThinnestProp && boxes[i].Height > ThinnestProp)
                AddBox(isSoft ? m_SoftProps! : m_Props!, boxes[i]);
        }
    }

    private static bool Bit(byte[] bits, int index) => (uint)(index >> 3) < (uint)bits.Length && (bits[index >> 3] & 1 << (index & 7)) != 0;

    /// <summary>Lights see only walls of tiles, and of those only the cells on the edge matter.</summary>
    private static void CastShadows(SceneObject walls, RectInt bounds, byte[] solid)
    {
        List<Vector2Int> cells = [];
        foreach (var cell in bounds)
        {
            if (IsSolid(cell) && !(IsSolid(cell + new Vector2Int(1, 0)) && IsSolid(cell - new Vector2Int(1, 0)) &&
                IsSolid(cell + new Vector2Int(0, 1)) && IsSolid(cell - new Vector2Int(0, 1))))
                cells.Add(cell);
        }

        var tiles = new Tile[cells.Count];
        Array.Fill(tiles, TileCache.Collision);
        var layer = walls.Add<TileLayer>();
        layer.Enabled = false;
        layer.SetTiles(CollectionsMarshal.AsSpan(cells), tiles);

        bool IsSolid(Vector2Int cell) => bounds.Contains(cell) && Bit(solid, cell.X - bounds.X + bounds.Width * (cell.Y - bounds.Y));
    }

    private static void AddBox(SceneObject layer, Rect box)
    {
        var collider = layer.Add<BoxCollider>();
        collider.Offset = box.Center;
        collider.Size = box.Size;
    }

    private void Replace(ref SceneObject? layer, string name, int physicsLayer)
    {
        layer.OrNone()?.Destroy();
        layer = new SceneObject(name, SceneObject) { Layer = physicsLayer };
    }
}
