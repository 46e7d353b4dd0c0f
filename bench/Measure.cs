using System.Diagnostics;

namespace Veyldrift.Bench;

/// <summary>Times work and prints the lines "name: value unit".</summary>
internal static class Measure
{
    // Long enough for the runtime to swap in its optimised code.
    private static readonly TimeSpan s_WarmUp = TimeSpan.FromSeconds(0.7);

    private static float s_Kept;

    /// <summary>Uses a result, so that the compiler cannot drop the work behind it.</summary>
    public static void Keep(float result) => s_Kept += result;

    /// <summary>Prints the median time of one round and the bytes it allocates. <paramref name="prepare"/> is not counted.</summary>
    public static void Rounds(string name, Action round, double? goalMs = null, int count = 200, Action? prepare = null)
    {
        for (long start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < s_WarmUp;)
        {
            prepare?.Invoke();
            round();
        }

        var times = new double[count];
        long bytes = 0;
        for (int i = 0; i < count; i++)
        {
            prepare?.Invoke();
            long allocated = GC.GetAllocatedBytesForCurrentThread();
            long start = Stopwatch.GetTimestamp();
            round();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
        }

        Array.Sort(times);
        Print(name, times[count / 2], "ms", goalMs);
        Print($"{name} allocated", bytes / count, "bytes");
    }

    public static void Print(string name, double value, string unit, double? goal = null) =>
        Console.WriteLine($"{name}: {value:0.####} {unit}{(goal is null ? "" : $" (goal {goal})")}");
}
