/*
 * Drives the run from outside: floors, its end, enemies, bosses and forced rooms. Calls that need
 * a run go through InRun, which shows a toast when there is none. SpawnBoss works without one too:
 * it picks a boss in ever wider searches and takes a place and an arena from ArenaHere. The forced
 * room is static state in EventRooms and holds until it is changed there.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Flow;

// The run: its floors, enemies and bosses.
public sealed partial class DebugTools
{
    private const float SpawnAboveHero = 4f;

    // Around the hero, where there is no room.
    private static readonly Vector2 s_ArenaSize = new(18f, 12f);

    /// <summary>
    /// Default stands for no forcing. CycleForcedRoom walks the enum's numeric order from
    /// EventCampfire to AmbientLava and then returns to Default, so the order of those members
    /// matters.
    /// </summary>
    public static string ForcedRoomName => EventRooms.DebugForce == RoomVariant.Default ? "off" : EventRooms.DebugForce.ToString();

    public void NextFloor() => InRun(static runs => runs.AdvanceFloor(), "AdvanceFloor");

    public void FinishRun(bool won) => InRun(runs => runs.FinishRun(won), "FinishRun");

    public void KillAllEnemies()
    {
        if (GameServices.Get<IEnemyService>() is { } enemies)
            FlowLog.Safe(() => enemies.KillAll(silent: false), "KillAll");
        else
            Toast("No IEnemyService");
    }

    public void KillBoss()
    {
        // Takes whichever boss the service has active, which is why the button for the rift
        // guardian can use this method as well.
        if (GameServices.Get<IBossService>()?.Active.OrNone() is { } boss && boss.Health.Exists())
            boss.Health.Kill(Party.Own.Hero.OrNone()?.SceneObject);
        else
            Toast("No active boss");
    }

    public void SpawnBoss(bool miniBoss)
    {
        if (GameServices.Get<IBossService>() is not { } bosses)
        {
            Toast("No IBossService");
            return;
        }

        // When the run's biome can't be looked up, the first in the content stands in; it is null
        // only if there are none.
        var biome = ContentDB.Biomes.TryGet(Run?.BiomeId, out var current) ? current : ContentDB.Biomes.All.FirstOrDefault();
        // The boss that the biome names comes first; FindBoss is the fallback when that id leads
        // nowhere.
        if (!ContentDB.Bosses.TryGet(miniBoss ? biome?.MiniBossId : biome?.BossId, out var boss))
            boss = FindBoss(biome?.Id, miniBoss);
        if (boss is null)
        {
            Toast("No boss content");
            return;
        }

        var (position, arena) = ArenaHere();
        FlowLog.Safe(() => bosses.Spawn(boss, position, arena), "IBossService.Spawn");
    }

    /// <summary>Goes through the events, treasures and ambiences that a floor may be made to have, and back to none.</summary>
    public void CycleForcedRoom() => EventRooms.DebugForce = EventRooms.DebugForce switch
    {
        < RoomVariant.EventCampfire => RoomVariant.EventCampfire,
        >= RoomVariant.AmbientLava  => RoomVariant.Default,
        var forced                  => forced + 1,
    };

    public void StopForcingRooms() => EventRooms.DebugForce = RoomVariant.Default;

    private static void InRun(Action<IRunService> act, string context)
    {
        if (GameServices.Get<IRunService>() is { InRun: true } runs)
            FlowLog.Safe(() => act(runs), context);
        else
            Toast("Not in a run");
    }

    /// <summary>
    /// Loosens the search step by step: right kind and biome, then right kind, then any boss. So a
    /// request for a mini-boss can yield a full boss, and null means that there are no bosses at
    /// all.
    /// </summary>
    private static BossDef? FindBoss(string? biomeId, bool miniBoss)
    {
        var bosses = ContentDB.Bosses.All;
        return bosses.FirstOrDefault(boss => boss.IsMiniBoss == miniBoss && boss.BiomeId == biomeId)
            ?? bosses.FirstOrDefault(boss => boss.IsMiniBoss == miniBoss)
            ?? bosses.FirstOrDefault();
    }

    /// <summary>Where a boss can appear, and the room that it then fights in.</summary>
    private static (Vector2 Position, Rect Arena) ArenaHere()
    {
        if (GameServices.Get<IDungeonService>()?.CurrentRoom is { } room)
        {
            var cells = room.Bounds;
            return (room.Center, RectInt.FromEdges(cells.XMin, cells.YMin, cells.XMax, cells.YMax));
        }

        // With the hero at (10, 5), the boss appears at (10, 9) in an arena from (1, -1) to (19,
        // 11). With no hero, the origin takes their place.
        var hero = Party.Own.Hero.OrNone()?.Position ?? Vector2.Zero;
        return (hero + SpawnAboveHero * Vector2.Up, new Rect(hero - s_ArenaSize / 2f, s_ArenaSize));
    }
}
