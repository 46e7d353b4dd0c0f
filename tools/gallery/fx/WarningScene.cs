/*
 * Stages ground warnings beside a foe and a hero and films them. Warn builds a floor, spawns both,
 * and leaves a Mover callback that raises one circle and two lines once StartSeconds is reached.
 * The film strip starts 0.06 seconds after that mark, so its first picture has warnings to show.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;

namespace Veyldrift.Gallery;

internal static class WarningScene
{
    private const float StartSeconds = 0.3f;
    private const float WarningSeconds = 1f;

    private static readonly Vector2Int s_Photo = new(160, 100);

    [Scene("warning", "a circle and two lines fill under a foe and a hero, picture by picture; the options of 'room'", Size = "1920x1080", Time = 3f)]
    private static void Warn(SceneOptions options)
    {
        var floor = FloorStage.Build(options);
        var room = FloorStage.Room(floor, options.Number("room", 1));
        var foe = FightServices.Install(floor).Spawn(
            ContentDB.Enemies[options.Text("id", "zombie")], room.WorldCenter + new Vector2(1f, 0f), new EnemySpawnOptions())!;
        // A zero push that costs 60 seconds of control, far longer than the film, so the foe does
        // not act while it is shot.
        foe.Push(default, controlLoss: 60f);
        var hero = FloorStage.Hero(floor, room);
        hero.Transform.Position = room.WorldCenter - new Vector2(2f, 0.5f);

        bool isDone = false;
        Mover.Play(time =>
        {
            if (isDone || time < StartSeconds)
                return;

            // The callback keeps being called, so this flag stops the warnings from being raised
            // again on later calls.
            isDone = true;
            var at = foe.Transform.Position;
            Cue.TelegraphCircle(at, 2f, WarningSeconds, default);
            Cue.TelegraphLine(at, hero.Transform.Position - at, 6f, 0.8f, WarningSeconds, default);
            Cue.TelegraphLine(at, Vector2.Up + Vector2.Right, 6f, 0.08f, WarningSeconds, new Color(0.6f, 0.3f, 1f));
        });

        var camera = FloorStage.Look(room.WorldCenter);
        camera.Size = s_Photo.Y / 2f / Sprite.ArtPixelsPerUnit;
        var strip = FilmStrip.Shoot(camera, options, every: 0.125f, frames: 9);
        strip.Pixels = s_Photo;
        strip.Columns = 3;
        strip.StartAfter(StartSeconds + 0.06f);
    }
}
