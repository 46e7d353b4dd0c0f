using System.Globalization;

namespace Veyldrift.Playtest;

/// <summary>What has changed for whoever did it, and for the host who stood by.</summary>
/// <param name="IsShow">It is only to be seen and heard: more of that than usual does no harm.</param>
/// <param name="SameWithin">Dice fall differently when two heroes earn from one row of them.</param>
/// <param name="Few">So many more or less are left to chance.</param>
internal sealed record Outcome(
    Dictionary<string, double> Doers, Dictionary<string, double> Hosts, bool IsShow = false, double SameWithin = 2.5, double Few = 0)
{
    // A fight costs and gives back a little more or less each time.
    private const double HealthOfFight = 0.2;

    // What depends on which foes came and on what they left, and not on who slew them; and hints, which wait for a calm moment.
    private static readonly string[] s_Chance =
    [
        "profile.Counters[kill.", "profile.Counters[mz.prog.KillElites", "profile.Records", "profile.Flags[tut.", "run.WeaponIds",
        "run.ActiveWeaponSlot", "run.PotionId", "run.EliteKills", "stat.Crit",
    ];

    /// <param name="alone">The same deed of a player who is alone.</param>
    public IEnumerable<(string What, string Text)> DifferencesFrom(Outcome alone)
    {
        foreach (string what in alone.Doers.Keys.Union(Doers.Keys).Order())
        {
            double usual = alone.Doers.GetValueOrDefault(what), now = Doers.GetValueOrDefault(what);
            bool isChance = s_Chance.Any(what.StartsWith) || (what == "hero.health" && Math.Abs(usual - now) < HealthOfFight);
            if (isChance || IsAlike(usual, now) || (IsShow && now > usual))
                continue;

            string hosts = Hosts.TryGetValue(what, out double change) ? Write($", the host's {change:0.##}") : "";
            yield return (what, Write($"{what} {now:0.##} instead of {usual:0.##}{hosts}"));
        }
    }

    public override string ToString() =>
        string.Join("; ", Doers.OrderBy(static change => change.Key).Select(static change => Write($"{change.Key} {change.Value:+0.##;-0.##}")));

    private static string Write(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);

    private bool IsAlike(double a, double b)
    {
        (a, b) = (a + Few, b + Few);
        return a == b || (a * b > 0 && Math.Max(a / b, b / a) < SameWithin);
    }
}
