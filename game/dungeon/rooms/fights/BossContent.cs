using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>The end of an act: its boss waits here, and behind the boss the way on.</summary>
internal sealed partial class BossContent : CombatContent
{
    private const float BossSeconds = 1.1f;
    private const float PortalSeconds = 1.6f;

    private static readonly Color s_PortalGlow = new(0.7f, 0.5f, 1f);

    private BossEncounter m_Boss = new(bossId: null);
    private bool m_IsSpawned;
    private Countdown m_PortalDelay;

    protected override bool HasUseForTraps => !m_Boss.Down;

    public override void Reserve() => ReserveRect(new RectInt(CenterCell.X - 2, CenterCell.Y - 2, 5, 6));

    public override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        if (m_PortalDelay.Tick(deltaTime))
            OpenPortal();
    }

    public override void OnBossDefeated(BossDefeatedEvent defeat)
    {
        m_Boss.OnDefeated(defeat);
        if (m_IsReaper && defeat.Boss?.Id == Reaper)
            NoteReaperBeaten();
    }

    protected override void BeginEncounter()
    {
        m_IsReaper = ReaperComes();
        m_Boss = new BossEncounter(m_IsReaper ? Reaper : Floor.Biome?.BossId);
        if (m_Boss.Def is null)
        {
            DRefs.WarnOnce("noboss", $"Biome '{Floor.BiomeId}' has no boss def: the arena runs an elite pack instead.");
            base.BeginEncounter();
            return;
        }

        if (m_IsReaper)
            MeetReaper();
        BeginClosedSpecial(m_IsReaper ? ReaperSeconds : BossSeconds);
        Cue.Shake(m_IsReaper ? 0.35f : 0.2f);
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
        else if (m_Boss.Down)
            Watchdog(deltaTime, alive);
    }

    /// <summary>The boss has dropped its own loot.</summary>
    protected override void Reward() => m_PortalDelay.Start(PortalSeconds);

    private void SpawnBoss()
    {
        if (m_Boss.Spawn(Center + 0.2f * Plan.Rect.Height * Vector2.Up, Plan.Rect))
            LayTraps("boss.arena", () => BossArena.Create(m_Boss.Boss, Floor, Plan, Room.SceneObject, Rng));
        else
            FallbackToWaves();
    }

    private void OpenPortal()
    {
        var feet = CenterCell + new Vector2(0.5f, 2f);
        var color = Color.Lerp(Floor.Theme.TorchColor, s_PortalGlow, 0.6f);
        Portal.Create(
            Room.SceneObject, feet, color, "ui.dungeon.prompt.act_portal", static () => DRefs.Run?.AdvanceFloor(), appear: true);
        if (RescueCage.ForBoss(DRefs.RunState?.Act ?? 1) is { } npc)
            RescueCage.Spawn(Room.SceneObject, Floor.Theme, feet + new Vector2(3.5f, -1.2f), npc);
    }
}
