using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>The boss calls up pools of venom around the heroes, which well up, linger and drain. What they do is up to the floor's hazards.</summary>
internal sealed class PoolsEvent : ArenaEvent
{
    private const float PauseSeconds = 0.28f;
    private const float Apart = 3.2f;

    private readonly List<VenomPool> m_Pools = new(6);
    private Interval m_Next = new(PauseSeconds);
    private int m_Left;

    public override void Start()
    {
        Busy = true;
        m_Left = 3 + (Arena.Intensity > 0.5f ? 1 : 0) + (Arena.Act > 3 ? 1 : 0);
        m_Next.DueIn(0f);
        var boss = Arena.BossPosition;
        Cue.Fx("fx.poison", boss + new Vector2(0f, 0.6f), scale: 2.2f, tint: VenomPool.Venom);
        Cue.LightFlash(boss, VenomPool.Venom, intensity: 1.6f, radius: 6f, seconds: 0.5f);
        Cue.Sfx("sfx.boss_roar", boss, volume: 0.45f);
        Cue.Sfx("sfx.poison", boss, volume: 0.8f);
        Arena.Shake(0.15f);
    }

    /// <summary>Once all pools have welled up, the next hazard may come.</summary>
    public override void Tick(float deltaTime)
    {
        if (m_Left > 0 && m_Next.Tick(deltaTime))
        {
            m_Left--;
            AddPool();
        }

        bool isAnyRising = false;
        for (int i = m_Pools.Count - 1; i >= 0; i--)
        {
            m_Pools[i].Tick(deltaTime);
            isAnyRising |= m_Pools[i].IsRising;
            if (m_Pools[i].IsGone)
                m_Pools.RemoveAt(i);
        }

        Busy &= m_Left > 0 || isAnyRising;
    }

    public override void Stop()
    {
        base.Stop();
        m_Left = 0;
        m_Pools.ForEach(static pool => pool.Clear());
        m_Pools.Clear();
    }

    /// <summary>The first pool comes under the hero, the others around the hero and apart from each other.</summary>
    private void AddPool()
    {
        var hero = Arena.HeroNear(Arena.BossPosition, out _);
        var pool = new VenomPool(Arena, m_Pools.Count == 0 ? hero + 0.8f * Arena.Rng.InsideUnitCircle() : PointApart(hero));
        if (!pool.IsGone)
            m_Pools.Add(pool);
    }

    /// <summary>A place near the hero and far enough from every pool, unless all tries fail.</summary>
    private Vector2 PointApart(Vector2 hero)
    {
        var point = hero;
        for (int tries = 0; tries < 8; tries++)
        {
            point = Arena.FreePointNear(hero, 5.5f);
            if (!m_Pools.Exists(pool => Vector2.Distance(pool.At, point) < Apart))
                break;
        }

        return point;
    }
}
