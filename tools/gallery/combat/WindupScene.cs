/*
 * Films an attack of an enemy or a boss from its start and frames in red the photos by which
 * something has struck. Show builds the fight around a hero who stands still, and gets from Enemy
 * or Boss the attacker's body together with a test for whether the attack has begun. That test
 * opens the film strip, and a BlowWitness supplies the marks. Strike can also hit the attacker
 * throughout, to show a status on its body.
 */
using Veyldrift.Bosses;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Enemies;
using Veyldrift.Flow;
using Veyldrift.Tests;

namespace Veyldrift.Gallery;

/// <summary>Whether a body strikes when its blow lands.</summary>
internal static class WindupScene
{
    private const float SecondsBetweenBlows = 0.3f;

    private static readonly Vector2Int s_BossPhoto = new(320, 280);
    private static readonly Vector2Int s_EnemyPhoto = new(192, 160);

    [Scene("windup", "an attack from its announcement on, with a red frame where it lands: --id BOSS or ENEMY --attack KIND --phase N --away UNITS --struck STATUS --frames N --every S",
        Size = "1920x1080")]
    private static void Show(SceneOptions options)
    {
        ContentDB.EnsureInitialized();
        string id = options.Text("id", "osric");
        // An id that is no boss leaves this null, and from here on null means an ordinary enemy:
        // its room, distance, photo size and set-up all hang on it.
        ContentDB.Bosses.TryGet(id, out var boss);
        var floor = FloorStage.Build(options, boss is null ? null : ContentDB.Biomes[boss.BiomeId ?? "crypts"], hasBoss: boss is not null);
        var enemies = FightServices.Install(floor);
        var room = boss is null
            ? FloorStage.Room(floor, options.Number("room", 1))
            : floor.Plan.Rooms.Find(static room => room.Type == RoomType.Boss)!;
        // A radius of zero keeps the hero at one spot, and without a foe to aim at it never fires,
        // so the marks come from the attacker.
        var hero = Stroller.Spawn(room.WorldCenter - 1.5f * Vector2.Up, radius: 0f, static () => null);
        // Must follow FightServices.Install, because the witness wraps the area damage service it
        // finds registered.
        var witness = new BlowWitness(hero.Health);
        Mover.Play(_ => hero.Health.ResetFull());

        var at = hero.Position + options.Number("away", boss is null ? 1.6f : 3f) * Vector2.Up;
        var (body, hasBegun) = boss is null
            ? Enemy(enemies.Spawn(ContentDB.Enemies[id], at, new EnemySpawnOptions { CountsForRoom = true })!)
            : Boss(boss, at, room, floor, options);

        var camera = FloorStage.Look(at);
        var pixels = boss is null ? s_EnemyPhoto : s_BossPhoto;
        // A quarter of the height, not half, so each art pixel covers two photo pixels: a boss
        // photo 280 high shows 140 art pixels.
        camera.Size = pixels.Y / 4f / Sprite.ArtPixelsPerUnit;
        // When the body is gone the camera stays where it last was.
        Mover.Play(_ => camera.Transform.Position = body.Exists() ? body.Transform.Position + Vector2.Up : camera.Transform.Position);
        var strip = FilmStrip.Shoot(camera, options, every: 1f / 12f, frames: 24);
        strip.Columns = 8;
        strip.Pixels = pixels;
        strip.Begins = hasBegun;
        // Tell lowers its flag on each call, so a photo is marked for what struck since the photo
        // before, even if that fell between the two.
        strip.Marks = witness.Tell;
        if (Enum.TryParse<StatusType>(options.Text("struck", ""), ignoreCase: true, out var status))
            Strike(body, hasBegun, status);
    }

    /// <summary>It is hit and suffers from the status all the while, which must show on its body.</summary>
    private static void Strike(SceneObject body, Func<bool> hasBegun, StatusType status)
    {
        var blow = new DamageInfo { Amount = 1f, SourceTeam = Team.Player, Direction = Vector2.Up, Flags = DamageFlags.Melee | DamageFlags.NoHitStop };
        var next = new Interval(SecondsBetweenBlows);
        bool suffers = false;
        Mover.Play(_ =>
        {
            // The order of the tests counts. The interval is only ticked once the attack has
            // begun, and suffers keeps the blows coming after the windup is over, when hasBegun
            // turns false again.
            if (!body.Exists() || !(suffers || hasBegun()) || !next.TickEvenly(Clock.DeltaTime))
                return;

            // Applied once, with the first blow; its 60 s are meant to cover the film.
            if (!suffers)
                body.Get<StatusController>()!.ApplyStatus(status, power: 0.01f, duration: 60f);
            suffers = true;
            body.Get<Health>()!.TakeDamage(blow);
        });
    }

    /// <summary>
    /// The test reads the brain's state anew at each call, so it holds only while the windup lasts.
    /// The enemy must be an EnemyController, or the cast throws.
    /// </summary>
    private static (SceneObject Body, Func<bool> HasBegun) Enemy(IEnemy enemy)
    {
        var foe = (EnemyController)enemy;
        return (foe.SceneObject, () => foe.Brain.State == BrainState.Windup);
    }

    /// <summary>
    /// Registers the time, run and boss services before the boss is spawned, then drives it each
    /// frame to the wanted phase and attack. Nothing is done while its intro plays.
    /// </summary>
    private static (SceneObject Body, Func<bool> HasBegun) Boss(
        BossDef def, Vector2 at, RoomPlan room, FloorInstance floor, SceneOptions options)
    {
        GameServices.Register<ITimeService>(new SceneObject("Time").Add<TimeService>());
        var run = new RunState { Act = floor.Act, Config = { ClassId = "knight" } };
        Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", run).Answers("EnemyDamageMultiplier", 1f);
        var bosses = new BossService();
        GameServices.Register<IBossService>(bosses);
        var boss = (BossController)bosses.Spawn(def, at, room.Rect)!;

        int phase = options.Number("phase", 0);
        bool hasFavourite = Enum.TryParse<BossAttackKind>(options.Text("attack", ""), out var favourite);
        Mover.Play(_ =>
        {
            if (!boss.Exists() || !boss.IsAlive || boss.IsIntroPlaying)
                return;

            // The phase is capped at the last one: asking for 5 of a boss with three phases gives
            // 2. Until it is reached, the boss takes blows worth its full health; only then is the
            // chosen attack queued, whenever the boss is idle. With no valid attack name the boss
            // is left to choose.
            if (boss.Phase < Math.Min(phase, boss.PhaseCount - 1))
                boss.Health.TakeDamage(DamageInfo.Simple(boss.Health.Max, Team.Player));
            else if (hasFavourite && boss.State == BossState.Idle)
                boss.Brain.QueueAttack(boss.Brain.FindAttack(favourite));
        });
        // Attacks on the way to the wanted phase do not count, so the film waits for one within
        // it.
        return (boss.SceneObject, () =>
            boss.State == BossState.Attacking && boss.Phase >= Math.Min(phase, boss.PhaseCount - 1));
    }
}
