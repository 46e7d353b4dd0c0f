using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>What a <see cref="SnareTrap"/> does when somebody steps into it.</summary>
internal readonly record struct TrapSpec(float Radius, float Damage)
{
    public StatusSpec Status { get; init; }

    /// <summary>How long it lies in wait.</summary>
    public float Lifetime { get; init; } = 20f;

    /// <summary>How many may lie at once, those of both heroes together.</summary>
    public int MaxTraps { get; init; } = 1;

    /// <summary>The damage of a burst of fire that follows; 0 for none.</summary>
    public float ExplodeDamage { get; init; }

    public float ExplodeRadius { get; init; }

    public DamageFlags Flags { get; init; }
}
