/*
 * Measures loading the art, a frame of many animated figures, and taking objects from a pool. Each
 * benchmark runs without a window and with the game's resets. Frame and Pooling get a started host
 * from StartHost, while TimeLoading makes its own because the start is part of what it times.
 */
using System.Diagnostics;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Bench;

internal static class ArtBench
{
    [Benchmark("art-load", "the sheets, the registry and the feet table, in a fresh process and in a second host")]
    private static void Load()
    {
        // The order counts: the first call has to meet a process without loaded art. Its host is
        // disposed before the second call makes another.
        TimeLoading("art, first load", goalMs: 400);
        TimeLoading("art, second host", goalMs: null);
    }

    [Benchmark("art-frame", "a frame of 500 animated figures, 50 of them with a Mythic aura")]
    private static void Frame()
    {
        using var host = StartHost();
        for (int i = 0; i < 500; i++)
        {
            var body = new SceneObject("Figure").Add<SpriteRenderer>();
            body.SceneObject.Add<SpriteAnimator>().Play("enemy.wolf.run");
            RarityAura.Set(body, i % 10 == 0 ? Rarity.Mythic : Rarity.Common, 0.4f);
        }

        Measure.Rounds("500 figures, 50 auras", () => host.Step());
    }

    [Benchmark("pool", "1,000 trees of 5 objects taken from a warm pool and given back")]
    private static void Pooling()
    {
        using var host = StartHost();
        // The template hangs below an inactive parent, which keeps it out of the running scene.
        // With the four pieces it makes the five objects of a tree.
        var template = new SceneObject("Pickup", new SceneObject("Templates") { Active = false });
        for (int i = 0; i < 4; i++)
            new SceneObject("Piece", template).Add<SpriteRenderer>();

        var instances = new SceneObject?[1000];
        // All 1,000 are spawned before the first goes back; otherwise one instance could serve
        // every turn. The warm-up rounds fill the pool, so the timed ones find it stocked.
        Measure.Rounds("1,000 spawns and despawns", () =>
        {
            for (int i = 0; i < instances.Length; i++)
                instances[i] = Pool.Spawn(template, new Vector2(i, 0f));
            foreach (var instance in instances)
                Pool.Despawn(instance);
        });
    }

    private static void TimeLoading(string name, double? goalMs)
    {
        // The host is made before the clock starts, so just its start and the feet lookup are
        // counted.
        using var host = new Host(new HostOptions { HasWindow = false });
        long start = Stopwatch.GetTimestamp();
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        SpriteFeet.GapPixels(Art.Sprite("enemy.wolf.run"));
        Measure.Print(name, Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms", goalMs);
    }

    /// <summary>
    /// The host is handed over started, and the caller has to dispose it.
    /// </summary>
    private static Host StartHost()
    {
        var host = new Host(new HostOptions { HasWindow = false });
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        return host;
    }
}
