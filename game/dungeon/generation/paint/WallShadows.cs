/*
 * Scans a floor's grid for floor cells that touch a wall to the north, west or east, and turns
 * each such edge into a fading band of one shared mesh under the floor's root. The mesh is a
 * snapshot: Build reads the grid once, so a later change shows only after Rebuild, which destroys
 * the old holders and builds anew. Both return null when there is no floor or nothing casts a
 * shadow.
 */
using System.Runtime.InteropServices;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The soft bands that walls cast on the floor beside them, as one mesh for the whole floor.</summary>
public sealed class WallShadows : Component
{
    private const float FaceDepth = 1.2f;
    private const float FaceAlpha = 0.36f;
    private const float SideDepth = 0.55f;
    private const float SideAlpha = 0.26f;
    private const int Order = -30;

    /// <summary>None for a floor without any shadow.</summary>
    public static WallShadows? Build(FloorInstance? floor)
    {
        if (floor is null || !floor.Root.Exists())
            return null;

        var bands = BandsOf(floor.Grid);
        if (bands.IsEmpty)
            return null;

        var holder = new SceneObject(nameof(WallShadows), floor.Root);
        var renderer = holder.Add<MeshRenderer>();
        renderer.Mesh = bands.ToMesh();
        (renderer.SortingLayer, renderer.SortingOrder, renderer.Material) = (DrawLayers.FloorDecal, Order, PropFactory.Unlit);
        // The component marks the holder, which is how Rebuild finds it again.
        return holder.Add<WallShadows>();
    }

    /// <summary>After the grid has changed.</summary>
    public static WallShadows? Rebuild(FloorInstance? floor)
    {
        if (floor is null || !floor.Root.Exists())
            return null;

        List<WallShadows> outdated = [];
        floor.Root.GetAllInChildren(outdated, includeInactive: true);
        outdated.ForEach(shadows => shadows.SceneObject.Destroy());
        return Build(floor);
    }

    private static Bands BandsOf(CellGrid grid)
    {
        var bands = new Bands();
        foreach (var (x, y) in grid.Bounds)
        {
            if (!grid.IsFloor(x, y) || grid.Has(x, y, CellFlags.Pit))
                continue;
            // Cells outside the grid count as solid, so floor at its border gets bands too.
            if (grid.IsSolid(x, y + 1))
                bands.Add(new(x, y + 1), new(x + 1, y + 1), Vector2.Down * FaceDepth, FaceAlpha);
            // A doorway keeps the band from the north but gets none from its side walls.
            if (grid.Has(x, y, CellFlags.Doorway))
                continue;
            if (grid.IsSolid(x - 1, y))
                bands.Add(new(x, y + 1), new(x, y), Vector2.Right * SideDepth, SideAlpha);
            if (grid.IsSolid(x + 1, y))
                bands.Add(new(x + 1, y + 1), new(x + 1, y), Vector2.Left * SideDepth, SideAlpha);
        }

        return bands;
    }

    private sealed class Bands
    {
        // A band fades quickly at first, then slowly: the share of its depth, and of its darkness there.
        private static readonly (float Depth, float Alpha)[] s_Lines = [(0f, 1f), (0.35f, 0.45f), (1f, 0f)];
        /// <summary>
        /// Four triangles over six corners: each line of s_Lines adds a start and an end, so 0 and
        /// 1 lie at the wall and 4 and 5 at the far end.
        /// </summary>
        private static readonly int[] s_Corners = [0, 1, 2, 1, 3, 2, 2, 3, 4, 3, 5, 4];

        private readonly List<Vector2> m_Positions = new(2048);
        private readonly List<Color32> m_Colors = new(2048);
        private readonly List<int> m_Triangles = new(3072);

        public bool IsEmpty => m_Positions.Count == 0;

        public void Add(Vector2 edgeStart, Vector2 edgeEnd, Vector2 reach, float alpha)
        {
            // The indices must come before the positions, whose count is still the band's first
            // corner: the second band starts at 6 and uses 6 to 11.
            foreach (int corner in s_Corners)
                m_Triangles.Add(m_Positions.Count + corner);

            foreach (var line in s_Lines)
            {
                // A face band goes from alpha 0.36 at the wall to 0.162 at depth 0.42 and 0 at
                // 1.2.
                Color32 shade = Color.Black.WithAlpha(alpha * line.Alpha);
                m_Positions.AddRange(edgeStart + reach * line.Depth, edgeEnd + reach * line.Depth);
                m_Colors.AddRange(shade, shade);
            }
        }

        public Mesh ToMesh()
        {
            // The spans look straight into the lists, so nothing may be added while they are in
            // use.
            var mesh = new Mesh
            {
                Name = nameof(WallShadows),
                Positions = CollectionsMarshal.AsSpan(m_Positions),
                Triangles = CollectionsMarshal.AsSpan(m_Triangles),
            };
            mesh.SetColors(CollectionsMarshal.AsSpan(m_Colors));
            return mesh;
        }
    }
}
