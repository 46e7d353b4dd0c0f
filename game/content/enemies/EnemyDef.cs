using Veyldrift.Combat;

namespace Veyldrift.Data;

/// <summary>An ordinary foe, before any scaling by act, party or elite affix. Times are in seconds, distances in world units.</summary>
public sealed class EnemyDef : Def
{
    public override string Prefix => "enemy";

    public EnemyArchetype Archetype { get; init; }
    public EnemyTier Tier { get; init; } = EnemyTier.Regular;

    public float Health { get; init; } = 20f;
    public float ContactDamage { get; init; } = 1f;
    public float AttackDamage { get; init; } = 1f;
    public float MoveSpeed { get; init; } = 2.2f;
    public float AttackCooldown { get; init; } = 2f;
    public float AttackRange { get; init; } = 6f;
    public float AggroRange { get; init; } = 9f;
    public float KnockbackResist { get; init; }

    /// <summary>How far a ranged foe stays from the hero; 0 leaves it to the behaviour.</summary>
    public float PreferredDistance { get; init; }

    public string? PatternId { get; internal set; }
    public Element Element { get; internal set; }
    public StatusType Status { get; internal set; }
    public float StatusChance { get; internal set; }

    /// <summary>Whom a summoner calls, or what a splitter breaks into.</summary>
    public string? SummonId { get; internal set; }

    /// <summary>Overrides of the behaviour's own tuning numbers, by name.</summary>
    public Dictionary<string, float> Extra { get; init; } = [];

    public string SpriteSet { get; internal set; } = "";
    public float Scale { get; internal set; } = 1f;
    public float ColliderRadius { get; internal set; } = 0.3f;
    public bool Flying { get; internal set; }
    public Color Tint { get; internal set; } = Color.White;
    public string DeathFxKey { get; init; } = "fx.death_puff";

    /// <summary>Clear for a foe that carries no light.</summary>
    public Color LightColor { get; internal set; }

    public int Xp { get; init; } = 3;
    public (int Min, int Max) Gold { get; init; } = (1, 3);
    public float GearDropChance { get; init; } = 0.02f;
    public float PotionDropChance { get; init; } = 0.04f;

    public IReadOnlyList<string> Biomes { get; init; } = [];

    /// <summary>At 0 waves never pick it.</summary>
    public float SpawnWeight { get; init; } = 1f;

    /// <summary>The first floor on which waves pick it, counted over the whole run from 0.</summary>
    public int MinFloor { get; init; }

    /// <summary>Health, damage and experience follow <see cref="RiftTuning"/> instead of the run's own scaling.</summary>
    public bool RiftScaled { get; internal set; }

    public float GetExtra(string key, float fallback) => Extra.GetValueOrDefault(key, fallback);
}
