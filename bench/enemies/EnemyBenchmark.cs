/*
 * Times the frame of a crowded fight that is kept from ending: the enemies have a million times
 * their health, and the hero is healed before the rounds. The services are registered before the
 * hero and the enemies are spawned. After the rounds the living enemies are counted, because a
 * loss would mean that the frames had less work than the title says.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Enemies;
using Veyldrift.Player;

namespace Veyldrift.Bench;

internal static class EnemyBenchmark
{
    private const int Enemies = 64;
    private const int Elites = 8;
    private const float HalfRoom = 10f;

    [Benchmark("enemies", "a frame of 64 enemies of mixed kinds, 8 of them elites, that fight a running hero in a room with pillars")]
    private static void Fight()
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
        var service = services.Add<EnemyService>();
        GameServices.Register<IEnemyService>(service);
        BuildRoom();

        // SpawnFriend takes the function that steers the hero. The two lines below then move him
        // from the friend's place in the party to the player's own.
        var hero = new PlayerFactory().SpawnFriend("knight", default, null, Run);
        Party.Friend.Hero = null;
        Party.Own.Hero = hero;

        // Summoners and bombers would change the number.
        var kinds = ContentDB.Enemies.All.Where(def => def.SummonId is null && def.Archetype != EnemyArchetype.Bomber).ToList();
        for (int number = 0; number < Enemies; number++)
        {
            // A grid of 8 x 8 with gaps of 2 units, from (-7, -7) to (7, 7), inside walls at 10.
            // The elites, numbers 0 to 7, fill the lowest row.
            var place = new Vector2(number % 8 - 3.5f, number / 8 - 3.5f) * 2f;
            // Spreads the kinds evenly over the enemies and stays below kinds.Count: with 16
            // kinds, number 5 gives 80 / 64 = 1, so each kind comes four times in a row.
            service.Spawn(kinds[number * kinds.Count / Enemies], place, new() { Elite = number < Elites, HealthMultiplier = 1e6f });
        }

        // The fixed step makes the simulated time independent of the machine: 1,200 rounds are 20
        // seconds.
        Measure.Rounds("enemies", () => host.Step(1, 1.0 / 60), goalMs: 1.0, count: 1200, prepare: hero.Health.ResetFull);
        Measure.Print("enemies left", service.Alive.Count, "", Enemies);
    }

    /// <summary>
    /// Turns the direction by 90 degrees a second, so the hero runs a full circle every four
    /// seconds.
    /// </summary>
    private static PlayerIntent Run() => new() { Move = Vector2.FromAngle(90f * Clock.Time) };

    private static void BuildRoom()
    {
        for (int side = 0; side < 4; side++)
        {
            var outwards = Vector2.FromAngle(90f * side);
            // Side 0 faces right: the centre is (10.5, 0) and the size (1, 21), so the inner face
            // lies at 10 and the extra unit closes the corners.
            AddWall(outwards * (HalfRoom + 0.5f), Vector2.One + Vector2.Abs(outwards.Perpendicular) * (2f * HalfRoom));
            // The sum of the two directions points along a diagonal, which puts one pillar at 5
            // units in x and y in each quarter.
            AddWall((outwards + outwards.Perpendicular) * (HalfRoom / 2f), Vector2.One);
        }
    }

    private static void AddWall(Vector2 center, Vector2 size) =>
        new SceneObject("Wall", null, center) { Layer = Layers.Walls }.Add<BoxCollider>().Size = size;
}
