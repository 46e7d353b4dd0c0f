/*
 * Cancels one enemy hit per charge and answers it with a burst around the hero. The filter Break
 * spends the charge, zeroes the hit and sets m_IsBreaking; the next OnTick sees the flag and calls
 * Shatter. The burst is therefore dealt outside the filter, not while the incoming hit is still
 * being worked out.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>The first hit in each fight shatters into splinters that fly at everyone around.</summary>
[Effect("rift.glassborn_helm")]
internal sealed class GlassbornHelm() : OncePerFight(Palette.Ice, glowSize: 1.4f)
{
    private const int FilterPriority = 14;
    private const float Radius = 2.5f;
    private const float DamageFactor = 1.2f;

    private bool m_IsBreaking;

    protected override void OnActivate()
    {
        // The base call subscribes to the recharging events and turns on ticking; without it the
        // helm would neither get a charge nor shatter.
        base.OnActivate();
        IncomingFilter(Break, FilterPriority);
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_IsBreaking && Alive)
            Shatter();
        // Cleared even if the hero has died since, so no shatter is left over for later.
        m_IsBreaking = false;
    }

    private DamageInfo Break(DamageInfo hit)
    {
        // TrySpend stands last because it uses up the charge; a hit turned down by the earlier
        // tests must not cost it.
        if (hit.SourceTeam != Team.Enemy || hit.Has(DamageFlags.TrueDamage | DamageFlags.DamageOverTime) || !TrySpend())
            return hit;

        m_IsBreaking = true;
        return hit with { Amount = 0f };
    }

    private void Shatter()
    {
        using var near = Targets.InRadius(Center, Radius);
        foreach (var target in near.Items)
        {
            ProcHit(target, DamageFactor * WeaponDamage * StackScale, Element.Arcane, Targets.Point(target) - Center, knockback: 3f);
            Hit.ApplyStatus(Player, target, StatusType.Chill, power: 0.35f, duration: 2f);
        }

        Shockwave.Ring(Player.Position, Radius, Palette.Ice, alpha: 0.45f);
        Cue.Fx("fx.ice", Center, scale: 1.6f, tint: Palette.Ice);
        Cue.Fx("fx.spells.black_and_white_sparks", Center, scale: 1.2f);
        Cue.LightFlash(Center, Palette.Ice, intensity: 1.6f, radius: 3.5f, seconds: 0.25f);
        Cue.Sfx("sfx.shield_break", Center);
        Cue.Shake(0.15f);
        Popup("msg.abilities.shatter", Palette.Ice);
    }
}
