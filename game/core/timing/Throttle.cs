namespace Veyldrift.Core;

/// <summary>Drops what comes too soon after the last of its kind: twenty hits at once should sound like one.</summary>
public static class Throttle
{
    private static readonly Dictionary<string, double> s_Last = new(64);

    /// <summary>True unless the id has passed within the last seconds of real time.</summary>
    public static bool Passes(string id, float seconds)
    {
        if (s_Last.TryGetValue(id, out double last) && Clock.PreciseRealTime - last < seconds)
            return false;

        s_Last[id] = Clock.PreciseRealTime;
        return true;
    }

    internal static void ResetStatics() => s_Last.Clear();
}
