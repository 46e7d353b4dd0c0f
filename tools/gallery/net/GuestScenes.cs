/*
 * Shows what an online guest sees of a HeavyFight, with MirrorLine carrying the scene to a copy
 * that stands FromHostToGuest away. SideBySide photographs the original, then the copy once it has
 * reached the same moment, and lays both on a sheet. Film shoots a strip of close-ups that follows
 * the hero. Both heal the hero in each callback, so that the foes cannot end the scene.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

internal static class GuestScenes
{
    private const float SettledSeconds = 2f;

    private static readonly Vector2Int s_CloseUp = new(480, 270);

    [Scene("guest", "a fight as the host draws it, and the same moment as an online guest sees it: --foes N --latency MS --jitter MS --loss % "
        + "--after S, and the options of 'room'", Size = "1920x540", Time = 3)]
    private static Func<bool> SideBySide(SceneOptions options)
    {
        var fight = new HeavyFight(options);
        var line = MirrorLine.Lay(options);
        line.InterestAt = () => fight.Hero.Position;
        var camera = FloorStage.Look(FloorStage.ViewOf(fight.Room));
        float after = options.Number("after", SettledSeconds);
        var photos = new List<Sprite>();
        double moment = 0;
        Mover.Play(time =>
        {
            fight.Heal();
            // The number of photos is the state: none yet, then one while waiting for the guest,
            // then two, after which neither branch runs again.
            if (photos.Count == 0 && time >= after)
            {
                photos.Add(FloorStage.Photograph(camera));
                moment = Clock.PreciseRealTime;
                camera.Transform.Position += MirrorLine.FromHostToGuest;
            }
            else if (photos.Count == 1 && line.View.RenderTime >= moment)
            {
                // The guest's view runs behind the host. With a moment of 2.00 and a RenderTime of
                // 1.95 this waits, as a picture taken now would show an older scene.
                photos.Add(FloorStage.Photograph(camera));
                Console.WriteLine($"{line.View.NodeCount} nodes, {line.View.ClockStats}");
                // Roots is copied first, as destroying roots can change it while the loop runs.
                foreach (var root in Scene.Roots.ToArray())
                    root.Destroy();
                FloorStage.ShowSheet([.. photos], columns: 2);
            }
        });
        return () => photos.Count == 2;
    }

    [Scene("guestfilm", "successive frames of a walking hero as an online guest sees them, four screen pixels to one: --frames N, and the options of "
        + "'guest'", Size = "1920x1080", Time = 3)]
    private static void Film(SceneOptions options)
    {
        var fight = new HeavyFight(options);
        var line = MirrorLine.Lay(options);
        line.InterestAt = () => fight.Hero.Position;
        bool showsHost = options.Number("host", 0) != 0;
        var camera = FloorStage.Look(fight.Room.WorldCenter + (showsHost ? Vector2.Zero : MirrorLine.FromHostToGuest));
        camera.Size = s_CloseUp.Y / 2f / (4f * Sprite.ArtPixelsPerUnit);
        var strip = FilmStrip.Shoot(camera, options, every: 1f / 60f, frames: 16);
        strip.Pixels = s_CloseUp;
        strip.StartAfter(options.Number("after", SettledSeconds));
        Mover.Play(_ =>
        {
            fight.Heal();
            camera.Transform.Position = (Vector2)Vector2Int.Floor(fight.Hero.Position) + (showsHost ? Vector2.Zero : MirrorLine.FromHostToGuest);
        });
    }
}
