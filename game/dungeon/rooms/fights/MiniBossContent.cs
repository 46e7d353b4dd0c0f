using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>The biome's mini-boss in the place of an elite pack.</summary>
internal sealed class MiniBossContent : CombatContent
{
    private const float BossSeconds = 0.9f;

    private BossEncounter m_Boss = new(bossId: null);
    private bool m_IsSpawned;

    /// <summary>A rift's guardian has dropped its own.</summary>
    protected override bool PaysEliteChest => !(Floor.IsRift && m_Boss.HasCome);

    public override void Reserve() => ReserveRect(new RectInt(CenterCell.X - 1, CenterCell.Y, 3, 3));

    public override void OnBossDefeated(BossDefeatedEvent defeat) => m_Boss.OnDefeated(defeat);

    protected override void BeginEncounter()
    {
        m_Boss = new BossEncounter(Floor.Biome?.MiniBossId);
        if (m_Boss.Def is null)
            base.BeginEncounter();
        else
            BeginClosedSpecial(BossSeconds);
    }

    protected override void TickSpecial(float deltaTime)
    {
        if (!m_IsSpawned)
        {
            m_IsSpawned = m_Delay.Tick(deltaTime);
            if (m_IsSpawned)
                SpawnBoss();
            return;
        }

        m_Boss.Tick(deltaTime);
        int alive = AliveCounting();
        if (m_Boss.Down && alive == 0)
            Finish();
        else
            Watchdog(deltaTime, alive);
    }

    protected override void Reward()
    {
        base.Reward();
        if (RescueCage.ForMiniBoss(DRefs.RunState?.Act ?? 1) is { } npc)
            RescueCage.Spawn(Room.SceneObject, Floor.Theme, Center + 1.5f * Vector2.Up, npc);
    }

    private void SpawnBoss()
    {
        if (m_Boss.Spawn(Center + 0.15f * Plan.Rect.Height * Vector2.Up, Plan.Rect))
            Cue.Shake(0.3f);
        else
            FallbackToWaves();
    }
}
