namespace Veyldrift.Dungeon;

/// <summary>What makes one kind of sigil look different from another. Alphas are those at rest; a pulse or a flare adds to them.</summary>
internal sealed record SigilLook
{
    public required Color Ink { get; init; }

    public required Color Bright { get; init; }

    public required Color Glow { get; init; }

    public required Color Spark { get; init; }

    /// <summary>The colour of a sigil that is spent.</summary>
    public required Color Grey { get; init; }

    /// <summary>How much fainter than the ring a rune is that does not shine.</summary>
    public required float DarkRuneShare { get; init; }

    public required float RingAlpha { get; init; }

    public required float GlowAlpha { get; init; }

    public required float GlowPulse { get; init; }

    public required float RuneShine { get; init; }

    /// <summary>How fast the runes go round, in radians a second.</summary>
    public required float SpinSpeed { get; init; }

    public required float PulseSpeed { get; init; }

    /// <summary>The sorting order of the glow; ring and runes lie above it.</summary>
    public required int SortingOrder { get; init; }

    public required SparkLook Sparks { get; init; }
}

internal sealed record SparkLook(
    int Count, float Alpha, float LeastReach, float ShortestLife, float LongestLife, float Drift, float Rise, float FlareRise);
