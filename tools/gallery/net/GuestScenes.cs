using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

internal static class GuestScenes
{
    private const float SettledSeconds = 2f;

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
            if (photos.Count == 0 && time >= after)
            {
                photos.Add(FloorStage.Photograph(camera));
                moment = Clock.PreciseRealTime;
                camera.Transform.Position += MirrorLine.FromHostToGuest;
            }
            else if (photos.Count == 1 && line.View.RenderTime >= moment)
            {
                photos.Add(FloorStage.Photograph(camera));
                Console.WriteLine($"{line.View.NodeCount} nodes, {line.View.ClockStats}");
                foreach (var root in Scene.Roots.ToArray())
                    root.Destroy();
                FloorStage.ShowSheet([.. photos], columns: 2);
            }
        });
        return () => photos.Count == 2;
    }
}
