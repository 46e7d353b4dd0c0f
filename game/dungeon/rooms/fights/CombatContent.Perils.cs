using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Run;
using Veyldrift.Stats;

namespace Veyldrift.Dungeon;

// What may make a fight harder: darkness, and the hazards of an arena.
public partial class CombatContent
{
    private const int TrapSalt = 500163;
    private const string DarknessSource = "event.room.dark";

    private static readonly Color s_DarkText = new(0.7f, 0.6f, 0.95f);

    private ArenaHazards? m_Hazards;
    private readonly List<StatSheet> m_Darkened = [];

    /// <summary>Whether the hazards of the arena go on.</summary>
    protected virtual bool HasUseForHazards => Phase < FightPhase.Special;

    /// <summary>The fight goes on without them if they fail.</summary>
    protected void LayHazards(string tag, Func<ArenaHazards?> lay) => DRefs.Try(() => m_Hazards = lay(), tag);

    /// <summary>Lets the heroes see half as far.</summary>
    private void PutLightsOut()
    {
        foreach (var hero in Party.Standing)
        {
            m_Darkened.Add(hero.Stats);
            hero.Stats.SetMods(DarknessSource, StatMod.Flat(StatType.LightRadius, -0.5f));
        }

        Cue.Toast(Loc.T("ui.dungeon.event.ambient.dark"), color: s_DarkText);
    }

    private void LiftDarkness()
    {
        foreach (var sheet in m_Darkened)
            sheet.RemoveSource(DarknessSource);
        m_Darkened.Clear();
    }

    private void RollHazards()
    {
        if (GetType() != typeof(CombatContent) || IsTutorial || Plan.Type is not (RoomType.Combat or RoomType.Elite))
            return;

        var rng = new Rng(RunMath.Mix(RunMath.Mix(Floor.Seed, TrapSalt), Plan.Index + 1));
        LayHazards("room.traps", () => ArenaHazards.CreateForRoom(Floor, Plan, Room.SceneObject, rng));
        if (m_Hazards is not null)
            Log.Info($"[Room] Traps in room {Plan.Index} (act {Floor.Act}).");
    }

    /// <summary>The hazards wait for the first wave. After the last they go on until the floor is whole again.</summary>
    private void TickHazards(float deltaTime)
    {
        if (m_Hazards is not { } hazards || Phase < FightPhase.Fighting)
            return;

        if (!HasUseForHazards)
            EndHazards();
        if (!DRefs.Try((hazards, deltaTime), static it => it.hazards.Tick(it.deltaTime), "room.traps.tick"))
            EndHazards();
        if (hazards.Done)
            ReleaseHazards();
    }

    private void EndHazards()
    {
        if (m_Hazards is { Ended: false })
            DRefs.Try(m_Hazards, static hazards => hazards.End(), "room.traps.end");
    }

    private void ReleaseHazards()
    {
        EndHazards();
        m_Hazards?.Root.Destroy();
        m_Hazards = null;
    }
}
