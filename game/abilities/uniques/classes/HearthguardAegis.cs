/*
 * Cancels an incoming hit by handing it back with an amount of zero, and strikes the area around
 * the player in return. OnActivate registers Block as a filter on incoming hits, and TrySpend,
 * inherited from ChargedEffect, decides whether a charge is there to pay for it.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>The knight's shield takes one hit whole and answers it with holy fire, and is ready again after a while.</summary>
[Effect("unique.hearthguard_aegis")]
internal sealed class HearthguardAegis() : ChargedEffect(Palette.Holy, glowSize: 1.5f, secondsToFirst: 1f)
{
    private const int FilterPriority = 15;
    private const float SecondsBetweenBlocks = 10f;
    private const float Radius = 2.2f;
    private const float DamageFactor = 1.5f;

    protected override void OnActivate()
    {
        base.OnActivate();
        IncomingFilter(Block, FilterPriority);
    }

    private DamageInfo Block(DamageInfo hit)
    {
        // The flags are tested before TrySpend, so a hit they let through costs no charge. A haste
        // scale of 1.25 shortens the recharge from 10 to 8 seconds.
        if (hit.Has(DamageFlags.TrueDamage | DamageFlags.DamageOverTime) || !TrySpend(SecondsBetweenBlocks / HasteScale))
            return hit;

        ProcArea(Center, Radius, DamageFactor * WeaponDamage * StackScale, Element.Holy, knockback: 6f);
        Shockwave.Ring(Player.Position, Radius, Palette.Holy, alpha: 0.4f);
        Cue.Fx("fx.shield_break", Center, scale: 1.3f, tint: Palette.Holy);
        Cue.LightFlash(Center, Palette.Holy, intensity: 2f, radius: 4f, seconds: 0.2f);
        Cue.Sfx("sfx.deflect", Center);
        Cue.Shake(0.2f);
        Popup("msg.abilities.blocked", Palette.Holy);
        return hit with { Amount = 0f };
    }
}
