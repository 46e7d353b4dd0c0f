using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>How a <see cref="RatMinion"/> lives and bites.</summary>
/// <param name="Life">In seconds.</param>
/// <param name="Speed">In units a second.</param>
internal readonly record struct RatSpec(float Life, float BiteDamage, float BiteInterval, float Speed)
{
    /// <summary>What a bite brings.</summary>
    public StatusSpec Status { get; init; }

    /// <summary>It bursts into poison when its time is up.</summary>
    public bool ExplodeOnExpire { get; init; }

    public DamageFlags Flags { get; init; }
}
