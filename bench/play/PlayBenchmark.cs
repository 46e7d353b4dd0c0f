/*
 * Measures what frames cost in runs that a playtester plays by itself until it has reached the
 * last act. Both benchmarks put their own frame function into session.Play and let PlayWhile step
 * the tester until the RunTable or the number of samples says that it is enough. One does a
 * frame's work short of drawing and reports the session's Costs; the other draws some frames of
 * fights in a window and times them itself, at two qualities one after the other.
 */
using System.Diagnostics;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Dungeon;
using Veyldrift.Flow;
using Veyldrift.Playtest;
using Veyldrift.Save;

namespace Veyldrift.Bench;

/// <summary>The playtester plays a whole run, so that the last act meets a hero with all that one has gathered by then.</summary>
internal static class PlayBenchmark
{
    private const int LastAct = 7;

    // Of a fight's frames only some are drawn, so that many fights count and none takes minutes.
    private const int FramesForOneDrawn = 5;
    /// <summary>
    /// One combat frame in five is drawn, so 200 times take at least 1,000 frames in combat.
    /// </summary>
    private const int FramesWanted = 200;

    [Benchmark("play", "a real run with all services, up to the vertices: the acts before the last, then the last one (--seed N)")]
    private static void Play(string[] arguments)
    {
        var options = Options(arguments);
        using var session = new Session(options);
        var world = new DrawList();
        var canvases = new CanvasBatch();
        // The step leaves out drawing, so the draw lists of the live cameras and the canvases are
        // built by hand after it. That keeps the work up to the vertices in each frame.
        session.Play = (host, seconds) =>
        {
            host.Step(1, seconds, draws: false);
            foreach (var camera in Camera.All)
            {
                if (camera.IsLive)
                    world.Build(camera, CameraPainter.DrawnView(camera));
            }

            canvases.Gather();
        };

        var tester = new Tester(session, options);
        using var table = new RunTable(session);
        PlayWhile(() => table.ReachedAct < LastAct, session, tester);
        Console.WriteLine($"up to the last act: {session.Costs}");
        // Emptied between the two phases, so that the second report holds the last act alone.
        session.Costs.Clear();
        PlayWhile(() => table.Result is null, session, tester);
        Console.WriteLine($"the last act: {session.Costs}\n{session.Place}");
        Console.WriteLine("Goals: 2 ms; 6 ms; the slowest 16 ms; 0 bytes where nothing is made; no full collections");
    }

    [Benchmark("play-drawn", "fights of the last act with the HUD in a 1280 x 720 window, at quality 0 and 2 (--seed N)")]
    private static void PlayDrawn(string[] arguments)
    {
        var options = Options(arguments) with { HasWindow = true };
        using var session = new Session(options);
        SetQuality(0);
        var tester = new Tester(session, options);
        using var table = new RunTable(session);
        PlayWhile(() => table.ReachedAct < LastAct, session, tester);
        MeasureFights(quality: 0, goal: 17);

        // A floor keeps the air that it was built with.
        SetQuality(QualityTier.Highest);
        // Held by reference: the loop below plays on until another object has taken its place, and
        // only then are fights measured at the new quality.
        object? floor = Costs.Floor;
        PlayWhile(() => Costs.Floor == floor, session, tester);
        MeasureFights(QualityTier.Highest, goal: 33);

        void MeasureFights(int quality, double goal)
        {
            var times = new List<double>();
            int frame = 0;
            Graphics.IsWatched = true;
            session.Play = (host, seconds) =>
            {
                // The counter stands behind &&, so it rises only in combat. The 5th, 10th and 15th
                // combat frames are drawn, however much walking lies between them.
                bool isDrawn = GameServices.Get<IDungeonService>()?.CurrentRoom is RoomController { InCombat: true } && ++frame % FramesForOneDrawn == 0;
                long start = Stopwatch.GetTimestamp();
                host.Step(1, seconds, isDrawn);
                if (isDrawn)
                    times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            };

            PlayWhile(() => times.Count < FramesWanted, session, tester);
            // Puts back a frame that neither draws nor records, so that the way to the next floor
            // adds no times.
            session.Play = static (host, seconds) => host.Step(1, seconds, draws: false);
            Graphics.IsWatched = false;
            // The indices below need ascending order: of 200 times, index 100 is the median and
            // index 190 has 95 of 100 below it.
            times.Sort();
            Measure.Print($"a fight at quality {quality}", times[times.Count / 2], "ms", goal);
            Measure.Print($"a fight at quality {quality}, 95 of 100 frames", times[times.Count * 95 / 100], "ms");
        }
    }

    private static PlayOptions Options(string[] arguments) => PlayOptions.Parse(["run", "--strong", .. arguments]);

    private static void SetQuality(int quality)
    {
        // The setting has to be written first, because ApplyAll takes no value of its own.
        Profile.Data.Settings.Quality = quality;
        SettingsApplier.ApplyAll();
    }

    private static void PlayWhile(Func<bool> isWanted, Session session, Tester tester)
    {
        // A stuck session ends the loop too, so the caller's condition may still hold afterwards.
        while (isWanted() && !session.Progress.IsStuck)
            tester.Step();
    }
}
