/*
 * Builds 2,100 floors through the dungeon service, taking the biomes in turn, and reports times
 * and flawed floors. A pass builds, reveals the secret, checks, clears and steps a frame; the
 * check has to come before ClearFloor, as it reads the floor that stands. Only the build is timed.
 */
using System.Diagnostics;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Tests;

namespace Veyldrift.Bench;

internal static class PaintingBench
{
    private const int Floors = 2100;
    private const double GoalMs = 120;

    [Benchmark("floor-painting", "2,100 floors of all biomes from the seed to the last torch: time, and whether props leave the ways free")]
    private static void Run()
    {
        using var host = new Host(new HostOptions { HasWindow = false, LogsToConsole = false });
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        ContentDB.EnsureInitialized();
        var dungeon = new SceneObject("dungeon").Add<DungeonService>();
        // Seed 2,100 lies just past the loop, so loading the art is reported by itself and stays
        // out of the mean and the slowest floor.
        Measure.Print("first floor, with loading the art", Build(dungeon, Floors), "ms");

        double total = 0, slowest = 0;
        int flawed = 0;
        for (int seed = 0; seed < Floors; seed++)
        {
            double elapsed = Build(dungeon, seed);
            total += elapsed;
            slowest = Math.Max(slowest, elapsed);
            dungeon.RevealSecret(dungeon.Floor!);
            // Stops at the first flaw of a floor, so the number printed at the end counts floors.
            foreach (string flaw in FloorFlaws.Of(dungeon.Floor!).Take(1))
                Console.WriteLine($"flaw {++flawed}, seed {seed}: {flaw}");
            dungeon.ClearFloor();
            host.Step();
        }

        Measure.Print("mean floor", total / Floors, "ms");
        Measure.Print("slowest floor", slowest, "ms", GoalMs);
        Measure.Print("with a flaw", flawed, "floors", 0);
    }

    private static double Build(DungeonService dungeon, int seed)
    {
        // The seed walks through the biomes in order and starts over at the end; with 10 biomes,
        // seed 23 would take number 3. The act that the seed's parameters ask for plays no part in
        // the choice.
        var biome = ContentDB.Biomes.All[seed % ContentDB.Biomes.Count];
        long start = Stopwatch.GetTimestamp();
        dungeon.BuildFloor(biome, SampleFloors.Params(seed));
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
