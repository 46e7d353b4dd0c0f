using Veyldrift.Combat;

namespace Veyldrift.Contracts;

/// <summary>What a hero's own player sees and feels of a blow.</summary>
/// <param name="Strength">Of a blow, from 0 to 1.</param>
/// <param name="Element">Of what hurts over time.</param>
public readonly record struct Wound(WoundKind Kind, float Strength = 0f, Element Element = Element.Physical, bool BreaksShield = false);

public enum WoundKind : byte
{
    /// <summary>The shield has held it.</summary>
    Held,

    Blow,

    /// <summary>Poison, fire and the like.</summary>
    OverTime,

    Fatal,
}
