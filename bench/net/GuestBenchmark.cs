/*
 * Measures what a guest pays to show a fight that is mirrored to it. Record plays the fight once
 * and keeps the messages of each frame on a Tape; Watch opens a fresh host and feeds them, frame
 * by frame, into a MirrorView. Run replays the same recording four times and prints only the last.
 * Record disposes its host before the first Watch opens one, so the two never run side by side.
 */
using System.Diagnostics;
using Veyldrift.Core;
using Veyldrift.Gallery;
using Veyldrift.Net.Mirror;

namespace Veyldrift.Bench;

internal static class GuestBenchmark
{
    private const int FramesRecorded = 1800;
    private const int FramesBeforeFight = 300;
    private const int WarmUpRounds = 3;
    private const double FrameSeconds = 1.0 / 60;
    private const float InterestWidth = 40f;
    private const float InterestHeight = 26f;

    [Benchmark("mirror", "what the host's world costs an online guest in a heavy fight: a frame, the arrival, and the memory")]
    private static void Run(string[] arguments)
    {
        var recording = Record(arguments);

        // Freshly started code is slow and allocates, so it has to run for a while first.
        for (int round = 0; round < WarmUpRounds; round++)
            Watch(recording, prints: false);
        Watch(recording, prints: true);
    }

    private static void Watch(List<List<(byte[] Data, bool IsReliable)>> recording, bool prints)
    {
        using var host = Open();
        var view = new SceneObject("[Mirror]").Add<MirrorView>();
        var times = new List<double>();
        double slowestArrival = 0;
        long allocated = 0;
        // The recording must be longer than FramesBeforeFight, or times stays empty and the
        // statistics below fail. Of 1,800 frames, 1,500 are counted.
        for (int frame = 0; frame < recording.Count; frame++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            long start = Stopwatch.GetTimestamp();
            foreach (var (data, isReliable) in recording[frame])
            {
                if (isReliable)
                    view.ApplyReliable(data, 0, data.Length);
                else
                    view.ApplyState(data, 0, data.Length);
            }

            host.Step(1, FrameSeconds, draws: false);
            double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            // The first five seconds count as the arrival. Only their slowest frame is kept, so
            // that building up the world does not shift the median.
            if (frame < FramesBeforeFight)
            {
                slowestArrival = Math.Max(slowestArrival, time);
                continue;
            }

            times.Add(time);
            // Covers the current thread only; what other threads allocate is not in the figure.
            allocated += GC.GetAllocatedBytesForCurrentThread() - before;
        }

        if (!prints)
            return;

        times.Sort();
        Measure.Print("mirror, median frame of the guest", times[times.Count / 2], "ms", goal: 2);
        // The list is sorted upwards, so with 1,500 times this is index 1485, and 14 entries come
        // after it.
        Measure.Print("mirror, slowest of 100 frames of the guest", times[times.Count * 99 / 100], "ms", goal: 2);
        Measure.Print("mirror, the guest's arrival", slowestArrival, "ms");
        Measure.Print("mirror, allocated a frame by the guest", allocated / times.Count, "bytes");
        Console.WriteLine($"{view.NodeCount} nodes");
    }

    private static Host Open()
    {
        var host = new Host(new HostOptions { HasWindow = false, LogsToConsole = false, Seed = 1 });
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        return host;
    }

    /// <summary>What the host sends in each frame of a fight.</summary>
    private static List<List<(byte[] Data, bool IsReliable)>> Record(string[] arguments)
    {
        using var host = Open();
        var fight = new HeavyFight(new SceneOptions(arguments));
        using var capture = new MirrorCapture(1, 2);
        var tape = new Tape();
        var size = new Vector2(InterestWidth, InterestHeight);
        for (int frame = 0; frame < FramesRecorded; frame++)
        {
            fight.Heal();
            host.Step(1, FrameSeconds, draws: false);
            // The sink appends to the last frame, so a new one must be there before Update. A
            // frame without messages stays empty and keeps the replay in step.
            tape.Frames.Add([]);
            // Half the size is taken off to centre the area on the hero: at (10, 5) it reaches
            // from (-10, -8) to (30, 18).
            capture.Interest = new Rect(fight.Hero.Position - size / 2f, size);
            capture.Update(Clock.PreciseRealTime, tape);
        }

        return tape.Frames;
    }

    private sealed class Tape : IMirrorSink
    {
        public List<List<(byte[] Data, bool IsReliable)>> Frames { get; } = [];

        /// <summary>
        /// The range makes a new array of just the bytes sent, so the tape stays right even if the
        /// caller fills its buffer again.
        /// </summary>
        public void SendReliable(byte[] buffer, int length) => Frames[^1].Add((buffer[..length], true));

        public void SendUnreliable(byte[] buffer, int length) => Frames[^1].Add((buffer[..length], false));
    }
}
