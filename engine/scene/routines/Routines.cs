namespace Veyldrift.Engine;

/// <summary>All running routines, in order of starting.</summary>
internal static class Routines
{
    private static readonly List<Routine> s_Running = [];

    public static void ResetStatics() => s_Running.Clear();

    public static void Start(Routine routine)
    {
        s_Running.Add(routine);
        routine.Advance();
    }

    public static void ResumeAll()
    {
        // Those that are started meanwhile have had their first step.
        for (int i = 0, count = s_Running.Count; i < count; i++)
            s_Running[i].Resume();

        s_Running.RemoveAll(static routine => !routine.IsRunning);
    }
}
