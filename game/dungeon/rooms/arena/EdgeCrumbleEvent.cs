using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>
/// The floor breaks away from the walls inwards, after its cracks have glowed for a while. Every new phase of a boss takes a ring, which
/// comes back at the end of the fight. In an ordinary room one ring falls and comes back again and again.
/// </summary>
internal sealed class EdgeCrumbleEvent : ArenaEvent
{
    private const float MostOfRoom = 0.35f;
    private const float SafeRadius = 6f;
    private const float CrackSeconds = 1.3f;
    private const float SweepSeconds = 3f;
    private const float HoldSeconds = 5f;
    private const float RestorePause = 0.8f;
    private const float RestoreSeconds = 1.2f;
    private const int CrackOrder = 26;
    private const float CrackSize = 0.94f;

    // How far a doorway's own floor reaches into the room, and to either side of its middle.
    private const float PadDepth = 3f;
    private const float PadWidth = 2.2f;

    private static readonly Color s_Danger = new(1f, 0.3f, 0.15f);
    private static readonly Color s_CrackDust = new(0.62f, 0.55f, 0.48f, 0.7f);
    private static readonly Color s_ReturnDust = new(0.75f, 0.7f, 0.62f, 0.75f);

    /// <summary>How many steps each free cell lies from the rim of the room, whose own cells count 1.</summary>
    private readonly Dictionary<Vector2Int, int> m_Depth = new(512);

    private readonly List<Crack> m_Cracks = new(96);

    /// <summary>The fallen cells, in the order in which they fell.</summary>
    private readonly List<Vector2Int> m_Fallen = new(128);

    private readonly List<Vector2Int> m_Batch = new(32);
    private Interval m_Rumble = new(period: 0.4f);
    private float m_Time;
    private float m_HoldUntil;
    private int m_Stage;
    private int m_Seed;
    private bool m_IsRestoring;
    private float m_RestoreTime;
    private int m_Restored;

    /// <summary>Every fallen cell is back.</summary>
    public bool IsWhole => m_Restored == m_Fallen.Count;

    public override void OnFightStarted()
    {
        m_Seed = Arena.Rng.Range(1, 1 << 20);
        var queue = new Queue<Vector2Int>(Arena.Cells.Where(IsAtRim));
        foreach (var cell in queue)
            m_Depth[cell] = 1;
        var inside = Arena.Cells.ToHashSet();
        while (queue.TryDequeue(out var cell))
        {
            foreach (var side in SideUtil.All)
            {
                var next = cell + side.Step();
                if (inside.Contains(next) && m_Depth.TryAdd(next, m_Depth[cell] + 1))
                    queue.Enqueue(next);
            }
        }
    }

    public override void OnPhase(int phase)
    {
        if (phase <= m_Stage || m_IsRestoring)
            return;

        m_Stage = phase;
        Crumble(phase);
    }

    /// <summary>Called in an ordinary room only: where a boss fights, its phases break the edge.</summary>
    public override void Start()
    {
        if (Busy || !IsWhole)
            return;

        Crumble(stage: 1);
        Busy = m_Cracks.Count > 0;
        m_HoldUntil = m_Time + CrackSeconds + SweepSeconds + HoldSeconds;
    }

    public override void Tick(float deltaTime)
    {
        m_Time += deltaTime;
        if (m_IsRestoring)
            TickRestore(deltaTime);
        else if (m_Cracks.Count > 0)
            TickCracks(deltaTime);
        else if (Busy && m_Time >= m_HoldUntil)
            Restore();
    }

    /// <summary>What has not fallen yet stays, and the rest comes back.</summary>
    public void Restore()
    {
        if (m_IsRestoring)
            return;

        m_IsRestoring = true;
        m_RestoreTime = -RestorePause;
        foreach (var crack in m_Cracks)
            crack.Mark.SceneObject.Destroy();
        m_Cracks.Clear();
    }

    /// <summary>The outer ring falls for certain, and patches of the next one.</summary>
    private static bool IsDoomed(int stage, int depth, float roll) => stage switch
    {
        1 => depth == 1 || (depth == 2 && roll > 0.6f),
        2 => depth <= 2 || (depth == 3 && roll > 0.6f),
        _ => depth <= 2 || (depth == 3 && roll > 0.4f),
    };

    /// <summary>Whether the cell lies beside a wall, a door or another room.</summary>
    private bool IsAtRim(Vector2Int cell)
    {
        foreach (var near in RectInt.Around(cell, 1).Cells())
        {
            if (!Arena.Floor.Grid.IsFloorOf(Arena.Plan.Index, near) || Arena.Floor.Grid.Has(near.X, near.Y, CellFlags.Doorway))
                return true;
        }

        return false;
    }

    /// <summary>Dooms cells all around the room, one after the other from a random side on.</summary>
    private void Crumble(int stage)
    {
        int most = Maths.FloorToInt(MostOfRoom * Arena.Cells.Count) - m_Fallen.Count - m_Cracks.Count;
        if (most < 1)
            return;

        float start = Arena.Rng.Range(0f, 360f);
        var doomed = new List<(float Turn, Vector2Int Cell)>();
        foreach (var (cell, depth) in m_Depth)
        {
            float roll = Patches(cell);
            if (!IsDoomed(stage, depth, roll) || IsSafe(cell))
                continue;

            float bearing = (CellGrid.CellCenter(cell) - Arena.Center).Angle - start;
            doomed.Add((Maths.Repeat(bearing, 360f) / 360f + 0.06f * (roll - 0.5f), cell));
        }

        if (doomed.Count == 0)
            return;

        doomed.Sort(static (a, b) => a.Turn.CompareTo(b.Turn));
        foreach (var (turn, cell) in doomed.Take(most))
            m_Cracks.Add(MakeCrack(cell, m_Time + CrackSeconds + SweepSeconds * Maths.Clamp01(turn) + Arena.Rng.Range(-0.1f, 0.1f)));
        Arena.Shake(0.32f);
        Cue.Sfx("sfx.wall_break", Arena.Center, volume: 0.8f);
        Cue.Sfx("sfx.boss_slam", Arena.Center, volume: 0.5f);
    }

