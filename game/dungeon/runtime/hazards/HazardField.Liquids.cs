using Veyldrift.Data;

namespace Veyldrift.Dungeon;

// What fills the floor's pits and pools, and how fights and event rooms change it.
public sealed partial class HazardField
{
    private const float HoleTintShare = 0.55f;

    private static readonly HazardKind[] s_PoolKinds = [HazardKind.Lava, HazardKind.Ice, HazardKind.Poison];

    private readonly Dictionary<Vector2Int, Liquid> m_Liquids = [];
    private readonly HashSet<Vector2Int> m_Drops = [];
    private readonly HashSet<Vector2Int> m_Pools = [];

    private Liquid Hole => new(LiquidStyle.Pit) { Tint = SoftFloorTint(HoleTintShare) };

    private Liquid LiquidPit
    {
        get
        {
            var look = LiquidLook.Of(m_Theme.Biome);
            return look.Style == LiquidStyle.Pit ? Hole : new Liquid(Molten(look.Style)) { Tint = look.Tint, Glows = look.Shines };
        }
    }

    /// <summary>Whose deed it is if a hero dies there: of the boss that has flooded the cell, or the floor's own.</summary>
    internal SceneObject OwnerOf(Vector2Int cell) =>
        m_Pools.Contains(cell) && DRefs.Bosses?.Active.OrNone() is { } boss ? boss.SceneObject : SceneObject;

    /// <summary>Makes floor cells pits, or gives back those that it made.</summary>
    public void SetDrop(IReadOnlyList<Vector2Int>? cells, bool drop, bool liquid)
    {
        if (!m_IsBuilt || cells is not { Count: > 0 })
            return;

        HasHazards |= drop;
        var hole = liquid ? LiquidPit : Hole;
        foreach (var cell in cells)
        {
            if (drop && Grid.IsFloor(cell.X, cell.Y) && !Grid.Has(cell.X, cell.Y, CellFlags.Pit) && m_Drops.Add(cell))
            {
                Grid.AddFlags(cell.X, cell.Y, CellFlags.Pit);
                m_Liquids[cell] = hole;
            }
            else if (!drop && m_Drops.Remove(cell))
            {
                Grid.RemoveFlags(cell.X, cell.Y, CellFlags.Pit);
                Uncover(cell);
            }
        }

        ShowProps(cells);
        Redraw(cells);
    }

    /// <summary>Floods floor cells with lava, ice or poison, or drains those that it flooded.</summary>
    public void SetPool(IReadOnlyList<Vector2Int>? cells, HazardKind kind, bool on)
    {
        if (!m_IsBuilt || cells is not { Count: > 0 } || Array.IndexOf(s_PoolKinds, kind) < 0)
            return;

        HasHazards |= on;
        var flag = HazardPatch.FlagOf(kind);
        foreach (var cell in cells)
        {
            if (on && Grid.IsFloor(cell.X, cell.Y) && !Grid.Has(cell.X, cell.Y, CellFlags.AnyHazard) && m_Pools.Add(cell))
            {
                Grid.AddFlags(cell.X, cell.Y, flag);
                m_Liquids[cell] = PoolOf(kind);
                m_Motes.Add(kind, cell);
            }
            else if (!on && Grid.Has(cell.X, cell.Y, flag) && m_Pools.Remove(cell))
            {
                Grid.RemoveFlags(cell.X, cell.Y, flag);
                m_Motes.Remove(kind, cell);
                if (!m_Drops.Contains(cell))
                    Uncover(cell);
            }
        }

        Redraw(cells);
    }

    /// <summary>Candles and whatever else stands on these cells fall with the floor, and come back with it.</summary>
    private void ShowProps(IReadOnlyList<Vector2Int> cells)
    {
        foreach (var prop in Floor is { } floor ? floor.PropsRoot.Children : [])
        {
            var cell = CellGrid.WorldToCell(prop.Transform.Position);
            if (cells.Contains(cell))
                prop.Active = !m_Drops.Contains(cell);
        }
    }

    private Liquid PoolOf(HazardKind kind) => kind switch
    {
        HazardKind.Lava => new Liquid(Molten(LiquidStyle.Lava)) { Glows = true },
        HazardKind.Ice  => new Liquid(LiquidStyle.Ice),
        _               => new Liquid(LiquidStyle.Poison) { Glows = true },
    };

    private LiquidStyle Molten(LiquidStyle style) => style switch
    {
        LiquidStyle.Lava when IsMagma     => LiquidStyle.Magma,
        LiquidStyle.DeepLava when IsMagma => LiquidStyle.DeepMagma,
        _                                 => style,
    };

    /// <summary>The ground comes back, with the pool that a hole may have swallowed.</summary>
    private void Uncover(Vector2Int cell)
    {
        m_Liquids.Remove(cell);
        m_Painter.Hazards.SetTile(cell, null);
        m_Painter.Glow.SetTile(cell, null);
        foreach (var kind in s_PoolKinds)
        {
            if (Grid.Has(cell.X, cell.Y, HazardPatch.FlagOf(kind)))
                m_Liquids[cell] = PoolOf(kind);
        }
    }

    private void Fill(List<Vector2Int> cells, Liquid liquid)
    {
        foreach (var cell in cells)
            m_Liquids[cell] = liquid;
        Redraw(cells);
    }

    /// <summary>Draws the cells and their neighbours, whose shores change with them.</summary>
    private void Redraw(IReadOnlyList<Vector2Int> cells)
    {
        foreach (var cell in cells)
        {
            foreach (var near in RectInt.Around(cell, 1))
                DrawIfLiquid(near);
        }
    }

    private void Draw(Vector2Int cell, Liquid liquid)
    {
        var (shown, other) = liquid.Glows ? (m_Painter.Glow, m_Painter.Hazards) : (m_Painter.Hazards, m_Painter.Glow);
        shown.SetTile(cell, TileOf(cell, liquid));
        other.SetTile(cell, null);
    }

    private void DrawIfLiquid(Vector2Int cell)
    {
        if (m_Liquids.TryGetValue(cell, out var liquid))
            Draw(cell, liquid);
    }

    private Tile? TileOf(Vector2Int cell, Liquid liquid)
    {
        if (liquid.Style == LiquidStyle.Lava && !m_Theme.LavaIsFallback)
            return RuntimeAnimatedTile.Get(m_Theme.LavaFrames, liquid.Tint, m_Theme.LavaFps, synced: false);

        int mask = ProceduralArt.LiquidMask(cell, near => m_Liquids.TryGetValue(near, out var other) && other.Style == liquid.Style);
        var frames = ProceduralArt.LiquidAnim(liquid.Style, mask, ProceduralArt.VariantOf(cell.X, cell.Y));
        return RuntimeAnimatedTile.Get(frames, liquid.Tint, ProceduralArt.Fps(liquid.Style), synced: true);
    }

    /// <param name="Style">Cells of one style are one body, without a shore between them.</param>
    private readonly record struct Liquid(LiquidStyle Style)
    {
        public Color Tint { get; init; } = Color.White;

        /// <summary>It shines by itself, so that light and darkness do not change it.</summary>
        public bool Glows { get; init; }
    }
}
