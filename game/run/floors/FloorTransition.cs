using Veyldrift.Data;

namespace Veyldrift.Run;

/// <summary>One way from floor to floor. Several may try to finish it: the fade, its watchdog, or the run's own fade.</summary>
internal sealed class FloorTransition
{
    /// <summary>The biome of the next act; none stays in this one.</summary>
    public BiomeDef? NextBiome { get; init; }

    public bool EntersRift { get; init; }

    /// <summary>The next floor has been built.</summary>
    public bool IsWorkDone { get; set; }
}
