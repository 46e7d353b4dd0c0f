namespace Veyldrift.Stats;

/// <summary>How a modifier stacks: (base + all flat) × (1 + all added percentages) × each multiplied percentage.</summary>
public enum ModOp
{
    Flat = 0,
    PercentAdd = 1,
    PercentMult = 2,
}
