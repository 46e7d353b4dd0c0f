/*
 * Lets a hero attack in a ring of eight dummies, in two scenes that share Enter for the room, the
 * services, the dummies and the hero. Train turns the hero slowly, or holds one aim, while the
 * weapon is used on and on. TrainAllRound gives each direction a fresh start and its own row of
 * photos, so there the callback and the film strip must keep the same row length.
 */
using Veyldrift.Combat;
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Gallery;

/// <summary>A room in which a hero trains on dummies that stand around it, with the game's own services.</summary>
internal static class TrainingRoom
{
    private const int Directions = 8;
    private const float RestSeconds = 0.3f;

    [Scene("weapon", "a hero fires at dummies: --id ID --aim DEG --near UNITS --hero CLASS, and the options of 'pattern'", Size = "1920x1080")]
    private static void Train(SceneOptions options)
    {
        var hero = Enter(options, out _, out var camera);
        // Null stands for no fixed aim; the hero then turns by 360 / 8 = 45 degrees every two
        // seconds.
        float? aim = options.Text("aim", "") is "" ? null : options.Number("aim", 0f);
        Mover.Play(time => hero.Aim = Vector2.FromAngle(aim ?? 360f / Directions * MathF.Floor(time / 2f)));
        FilmStrip.Shoot(camera, options, every: 0.1f);
    }

    [Scene("weaponstrip", "one attack in all directions, picture by picture: --from S, and the options of 'weapon'", Size = "960x768", Time = 8.5f)]
    private static void TrainAllRound(SceneOptions options)
    {
        var hero = Enter(options, out var weapon, out var camera);
        int columns = options.Number("columns", 10);
        float every = options.Number("every", 0.05f);
        float from = options.Number("from", 0.1f);
        // By default 0.1 + 10 * 0.05 + 0.3 = 0.9 s: the wait before the first photo, the photos,
        // and a rest.
        float rowSeconds = from + columns * every + RestSeconds;
        int row = -1;
        Mover.Play(time =>
        {
            if ((int)(time / rowSeconds) == row)
                return;

            row++;
            hero.Aim = Vector2.FromAngle(360f / Directions * row);
            // Place and weapon are reset so that no row carries over a swing or a step from the
            // one before.
            hero.TakeAnew(weapon);
        });

        var strip = FilmStrip.Shoot(camera, options, every, Directions * columns);
        strip.Pixels = new Vector2Int(options.Number("width", 96), options.Number("height", 96));
        strip.Columns = columns;
        // Keeps the photos in step with the rows. By default the last photo of row 0 is taken at
        // 0.55 s, and the next comes 0.05 + 0.4 s later at 1.0 s, which is 0.1 s into the row that
        // began at 0.9 s.
        strip.Pause = from + RestSeconds;
        strip.StartAfter(from);
        // Reads the photo size back from the strip, so it must come after Pixels is set.
        camera.Size = strip.Pixels.Value.Y / 2f / Sprite.ArtPixelsPerUnit;
    }

    private static Trainee Enter(SceneOptions options, out WeaponDef weapon, out Camera camera)
    {
        var floor = FloorStage.Build(options);
        var room = FloorStage.Room(floor, options.Number("room", 1));
        FightServices.Install(floor);

        var middle = CellGrid.CellCenter(room.CenterCell);
        float distance = options.Number("near", 1.7f);
        // The dummies stand at the same multiples of 45 degrees that the hero aims at, so each
        // direction has its target.
        for (int dummy = 0; dummy < Directions; dummy++)
            AddDummy(floor.Root, middle + Vector2.FromAngle(dummy * 360f / Directions) * distance);

        camera = FloorStage.Look(middle + Vector2.Up / 2f);
        weapon = ContentDB.Weapons[options.Text("id", "w_regular_sword")];
        return Trainee.Enter(middle, options.Text("hero", "knight"), weapon);
    }

    /// <summary>
    /// Turns a mannequin prop into a target: on the enemy layer and team, with a collider and a
    /// million health so that it outlasts the training. The circle's centre lies one radius above
    /// the feet, so it rests on the ground.
    /// </summary>
    private static void AddDummy(SceneObject parent, Vector2 feet)
    {
        var dummy = PropFactory.RootOf(
            PropFactory.Standing(parent, "dummy", Gfx.Art.Sprite("prop.mannequin"), feet, Color.White, shadowWidth: 0.8f))!;
        dummy.Layer = Layers.Enemy;
        var body = dummy.Add<CircleCollider>();
        body.Radius = 0.35f;
        body.Offset = new Vector2(0f, 0.35f);
        dummy.Add<Health>().Setup(Team.Enemy, maxHealth: 1e6f);
    }
}
