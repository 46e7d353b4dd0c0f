/*
 * Describes a single modifier, which StatSheet collects by source and adds up.
 */
namespace Veyldrift.Stats;

/// <summary>One change to one stat. Percentages are fractions: 0.2 is +20 %.</summary>
public record struct StatMod
{
    public StatType Stat;
    public ModOp Op;
    public float Value;

    public StatMod(StatType stat, float value, ModOp op = ModOp.Flat) => (Stat, Op, Value) = (stat, op, value);

    public static StatMod Flat(StatType stat, float value) => new(stat, value, ModOp.Flat);
    public static StatMod Pct(StatType stat, float value) => new(stat, value, ModOp.PercentAdd);
    /// <summary>
    /// The value is what is added to 1: 0.2 multiplies by 1.2, and -1 brings the stat to zero
    /// before its limits apply.
    /// </summary>
    public static StatMod Mult(StatType stat, float value) => new(stat, value, ModOp.PercentMult);

    /// <summary>
    /// Scales the value, not the resulting factor: a Mult of 0.5 scaled by 2 multiplies by 2, not
    /// by 2.25.
    /// </summary>
    public readonly StatMod Scaled(float factor) => new(Stat, Value * factor, Op);
}
