using System.Text.RegularExpressions;

namespace Veyldrift.Playtest;

/// <summary>The differences between the seats that are decided. A line that explains nothing any more can go.</summary>
internal static class Meant
{
    private static readonly Regex[] s_All =
    [
        // A panel names the friend's buttons, and whose it is.
        new("^town.*: Friend: (A|B|LB|RB|Back|Select|Continue|Player 2) 1 instead of 0"),

        // A shot at a foe who stands close has struck before the guest hears of it.
        new("^skill.*: Guest: picture proj"),

        // A fight leaves keys now and then, and a usual one also a piece of gear, a drink or a chest.
        new("^(Challenge|Combat|Elite|EventMirror).*: run.Keys"),
        new("^Combat.*: (gear [01] instead of [01]|it was not to be done)"),

        // A level comes a room earlier or later, and the dice choose the boon.
        new("^(?!evening|what).*: (stat.Damage 0(.01)? instead of 0|stat.MaxHealth [0-3] instead of [0-3])"),
        new("^EventOffering.*: (hero.shield|stat.MaxShield)"),

        // Two players at one screen share the host's profile, and the friend's own gold ends with the run.
        new("^(evening.*|.*, and home): Friend: (gold|profile)"),
        new(": Friend: (run.StartLevel|profile.Classes)"),

        // The Reaper's scythe is won once for each profile.
        new("^loot of veyl_reaper.*: Friend: weapons"),

        // One screen has one display, the host's.
        new("^display.*: Friend:"),

        // Either finds keys for both.
        new(": Friend: run.Keys [1-9]"),

        // What the friend sells is the profile's, and paid into the host's run.
        new("^EventSmith.*: Friend: gold"),

        // The host's game counts its runs and their beginnings; a guest has a part in them.
        new(": Guest: (run.StartLevel|profile.Classes.*RunsStarted|profile.Counters.*(runs_started|first_biome|run_seconds|ftue.runs))"),

        // A level that comes with the floor heals a guest after the floor has been saved.
        new("closed and continued: Guest: hero.health"),

        // Whoever drops out is paid and has given the run up. The run's end deducts it, as the evenings show.
        new("^(?!evening).*(came back|continued): Guest: (gold|gems|shards|profile.(Counters|Records|Achievements|Flags))"),
        new("^evening.*came back: Guest: profile.Counters.*(earned.gold|abandons|runs)"),
    ];

    public static bool Explains(Difference difference) => Array.Exists(s_All, meant => meant.IsMatch(difference.ToString()));
}
