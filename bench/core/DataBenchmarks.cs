/*
 * Times JSON and noise work without a running host: Measure.Rounds gets the work as a lambda, and
 * what is set up outside the lambda stays out of the rounds.
 */
using Veyldrift.Save;

namespace Veyldrift.Bench;

internal static class DataBenchmarks
{
    [Benchmark("json", "1 MB of profile JSON written, and read")]
    private static void ProfileJson()
    {
        var hoarder = new ClassSave();
        var profile = new SaveData { Classes = { ["knight"] = hoarder } };
        string text;
        // Grows the profile by 100 items and 100 counters a pass and writes it anew, so text ends
        // as the first version of at least 1,000,000 characters and matches the profile that the
        // write rounds use.
        while ((text = Json.Write(profile)).Length < 1_000_000)
        {
            for (int i = 0; i < 100; i++)
            {
                hoarder.Items.Add(new() { Uid = hoarder.Items.Count, DefId = "it_iron_helm", Affixes = [Roll(), Roll(), Roll()] });
                profile.Counters[$"kill.enemy_{hoarder.Items.Count}"] = i;
            }
        }

        Measure.Rounds("json write", () => Json.Write(profile), goalMs: 15, count: 40);
        Measure.Rounds("json read", () => Json.Read<SaveData>(text), goalMs: 25, count: 40);

        static AffixRoll Roll() => new() { AffixId = "crit_chance", Value = SharedRandom.Value };
    }

    [Benchmark("noise", "100,000 noise values")]
    private static void NoiseValues() => Measure.Rounds("noise", goalMs: 4, round: () =>
    {
        for (int i = 0; i < 100_000; i++)
            Measure.Keep(Noise.At(i * 0.37, i * 0.011));
    });
}