    /// <summary>Never falls: the middle of the room, a way through a door, what is no plain floor, and what cracks already.</summary>
    private bool IsSafe(Vector2Int cell)
    {
        var at = CellGrid.CellCenter(cell);
        return Vector2.Distance(at, Arena.Center) < SafeRadius || !Arena.IsFree(cell) || Arena.Plan.Doorways.Exists(IsBefore)
            || m_Cracks.Exists(crack => crack.Cell == cell);

        bool IsBefore(DoorwayPlan door)
        {
            var away = Vector2.Abs(at - door.WorldCenter);
            return door.Side.IsVertical() ? away.Y <= PadDepth && away.X <= PadWidth : away.X <= PadDepth && away.Y <= PadWidth;
        }
    }

    /// <summary>A chance from 0 to 1 that changes smoothly, in patches of about three cells.</summary>
    private float Patches(Vector2Int cell)
    {
        float x = cell.X / 3f, y = cell.Y / 3f;
        int left = Maths.FloorToInt(x), bottom = Maths.FloorToInt(y);
        float across = Maths.SmoothStep(x - left);
        return Maths.Lerp(Row(bottom), Row(bottom + 1), Maths.SmoothStep(y - bottom));

        float Row(int row) => Maths.Lerp(CellHash.Roll(left, row, m_Seed), CellHash.Roll(left + 1, row, m_Seed), across);
    }

    private Crack MakeCrack(Vector2Int cell, float fallsAt)
    {
        var mark = PropFactory.Flat(
            Arena.Root, "Crack", FxTextures.White, CellGrid.CellCenter(cell), Color.Clear, DrawLayers.FloorDecal, CrackOrder,
            PropFactory.Unlit);
        mark.Transform.LocalScale = CrackSize / FxTextures.White.Bounds.Size.X * Vector2.One;
        return new Crack(cell, fallsAt, mark);
    }

    private void TickCracks(float deltaTime)
    {
        m_Batch.Clear();
        for (int i = m_Cracks.Count - 1; i >= 0; i--)
        {
            float left = m_Cracks[i].FallsAt - m_Time;
            if (left <= 0f)
                Drop(i);
            else if (left <= CrackSeconds)
                Glow(m_Cracks[i], 1f - left / CrackSeconds);
        }

        if (m_Batch.Count > 0)
            OpenFloor();
        if (m_Cracks.Count > 0 && m_Rumble.Tick(deltaTime))
            Arena.Shake(0.06f);
    }

    /// <summary>A crack glows brighter and pulses faster, the nearer its fall is.</summary>
    private void Glow(Crack crack, float progress)
    {
        float pulse = 0.8f + 0.2f * MathF.Sin((8f + 18f * progress) * m_Time);
        crack.Mark.Color = s_Danger.WithAlpha((0.12f + 0.3f * progress) * pulse);
        if (crack.HasDusted || (crack.Cell.X + crack.Cell.Y) % 3 != 0)
            return;

        crack.HasDusted = true;
        Cue.Fx("fx.dust", CellGrid.CellCenter(crack.Cell), scale: 0.6f, tint: s_CrackDust);
    }

    private void Drop(int index)
    {
        var crack = m_Cracks[index];
        m_Cracks.RemoveAt(index);
        m_Batch.Add(crack.Cell);
        m_Fallen.Add(crack.Cell);
        crack.Mark.SceneObject.Destroy();
    }

    private void OpenFloor()
    {
        Arena.Hazards.SetDrop(m_Batch, drop: true, liquid: true);
        for (int puffs = m_Batch.Count >= 3 ? 2 : 1; puffs > 0; puffs--)
        {
            var at = CellGrid.CellCenter(Arena.Rng.Pick(m_Batch)) + new Vector2(0f, 0.2f);
            Cue.Fx("fx.qo.particle_rock", at, scale: 0.9f, tint: Arena.StoneTint);
        }
    }

    /// <summary>What fell first comes back first.</summary>
    private void TickRestore(float deltaTime)
    {
        m_RestoreTime += deltaTime;
        if (m_RestoreTime < 0f)
            return;

        int goal = Maths.CeilToInt(Maths.Clamp01(m_RestoreTime / RestoreSeconds) * m_Fallen.Count);
        if (m_Restored == 0 && goal > 0)
            Cue.Sfx("sfx.shrine", Arena.Center, volume: 0.6f);
        m_Batch.Clear();
        for (; m_Restored < goal; m_Restored++)
        {
            m_Batch.Add(m_Fallen[m_Restored]);
            if (m_Restored % 2 == 0)
                Cue.Fx("fx.dust", CellGrid.CellCenter(m_Fallen[m_Restored]), scale: 0.7f, tint: s_ReturnDust);
        }

        if (m_Batch.Count > 0)
            Arena.Hazards.SetDrop(m_Batch, drop: false, liquid: true);
        if (IsWhole && !Arena.Ended)
            Rest();
    }

    /// <summary>Makes the event ready for another ring.</summary>
    private void Rest()
    {
        m_Fallen.Clear();
        m_Restored = 0;
        m_IsRestoring = false;
        Busy = false;
    }

    private sealed record Crack(Vector2Int Cell, float FallsAt, SpriteRenderer Mark)
    {
        public bool HasDusted { get; set; }
    }
}
