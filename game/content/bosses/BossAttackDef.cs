namespace Veyldrift.Data;

/// <summary>One attack of a boss's phase. Times are in seconds, distances in world units.</summary>
public sealed record BossAttackDef
{
    public BossAttackKind Kind { get; init; }
    public float Weight { get; init; } = 1f;

    /// <summary>Volleys, charges, slams, beams, drops, patches, jumps or minions, depending on the kind.</summary>
    public int Count { get; init; } = 1;

    public float Damage { get; init; } = 2f;
    public float Telegraph { get; init; } = 0.6f;
    public float Recovery { get; init; } = 0.8f;

    /// <summary>The size of the area that is hit. For a teleport, how far from the hero the boss comes back.</summary>
    public float Radius { get; init; } = 2f;

    /// <summary>How fast a charge runs, or a laser turns.</summary>
    public float Speed { get; init; } = 10f;

    /// <summary>Fired by a pattern attack, or on arrival by a teleport.</summary>
    public string? PatternId { get; init; }

    /// <summary>Called by a summon, or brought with a shield.</summary>
    public string? SummonId { get; init; }

    public string? FxKey { get; init; }
    public string? SfxKey { get; init; }
}
