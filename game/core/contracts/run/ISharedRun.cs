namespace Veyldrift.Contracts;

/// <summary>What of a run is the same for all who play it. Gold, keys and the like belong to one of them: see <see cref="Member.Run"/>.</summary>
public interface ISharedRun
{
    RunMode Mode { get; }

    /// <summary>The difficulty, 0 to 10.</summary>
    int GloomTier { get; }

    /// <summary>1 to 8; the eighth is the secret act.</summary>
    int Act { get; }

    /// <summary>Counted over the whole run, from 0.</summary>
    int GlobalFloor { get; }

    int FloorSeed { get; }

    string? BiomeId { get; }

    RiftStage RiftStage { get; }

    string? RiftBiomeId { get; }

    /// <summary>Three of them open the gate to the eighth act.</summary>
    int Sigils { get; }

    bool WyrmHunted { get; set; }

    /// <summary>Whether the wyrm's lair was known when this floor was first built; none until then.</summary>
    bool? WyrmKnown { get; set; }
}
