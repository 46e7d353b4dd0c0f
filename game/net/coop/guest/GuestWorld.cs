using System.Runtime.InteropServices;
using Veyldrift.Combat;
using Veyldrift.Dungeon;

namespace Veyldrift.Net;

/// <summary>What an online guest's own hero runs into: the host's walls and props, without their pictures.</summary>
public sealed class GuestWorld : Component
{
    private const float ThinnestProp = 0.01f;

    // Each gate that opens or shuts brings all walls anew.
    private readonly List<Vector2Int> m_Cells = [];
    private readonly List<Tile?> m_Tiles = [];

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

        m_Cells.Clear();
        m_Tiles.Clear();
        foreach (var cell in bounds)
        {
            if (!Bit(solid, cell.X - bounds.X + bounds.Width * (cell.Y - bounds.Y)))
                continue;

            m_Cells.Add(cell);
            m_Tiles.Add(TileCache.Collision);
        }

        // Switched off it draws nothing, but still stops heroes, shots and light.
        var walls = m_Walls!.Add<TileLayer>();
        walls.Enabled = false;
        walls.SetTiles(CollectionsMarshal.AsSpan(m_Cells), CollectionsMarshal.AsSpan(m_Tiles));
        m_Walls.Add<TileCollider>();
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
