using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>Tells a hero's own hits from those that effects add to them, so that no effect sets off another without end.</summary>
internal static class AbilityFlags
{
    /// <summary>The mark of a hit that an effect deals on the side.</summary>
    public const DamageFlags Proc = (DamageFlags)(1 << 24);

    private const DamageFlags Indirect = Proc | DamageFlags.DamageOverTime;
    private const DamageFlags OfWeapons = DamageFlags.Melee | DamageFlags.Projectile | DamageFlags.Beam;

    public static bool IsProc(this in DamageInfo hit) => hit.Has(Proc);

    /// <summary>Neither an effect's side hit nor damage over time.</summary>
    public static bool IsDirect(this in DamageInfo hit) => !hit.Has(Indirect);

    /// <summary>A direct blow, shot or ray of the weapon, not of a skill.</summary>
    public static bool IsWeaponHit(this in DamageInfo hit) => !hit.Has(Indirect | DamageFlags.Skill) && hit.Has(OfWeapons);
}
