/*
 * Runs bosses in three scenes: a fight steered by options, a sleeping wyrm that wakes, and a table
 * of bosses side by side. Each fills ContentDB and installs the fight services before it spawns
 * anything. The first two build a floor, put a hero and a boss into its boss room, and then steer
 * them from the callback given to Mover.Play; the table spawns its bosses without a floor.
 */
using Veyldrift.Bosses;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Flow;
using Veyldrift.Tests;

namespace Veyldrift.Gallery;

internal static class BossScenes
{
    [Scene("boss", "a boss fights a hero: --id ID --phase N --attack KIND --dies S --fights 0 --colliders 1 --arena 1 --frames N --every S --from S",
        Size = "1920x1080", Time = 6)]
    private static void Fight(SceneOptions options)
    {
        ContentDB.EnsureInitialized();
        var def = ContentDB.Bosses[options.Text("id", "osric")];
        var biome = ContentDB.Biomes[def.BiomeId ?? "crypts"];
        var floor = FloorStage.Build(options, biome, hasBoss: true);
        // Find gives null if there is no such room; hasBoss above is what asks for one.
        var room = floor.Plan.Rooms.Find(static room => room.Type == RoomType.Boss)!;

        var clock = new SceneObject("Time").Add<TimeService>();
        GameServices.Register<ITimeService>(clock);
        FightServices.Install(floor);
        var run = new RunState { Act = floor.Act, Config = { ClassId = "knight" } };
        // The answers are tied to members by name in plain strings, so renaming one in IRunService
        // must be followed here by hand.
        Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", run).Answers("EnemyDamageMultiplier", 1f);
        var bosses = new BossService();
        GameServices.Register<IBossService>(bosses);
        bool fights = options.Number("fights", 1) != 0;
        // The hero comes before the boss, so his target is looked up only when the function is
        // called. With --fights 0 it stays null.
        var hero = Stroller.Spawn(
            room.WorldCenter - 2f * Vector2.Up, radius: 3f, () => fights ? bosses.Active.OrNone()?.Transform.Position : null);

        Physics.ShowsDebugView = options.Number("colliders", 0) != 0;
        var boss = (BossController)bosses.Spawn(def, room.WorldCenter + 0.2f * room.Rect.Height * Vector2.Up, room.Rect)!;
        var camera = FloorStage.Look(FloorStage.ViewOf(room));
        // The fixed seed gives the hazards the same random numbers in every run.
        var arena = options.Number("arena", 0) != 0 ? ArenaHazards.Create(boss, floor, room, floor.Root, new Rng(1)) : null;
        int phase = options.Number("phase", 0);
        float dies = options.Number("dies", float.PositiveInfinity);
        bool hasFavourite = Enum.TryParse<BossAttackKind>(options.Text("attack", ""), out var favourite);
        Mover.Play(time =>
        {
            // Healing the hero on every step lets the fight go on for as long as the scene runs.
            hero.Health.ResetFull();
            arena?.Tick(Clock.DeltaTime);
            if (!boss.Exists() || !boss.IsAlive)
                return;

            // The order of the cases is a ranking: death first, then the wanted phase, then the
            // favourite attack, which waits until the boss is idle. The blow for full health is
            // repeated until the phase is reached. The cap ends it in time: --phase 9 on a boss
            // with three phases stops at 2.
            if (time > dies)
                boss.Health.Kill();
            else if (!boss.IsIntroPlaying && boss.Phase < Math.Min(phase, boss.PhaseCount - 1))
                boss.Health.TakeDamage(Combat.DamageInfo.Simple(boss.Health.Max, Combat.Team.Player));
            else if (hasFavourite && boss.State == BossState.Idle)
                boss.Brain.QueueAttack(boss.Brain.FindAttack(favourite));
        });
        if (options.Number("frames", 0) > 0)
            FilmStrip.Shoot(camera, options, every: 0.25f).StartAfter(options.Number("from", 0f));
    }

    [Scene("wyrm", "the hoard wyrm asleep on its hoard, until it wakes: --wakes S --dies S --frames N --every S", Size = "1920x1080", Time = 6)]
    private static void Wake(SceneOptions options)
    {
        ContentDB.EnsureInitialized();
        var floor = FloorStage.Build(options, hasBoss: true);
        var room = floor.Plan.Rooms.Find(static room => room.Type == RoomType.Boss)!;
        FightServices.Install(floor);
        var bosses = new BossService();
        GameServices.Register<IBossService>(bosses);
        Stroller.Spawn(room.WorldCenter - 4f * Vector2.Up, radius: 2f, static () => null);

        var head = bosses.LaySleeper(BossService.Wyrm, floor.Root, room.WorldCenter)!.Value;
        var camera = FloorStage.Look(FloorStage.ViewOf(room));
        bool sleeps = true;
        Mover.Play(time =>
        {
            // Spawn is tried on each step until it yields a boss; then sleeps turns false and no
            // second one is made. The boss starts where the sleeper's head lay.
            if (sleeps && time > options.Number("wakes", 2f))
                sleeps = !bosses.Spawn(ContentDB.Bosses[BossService.Wyrm], head, room.Rect).Exists();
            // Before the wyrm wakes there is no active boss to kill, so a --dies earlier than
            // --wakes takes effect only afterwards.
            if (time > options.Number("dies", float.PositiveInfinity))
                bosses.Active.OrNone()?.Health.Kill();
        });
        if (options.Number("frames", 0) > 0)
            FilmStrip.Shoot(camera, options, every: 0.5f);
    }

    [Scene("bosses", "every boss on its shadow: --from N --count N --colliders 1", Size = "1920x1080", Time = 2.5f)]
    private static void ShowAll(SceneOptions options)
    {
        ContentDB.EnsureInitialized();
        FightServices.Install();
        var service = new BossService();
        var all = ContentDB.Bosses.All.Skip(options.Number("from", 0)).Take(options.Number("count", 43)).ToList();
        // Aims at a table in the shape of a 16 to 9 picture: 43 bosses give a root of 8.74 and so
        // 9 columns in 5 rows.
        int columns = Maths.CeilToInt(MathF.Sqrt(all.Count * 16f / 9f));
        var cell = new Vector2(6.5f, 6.5f);
        // Fills row by row, downwards: with 9 columns, number 10 lands in column 1 of row 1, at
        // (9.75, -12.025). The 0.85 sets the boss low in its cell, leaving most of it free above.
        foreach (var (number, def) in all.Index())
            service.Spawn(def, new Vector2(number % columns + 0.5f, -(number / columns + 0.85f)) * cell, default);
        FloorStage.LookAtTable(all.Count, columns, cell).ClearColor = new Color(0.35f, 0.33f, 0.38f);
        Physics.ShowsDebugView = options.Number("colliders", 0) != 0;
    }
}
