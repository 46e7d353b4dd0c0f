/*
 * Films a HeavyFight through a MirrorLine as a strip of close-ups. A callback heals the hero and
 * moves the camera along with him, over the original or, shifted by FromHostToGuest, over the
 * guest's copy.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

internal static class GuestFilm
{
    private const float SettledSeconds = 2f;

    private static readonly Vector2Int s_CloseUp = new(480, 270);

    [Scene("guestfilm", "successive frames of a walking hero as an online guest sees them, four screen pixels to one: --frames N --host 1 --foes N "
        + "--latency MS --jitter MS --loss % --after S, and the options of 'room'", Size = "1920x1080", Time = 3)]
    private static void Shoot(SceneOptions options)
    {
        var fight = new HeavyFight(options);
        var line = MirrorLine.Lay(options);
        line.InterestAt = () => fight.Hero.Position;
        bool showsHost = options.Number("host", 0) != 0;
        var camera = FloorStage.Look(fight.Room.WorldCenter + (showsHost ? Vector2.Zero : MirrorLine.FromHostToGuest));
        // Half the picture's height in world units: 270 / 2 screen pixels, at four to each art
        // pixel.
        camera.Size = s_CloseUp.Y / 2f / (4f * Sprite.ArtPixelsPerUnit);
        var strip = FilmStrip.Shoot(camera, options, every: 1f / 60f, frames: 16);
        strip.Pixels = s_CloseUp;
        strip.StartAfter(options.Number("after", SettledSeconds));
        Mover.Play(_ =>
        {
            fight.Heal();
            // Whole units only, so the hero visibly walks across the picture between the camera's
            // jumps.
            camera.Transform.Position = (Vector2)Vector2Int.Floor(fight.Hero.Position) + (showsHost ? Vector2.Zero : MirrorLine.FromHostToGuest);
        });
    }
}
