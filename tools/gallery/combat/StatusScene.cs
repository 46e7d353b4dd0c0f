/*
 * Puts statuses on an enemy and a hero side by side and photographs them, one row of photos for
 * each entry of s_Rows. A per-frame callback in Build moves on to the next row by the clock,
 * clears both bodies and applies the new statuses. The film strip runs on its own timer, so its
 * interval, columns and pause must add up to the same row length as the callback uses.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Player;

namespace Veyldrift.Gallery;

/// <summary>Every status on an enemy and on a hero, one row of pictures each, and then the two combos.</summary>
internal static class StatusScene
{
    private const int Columns = 8;
    private const float RestSeconds = 0.5f;

    /// <summary>
    /// One row for each status but the first enum value, then two rows that apply a pair together.
    /// The number of photos follows from the length of this list.
    /// </summary>
    private static readonly StatusType[][] s_Rows =
    [
        .. Enum.GetValues<StatusType>().Skip(1).Select(status => new[] { status }),
        [StatusType.Shock, StatusType.Chill],
        [StatusType.Burn, StatusType.Poison],
    ];

    [Scene("statuses", "every status in strips: --id ENEMY --every S --stacks N --elite 1 --width W --height H, and the options of 'room'",
        Size = "1280x1560", Time = 24f)]
    private static void Build(SceneOptions options)
    {
        var floor = FloorStage.Build(options);
        var room = FloorStage.Room(floor, options.Number("room", 1));
        var enemies = FightServices.Install(floor);
        var def = ContentDB.Enemies[options.Text("id", "masked_orc")];
        var wish = new EnemySpawnOptions { HealthMultiplier = 1e6f, Elite = options.Number("elite", 0) != 0 };
        var enemy = enemies.Spawn(def, room.WorldCenter + 1.2f * Vector2.Left, wish)!;
        var hero = new PlayerFactory().Spawn("knight", room.WorldCenter + Vector2.Right, null);
        hero.Health.InvulnerableLocks++;

        float every = options.Number("every", 0.12f);
        // By default 8 * 0.12 + 0.5 = 1.46 s, the last half second being the pause without photos.
        float rowSeconds = Columns * every + RestSeconds;
        int row = -1;
        Mover.Play(time =>
        {
            // The enemy service runs only for the first tenth of a second and is switched off for
            // the rest of the scene.
            enemies.Enabled = time < 0.1f;
            // Starting from -1, the first frame already differs and begins row 0; at 1.46 s the
            // quotient becomes 1 and begins the next. Once the last row is reached it stays.
            if ((int)(time / rowSeconds) == row || row == s_Rows.Length - 1)
                return;

            row++;
            foreach (var body in new[] { enemy.SceneObject, hero.SceneObject })
            {
                var controller = body.Get<StatusController>()!;
                // Without this the statuses of the row before could mix with the new ones.
                controller.ClearAll();
                for (int stack = 0; stack < options.Number("stacks", 2); stack++)
                    Array.ForEach(s_Rows[row], status => controller.ApplyStatus(status, power: 0.01f, duration: rowSeconds));
            }
        });

        var closeUp = new Vector2Int(options.Number("width", 80), options.Number("height", 60));
        var camera = FloorStage.Look(room.WorldCenter + 0.8f * Vector2.Up);
        camera.Size = closeUp.Y / 2f / Sprite.ArtPixelsPerUnit;
        var strip = FilmStrip.Shoot(camera, options, every, frames: Columns * s_Rows.Length);
        strip.Pixels = closeUp;
        strip.Columns = Columns;
        strip.Pause = RestSeconds;
        // Each row's first photo falls half an interval after its statuses begin. By default that
        // is 0.06 s, and the pause after eight photos puts the next row's first at 1.52 s, again
        // 0.06 s into its row.
        strip.StartAfter(every / 2f);
    }
}
