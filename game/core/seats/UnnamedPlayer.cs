using System.Diagnostics;

namespace Veyldrift.Contracts;

/// <summary>
/// Finds code that means "the player" without saying which, while two play and neither acts. It would always get the same one, and the other
/// would miss something. Each way to such a question is logged once.
/// </summary>
internal static class UnnamedPlayer
{
    private const int MostCallers = 5;

    // Whoever forgets it mostly does so in every frame, and a look at the stack is dear.
    private const double SecondsBetweenLooks = 1;

    private static readonly HashSet<string> s_Told = [];
    private static double? s_LookedAt;

    public static void Report()
    {
        if (Clock.PreciseRealTime - s_LookedAt < SecondsBetweenLooks)
            return;

        s_LookedAt = Clock.PreciseRealTime;
        var way = new StackTrace(1, fNeedFileInfo: false).GetFrames().Select(static frame => frame.GetMethod())
            .Where(static method => method?.DeclaringType is { } type && type != typeof(Party) && type != typeof(Guard)
                && type.FullName?.StartsWith("Veyldrift.", StringComparison.Ordinal) == true && !type.FullName.Contains(".Engine."))
            .Take(MostCallers).Select(static method => $"{method!.DeclaringType!.Name}.{method.Name}");
        string callers = string.Join(" < ", way);
        if (s_Told.Add(callers))
            Log.Error($"[Party] Two play, and nobody acts: which of them is meant? Asked by {callers}.");
    }

    internal static void ResetStatics()
    {
        s_Told.Clear();
        s_LookedAt = null;
    }
}
