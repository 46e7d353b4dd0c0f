using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>A fight against one boss, who comes a moment after the doors have shut.</summary>
internal abstract class BossFight : CombatContent
{
    private bool m_HasSpawned;

    protected BossEncounter Boss { get; private set; } = new(bossId: null);

    /// <summary>How far behind the middle of the room it appears, as a share of the room's height.</summary>
    protected virtual float SpawnDepth => 0f;

    protected virtual Vector2 SpawnSpot => Center + SpawnDepth * Plan.Rect.Height * Vector2.Up;

    public override void OnBossDefeated(BossDefeatedEvent defeat) => Boss.OnDefeated(defeat);

    protected void Begin(BossEncounter boss, float delay)
    {
        Boss = boss;
        if (boss.Def is null)
            BeginWaves();
        else
            BeginClosedSpecial(delay);
    }

    protected abstract void OnBossSpawned();

    /// <summary>None can come.</summary>
    protected virtual void OnBossMissing() => FallbackToWaves();

    protected override void TickSpecial(float deltaTime)
    {
        if (!m_HasSpawned)
        {
            m_HasSpawned = m_Delay.Tick(deltaTime);
            if (m_HasSpawned)
                SpawnBoss();
            return;
        }

        Boss.Tick(deltaTime);
        int alive = AliveCounting();
        if (Boss.Down && alive == 0)
            Finish();
        else
            Watchdog(deltaTime, alive);
    }

    private void SpawnBoss()
    {
        if (Boss.Spawn(SpawnSpot, Plan.Rect))
            OnBossSpawned();
        else
            OnBossMissing();
    }
}
