/*
 * Measures canvases made of the screens in CanvasScreens: whole frames, building and refreshing a
 * page, pointer queries and drawing in a window. A builder fills a new canvas and returns the
 * change that one frame makes. Frame applies that change, steps the host and gathers the quads,
 * all within the measured round, while the windowed runs apply it as the prepare step and measure
 * the host step alone. Each measurement has a host of its own, disposed of before the next one
 * starts.
 */
using Veyldrift.Core;

namespace Veyldrift.Bench;

internal static class CanvasBenchmarks
{
    [Benchmark("ui-frames", "A frame of the HUD in a fight, of the title screen and of 5,000 inactive elements, up to the vertices")]
    private static void Frames()
    {
        Frame("HUD", CanvasScreens.Hud, goalMs: 0.8);
        Frame("title", CanvasScreens.Title, goalMs: 0.6);
        Frame("5,000 inactive", goalMs: 0.02, build: root =>
        {
            // The elements exist but are switched off, and the returned change is empty, so the
            // round shows what inactive elements cost by merely being there.
            for (int i = 0; i < 5000; i++)
                CanvasScreens.Picture(root, "ui.slot").Rect.Add<Button>().Rect.Active = false;
            return () => { };
        });
    }

    [Benchmark("ui-codex", "A page of 1,600 elements: first build and layout, and a refresh")]
    private static void Codex()
    {
        using var host = NewHost(hasWindow: false);
        var (root, batch) = (CanvasScreens.NewCanvas(), new CanvasBatch());
        // Filled by the first build, so the refresh has to be measured second. It then belongs to
        // the page of the last build.
        Action refresh = null!;
        Measure.Rounds("first build", () => Show(() => refresh = CanvasScreens.Codex(root)), goalMs: 30, count: 30, prepare: Clear);
        Measure.Rounds("refresh", () => Show(refresh), goalMs: 5);

        // Goes through Show as well, so that the step and the gathering after the removal are not
        // left to the next build.
        void Clear() => Show(root.SceneObject.DestroyChildren);

        void Show(Action change)
        {
            change();
            host.Step();
            batch.Gather();
        }
    }

    [Benchmark("ui-hits", "One hit query that has to look at all of 2,000 targets")]
    private static void Hits()
    {
        using var host = NewHost(hasWindow: false);
        var root = CanvasScreens.NewCanvas();
        // 50 columns and 40 rows reach to 598 x 359 units and so fit into 640 x 360. Steps of 12
        // and 9 are wider than the 10 x 8 pictures, so no two overlap.
        for (int i = 0; i < 2000; i++)
            CanvasScreens.Picture(root, "ui.slot").Rect.Place(Vector2.Zero, new(10f, 8f), new(i % 50 * 12f, i / 50 * 9f));

        var hits = new List<UIRect>();
        Measure.Rounds("hit query", () => EventSystem.HitsAt(new Vector2(5f, 5f), hits), goalMs: 0.05);
        // Shows beside the time that the query found something.
        Measure.Print("hits", hits.Count, "");
    }

    /// <summary>
    /// Within this class the name Console means this method, not System.Console; output goes
    /// through Measure.
    /// </summary>
    [Benchmark("ui-debug", "A frame with the log console open on 200 lines")]
    private static void Console() => Frame("console", goalMs: 1, build: _ =>
    {
        (LogConsole.Enabled, LogConsole.IsShown) = (true, true);
        // The lines are logged before the first frame, so the rounds show a console that is
        // already full and gets nothing new from here.
        for (int line = 0; line < 200; line++)
            Log.Info($"[Bench] Line {line} of a log that is as long as the console keeps it.");
        return () => { };
    });

    [Benchmark("ui-pixels", "Whole frames of the HUD and of the title screen in a 1280 x 720 window, beside an empty one")]
    private static void Pixels()
    {
        // The baseline: what a window costs with an empty canvas, to be taken off the two below.
        // It has no goal.
        Window("empty", _ => () => { }, goalMs: null);
        Window("HUD", CanvasScreens.Hud, goalMs: 3);
        Window("title", CanvasScreens.Title, goalMs: 12);

        static void Window(string name, Func<UIRect, Action> build, double? goalMs)
        {
            using var host = NewHost(hasWindow: true);
            var change = build(CanvasScreens.NewCanvas());
            Measure.Rounds(name, () => host.Step(), goalMs, prepare: change);
        }
    }

    private static void Frame(string name, Func<UIRect, Action> build, double goalMs)
    {
        using var host = NewHost(hasWindow: false);
        var (change, batch) = (build(CanvasScreens.NewCanvas()), new CanvasBatch());
        // Gives the pointer a fixed place, the middle of 1280 x 720, so that every screen is
        // measured with the same one.
        SimulatedInput.MoveMouse(new Vector2(640f, 360f));
        Measure.Rounds(name, goalMs: goalMs, round: () =>
        {
            change();
            host.Step();
            batch.Gather();
        });
        // Draws and quads are those of the last round's gathering.
        Measure.Print($"{name} draws", batch.Draws.Length, $"of {batch.Quads.QuadCount} quads");
    }

    private static Host NewHost(bool hasWindow)
    {
        var host = new Host(new HostOptions { Title = "canvases", HasWindow = hasWindow, IsDevelopment = true, LogsToConsole = false });
        // Only the reset stage is run, without the game's other stages, so the event system has to
        // be asked for by hand afterwards.
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        EventSystem.Ensure();
        return host;
    }
}
