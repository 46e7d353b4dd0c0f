namespace Veyldrift.Enemies;

/// <summary>How an enemy differs from its definition, as a split half or a summoned minion does.</summary>
public record struct SpawnVariant(float ScaleMul, float HealthMul, int Generation = 0, bool ForceNonElite = false, bool StartAggro = false)
{
    public static SpawnVariant Default => new(1f, 1f);
}
