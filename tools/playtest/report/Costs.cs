/*
 * Collects what single frames cost in time and memory and sums it up as text. Measure runs a frame
 * between two sets of readings and drops it if the floor changed or a transition is running. The
 * others go into the lists, and the slowest few also keep a story of what was compiled and made in
 * them. ToString sorts the lists and reads shares from them, and Clear starts a new stretch.
 */
using System.Diagnostics;
using System.Runtime;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Flow;

namespace Veyldrift.Playtest;

/// <summary>What the game's frames cost, apart from those in which it loads.</summary>
internal sealed class Costs
{
    private const int SlowestKept = 5;

    private readonly List<float> m_Milliseconds = [];
    private readonly List<long> m_Bytes = [];
    private readonly List<(float Milliseconds, string Story)> m_Slowest = [];
    /// <summary>
    /// A frame is calm if no engine object got an id in it.
    /// </summary>
    private int m_CalmFrames;
    private int m_CalmWithoutBytes;
    private long m_CalmBytes;
    private int m_FullCollections;

    /// <summary>The floor that stands now; another one means that the game has loaded.</summary>
    public static object? Floor => GameServices.Get<IDungeonService>() is DungeonService dungeon ? dungeon.Floor : null;

    public void Measure(Session session, Action frame)
    {
        // All readings come before the frame and the clock comes last, so that taking them does
        // not count as the frame's time. Methods, compile time and bytes are those of this thread
        // only, while collections are counted for the whole process.
        object? floor = Floor;
        int newest = EngineObject.LastId;
        int methods = (int)JitInfo.GetCompiledMethodCount(currentThread: true);
        var compiling = JitInfo.GetCompilationTime(currentThread: true);
        int collections = GC.CollectionCount(2);
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        frame();
        float milliseconds = (float)Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;

        // Between floors and behind a fade the game may take its time.
        if (Floor != floor || (FlowRuntime.Flow.Exists() && FlowRuntime.Flow.IsTransitioning))
            return;

        m_Milliseconds.Add(milliseconds);
        m_Bytes.Add(bytes);
        m_FullCollections += GC.CollectionCount(2) - collections;
        if (EngineObject.LastId == newest)
        {
            m_CalmFrames++;
            m_CalmBytes += bytes;
            // Counts the calm frames that allocate nothing at all, for the share in the report.
            m_CalmWithoutBytes += bytes == 0 ? 1 : 0;
        }

        // The list runs from slowest to fastest, so its last entry is the one to beat. Leaving
        // here spares most frames the walk through the scene that the story needs.
        if (m_Slowest.Count == SlowestKept && milliseconds <= m_Slowest[^1].Milliseconds)
            return;

        methods = (int)JitInfo.GetCompiledMethodCount(currentThread: true) - methods;
        compiling = JitInfo.GetCompilationTime(currentThread: true) - compiling;
        m_Slowest.Add((milliseconds, $"{session.Place}: {compiling.TotalMilliseconds:0.0} ms for {methods} methods run for the first time; new: {MadeSince(newest)}"));
        // With 50, 40, 30, 20 and 10 ms kept, a frame of 25 ms sorts in fourth and the one of 10
        // drops out.
        m_Slowest.Sort(static (one, other) => other.Milliseconds.CompareTo(one.Milliseconds));
        if (m_Slowest.Count > SlowestKept)
            m_Slowest.RemoveAt(SlowestKept);
    }

    /// <summary>Forgets all frames so far, so that a part of a run can be told by itself.</summary>
    public void Clear()
    {
        m_Milliseconds.Clear();
        m_Bytes.Clear();
        m_Slowest.Clear();
        m_CalmFrames = m_CalmWithoutBytes = m_FullCollections = 0;
        m_CalmBytes = 0;
    }

    public override string ToString()
    {
        if (m_Milliseconds.Count == 0)
            return "no frames";

        // Sorts the lists themselves. The order in which the frames came is lost, but nothing here
        // reads it.
        m_Milliseconds.Sort();
        m_Bytes.Sort();
        // Without calm frames this divides by 1 and reports zeros.
        int calmFrames = Math.Max(1, m_CalmFrames);
        string slowest = string.Concat(m_Slowest.Select(static frame => $"\n  {frame.Milliseconds:0.0} ms: {frame.Story}"));
        return $"a frame costs {At(m_Milliseconds, 0.5):0.00} ms, 999 of 1,000 at most {At(m_Milliseconds, 0.999):0.00} ms, the slowest:{slowest}\n"
            + $"it allocates {At(m_Bytes, 0.5)} bytes, 95 of 100 at most {At(m_Bytes, 0.95)}, {m_Bytes.Average():0} on average; "
            + $"where nothing is made {(float)m_CalmBytes / calmFrames:0.0} on average, and nothing in {100f * m_CalmWithoutBytes / calmFrames:0.0} of 100\n"
            + $"{m_FullCollections} full collections";
    }

    /// <summary>
    /// Expects a sorted list that is not empty, and rounds the index down: of 1,000 frames, 0.999
    /// gives index 998, the second slowest.
    /// </summary>
    private static T At<T>(List<T> sorted, double share) => sorted[(int)((sorted.Count - 1) * share)];

    /// <summary>The outermost of the scene objects with a later id.</summary>
    private static string MadeSince(int id)
    {
        // Looks at the scene as it stands after the frame, so what was made and removed within it
        // is missing, and the answer can be "nothing" although ids were given out.
        var names = new List<string>();
        foreach (var root in Scene.Roots)
            Walk(root);
        // Names the eight most frequent, with a number only from two on, such as "3 Crate, Door".
        return names.Count == 0 ? "nothing" : string.Join(", ", names.CountBy(static name => name).OrderByDescending(static name => name.Value)
            .Take(8).Select(static name => name.Value == 1 ? name.Key : $"{name.Value} {name.Key}"));

        void Walk(SceneObject node)
        {
            if (node.Id > id)
            {
                names.Add(node.Name);
                // What hangs below a new object came with it and would only swell the list.
                return;
            }

            foreach (var child in node.Children)
                Walk(child);
        }
    }
}
