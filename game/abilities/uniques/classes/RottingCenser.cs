/*
 * Deals a small poison hit and applies a poison status whenever the aura base class calls Touch
 * for a target. Both amounts grow with weapon damage and stack scale.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>A cloud goes with the plague doctor and poisons whoever is close.</summary>
[Effect("unique.rotting_censer")]
internal sealed class RottingCenser() : AuraEffect("fx.wreath_smoke", radius: 2.2f)
{
    private const float DamageFactor = 0.2f;
    private const float PoisonFactor = 0.25f;

    protected override void OnActivate()
    {
        base.OnActivate();
        TrackStatuses();
    }

    protected override void Touch(Health target, Vector2 at)
    {
        // At 40 weapon damage and a stack scale of 1 this hit has 8 damage, and the status power
        // below is worked out from 10.
        ProcHit(
            target, DamageFactor * WeaponDamage * StackScale, Element.Poison, at - Center,
            flags: DamageFlags.DamageOverTime | DamageFlags.NoHitStop | DamageFlags.NoKnockback);
        float power = Hit.ProcPower(Player, PoisonFactor * WeaponDamage * StackScale, Element.Poison);
        Hit.ApplyStatus(Player, target, StatusType.Poison, power, duration: 4f);
        Cue.Fx("fx.poison", at, scale: 0.6f, tint: Palette.Poison.WithAlpha(0.7f));
    }
}
