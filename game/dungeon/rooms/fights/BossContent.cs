/*
 * Runs the boss room of an act, from choosing the boss to the portal that leads on. BeginEncounter
 * picks the reaper or the biome's boss and hands the encounter to Begin; once the boss has
 * spawned, its hazards are laid. Reward only starts a countdown, which Tick runs down before
 * OpenPortal places the portal and, if the act has one, a captive's cage. The portal's question is
 * worked out anew whenever it is asked, from the loot and the captive still left behind.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>The end of an act: its boss waits here, and behind the boss the way on.</summary>
internal sealed partial class BossContent : BossFight
{
    private const float BossSeconds = 1.1f;
    private const float PortalSeconds = 1.6f;

    private static readonly Color s_PortalGlow = new(0.7f, 0.5f, 1f);
    private static readonly PortalQuestion s_LeaveChest = new("ui.dungeon.leave.title", "ui.dungeon.leave.chest", "ui.dungeon.leave.confirm");
    private static readonly PortalQuestion s_LeaveLoot = new("ui.dungeon.leave.loot_title", "ui.dungeon.leave.loot", "ui.dungeon.leave.confirm");
    /// <summary>
    /// Must stay below s_LeaveLoot: static fields are initialised in textual order, and this one
    /// copies it.
    /// </summary>
    private static readonly PortalQuestion s_LeaveOthersLoot = s_LeaveLoot with { BodyKey = "ui.dungeon.leave.loot_for" };
    private static readonly PortalQuestion s_LeaveBothsLoot = s_LeaveLoot with { BodyKey = "ui.dungeon.leave.loot_both" };
    private static readonly PortalQuestion s_LeaveCaptive = new(
        "ui.dungeon.leave.captive_title", "ui.dungeon.leave.captive", "ui.dungeon.leave.go_on");

    // The portal's picture rises high, and would hide what stands behind it, such as whoever opens the lord's chest.
    private static readonly Rect s_PortalBody = new(-1.2f, -0.9f, 2.4f, 5.4f);
    private static readonly Rect s_CageBody = new(-1f, -0.7f, 2f, 2.2f);

    private Countdown m_PortalDelay;

    protected override float SpawnDepth => 0.2f;

    protected override bool HasUseForHazards => !Boss.Down;

    /// <summary>
    /// Keeps 5 by 6 cells free, from two left of and two below the centre cell, which includes the
    /// spot where OpenPortal first looks for room.
    /// </summary>
    public override void Reserve() => ReserveRect(new RectInt(CenterCell.X - 2, CenterCell.Y - 2, 5, 6));

    public override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        if (m_PortalDelay.Tick(deltaTime))
            OpenPortal();
    }

    public override void OnBossDefeated(BossDefeatedEvent defeat)
    {
        base.OnBossDefeated(defeat);
        // The event also arrives for bosses of other rooms, so the id must match too; a defeat
        // that names no boss marks nothing.
        if (m_IsReaper && defeat.Boss?.Id == ReaperRule.BossId)
            NoteReaperBeaten();
    }

    protected override void BeginEncounter()
    {
        // Asked once and kept, because MeetReaper changes the very marks that ReaperComes reads; a
        // second call could answer differently.
        m_IsReaper = ReaperComes();
        var boss = new BossEncounter(m_IsReaper ? ReaperRule.BossId : Floor.Biome?.BossId);
        // Without a biome or a matching boss there is no Def, yet Begin is still called, with an
        // encounter that cannot spawn.
        if (boss.Def is null)
            DRefs.WarnOnce("noboss", $"Biome '{Floor.BiomeId}' has no boss def: the arena runs an elite pack instead.");
        else
            Cue.Shake(m_IsReaper ? 0.35f : 0.2f);
        if (m_IsReaper)
            MeetReaper();
        Begin(boss, m_IsReaper ? ReaperSeconds : BossSeconds);
    }

    protected override void OnBossSpawned() =>
        LayHazards("boss.arena", () => ArenaHazards.Create(Boss.Boss, Floor, Plan, Room.SceneObject, Rng));

    /// <summary>The boss has dropped its own loot.</summary>
    protected override void Reward() => m_PortalDelay.Start(PortalSeconds);

    private void OpenPortal()
    {
        var feet = FreeGround.Near(CenterCell + new Vector2(0.5f, 2f), s_PortalBody);
        var color = Color.Lerp(Floor.Theme.TorchColor, s_PortalGlow, 0.6f);
        var portal = Portal.Create(
            Room.SceneObject, feet, color, "ui.dungeon.prompt.act_portal", static () => DRefs.Run?.AdvanceFloor(), appear: true);
        Floor.ActPortal = portal;
        string? captive = RescueCage.ForBoss(Party.Run?.Act ?? 1);
        portal.Question = () => QuestionBefore(captive);
        // Placed from the feet the portal really got, not from the room's centre, so the cage
        // moves along with it.
        if (captive is not null)
            RescueCage.Spawn(Room.SceneObject, Floor.Theme, FreeGround.Near(feet + new Vector2(3.5f, -1.2f), s_CageBody), captive);
    }

    /// <summary>Nobody comes back for what is left here.</summary>
    private PortalQuestion? QuestionBefore(string? captive)
    {
        var loot = QuestionOfLoot();
        bool leavesCaptive = captive is not null && !RescueCage.IsRescued(captive);
        // A captive outranks loot: the loot's text is then only added as a further line, or left
        // out if nothing lies there.
        return leavesCaptive ? s_LeaveCaptive with { MoreKey = loot?.BodyKey, Whose = loot?.Whose } : loot;
    }

    private PortalQuestion? QuestionOfLoot()
    {
        if (DRefs.Loot is not { } loot)
            return null;
        if (loot.HasLordsChest)
            return s_LeaveChest;

        // Seen from whoever is acting: when the friend asks, the other is the player's own member.
        var other = Party.Friend.IsActing ? Party.Own : Party.Friend;
        bool isOwn = loot.HasLootFor(Party.Acting, Plan.Rect);
        // If both have loot here the text for both is used, if only the other has, the one naming
        // the other; loot of the asker alone gives s_LeaveLoot, and none gives null.
        if (loot.HasLootFor(other, Plan.Rect))
            return (isOwn ? s_LeaveBothsLoot : s_LeaveOthersLoot) with { Whose = other.Label };
        return isOwn ? s_LeaveLoot : null;
    }
}
