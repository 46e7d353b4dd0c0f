/*
 * Plays careers for three hours of game time and prints the program's memory at set minutes. The
 * work hangs on the session's Stepped event: a queue holds the minutes still due, and the first
 * step at or past the next one takes the measurements.
 */
using System.Diagnostics;
using Veyldrift.Playtest;

namespace Veyldrift.Bench;

internal static class MemoryBenchmark
{
    private const int SecondsInMinute = 60;
    private const int FramesInMinute = 3600;

    // The pools have filled and the first pictures are unpacked; later there should hardly be more.
    private static readonly int[] s_Minutes = [10, 30, 60, 90, 120, 150, 180];

    [Benchmark("memory", "run after run for three hours of game time: the program's memory on the way (--seed N)")]
    private static void Play(string[] arguments)
    {
        // Runs one minute past the last mark, so that the session has not ended when 180 is due.
        var options = PlayOptions.Parse(["career", "--strong", "--runs", "1000", "--minutes", $"{s_Minutes[^1] + 1}", .. arguments]);
        using var session = new Session(options);
        var due = new Queue<int>(s_Minutes);
        long first = 0;
        session.Stepped += () =>
        {
            // What the tester itself writes down must not count.
            if (session.Frame % FramesInMinute == 0)
                session.Costs.Clear();
            if (!due.TryPeek(out int minutes) || session.Seconds < minutes * SecondsInMinute)
                return;

            due.Dequeue();
            using var process = Process.GetCurrentProcess();
            long resident = process.WorkingSet64;
            // Zero means that nothing was measured yet, so the first mark becomes the base and
            // prints 1. The working set is read before the forced collection, which could change
            // it.
            first = first == 0 ? resident : first;
            long used = GC.GetTotalMemory(forceFullCollection: true);
            Measure.Print($"{minutes} minutes", resident >> 20, "MB");
            Measure.Print($"{minutes} minutes, against the first", (double)resident / first, "times", goal: 1.2);
            // Describes the latest collection, so it has to come after the forced one above.
            Measure.Print($"{minutes} minutes, of it held for objects", GC.GetGCMemoryInfo().TotalCommittedBytes >> 20, "MB");
            Measure.Print($"{minutes} minutes, of that in use", used >> 20, "MB");
        };
        new CareerPlay(session, options).Play();
    }
}
