using System.Runtime.InteropServices;
using Veyldrift.Combat;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>Turns a grid into what is seen and run into. The same grid, theme and seed always give the same picture.</summary>
public sealed partial class DungeonPainter
{
    public const int WallsOrder = -30000;
    public const int WallDecorOrder = -29990;
    public const int VoidCoverOrder = -30005;

    // Before all figures, shots and blasts, and behind what floats in the air.
    private const int RoofFrontOrder = -40;

    private const int BackgroundOrder = -100;
    private const int NoiseSalt = 0x2C1B3C6D;
    private const float NoiseSpan = 900f;

    private static readonly Vector2 s_BackgroundMargin = new(60f, 40f);

    private readonly CellGrid m_Grid;
    private readonly BiomeTheme m_Theme;
    private readonly int m_Seed;
    private readonly Vector2 m_NoiseOffset;
    private readonly Roof m_Roof;
    private readonly SpriteRenderer m_Background;
    private readonly Dictionary<Vector2Int, Tile> m_FaceOverrides = [];
    private readonly Dictionary<Vector2Int, Tile> m_FloorOverrides = [];

    /// <summary>Makes the empty layers; nothing is painted before <see cref="PaintAll"/>.</summary>
    public DungeonPainter(SceneObject? parent, CellGrid grid, BiomeTheme theme, int seed)
    {
        (m_Grid, m_Theme, m_Seed) = (grid, theme, seed);
        var rng = new Rng(seed ^ NoiseSalt);
        m_NoiseOffset = new Vector2(rng.Range(0f, NoiseSpan), rng.Range(0f, NoiseSpan));
        m_Roof = new Roof(grid, theme, seed);

        Root = new SceneObject("Tiles", parent);
        Grid = Root.Add<TileGrid>();
        Material? lit = PropFactory.Lit, unlit = PropFactory.Unlit.Exists() ? PropFactory.Unlit : lit;
        Floor        = CreateLayer("Floor",     DrawLayers.Floor,      0,              lit);
        Hazards      = CreateLayer("Hazards",   DrawLayers.FloorDecal, 2,              lit);
        Glow         = CreateLayer("Glow",      DrawLayers.FloorDecal, 3,              unlit);
        Decals       = CreateLayer("Decals",    DrawLayers.FloorDecal, 0,              lit);
        Shadows      = CreateLayer("Shadows",   DrawLayers.Shadows,    0,              lit);
        Walls        = CreateLayer("Walls",     DrawLayers.Entities,   WallsOrder,     lit);
        Overhead     = CreateLayer("Overhead",  DrawLayers.Overhead,   0,              lit);
        VoidCover    = CreateLayer("VoidCover", DrawLayers.Entities,   VoidCoverOrder, unlit);
        RoofFront    = CreateLayer("RoofFront", DrawLayers.FX,         RoofFrontOrder, unlit);
        Collision    = CreateColliderLayer("Collision", Layers.Walls, isTrigger: false);
        PitCollision = CreateColliderLayer("Pits",      Layers.Pit,   isTrigger: true);

        var behind = PropFactory.Unlit.Exists() ? m_Roof.VoidColor : theme.BackgroundColor;
        m_Background = PropFactory.Flat(
            parent, "Background", ProceduralSprites.White, grid.Bounds.Center, behind, DrawLayers.Background, BackgroundOrder, unlit);
        m_Background.Transform.LocalScale = new Vector2(grid.Width, grid.Height) + s_BackgroundMargin;
    }

    public SceneObject Root { get; }

    public TileGrid Grid { get; }

    public TileLayer Floor { get; }

    /// <summary>Left to the floor's hazards and rooms, like <see cref="Glow"/>, which takes no light.</summary>
    public TileLayer Hazards { get; }

    public TileLayer Glow { get; }

    public TileLayer Decals { get; }

    public TileLayer Shadows { get; }

    public TileLayer Walls { get; }

    /// <summary>The tops of the south walls, in front of the figures.</summary>
    public TileLayer Overhead { get; }

    /// <summary>The dark roof over all that is not floor, as far as figures reach over it.</summary>
    public TileLayer VoidCover { get; }

    /// <summary>The rest of the roof, in front of the figures. It covers what hangs over a south wall.</summary>
    public TileLayer RoofFront { get; }

    public TileLayer Collision { get; }

    public TileLayer PitCollision { get; }

    public void PaintAll() => Paint(m_Grid.Bounds);

    /// <summary>A storm's veil lies behind the figures, and all of the roof must lie behind the veil.</summary>
    public void SetVeiled(bool isVeiled) => (RoofFront.SortingLayer, RoofFront.SortingOrder) =
        isVeiled ? (DrawLayers.Entities, VoidCoverOrder) : (DrawLayers.FX, RoofFrontOrder);

