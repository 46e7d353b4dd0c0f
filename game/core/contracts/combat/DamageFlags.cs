namespace Veyldrift.Combat;

/// <summary>What kind of hit it is and how it is handled. Bit 24 is the abilities' own mark and must survive every copy.</summary>
[Flags]
public enum DamageFlags
{
    None = 0,
    Melee = 1,
    Projectile = 2,
    Skill = 4,
    Explosion = 8,

    /// <summary>A tick of a status or a zone; it grants no invulnerability.</summary>
    DamageOverTime = 16,
    Thorns = 32,
    Contact = 64,

    /// <summary>Passes invulnerability, dodge, damage reduction and shield.</summary>
    TrueDamage = 128,
    NoHitStop = 256,
    NoKnockback = 512,

    /// <summary>Dealt by the surroundings; it never counts towards a guard meter.</summary>
    Hazard = 1024,

    /// <summary>A price that was named to the player: nothing makes it larger or smaller.</summary>
    Price = 2048,

    /// <summary>From a ray that is held on its target.</summary>
    Beam = 4096,
}
