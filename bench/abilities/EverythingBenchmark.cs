/*
 * Times the frames of a fight without a window, in which one hero holds all effects and casts the
 * skills in turn. Install registers the services before anything is spawned, and Wish steers the
 * hero. Between the timed steps, the prepare function heals the hero, replaces fallen enemies and
 * casts. Event handlers count into the static fields, which are printed at the end and include
 * what happened during the warm-up.
 */
using Veyldrift.Abilities;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Enemies;
using Veyldrift.Player;

namespace Veyldrift.Bench;

internal static class EverythingBenchmark
{
    private const int Enemies = 64;
    private const int Stacks = 5;

    // Such a hero would fell common enemies before anything can burn, freeze or poison them.
    private const float Toughness = 1000f;

    /// <summary>
    /// Half a second at the 60 steps a second used here.
    /// </summary>
    private const int FramesBetweenCasts = 30;
    /// <summary>
    /// Minutes, seconds and frames multiplied: 18,000 timed rounds.
    /// </summary>
    private const int FiveMinutes = 5 * 60 * 60;

    private static int s_Kills;
    /// <summary>
    /// Hits since the last prepare, which moves the highest count to s_MostHits and starts again at
    /// zero.
    /// </summary>
    private static int s_Hits;
    private static int s_MostHits;
    private static int s_BrokenNumbers;
    private static int s_LogLines;

    [Benchmark("everything", "a frame of a hero with every effect and skill of the game at once, who fights 64 enemies for five minutes")]
    private static void Fight()
    {
        // The seed fixes the shared random source, but the warm-up ends by time and not by frames,
        // so the printed counts may still differ between runs.
        using var host = new Host(new HostOptions { HasWindow = false, LogsToConsole = false, Seed = 1 });
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        ContentDB.EnsureInitialized();
        var enemies = Install();
        var hero = new PlayerFactory().SpawnFriend("knight", default, new RunState(), () => Wish(enemies));
        // The hero moves from the friend's place to the player's own, where Wish looks for it.
        Party.Friend.Hero = null;
        Party.Own.Hero = hero;

        var effects = new EffectRegistry();
        foreach (string key in effects.Keys)
            effects.Activate(key, hero, Stacks);
        EventBus.Subscribe<DamageTakenEvent>(CountHit);
        EventBus.Subscribe<EntityDiedEvent>(static _ => s_Kills++);
        Log.Written += static _ => s_LogLines++;

        var skills = new SkillRegistry();
        var rows = ContentDB.Skills.All.ToArray();
        var foes = ContentDB.Enemies.All.Where(def => def.SummonId is null).ToArray();
        int frame = 0;
        Measure.Rounds("everything", () => host.Step(1, 1.0 / 60), goalMs: 3.0, FiveMinutes, prepare: () =>
        {
            // Prepare runs before each step, so s_Hits still holds the frame just played.
            s_MostHits = Math.Max(s_MostHits, s_Hits);
            s_Hits = 0;
            // Refilled before each frame, so that damage does not add up over the five minutes.
            hero.Health.ResetFull();
            frame++;
            // The first fill counts from 64 down to 1 and makes 8 elites, at 64, 56 and so on to
            // 8. With 60 alive it counts from 4 to 1 and makes none. Adding the frame to the index
            // lets later refills begin at other kinds of enemy.
            for (int missing = Enemies - enemies.Alive.Count; missing > 0; missing--)
            {
                var wish = new EnemySpawnOptions { Elite = missing % 8 == 0, HealthMultiplier = Toughness };
                enemies.Spawn(foes[(frame + missing) % foes.Length], 9f * SharedRandom.InsideUnitDisc, wish);
            }
            // Frame 30 casts row 1 and frame 60 row 2; the remainder leads back to row 0 after the
            // last one.
            if (frame % FramesBetweenCasts == 0)
                skills.Cast(rows[frame / FramesBetweenCasts % rows.Length], rank: 5, hero, hero.AimDirection);
        });
        Measure.Print("enemies slain", s_Kills, "");
        Measure.Print("most hits in a frame", s_MostHits, "");
        Measure.Print("hits that are no number", s_BrokenNumbers, "", 0);
        Measure.Print("lines logged", s_LogLines, "", 0);
    }

    /// <summary>
    /// Returns the enemy service itself, because the caller spawns through it and counts the
    /// living.
    /// </summary>
    private static EnemyService Install()
    {
        var services = new SceneObject("Services");
        services.Add<CombatFx>();
        GameServices.Register<IProjectileService>(services.Add<ProjectileService>());
        GameServices.Register<IPatternService>(services.Add<PatternService>());
        GameServices.Register<IAreaDamage>(services.Add<AreaDamageService>());
        GameServices.Register<ICombatComponents>(new CombatComponents());
        GameServices.Register<IDamageModel>(new DamageModel());
        GameServices.Register<IWeaponFactory>(new WeaponFactory());
        var enemies = services.Add<EnemyService>();
        GameServices.Register<IEnemyService>(enemies);
        return enemies;
    }

    /// <summary>
    /// Without a hero in Party.Own no foe is sought, and the aim falls back to the right. The
    /// direction of the move turns by 90 degrees a second, a full circle in four. The hero fires
    /// for the first 0.7 of each second. A dash is pressed just in the frame in which a new span of
    /// 1.5 seconds begins, since the remainder is then smaller than the frame's length.
    /// </summary>
    private static PlayerIntent Wish(EnemyService enemies)
    {
        var hero = Party.Own.Hero;
        var foe = hero.Exists() ? enemies.Nearest(hero.Position, 0f) : null;
        return new PlayerIntent
        {
            Move = Vector2.FromAngle(90f * Clock.Time),
            Aim = foe.Exists() ? (foe.Transform.Position - hero!.Position).Normalized : Vector2.Right,
            AimActive = true,
            Fire = Clock.Time % 1f < 0.7f,
            DashPressed = Clock.Time % 1.5f < Clock.DeltaTime,
        };
    }

    /// <summary>
    /// Looks at the damage and at the health left, as either may be NaN or infinite; a hit with
    /// both counts once.
    /// </summary>
    private static void CountHit(DamageTakenEvent damage)
    {
        s_Hits++;
        if (!float.IsFinite(damage.Result.Total) || !float.IsFinite(damage.Target.Current))
            s_BrokenNumbers++;
    }
}
