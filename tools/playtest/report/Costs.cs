using System.Diagnostics;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Flow;

namespace Veyldrift.Playtest;

/// <summary>What the game's frames cost, apart from those in which it loads.</summary>
internal sealed class Costs
{
    private readonly List<float> m_Milliseconds = [];
    private readonly List<long> m_Bytes = [];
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
        m_Bytes.Add(bytes);
        if (milliseconds > m_Worst)
            (m_Worst, m_WorstPlace) = (milliseconds, session.Place);
    }

    public override string ToString()
    {
        if (m_Milliseconds.Count == 0)
            return "no frames";

        m_Milliseconds.Sort();
        m_Bytes.Sort();
        return $"a frame costs {At(m_Milliseconds, 0.5):0.00} ms, 99.9 of 100 at most {At(m_Milliseconds, 0.999):0.00} ms, "
            + $"the worst {m_Worst:0.0} ms ({m_WorstPlace})\n"
            + $"it allocates {At(m_Bytes, 0.5)} bytes, 95 of 100 at most {At(m_Bytes, 0.95)}, {m_Bytes.Average():0} on average";
    }

    private static T At<T>(List<T> sorted, double share) => sorted[(int)((sorted.Count - 1) * share)];
}
