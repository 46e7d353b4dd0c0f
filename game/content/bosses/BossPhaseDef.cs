namespace Veyldrift.Data;

/// <summary>One stage of a boss fight.</summary>
public sealed record BossPhaseDef
{
    /// <summary>The share of its health at which the boss enters the phase.</summary>
    public float HealthThreshold { get; init; } = 1f;

    public IReadOnlyList<BossAttackDef> Attacks { get; init; } = [];
    public float MoveSpeed { get; init; } = 2f;
    public float AttackInterval { get; init; } = 1.4f;
    public Color Tint { get; init; } = Color.White;

    /// <summary>A key without a text shows no line.</summary>
    public string? EnterLineKey { get; init; }

    /// <summary>The first act in which a secret mini-boss has this phase.</summary>
    public int MinAct { get; init; }
}
