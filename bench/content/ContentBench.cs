/*
 * Times the filling of the database and the first reading of a language once each, then text
 * lookups and stat recomputes in repeated rounds. The order counts, since the rounds use the
 * enemies, blessings and texts that the first two steps load.
 */
using System.Diagnostics;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Stats;

namespace Veyldrift.Bench;

internal static class ContentBench
{
    [Benchmark("content", "filling the database and reading the translations (run it alone: both happen once), then texts and stats")]
    private static void Content()
    {
        using var host = new Host(new HostOptions { HasWindow = false });
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        TimeOnce("fill the database", ContentDB.EnsureInitialized);
        TimeOnce("read the translations", () => Loc.SetLanguage(Language.Spanish));

        var enemies = ContentDB.Enemies.All;
        Measure.Rounds("the names of all enemies", () =>
        {
            for (int i = 0; i < enemies.Count; i++)
                Loc.T(enemies[i].NameKey);
        });

        var stats = new StatSheet();
        foreach (var boon in ContentDB.Blessings.All)
            stats.AddMods(boon, boon.Mods);
        Measure.Rounds("1,000 recomputes of a sheet with every boon", () =>
        {
            for (int i = 0; i < 1000; i++)
            {
                // The base differs from the one before at each turn, and 999 is followed by 0 in
                // the next round, so the sheet has changed before each Get.
                stats.SetBase(StatType.MaxHealth, i);
                stats.Get(StatType.Damage);
            }
        });
    }

    /// <summary>
    /// There is no warm-up, so the figure includes what the runtime spends on compiling code at its
    /// first use.
    /// </summary>
    private static void TimeOnce(string name, Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        Measure.Print(name, Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");
    }
}
