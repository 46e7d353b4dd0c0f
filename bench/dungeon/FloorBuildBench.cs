/*
 * Builds 500 floors through the dungeon service, times them, checks them for flaws, and then looks
 * for what building and clearing leaves behind. Run starts the host and the content before it adds
 * the service, since Build picks from the loaded biomes. The leftover check comes last and uses
 * the same host and service.
 */
using System.Diagnostics;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Playtest;
using Veyldrift.Tests;

namespace Veyldrift.Bench;

internal static class FloorBuildBench
{
    private const int Floors = 500;
    private const double GoalMs = 150;
    /// <summary>
    /// Must not exceed FloorsOfALongRun. Otherwise the first count is never taken, and whatever
    /// exists at the end is reported as left behind.
    /// </summary>
    private const int SettledAfter = 10;
    private const int FloorsOfALongRun = 100;

    [Benchmark("floor-build", "500 floors of all acts from the seed to the first frame, their flaws, and what 100 floors leave behind")]
    private static void Run()
    {
        using var host = new Host(new HostOptions { HasWindow = false, LogsToConsole = false });
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        ContentDB.EnsureInitialized();
        var dungeon = new SceneObject("dungeon").Add<DungeonService>();
        // Uses seed 500, the first one the loop below does not reach, so loading the art stays out
        // of the mean and no measured floor is built twice.
        Measure.Print("first floor, with loading the art", Build(dungeon, Floors), "ms");

        var times = new double[Floors];
        int flawed = 0;
        for (int seed = 0; seed < Floors; seed++)
        {
            times[seed] = Build(dungeon, seed);
            dungeon.RevealSecret(dungeon.Floor!);
            // Take(1) stops at the first flaw, so flawed counts floors and not flaws. The secret
            // is revealed first, so the check sees the floor with it open.
            foreach (string flaw in FloorFlaws.Of(dungeon.Floor!).Take(1))
                Console.WriteLine($"flaw {++flawed}, seed {seed}: {flaw}");
            host.Step();
        }

        Measure.Print("mean floor", times.Average(), "ms");
        Measure.Print("slowest floor", times.Max(), "ms", GoalMs);
        Measure.Print("with a flaw", flawed, "floors", 0);
        LookForLeftovers(host, dungeon);
    }

    private static double Build(DungeonService dungeon, int seed)
    {
        var wish = SampleFloors.Params(seed);
        // A rift floor may use any rift biome, another floor the biomes of its own act that are no
        // rift. At least one must match, or the remainder below divides by zero. The search ends
        // before the clock starts.
        var places = ContentDB.Biomes.All.Where(biome => biome.IsRift == wish.Rift && (wish.Rift || biome.Act == wish.Act)).ToList();
        long start = Stopwatch.GetTimestamp();
        dungeon.BuildFloor(places[seed % places.Count], wish);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>
    /// Compares two counts taken at the same point of the cycle, after a cleared floor and five
    /// frames: one at floor 10, one at floor 100. What the first ten floors load and keep is
    /// thereby left out, and the difference shows the growth over 90 floors. Run has already built
    /// these seeds.
    /// </summary>
    private static void LookForLeftovers(Host host, DungeonService dungeon)
    {
        var settled = default(Holdings);
        for (int floor = 1; floor <= FloorsOfALongRun; floor++)
        {
            Build(dungeon, floor);
            host.Step(5);
            dungeon.ClearFloor();
            host.Step(5);
            if (floor == SettledAfter)
                settled = Holdings.Count();
        }

        var last = Holdings.Count();
        Measure.Print("scene objects left behind", last.Objects - settled.Objects, "", 0);
        Measure.Print("components left behind", last.Components - settled.Components, "", 0);
        Measure.Print("bus handlers left behind", last.Handlers - settled.Handlers, "", 0);
        Measure.Print("memory left behind", (last.Bytes - settled.Bytes) / 1024.0, "KB");
    }
}
