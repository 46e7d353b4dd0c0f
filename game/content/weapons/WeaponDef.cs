using Veyldrift.Combat;
using Veyldrift.Save;

namespace Veyldrift.Data;

/// <summary>
/// A weapon, ready to use at its base rarity. Only a <see cref="Clone"/> may be changed: that is how a roll is folded in.
/// Times are in seconds, distances in world units, angles in degrees.
/// </summary>
public sealed class WeaponDef : Def
{
    public override string Prefix => "weapon";

    public WeaponArchetype Archetype { get; set; }
    public AttackKind Attack { get; set; }
    public WeaponSignature Signature { get; set; }
    public Rarity Rarity { get; set; }
    public string? ClassAffinity { get; set; }

    public float Damage { get; set; } = 5f;
    public float AttacksPerSecond { get; set; } = 2f;
    public float EnergyCost { get; set; }
    public float CritChance { get; set; }
    public float Knockback { get; set; } = 2f;
    public float Range { get; set; } = 1.4f;
    public float Arc { get; set; } = 100f;
    public float AoeRadius { get; set; }
    public float ChargeTime { get; set; }
    public bool CanDeflect { get; set; }
    public float Lifesteal { get; set; }

    public int ProjectileCount { get; set; } = 1;
    public float Spread { get; set; }
    public float ProjectileSpeed { get; set; } = 12f;
    public float ProjectileAccel { get; set; }
    public int Pierce { get; set; }

    /// <summary>A shot ends at the first foe that it strikes, whatever lets it pierce.</summary>
    public bool EndsAtFirstHit { get; set; }

    public int Bounce { get; set; }

    /// <summary>How strongly a shot turns towards its target, from 0 to 1.</summary>
    public float Homing { get; set; }

    public Element Element { get; set; }
    public StatusType Status { get; set; }
    public float StatusChance { get; set; }
    public float StatusPower { get; set; }
    public float StatusDuration { get; set; } = 3f;

    /// <summary>Damage factor of the zone that lingers where a hit lands.</summary>
    public float ZoneDamage { get; set; }

    public float ZoneDuration { get; set; }
    public float ZoneRadius { get; set; }
    public float ShockwaveRadius { get; set; }

    /// <summary>Damage factor of the flying slash that strikes release.</summary>
    public float WaveDamage { get; set; }

    /// <summary>The number of shards that a shot bursts into.</summary>
    public int SplitCount { get; set; }

    /// <summary>To how many more foes nearby a hit leaps.</summary>
    public int ChainCount { get; set; }

    public string SpriteKey { get; set; } = "";
    public string? ProjectileKey { get; set; }
    public string? HitFxKey { get; set; }
    public string? SfxKey { get; set; }
    public Color GlowColor { get; set; } = Color.White;
    public float Recoil { get; set; }
    public float HoldOffset { get; set; } = 0.45f;
    public float ProjectileScale { get; set; } = 1f;
    public float ProjectileSpin { get; set; }

    /// <summary>At 0 the ordinary drops never pick it.</summary>
    public float DropWeight { get; set; } = 1f;

    public int MinAct { get; set; } = 1;

    /// <summary>The rift biome that a rift weapon belongs to.</summary>
    public string? ExclusiveTo { get; set; }

    /// <summary>The option that every roll of a rift weapon carries.</summary>
    public string? FixedOption { get; set; }

    // Only clones have these three.
    public WeaponInstance? Instance { get; set; }
    public WeaponDef? BaseDef { get; set; }
    public string? OptionKey { get; set; }

    public bool IsMelee => Attack is AttackKind.Swing or AttackKind.Thrust or AttackKind.Slam;

    /// <summary>It is thrown again when it is back, and that takes longer than any pause between two throws.</summary>
    public bool IsHeldUpByFlight => Attack == AttackKind.Boomerang && Signature != WeaponSignature.Ricochet;

    public bool IsExclusive => !string.IsNullOrEmpty(ExclusiveTo);

    /// <summary>The table row behind any weapon that the game holds.</summary>
    public WeaponDef Base => BaseDef ?? this;

    public WeaponDef Clone() => (WeaponDef)MemberwiseClone();
}
