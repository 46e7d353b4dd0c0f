/*
 * Shows small effects over lava, poison and ice cells near either hero. Add and Remove keep one
 * cell list per kind, and Tick draws from these lists whenever its interval runs out. The same
 * turn counter picks the kind to begin with and feeds the hashes that choose cell and offset, so
 * no random generator is kept.
 */
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>What rises from the pools near a hero: sparks from lava, bubbles from poison, glints on ice.</summary>
internal sealed class PoolMotes(bool isMagma)
{
    private const float Every = 0.14f;
    private const float SeenWithin = 11f;
    private const int Tries = 4;
    private const float Scatter = 0.6f;

    private static readonly Color s_Lava   = new(1f,    0.8f,  0.45f);
    private static readonly Color s_Magma  = new(1f,    0.5f,  0.95f);
    private static readonly Color s_Poison = new(0.6f,  1f,    0.4f, 0.75f);
    private static readonly Color s_Ice    = new(0.85f, 0.95f, 1f,   0.85f);

    private readonly Pool[] m_Pools =
    [
        new(HazardKind.Lava,   "fx.qo.particle_fire", Rise: 0.25f, Scale: 0.7f,  isMagma ? s_Magma : s_Lava),
        new(HazardKind.Poison, "fx.poison",           Rise: 0f,    Scale: 0.45f, s_Poison),
        new(HazardKind.Ice,    "fx.sparkle",          Rise: 0f,    Scale: 0.35f, s_Ice),
    ];

    private Interval m_Due = new(Every);
    private int m_Turn;

    public void Add(HazardKind kind, Vector2Int cell) => CellsOf(kind).Add(cell);

    public void Add(HazardKind kind, List<Vector2Int> cells) => CellsOf(kind).AddRange(cells);

    public void Remove(HazardKind kind, Vector2Int cell) => CellsOf(kind).Remove(cell);

    /// <summary>Lets one mote rise at a time, from each kind of pool in turn.</summary>
    public void Tick(HazardField field, float deltaTime)
    {
        if (!m_Due.Tick(deltaTime))
            return;

        m_Turn++;
        // The turn shifts which pool is asked first, and the others follow if it has nothing near
        // a hero. On turn 1 the order is poison, ice, lava.
        for (int i = 0; i < m_Pools.Length; i++)
        {
            if (TrySpawn(m_Pools[(m_Turn + i) % m_Pools.Length], field))
                return;
        }
    }

    /// <summary>
    /// Only lava, poison and ice have a pool here; with another kind the search finds null and the
    /// call throws.
    /// </summary>
    private List<Vector2Int> CellsOf(HazardKind kind) => Array.Find(m_Pools, pool => pool.Kind == kind)!.Cells;

    private bool TrySpawn(Pool pool, HazardField field)
    {
        int count = pool.Cells.Count;
        for (int attempt = 0; attempt < Tries && count > 0; attempt++)
        {
            // Up to 4 attempts with a factor of 7 keep the seeds of two turns apart: turn 1 uses 7
            // to 10, turn 2 uses 14 to 17. The remainder keeps the index inside the list even if
            // the hash came to 1.
            var cell = pool.Cells[(int)(ProceduralArt.Hash(7 * m_Turn + attempt, count) * count) % count];
            var jitter = new Vector2(ProceduralArt.Hash(cell.X, m_Turn), ProceduralArt.Hash(m_Turn, cell.Y)) - Vector2.Half;
            var point = CellGrid.CellCenter(cell) + jitter * Scatter;
            if (!field.IsHeroNear(point, SeenWithin))
                continue;

            Cue.Fx(pool.Effect, point + new Vector2(0f, pool.Rise), scale: pool.Scale, tint: pool.Tint);
            return true;
        }

        return false;
    }

    private sealed record Pool(HazardKind Kind, string Effect, float Rise, float Scale, Color Tint)
    {
        public List<Vector2Int> Cells { get; } = [];
    }
}
