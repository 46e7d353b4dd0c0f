using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>When a power that was spent comes back. This outlives its gear, or whoever changes gear in a fight would refill it.</summary>
internal static class UsedUp
{
    private static readonly Dictionary<(IPlayer Hero, string Effect), double> s_Until = [];

    public static void Note(IPlayer hero, string effect, float seconds)
    {
        foreach (var spent in s_Until.Keys)
        {
            if (!spent.Hero.Exists())
                s_Until.Remove(spent);
        }

        s_Until[(hero, effect)] = Clock.PreciseTime + seconds;
    }

    public static float SecondsLeft(IPlayer hero, string effect) =>
        (float)Math.Max(0, s_Until.GetValueOrDefault((hero, effect), double.NegativeInfinity) - Clock.PreciseTime);

    public static void Forget(IPlayer hero, string effect) => s_Until.Remove((hero, effect));

    internal static void ResetStatics() => s_Until.Clear();
}
