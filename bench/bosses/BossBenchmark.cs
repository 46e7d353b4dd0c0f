/*
 * Brings a boss to its last phase without a window and then times the fight from there. The
 * services are registered first, then a boss floor is built and a hero placed in its boss room,
 * steered by Run. Strong hits drive the boss on before Measure.Rounds takes over. The hero is
 * healed before each step in both stretches, so that damage does not add up.
 */
using Veyldrift.Bosses;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Enemies;
using Veyldrift.Player;

namespace Veyldrift.Bench;

internal static class BossBenchmark
{
    [Benchmark("boss", "a frame of a boss's last phase, with its arena's hazards and a hero who runs: [BIOME]")]
    private static void Fight(string[] words)
    {
        using var host = new Host(new HostOptions { HasWindow = false, LogsToConsole = false, Seed = 1 });
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        ContentDB.EnsureInitialized();
        var services = new SceneObject("Services");
        services.Add<CombatFx>();
        GameServices.Register<ICombatComponents>(new CombatComponents());
        GameServices.Register<IWeaponFactory>(new WeaponFactory());
        GameServices.Register<IProjectileService>(services.Add<ProjectileService>());
        GameServices.Register<IPatternService>(services.Add<PatternService>());
        GameServices.Register<IAreaDamage>(services.Add<AreaDamageService>());
        GameServices.Register<IEnemyService>(services.Add<EnemyService>());
        var bosses = new BossService();
        GameServices.Register<IBossService>(bosses);
        var dungeon = services.Add<DungeonService>();
        GameServices.Register<IDungeonService>(dungeon);

        // Without a word, as when all benchmarks run, the biome is "reach".
        var biome = ContentDB.Biomes[words is [var id, ..] ? id : "reach"];
        dungeon.BuildFloor(biome, seed: 1, act: 8, floorInAct: 3, bossFloor: true, RunMode.Normal);
        var room = dungeon.Floor!.Rooms.Find(static room => room.Type == RoomType.Boss)!;
        var hero = new PlayerFactory().SpawnFriend("knight", room.FreeSpotNear(room.Center, orOn: true), null, Run);
        Party.Friend.Hero = null;
        Party.Own.Hero = hero;
        // Hits and steps in turn until the boss stands idle in the phase with index 2, the third.
        // OrNone skips the hit while no boss is active. The loop needs a BossController that has
        // such a phase, as nothing else ends it.
        while (bosses.Active is not BossController { CurrentPhase.Index: 2, State: BossState.Idle })
        {
            hero.Health.ResetFull();
            bosses.Active.OrNone()?.Health.TakeDamage(DamageInfo.Simple(1e6f, Team.Player));
            host.Step(1, 1.0 / 60);
        }

        // 3,600 steps are one minute of the fight.
        Measure.Rounds("boss", () => host.Step(1, 1.0 / 60), goalMs: 1.5, count: 3600, prepare: hero.Health.ResetFull);
        Measure.Print("attacks", ((BossController)bosses.Active!).Brain.AttacksPerformed, "");

        // The goal circles the room's centre at a distance of 4, by 60 degrees a second, so once
        // in six seconds. The hero heads for it from wherever it stands.
        PlayerIntent Run() => new() { Move = (room.Center + 4f * Vector2.FromAngle(60f * Clock.Time) - Party.Acting.Hero!.Position).Limited(1f) };
    }
}
