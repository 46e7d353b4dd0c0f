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
        // A routine that waits for a younger one has had its turn when that one ends; further rounds save it a frame.
        bool anyResumed = ResumeRound(onlyWaitingForOthers: false);
        while (anyResumed)
            anyResumed = ResumeRound(onlyWaitingForOthers: true);

        s_Running.RemoveAll(static routine => !routine.IsRunning);
    }

    private static bool ResumeRound(bool onlyWaitingForOthers)
    {
        bool anyResumed = false;
        for (int i = 0, count = s_Running.Count; i < count; i++)
        {
            if (!onlyWaitingForOthers || s_Running[i].WaitsForOther)
                anyResumed |= s_Running[i].Resume();
        }

        return anyResumed;
    }
}
