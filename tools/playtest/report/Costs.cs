using System.Diagnostics;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Flow;

namespace Veyldrift.Playtest;

/// <summary>What the game's frames cost, apart from those in which it loads.</summary>
internal sealed class Costs
{
    private readonly List<float> m_Milliseconds = [];
    private long m_Bytes;
    private float m_Worst;
    private string m_WorstPlace = "";

    /// <summary>Between floors and behind a fade the game may take its time.</summary>
    private static object? Floor => GameServices.Get<IDungeonService>() is DungeonService dungeon ? dungeon.Floor : null;

    public void Measure(Session session, Action frame)
    {
        object? floor = Floor;
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        frame();
        float milliseconds = (float)Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        if (Floor != floor || (FlowRuntime.Flow.Exists() && FlowRuntime.Flow.IsTransitioning))
            return;

        m_Milliseconds.Add(milliseconds);
        m_Bytes += bytes;
        if (milliseconds > m_Worst)
            (m_Worst, m_WorstPlace) = (milliseconds, session.Place);
    }

    public override string ToString()
    {
        if (m_Milliseconds.Count == 0)
            return "no frames";

        m_Milliseconds.Sort();
        return $"a frame costs {At(0.5):0.00} ms, 99.9 of 100 at most {At(0.999):0.00} ms, the worst {m_Worst:0.0} ms ({m_WorstPlace}); "
            + $"{m_Bytes / m_Milliseconds.Count} bytes on average";
    }

    private float At(double share) => m_Milliseconds[(int)((m_Milliseconds.Count - 1) * share)];
}
