/*
 * Measures what one guest costs the host during a heavy fight. Fight lets the scene run for 300
 * frames, times two joins and then follows 1,200 frames of play. Step advances the fight outside
 * the clock; Update centres the area of interest on the hero and has the capture write to a Line,
 * which drops everything, so no network cost is included. The byte rates come from the capture's
 * own counters, which have to be cleared between the phases.
 */
using System.Diagnostics;
using Veyldrift.Core;
using Veyldrift.Gallery;
using Veyldrift.Net.Mirror;

namespace Veyldrift.Bench;

internal static class MirrorBenchmark
{
    private const int Frames = 1200;
    private const int JoinFrames = 300;
    private const double FrameSeconds = 1.0 / 60;
    private const float InterestWidth = 32f;
    private const float InterestHeight = 22f;

    [Benchmark("mirror", "what a guest costs the host in a heavy fight: a tick, a join, and the bytes a second")]
    private static void Fight(string[] arguments)
    {
        using var host = new Host(new HostOptions { HasWindow = false, LogsToConsole = false, Seed = 1 });
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        var fight = new HeavyFight(new SceneOptions(arguments));
        var guest = new Line();
        using var capture = new MirrorCapture(1, 2);
        for (int frame = 0; frame < 300; frame++)
            Step(host, fight);

        Join(host, capture, guest, fight, "first join");
        // Repeats the first join with code that has already run, which sets the cost of a cold
        // start apart from the lasting one.
        Join(host, capture, guest, fight, "later join");

        (capture.BytesReliable, capture.BytesUnreliable) = (0, 0);
        // The joins were counted here too and would otherwise raise the rates below.
        Array.Clear(capture.ChangeCounts);
        var times = new List<double>();
        long bytes = 0;
        for (int frame = 0; frame < Frames; frame++)
        {
            Step(host, fight);
            long allocated = GC.GetAllocatedBytesForCurrentThread();
            long start = Stopwatch.GetTimestamp();
            long told = capture.BytesUnreliable;
            Update(capture, guest, fight);
            double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
            // Only frames in which the unreliable bytes grew count as ticks, since the idle ones
            // would pull the median down. At least one is needed, or the lookups below fail.
            // Allocation is averaged over all 1,200 frames instead.
            if (capture.BytesUnreliable > told)
                times.Add(time);
        }

        times.Sort();
        double seconds = Frames * FrameSeconds;
        Measure.Print("mirror, median tick", times[times.Count / 2], "ms", goal: 2);
        Measure.Print("mirror, slowest of 100 ticks", times[times.Count * 99 / 100], "ms");
        Measure.Print("mirror, allocated a frame", bytes / Frames, "bytes");
        Measure.Print("mirror, reliable", capture.BytesReliable / seconds / 1000, "KB a second");
        Measure.Print("mirror, states", capture.BytesUnreliable / seconds / 1000, "KB a second", goal: 100);
        // Each kind has eight neighbouring slots, one for each field bit: index 19 is kind 2 with
        // field 1 << 3.
        foreach (var (index, count) in capture.ChangeCounts.Index().Where(static change => change.Item > 0))
            Measure.Print($"mirror, {(NodeKind)(index / 8)} {(NodeFields)(1 << index % 8)}", count / seconds, "changes a second");
    }

    /// <summary>The scene is told over as many ticks as it takes.</summary>
    private static void Join(Host host, MirrorCapture capture, Line guest, HeavyFight fight, string name)
    {
        capture.ForgetAssets();
        capture.Reset(guest);
        // Zeroed for each join, so that the printed KB belong to its 300 frames alone.
        capture.BytesReliable = 0;
        double slowest = 0;
        for (int frame = 0; frame < JoinFrames; frame++)
        {
            Step(host, fight);
            // Keeps the worst single update and not the sum, because the join is spread over many
            // frames. The fight's own step stays outside the clock.
            slowest = Math.Max(slowest, Time(() => Update(capture, guest, fight)));
        }

        Measure.Print($"mirror, {name}", slowest, "ms", goal: 100);
        Measure.Print($"mirror, {name}", capture.BytesReliable / 1000, "KB");
    }

    private static void Step(Host host, HeavyFight fight)
    {
        fight.Heal();
        host.Step(1, FrameSeconds);
    }

    private static void Update(MirrorCapture capture, IMirrorSink guest, HeavyFight fight)
    {
        var size = new Vector2(InterestWidth, InterestHeight);
        capture.Interest = new Rect(fight.Hero.Position - size / 2f, size);
        capture.Update(Clock.PreciseRealTime, guest);
    }

    private static double Time(Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private sealed class Line : IMirrorSink
    {
        public void SendReliable(byte[] buffer, int length) { }

        public void SendUnreliable(byte[] buffer, int length) { }
    }
}
