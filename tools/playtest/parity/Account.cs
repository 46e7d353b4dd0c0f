/*
 * Turns a run, a profile or a live hero into a flat table of numbers, so that two moments or two
 * players can be compared. Runs and profiles are walked by reflection in Flatten, which builds
 * each name from the path of fields and keys. Sum then merges such tables under common names, and
 * Changes gives what differs between two of them. Write and Read carry a table through text.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Playtest;

/// <summary>All that a player has, as numbers by name. Whatever new field a run or a profile gets is in it by itself.</summary>
internal static class Account
{
    // These tell of the device, the day, the floor or the pace, and not of what the player has.
    private static readonly string[] s_Left =
    [
        "Config", "BiomePath", "BiomeId", "FloorSeed", "Friends", "Id", "ElapsedSeconds", "FloorsEntered", "GlobalFloor", "FloorInAct", "Act",
        "HpFraction", "ShieldFraction", "Energy", "TimesContinued", "LastSavedUtc", "TotalPlaySeconds", "SessionCount", "ActiveRunJson", "Floor",
        "GuestRuns", "Marks", "HitThisFloor", "Settings", "Monetization", "CreatedUtc", "PlayerId", "NextItemUid",
    ];

    // So does the trusted clock, and each gift to a guest is noted by its number.
    private static readonly string[] s_LeftKeys = ["mz.clock.max", "gift."];

    public static Dictionary<string, double> Of(RunState? run) => run is null ? [] : Flatten("run", run);

    public static Dictionary<string, double> Of(SaveData profile)
    {
        var all = Flatten("profile", profile);
        foreach (var (id, hero) in profile.Classes)
        {
            // All experience ever, so that it does not matter which of two fights brought the new level.
            string name = $"profile.Classes[{id}].";
            // The name must match the path that Flatten builds. At level 3 with 40 points this is
            // XpToNext(1) + XpToNext(2) + 40; at level 1 the sum is empty. A level below 1 would
            // make Range throw.
            all[name + nameof(hero.Xp)] = hero.Xp + Enumerable.Range(1, hero.Level - 1).Sum(MetaTuning.XpToNext);
            all.Remove(name + nameof(hero.Level));
            all.Remove(name + nameof(hero.SkillPoints));
        }

        return all;
    }

    public static Dictionary<string, double> Of(IPlayer? hero)
    {
        if (!hero.Exists())
            return [];

        // Rounding keeps tiny drifts from showing up as changes: a share of health of 0.7512
        // counts as 0.75.
        var all = Enum.GetValues<StatType>().ToDictionary(static stat => $"stat.{stat}", stat => Math.Round(hero.Stats.Get(stat), 3));
        all["hero.health"] = Math.Round(hero.Health.Normalized, 2);
        all["hero.shield"] = Math.Round(hero.Health.Shield);
        all["hero.dashes"] = hero.BonusDashCharges;
        return all;
    }

    /// <summary>By what the player calls them: what the run holds and what the profile holds is theirs alike.</summary>
    public static Dictionary<string, double> Sum(params ReadOnlySpan<Dictionary<string, double>> accounts)
    {
        var all = new Dictionary<string, double>();
        foreach (var account in accounts)
        {
            // Keys with the same common name add up: 30 gold in the run and 200 in the profile
            // give 230, so gold that moves from one to the other changes nothing.
            foreach (var (key, value) in account)
                all[NameOf(key)] = all.GetValueOrDefault(NameOf(key)) + value;
        }

        return all;
    }

    /// <summary>
    /// A key missing on one side counts as 0 there, so a thing that is lost gives a negative
    /// change. Changes that round to 0 at three decimals are left out.
    /// </summary>
    public static Dictionary<string, double> Changes(Dictionary<string, double> before, Dictionary<string, double> after) => before.Keys
        .Union(after.Keys).Select(key => (Key: key, Change: Math.Round(after.GetValueOrDefault(key) - before.GetValueOrDefault(key), 3)))
        .Where(static line => line.Change != 0).ToDictionary(static line => line.Key, static line => line.Change);

    public static string Write(Dictionary<string, double> account) =>
        string.Join('\n', account.Select(static line => string.Create(CultureInfo.InvariantCulture, $"{line.Key}\t{line.Value}")));

    /// <summary>
    /// Takes back what Write gives, so keys must hold no tab or line break. Lines without exactly
    /// two parts are skipped, but a key that comes twice throws.
    /// </summary>
    public static Dictionary<string, double> Read(IEnumerable<string> lines) => lines.Select(static line => line.Split('\t'))
        .Where(static line => line.Length == 2)
        .ToDictionary(static line => line[0], static line => double.Parse(line[1], CultureInfo.InvariantCulture));

    /// <summary>
    /// Which boon or which hero's gear it was drops out here: 2 pieces in the bag and 3 in a
    /// class's items make 5 gear.
    /// </summary>
    private static string NameOf(string key) => key switch
    {
        "run.Gold" or "profile.Currencies[gold]"                               => "gold",
        "run.Shards" or "profile.Currencies[shards]"                           => "shards",
        "run.Gems" or "profile.Currencies[gems]"                               => "gems",
        "run.LootBag"                                                          => "gear",
        _ when key.StartsWith("run.Blessings[b_", StringComparison.Ordinal)    => "boons",
        _ when key.StartsWith("profile.Classes[", StringComparison.Ordinal) && key.EndsWith("].Items", StringComparison.Ordinal) => "gear",
        _                                                                      => key,
    };

    private static Dictionary<string, double> Flatten(string name, object root)
    {
        var all = new Dictionary<string, double>();
        Add(name, root);
        return all;

        void Add(string path, object? value)
        {
            // The order of cases matters. Strings and enums are IConvertible too and must come
            // before the numbers, and the special dictionary and the word lists before the general
            // collections that they also match.
            switch (value)
            {
                case null: break;
                // The text goes into the name, so a changed text shows as the old name at -1 and
                // the new one at +1.
                case string text: all[$"{path}={text}"] = 1; break;
                case Enum choice: all[$"{path}={choice}"] = 1; break;
                // A bool gives 0 or 1. A DateTime would throw here, so a field of that type has to
                // be named in s_Left.
                case IConvertible number: all[path] = number.ToDouble(CultureInfo.InvariantCulture); break;
                // Pieces of gear, which have other numbers in each seat.
                case Dictionary<long, int> pieces: all[path] = pieces.Values.Sum(); break;
                case IDictionary map:
                    foreach (DictionaryEntry entry in map)
                    {
                        if (!s_LeftKeys.Any(entry.Key.ToString()!.StartsWith))
                            Add($"{path}[{entry.Key}]", entry.Value);
                    }

                    break;
                // Order and repeats are lost, as each word is a name with the value 1.
                case IEnumerable<string?> words:
                    foreach (string word in words.OfType<string>().Where(static word => !s_LeftKeys.Any(word.StartsWith)))
                        all[$"{path}[{word.Replace(Profile.AmongFriends, "")}]"] = 1;
                    break;
                // Only the count is kept, so swapping one element for another does not show.
                case ICollection list: all[path] = list.Count; break;
                default:
                    // Only public instance fields are followed, not properties, and the objects
                    // must not lead back to themselves, or this would not end.
                    foreach (var field in value.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
                    {
                        if (!s_Left.Contains(field.Name))
                            Add($"{path}.{field.Name}", field.GetValue(value));
                    }

                    break;
            }
        }
    }
}
