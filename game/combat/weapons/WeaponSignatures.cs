using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

/// <summary>What the signatures do against particular targets.</summary>
public static class WeaponSignatures
{
    private const float ExecuteBelowHealth = 0.35f;
    private const float FullHealth = 0.999f;

    public static bool Has(IDamageable? target, StatusType type) =>
        type != StatusType.None && CombatUtil.StatusOf(target.OrNone()?.SceneObject).OrNone()?.HasStatus(type) == true;

    /// <summary>A factor for the damage of a hit on the target.</summary>
    /// <param name="crit">The hit is sure to be critical.</param>
    /// <param name="shattered">The target bursts.</param>
    public static float TargetBonus(WeaponDef def, IDamageable? target, out bool crit, out bool shattered)
    {
        crit = def.Signature == WeaponSignature.Ambush && HealthShare(target) >= FullHealth;
        bool isHeld = Has(target, StatusType.Stun) || Has(target, StatusType.Freeze);
        shattered = def.Signature == WeaponSignature.Shatter && (isHeld || Has(target, StatusType.Chill));
        return def.Signature switch
        {
            WeaponSignature.Execute when HealthShare(target) < ExecuteBelowHealth => 1.75f,
            WeaponSignature.Exploit when Has(target, def.Status) || (def.Status == StatusType.Chill && Has(target, StatusType.Freeze)) => 1.4f,
            WeaponSignature.Shatter when shattered => 1.6f,
            WeaponSignature.Crush when isHeld => 1.5f,
            _ => 1f,
        };
    }

    /// <summary>Not a number for a target without health, which is neither wounded nor whole.</summary>
    private static float HealthShare(IDamageable? target) =>
        CombatUtil.HealthOf(target).OrNone() is { Max: > 0f } health ? health.Current / health.Max : float.NaN;
}
