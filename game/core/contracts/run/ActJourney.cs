using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>What the journey screen shows between two acts.</summary>
public sealed class ActJourney
{
    public int FromAct;
    public BiomeDef? FromBiome;
    public BiomeDef? ToBiome;

    /// <summary>Who fell at the end of the finished act; none is the lord of its place, in whose hall something else may have waited.</summary>
    public BossDef? Fallen;

    /// <summary>The finished act's floors before its boss.</summary>
    public int Floors;

    /// <summary>The next act's floors before its boss.</summary>
    public int NextFloors;
    public string? ClassId;
    public int Kills;
    public float ElapsedSeconds;
}
