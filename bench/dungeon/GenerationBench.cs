/*
 * Plans 20,000 floors, without a host or a scene, and checks three things: the time, whether the
 * same seed gives the same floor, and whether its cells can be reached. The order within a pass
 * matters, because revealing the secret works on the plan that was fingerprinted just before.
 */
using System.Diagnostics;
using Veyldrift.Dungeon;
using Veyldrift.Tests;

namespace Veyldrift.Bench;

internal static class GenerationBench
{
    private const int Floors = 20_000;
    private const double GoalMs = 20;

    [Benchmark("floor-generation", "20,000 floors of all acts with shapes and hazards: time, connectivity, repeatability")]
    private static void Run()
    {
        // The result is dropped: this takes the one-time cost of the first call out of the
        // numbers. Seed 20,000 lies just past the measured ones.
        SampleFloors.Planned(SampleFloors.Params(Floors));
        double total = 0, slowest = 0;
        int split = 0, unstable = 0;
        for (int seed = 0; seed < Floors; seed++)
        {
            long start = Stopwatch.GetTimestamp();
            var (plan, hazards) = SampleFloors.Planned(SampleFloors.Params(seed));
            double elapsed = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            total += elapsed;
            slowest = Math.Max(slowest, elapsed);

            // Plans the same seed a second time, outside the timed stretch, and compares
            // fingerprints. This must stay above RevealSecret, which is applied to the first plan
            // alone.
            var (again, hazardsAgain) = SampleFloors.Planned(SampleFloors.Params(seed));
            unstable += SampleFloors.Fingerprint(plan, hazards) == SampleFloors.Fingerprint(again, hazardsAgain) ? 0 : 1;
            FloorGenerator.RevealSecret(plan);
            // Counts a floor once, however many cells are cut off.
            split += SampleFloors.UnreachableCells(plan, hazards) == 0 ? 0 : 1;
        }

        Measure.Print("mean floor", total / Floors, "ms");
        Measure.Print("slowest floor", slowest, "ms", GoalMs);
        Measure.Print("not connected", split, "floors", 0);
        Measure.Print("different the second time", unstable, "floors", 0);
    }
}
