namespace Veyldrift.Engine;

/// <summary>The one scene: its root objects, searches over all of them, and the lists by which the host ticks them.</summary>
public static class Scene
{
    private static readonly List<Component> s_Unstarted = [];
    private static readonly List<EngineObject> s_Destroyed = [];
    private static readonly List<EngineObject> s_CleanedUp = [];
    private static readonly PriorityQueue<EngineObject, (double Time, int Id)> s_Doomed = new();
    private static PhaseList[] s_Phases = [];

    /// <summary>Raised once, when the game has booted and before the first frame; the scene is never replaced.</summary>
    public static event Action? Loaded;

    public static ReadOnlySpan<SceneObject> Roots => RootList.Items;

    internal static ChildList RootList { get; private set; } = new();

    /// <summary>A stack of components between calls: take the count, append, and cut back to it.</summary>
    internal static List<Component> Scratch { get; } = [];

    /// <summary>The first component of the class or interface on an active object, switched off or not.</summary>
    public static T? Find<T>() where T : class
    {
        foreach (var root in Roots)
        {
            if (root.GetInChildren<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Empties the list and fills it with all such components on active objects.</summary>
    public static void FindAll<T>(List<T> results) where T : class
    {
        results.Clear();
        foreach (var root in Roots)
            root.AppendSubtree(results, includeInactive: false);
    }

    internal static void ResetStatics()
    {
        Loaded = null;
        RootList = new();
        Scratch.Clear();
        s_Unstarted.Clear();
        s_Destroyed.Clear();
        s_CleanedUp.Clear();
        s_Doomed.Clear();
        s_Phases = [.. Enum.GetValues<Phase>().Select(phase => new PhaseList(phase))];
    }

    internal static void AnnounceLoaded() => Notice.Raise(Loaded);

    internal static void UpdatePhases(Component component, bool needsStart)
    {
        if (component.IsLive && needsStart)
            s_Unstarted.Add(component);

        foreach (var phase in component.Kind.Phases)
        {
            if (component.IsLive)
                s_Phases[(int)phase].Add(component);
            else
                s_Phases[(int)phase].NoteIdle();
        }
    }

    internal static void Run(Phase phase, float deltaTime)
    {
        for (int i = 0; i < s_Unstarted.Count; i++)
            s_Unstarted[i].CallStart();
        s_Unstarted.Clear();
        s_Phases[(int)phase].Run(deltaTime);
    }

    /// <summary>Tells every active and enabled component, in the order of the tree.</summary>
    internal static void Notify(Action<Component> notice)
    {
        var components = new List<Component>();
        FindAll(components);
        foreach (var component in components.Where(component => component.IsLive))
            notice(component);
    }

    internal static void DestroyLater(EngineObject thing, float delay) =>
        s_Doomed.Enqueue(thing, (Clock.PreciseTime + MathF.Max(0f, delay), thing.Id));

    internal static void QueueCleanUp(EngineObject thing) => s_Destroyed.Add(thing);

    internal static void CleanUp()
    {
        while (s_Doomed.TryPeek(out _, out var due) && due.Time <= Clock.PreciseTime + Clock.Slack)
            s_Doomed.Dequeue().Destroy();

        // What the hooks destroy is appended and gets a round of its own.
        for (int first = 0, end; first < (end = s_Destroyed.Count); first = end)
        {
            for (int i = first; i < end; i++)
                s_Destroyed[i].PrepareCleanUp();
            for (int i = first; i < end; i++)
                s_Destroyed[i].CleanUp();
        }

        s_CleanedUp.AddRange(s_Destroyed);
        s_Destroyed.Clear();
    }

    internal static void EndFrame()
    {
        foreach (var thing in s_CleanedUp)
            thing.MarkGone();
        s_CleanedUp.Clear();
    }

    internal static void TearDown()
    {
        while (!Roots.IsEmpty)
        {
            Roots[^1].Destroy();
            CleanUp();
        }

        EndFrame();
    }
}
