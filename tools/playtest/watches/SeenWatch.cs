/*
 * Adds to the given SeenContent, by kind, what turns up in play. Bosses, weapons, boons, skills
 * and rooms arrive by event, while enemies are taken from the living ones in LookClosely, so one
 * that spawns and dies between two looks goes unnoted.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Playtest;

/// <summary>Notes whom and what the player meets.</summary>
internal sealed class SeenWatch : Watch
{
    private readonly SeenContent m_Seen;

    public SeenWatch(Session session, SeenContent seen) : base(session)
    {
        m_Seen = seen;
        Heard.Listen<BossSpawnedEvent>(spawned => seen.Add("boss", spawned.Boss.Id));
        Heard.Listen<WeaponFiredEvent>(fired => seen.Add("weapon", fired.Weapon.Id));
        Heard.Listen<BoonChosenEvent>(chosen => seen.Add("boon", chosen.Blessing.Id));
        Heard.Listen<SkillUsedEvent>(used => seen.Add("skill", used.Skill.Id));
        Heard.Listen<RoomEnteredEvent>(Enter);
    }

    public override void LookClosely()
    {
        foreach (var enemy in GameServices.Get<IEnemyService>()?.Alive ?? [])
            m_Seen.Add("enemy", enemy.Def.Id);
    }

    private void Enter(RoomEnteredEvent entered)
    {
        m_Seen.Add("room", $"{entered.Type}");
        // The variant goes under the same kind as the type, and only if a floor is loaded and has
        // a room at that index.
        if (GameServices.Get<IDungeonService>() is DungeonService { Floor: { } floor } && floor.Room(entered.RoomIndex).OrNone() is { } room)
            m_Seen.Add("room", $"{room.Plan.Variant}");
    }
}
