/*
 * Times a frame with the full number of projectiles in a walled room. Shots sets up walls, targets
 * and the service, lets one generation of shots run out, and then measures. Refill launches new
 * shots before each frame, outside the timing, until the service is full again. Launch derives a
 * shot's kind from its running number, so that the mix stays the same.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Core;

namespace Veyldrift.Bench;

internal static class ShotBenchmark
{
    private const int Foes = 64;
    /// <summary>
    /// Longer than the 6 seconds that a shot lives, which are 360 frames at 60 a second.
    /// </summary>
    private const int FramesOfAFlight = 400;

    private static readonly RectInt s_Room = new(-16, -10, 32, 20);

    [Benchmark("shots", "a frame of 1,500 shots of all kinds among walls, 64 foes and a hero, without the drawing")]
    private static void Shots()
    {
        using var host = new Host(new HostOptions { HasWindow = false, Seed = 1 });
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        AddWalls();
        for (int i = 0; i < Foes; i++)
            AddTarget(Team.Enemy, Layers.Enemy, Anywhere());
        var hero = AddTarget(Team.Player, Layers.Player, Vector2.Zero);

        var service = new SceneObject("[Projectiles]").Add<ProjectileService>();
        // Runs on through all refills, as Launch takes each shot's traits from it.
        int launched = 0;

        // Until the first shots have run out of time, the lists still grow.
        for (int frame = 0; frame < FramesOfAFlight; frame++)
        {
            Refill();
            host.Step();
        }
        Measure.Rounds("shots", () => host.Step(), goalMs: 1.5, prepare: Refill);

        void Refill()
        {
            while (service.Active.Count < ProjectileService.MaxActive)
                Launch(service, hero, launched++);
        }
    }

    /// <summary>Three of four are hostile, as in a boss fight.</summary>
    private static void Launch(ProjectileService service, SceneObject hero, int number)
    {
        // The remainders overlap and so mix the traits. Number 4 is the hero's, pierces 3, bounces
        // once and orbits. Boomerangs (16, 32) are also multiples of 4 and thus the hero's, while
        // lobs (1, 17) are hostile.
        bool isHeros = number % 4 == 0;
        var hit = DamageInfo.Simple(1f, isHeros ? Team.Player : Team.Enemy, hero);
        var spec = ProjectileSpec.Default(Anywhere(), Vector2.FromAngle(SharedRandom.Range(0f, 360f)), hit, speed: 6f);
        spec.Bounce = number % 3;
        spec.Homing = number % 5 == 0 ? 0.5f : 0f;
        spec.Pierce = isHeros ? 3 : 0;
        spec.Boomerang = number % 16 == 0;
        spec.Lob = number % 16 == 1;
        spec.LobTarget = Anywhere();
        spec.Lifetime = 6f;
        var shot = service.FireEx(spec, split: 0, chain: 0);
        if (number % 16 == 4)
            shot.Orbit(seconds: 2f, fromAngle: number);
    }

    /// <summary>
    /// Half a unit from the edge keeps the points off the outer wall; they may still fall on a
    /// pillar.
    /// </summary>
    private static Vector2 Anywhere() =>
        new(SharedRandom.Range(s_Room.XMin + 0.5f, s_Room.XMax - 0.5f), SharedRandom.Range(s_Room.YMin + 0.5f, s_Room.YMax - 0.5f));

    /// <summary>
    /// A shot does 1 damage, so with this much health no target dies and their number stays the
    /// same.
    /// </summary>
    private static SceneObject AddTarget(Team team, int layer, Vector2 at)
    {
        var target = new SceneObject("Target", null, at) { Layer = layer };
        target.Add<Health>().Setup(team, maxHealth: 1e9f);
        target.Add<CircleCollider>().Radius = 0.35f;
        return target;
    }

    private static void AddWalls()
    {
        var walls = new SceneObject("Walls") { Layer = Layers.Walls };
        var tiles = walls.Add<TileLayer>();
        walls.Add<TileCollider>();
        // Grown by 1, the area includes a ring of cells around the room, which becomes the outer
        // wall. Pillars stand inside where X divides by 6 and Y by 5, such as (6, 5) or (-12, 0),
        // but not at the origin, where the hero is.
        foreach (var cell in s_Room.Grown(1))
        {
            bool isPillar = cell.X % 6 == 0 && cell.Y % 5 == 0 && cell != default;
            if (!s_Room.Contains(cell) || isPillar)
                tiles.SetTile(cell, new Tile(null) { IsSolid = true });
        }
    }
}
