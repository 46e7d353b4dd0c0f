using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Contracts;

/// <summary>A potion that a hero has drunk and that still works.</summary>
public sealed class PotionEffect
{
    /// <summary>Stands for the seconds of one that lasts until the next floor.</summary>
    public const float UntilNextFloor = -1f;

    public PotionKind Kind;
    public float SecondsLeft;
    public List<StatMod> Mods = [];
}
