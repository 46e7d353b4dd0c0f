/*
 * Times a host step while 200 pickups lie on the floor and the hero stands far off. Afterwards it
 * counts the pickups that are still live, which shows whether the load lasted through all 1,000
 * rounds.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Meta;
using Veyldrift.Player;

namespace Veyldrift.Bench;

internal static class PickupBenchmark
{
    private const int Pickups = 200;

    [Benchmark("pickups", "a frame of 200 pickups that lie on the floor of a dungeon, out of a hero's reach")]
    private static void Lie()
    {
        using var host = new Host(new HostOptions { HasWindow = false, LogsToConsole = false, Seed = 1 });
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        ContentDB.EnsureInitialized();
        var services = new SceneObject("Services");
        var loot = services.Add<LootService>();
        GameServices.Register<ILootService>(loot);

        Party.Own.Hero = new PlayerFactory().SpawnFriend("knight", new Vector2(0f, 60f), null, static () => default);
        Party.Friend.Hero = null;

        var kinds = Enum.GetValues<PickupKind>();
        // Drops a grid of 20 by 10, from (0, 0) to (19, 9), with the kinds in turn. The hero at y
        // = 60 is at least 51 units from each of these points.
        for (int number = 0; number < Pickups; number++)
            loot.Drop(new Vector2(number % 20, number / 20), new DropSpec(kinds[number % kinds.Length], Amount: 1, Burst: true));
        Measure.Rounds("pickups", () => host.Step(1, 1.0 / 60), goalMs: 0.3, count: 1000);

        List<PickupBase> left = [];
        Scene.FindAll(left);
        Measure.Print("pickups left", left.Count(pickup => pickup.Live), "", Pickups);
    }
}
