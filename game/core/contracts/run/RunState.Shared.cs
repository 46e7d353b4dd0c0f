/*
 * Forwards what the whole party shares to the run's own fields and its Config, reachable only
 * through the interface, so no value is held twice.
 */
namespace Veyldrift.Contracts;

public sealed partial class RunState : ISharedRun
{
    RunMode ISharedRun.Mode => Config.Mode;

    int ISharedRun.GloomTier => Config.GloomTier;

    int ISharedRun.Act => Act;

    int ISharedRun.GlobalFloor => GlobalFloor;

    int ISharedRun.FloorSeed => FloorSeed;

    string? ISharedRun.BiomeId => BiomeId;

    RiftStage ISharedRun.RiftStage => RiftStage;

    string? ISharedRun.RiftBiomeId => RiftBiomeId;

    int ISharedRun.Sigils => Sigils;

    /// <summary>
    /// Setting it changes the run's own field, a key of the save.
    /// </summary>
    bool ISharedRun.WyrmHunted { get => WyrmHunted; set => WyrmHunted = value; }

    bool? ISharedRun.WyrmKnown { get => WyrmKnown; set => WyrmKnown = value; }
}
