using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

/// <summary>A hero's hit before the hero's stats and the dice have had their say.</summary>
public record struct PlayerHitSpec
{
    public float BaseDamage;
    public Element Element;
    public DamageFlags Flags;
    public float ExtraCritChance;
    public float Knockback;
    public StatusType Status;
    public float StatusChance;

    /// <summary>0 or less stands for the status's default.</summary>
    public float StatusPower;

    /// <inheritdoc cref="StatusPower"/>
    public float StatusDuration;

    /// <summary>The weapon brings its crit chance and its class affinity.</summary>
    public WeaponDef? Weapon;

    public Vector2 Direction;
    public bool ForceCrit;

    /// <summary>This wins over <see cref="ForceCrit"/>.</summary>
    public bool NoCrit;
}
