using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Run;

/// <summary>
/// What the run remembers of one floor, and only there. An answer or a routine that comes late finds another one in place, and does
/// nothing.
/// </summary>
internal sealed class FloorProgress
{
    public BiomeDef? Biome { get; init; }

    public bool IsBossFloor { get; init; }

    /// <summary>The floor's end has been announced.</summary>
    public bool IsCleared { get; set; }

    /// <summary>The act is over, although its loot may still be lying about.</summary>
    public bool IsActCompleted { get; set; }

    /// <summary>The act's end has been announced.</summary>
    public bool IsActAnnounced { get; set; }

    /// <summary>The player has left for the next act, and wants no more time for the loot.</summary>
    public bool IsExitUsed { get; set; }

    /// <summary>Since the act's boss fell, pauses left out.</summary>
    public float? SecondsSinceBoss { get; set; }

    /// <summary>The act's boss, once it has fallen.</summary>
    public BossDef? FallenBoss { get; set; }

    public BiomeVote? Vote { get; set; }

    /// <summary>Where the next act is played. Once set, it stays.</summary>
    public BiomeDef? NextBiome { get; set; }

    public bool IsBoonChosen { get; set; }

    /// <summary>The rift's portal stands on this floor.</summary>
    public bool IsRiftOpen { get; set; }

    /// <summary>What the host was asked last on this floor; none once the answer was no.</summary>
    public WayQuestion Asked { get; set; }

    /// <summary>The rift that closed behind the party, until the player has been told.</summary>
    public string? ClosedRiftId { get; set; }
}
