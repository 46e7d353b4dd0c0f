/*
 * Turns a patch of floor cells into poison and back again. The constructor picks and sorts the
 * cells and shows the warning; Tick then passes through warning, rise, life and drain, handling
 * one phase per call. The counters m_Risen and m_Drained say how far along the sorted cells the
 * pool has come, and IsRising and IsGone are read from them. PoolsEvent ticks each pool, stays
 * busy while one is rising, drops those that are gone, and calls Clear when it is stopped early.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>A pool that wells up from its middle after a warning, lingers, and drains from its edge.</summary>
internal sealed class VenomPool
{
    public static readonly Color Venom = new(0.55f, 1f, 0.35f);

    private const float WarnSeconds = 1.4f;
    private const float RiseSeconds = 0.45f;
    private const float DrainSeconds = 0.8f;

    private static readonly Color s_Fumes = new(0.55f, 0.75f, 0.5f, 0.75f);

    private readonly ArenaHazards m_Arena;

    /// <summary>The pool's cells, from its middle outwards.</summary>
    private readonly List<Vector2Int> m_Cells;

    /// <summary>
    /// Scratch list for the cells that change in one tick; Rise and Drain both empty it before
    /// filling it.
    /// </summary>
    private readonly List<Vector2Int> m_Batch = new(16);
    private Interval m_Bubbles = new(period: 0.16f);
    private Countdown m_Warning = new(WarnSeconds);
    private Countdown m_Rise = new(RiseSeconds);
    private Countdown m_Life;
    private Countdown m_Drain = new(DrainSeconds);
    /// <summary>
    /// Counts from the front of m_Cells, the middle of the pool, while m_Drained counts from the
    /// back, its edge.
    /// </summary>
    private int m_Risen;
    private int m_Drained;

    /// <summary>Where there is no free floor, the pool is gone at once.</summary>
    public VenomPool(ArenaHazards arena, Vector2 at)
    {
        // The arena and the position must be set before CellsWithin is called, since it reads
        // both.
        m_Arena = arena;
        At = at;
        m_Life = new Countdown(7.5f + 1.5f * arena.Intensity);
        float radius = 2.1f + 0.4f * arena.Intensity;
        m_Cells = CellsWithin(radius);
        if (!IsGone)
            Announce(radius);
    }

    public Vector2 At { get; }

    /// <summary>It is still announced, or wells up.</summary>
    public bool IsRising => m_Risen < m_Cells.Count;

    /// <summary>
    /// Also true for a pool without cells, as 0 equals 0; PoolsEvent then does not keep it, so Tick
    /// can count on at least one cell to pick from.
    /// </summary>
    public bool IsGone => m_Drained == m_Cells.Count;

    public void Tick(float deltaTime)
    {
        if (m_Warning.IsRunning)
        {
            m_Warning.Tick(deltaTime);
            if (m_Bubbles.Tick(deltaTime))
                Cue.Fx("fx.poison", CellGrid.CellCenter(m_Arena.Rng.Pick(m_Cells)), scale: 0.5f, tint: Venom);
        }
        else if (IsRising)
        {
            Rise(deltaTime);
        }
        else if (m_Life.IsRunning)
        {
            if (m_Life.Tick(deltaTime))
                Cue.Sfx("sfx.fire", At, volume: 0.25f);
        }
        else
        {
            Drain(deltaTime);
        }
    }

    /// <summary>Dries the floor at once.</summary>
    public void Clear()
    {
        // Before the first cell has risen there is no poison to take away.
        if (m_Risen == 0)
            return;

        m_Arena.Hazards.SetPool(m_Cells, HazardKind.Poison, on: false);
        Cue.Fx("fx.smoke", At, tint: s_Fumes);
    }

    private void Announce(float radius)
    {
        m_Arena.WarnAround(At, radius, WarnSeconds, Danger.Of(Venom));
        Cue.Fx("fx.poison", At, scale: 0.8f, tint: Venom);
        var from = m_Arena.BossPosition;
        float distance = Vector2.Distance(from, At);
        // Skips the line when the boss stands next to the pool, and keeps the division below away
        // from zero.
        if (distance > 1f)
            m_Arena.WarnAlong(from, (At - from) / distance, distance, width: 0.35f, seconds: 0.5f, Danger.Of(Venom));
    }

    private List<Vector2Int> CellsWithin(float radius)
    {
        float seed = m_Arena.Rng.Range(0f, 10f);
        // The searched box reaches past the radius, 4 cells for a radius of 2.1, to leave room for
        // bulges in the edge. Sorting by distance is what lets Rise go outwards and Drain inwards.
        return
        [
            .. RectInt.Around(CellGrid.WorldToCell(At), Maths.CeilToInt(radius) + 1).Cells()
                .Where(cell => m_Arena.IsFree(cell) && IsInside(CellGrid.CellCenter(cell) - At))
                .OrderBy(cell => (CellGrid.CellCenter(cell) - At).LengthSquared),
        ];

        // The edge is uneven, so that the pool is a blob rather than a circle.
        bool IsInside(Vector2 offset)
        {
            // Noise is sampled on a circle around the seed, so the edge depends only on direction
            // and meets itself without a jump. A noise value of 0.5 puts it at 0.97 of the radius.
            var around = 1.6f * offset.Normalized;
            return offset.Length <= radius * (0.72f + 0.5f * Noise.At(seed + around.X, seed + around.Y));
        }
    }

    private void Rise(float deltaTime)
    {
        if (m_Risen == 0)
        {
            Cue.Sfx("sfx.poison", At, volume: 0.6f);
            Cue.Fx("fx.poison", At, scale: 1.4f, tint: Venom);
        }

        m_Rise.Tick(deltaTime);
        // With 20 cells and a progress of 0.3, six should be wet by now. At least one rises on the
        // first call, or m_Risen would stay 0 and the opening sound and effect would play again.
        int goal = Math.Max(1, Maths.CeilToInt(m_Rise.Progress * m_Cells.Count));
        m_Batch.Clear();
        for (; m_Risen < goal; m_Risen++)
            m_Batch.Add(m_Cells[m_Risen]);
        m_Arena.Hazards.SetPool(m_Batch, HazardKind.Poison, on: true);
    }

    private void Drain(float deltaTime)
    {
        m_Drain.Tick(deltaTime);
        int goal = Maths.CeilToInt(m_Drain.Progress * m_Cells.Count);
        m_Batch.Clear();
        for (; m_Drained < goal; m_Drained++)
        {
            // Taken from the end, so the outermost cell dries first: with m_Drained at 0 this is
            // the last cell.
            var cell = m_Cells[^(m_Drained + 1)];
            m_Batch.Add(cell);
            if (m_Drained % 2 == 0)
                Cue.Fx("fx.smoke", CellGrid.CellCenter(cell), scale: 0.55f, tint: s_Fumes);
        }

        m_Arena.Hazards.SetPool(m_Batch, HazardKind.Poison, on: false);
    }
}