    /// <summary>Follows a change of the grid. Decals and hazards stay where there still is floor.</summary>
    public void RepaintArea(RectInt area)
    {
        foreach (var layer in (ReadOnlySpan<TileLayer>)[Decals, Hazards, Glow])
            Write(layer, area, (x, y) => m_Grid.IsFloor(x, y) ? layer.GetTile(new(x, y)) : null);
        Paint(area);
    }

    /// <summary>Shows only on a plain face. None forgets the override, but its tile stays until the cell is repainted.</summary>
    public void SetFaceOverride(Vector2Int cell, Sprite? sprite, Color? tint = null)
    {
        var tile = Remember(m_FaceOverrides, cell, sprite, tint ?? m_Theme.WallTint);
        if (tile.Exists() && WallAutotiler.WallAt(m_Grid, cell.X, cell.Y) == WallPiece.Face)
            Walls.SetTile(cell, tile);
    }

    public bool HasFaceOverride(Vector2Int cell) => m_FaceOverrides.ContainsKey(cell);

    /// <summary>None forgets the override, but its tile stays until the cell is repainted.</summary>
    public void SetFloorOverride(Vector2Int cell, Sprite? sprite, Color? tint = null)
    {
        var tile = Remember(m_FloorOverrides, cell, sprite, tint ?? m_Theme.FloorTint);
        if (tile.Exists() && m_Grid.IsFloor(cell.X, cell.Y) && !m_Grid.Has(cell.X, cell.Y, CellFlags.Pit))
            Floor.SetTile(cell, tile);
    }

    /// <summary>None clears the cell.</summary>
    public void SetDecal(Vector2Int cell, Sprite? sprite, Color tint) => Decals.SetTile(cell, TileCache.Get(sprite, tint));

    public void RefreshColliders()
    {
        Collision.SceneObject.Get<TileCollider>()!.Refresh();
        PitCollision.SceneObject.Get<TileCollider>()!.Refresh();
    }

    public void Destroy()
    {
        if (m_Background.Exists())
            m_Background.SceneObject.Destroy();
        Root.Destroy();
    }

    private static Tile? Remember(Dictionary<Vector2Int, Tile> overrides, Vector2Int cell, Sprite? sprite, Color tint)
    {
        var tile = TileCache.Get(sprite, tint);
        if (tile.Exists())
            return overrides[cell] = tile;

        overrides.Remove(cell);
        return null;
    }

    /// <summary>All changes go out in one call, so that the layer announces them once.</summary>
    private static void Write(TileLayer layer, RectInt area, Func<int, int, Tile?> tileAt)
    {
        List<Vector2Int> cells = [];
        List<Tile?> tiles = [];
        foreach (var cell in area)
        {
            var tile = tileAt(cell.X, cell.Y);
            if (tile == layer.GetTile(cell))
                continue;

            cells.Add(cell);
            tiles.Add(tile);
        }

        layer.SetTiles(CollectionsMarshal.AsSpan(cells), CollectionsMarshal.AsSpan(tiles));
    }

    private TileLayer CreateLayer(string name, SortingLayer sortingLayer, int order, Material? material)
    {
        var layer = new SceneObject(name, Root).Add<TileLayer>();
        (layer.SortingLayer, layer.SortingOrder, layer.Material) = (sortingLayer, order, material);
        return layer;
    }

    private TileLayer CreateColliderLayer(string name, int physicsLayer, bool isTrigger)
    {
        var holder = new SceneObject(name, Root) { Layer = physicsLayer };
        var layer = holder.Add<TileLayer>();
        layer.Enabled = false;
        holder.Add<PhysicsBody>().IsStatic = true;
        holder.Add<TileCollider>().IsTrigger = isTrigger;
        return layer;
    }

    private void Paint(RectInt area)
    {
        Write(Floor, area, FloorTileAt);
        Write(Walls, area, WallTileAt);
        Write(Overhead, area, OverheadTileAt);
        Write(Shadows, area, ShadowTileAt);
        Write(Collision, area, (x, y) => NeedsCollider(x, y) ? TileCache.Collision : null);
        Write(PitCollision, area, (x, y) => m_Grid.IsFloor(x, y) && m_Grid.Has(x, y, CellFlags.Pit) ? TileCache.Collision : null);

        var roofed = area.Grown(Roof.Reach);
        var roof = m_Roof.TilesOver(roofed);

        // South of the town rises the smoke of more houses.
        if (!m_Theme.IsHub)
            Write(RoofFront, roofed, (x, y) => RoofFrontTileAt(x, y, roof(x, y)));
        Write(VoidCover, roofed, (x, y) => roof(x, y).Tile is var tile && tile != RoofFront.GetTile(new(x, y)) ? tile : null);
        RefreshColliders();
    }
}
