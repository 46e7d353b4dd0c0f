/*
 * Films a hero who walks and fights by himself in one room of a generated floor. Show finds the
 * room, installs the services, spawns the hero and then adds companions or a storm if the options
 * ask for them. FilmStrip takes the pictures last, when the cast is complete. NearestFoe is handed
 * to the stroller as a callback that supplies his targets.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Dungeon;

namespace Veyldrift.Gallery;

internal static class FloorLifeScene
{
    [Scene("floor-life",
        "a hero strolls and fights among critters, curses and stars: --storm 1 for the biome's storm, --ally 1, and the options of 'room'",
        Size = "1280x720", Time = 6f)]
    private static void Show(SceneOptions options)
    {
        var room = FloorStage.Find(options);
        var floor = FloorStage.Dungeon.Floor!;
        var live = floor.Room(room.Index)!;
        FightServices.Install();
        GameServices.Register<IDungeonService>(FloorStage.Dungeon);
        var hero = Stroller.Spawn(live.FreeSpotNear(live.Center, orOn: true), radius: 2.5f, NearestFoe);
        // The lock is not released here, so blows cannot end the film early.
        hero.Health.InvulnerableLocks++;
        if (options.Number("ally", 0) != 0)
        {
            RunCompanion.Spawn(floor.Root, RunCompanion.Kind.Mercenary, hero.Position, globalFloor: 0);
            RunCompanion.HatchAt(floor, hero.Position);
        }

        if (options.Number("storm", 0) != 0)
            BiomeEvents.Create(floor, new Rng(1))!.BeginIn(live);

        FilmStrip.Shoot(FloorStage.Look(FloorStage.ViewOf(room)), options, every: 0.5f);
    }

    /// <summary>
    /// Gives null when there is no enemy service or no foe within 6 units. The hero is looked up
    /// just when the service exists.
    /// </summary>
    private static Vector2? NearestFoe()
    {
        var foe = DRefs.Enemies?.Nearest(Party.Own.Hero!.Position, 6f);
        return foe.Exists() ? foe.Transform.Position : null;
    }
}
