/*
 * Puts enemies on show, either in a fight with a strolling hero or lined up in a table. Both
 * scenes spawn them through the EnemyService that FightServices installs, with options read from
 * the command line. Fight can also follow the fighters with a close camera and shoot a film strip;
 * ShowAll can kill everybody after a second.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Enemies;
using Veyldrift.Player;

namespace Veyldrift.Gallery;

internal static class EnemyScenes
{
    /// <summary>Two figures and what is between them.</summary>
    private static readonly Vector2Int s_CloseUp = new(112, 84);

    [Scene("enemy", "enemies fight a hero: --id ID,ID --count N --elite AFFIX --summoned 1 --fights 0 --colliders 1 --frames N --every S, and the options of 'room'",
        Size = "1920x1080", Time = 3)]
    private static void Fight(SceneOptions options)
    {
        var floor = FloorStage.Build(options);
        var room = FloorStage.Room(floor, options.Number("room", 1));
        var enemies = FightServices.Install(floor);
        bool fights = options.Number("fights", 1) != 0;
        // The target is looked up anew whenever the stroller asks, as the enemy nearest to the
        // room's middle, not to the hero. Null, with --fights 0 or nobody left, means no foe.
        var hero = Stroller.Spawn(room.WorldCenter, radius: 1.5f, () => fights ? NearestTo(room.WorldCenter, enemies) : null);

        Physics.ShowsDebugView = options.Number("colliders", 0) != 0;

        string elite = options.Text("elite", "");
        var wish = new EnemySpawnOptions
        {
            Elite = elite != "",
            Affix = elite == "" ? EliteAffix.None : Enum.Parse<EliteAffix>(elite, ignoreCase: true),
            PlaySpawnFx = options.Number("summoned", 0) != 0,
            CountsForRoom = true,
        };
        string[] ids = options.Text("id", "zombie").Split(',');
        // Ids are dealt out in turn, and enemies stand in columns of four that grow towards the
        // middle: number 5 gets x = 3 - 1 = 2 and y = 1 - 1 = 0.
        for (int number = 0; number < options.Number("count", 1); number++)
            enemies.Spawn(ContentDB.Enemies[ids[number % ids.Length]], room.WorldCenter + new Vector2(3f - number / 4, number % 4 - 1f), wish);

        var camera = FloorStage.Look(FloorStage.ViewOf(room));
        if (options.Number("frames", 0) == 0)
            return;

        // Half the strip's height in units, so that one pixel of it shows one art pixel.
        camera.Size = s_CloseUp.Y / 2f / Sprite.ArtPixelsPerUnit;
        Mover.Play(_ => camera.Transform.Position = Between(hero, enemies));
        var strip = FilmStrip.Shoot(camera, options, every: 0.12f);
        strip.Pixels = s_CloseUp;
        strip.Columns = 8;
    }

    [Scene("enemies", "every kind on its shadow: --from N --count N --colliders 1 --elite 1 --dying 1", Size = "1920x1080", Time = 1.5f)]
    private static void ShowAll(SceneOptions options)
    {
        ContentDB.EnsureInitialized();
        var service = FightServices.Install();
        var all = ContentDB.Enemies.All.Skip(options.Number("from", 0)).Take(options.Number("count", 152)).ToList();
        // Makes the table about as wide as a 16:9 screen: 152 enemies give the root of 270, about
        // 16.4, so 17 columns and 9 rows.
        int columns = Maths.CeilToInt(MathF.Sqrt(all.Count * 16f / 9f));
        var cell = new Vector2(2.6f, 2.6f);
        var wish = new EnemySpawnOptions { Elite = options.Number("elite", 0) != 0, HealthMultiplier = 1f };
        foreach (var (number, def) in all.Index())
            service.Spawn(def, new Vector2(number % columns + 0.5f, -(number / columns + 0.8f)) * cell, wish);
        FloorStage.LookAtTable(all.Count, columns, cell).ClearColor = new Color(0.35f, 0.33f, 0.38f);
        Physics.ShowsDebugView = options.Number("colliders", 0) != 0;
        if (options.Number("dying", 0) == 0)
            return;

        bool isOver = false;
        Mover.Play(time =>
        {
            if (!isOver && time > 1f)
                service.KillAll(silent: false);
            // Updated after the test, so KillAll runs just once, on the first frame past one
            // second.
            isOver = time > 1f;
        });
    }

    private static Vector2? NearestTo(Vector2 point, EnemyService enemies) =>
        enemies.Nearest(point, maxDistance: 0f).OrNone()?.Transform.Position;

    private static Vector2 Between(PlayerController hero, EnemyService enemies)
    {
        // With nobody alive the way is zero and the camera stays on the hero. A far enemy counts
        // as 5 units away, so the view moves at most 2.5 towards it and keeps the hero in the
        // picture.
        var way = enemies.Alive is [var enemy, ..] ? enemy.Transform.Position - hero.Position : Vector2.Zero;
        return hero.Position + way.Limited(5f) / 2f + Vector2.Up / 2f;
    }
}
