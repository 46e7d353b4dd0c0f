using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>How bosses are fitted to the act in which they are met.</summary>
public static class BossTuning
{
    private const int RiftActOutsideRun = 4;

    /// <summary>A rift belongs to the act in which it opens.</summary>
    public static int ActOfBiome(string? biomeId) =>
        !ContentDB.Biomes.TryGet(biomeId, out var biome) ? 1 : biome.IsRift ? RiftAct() : biome.Act;

    public static int RiftAct() =>
        GameServices.Get<IRunService>() is { InRun: true, Current: { } run } ? Math.Max(1, run.Act) : RiftActOutsideRun;
}
