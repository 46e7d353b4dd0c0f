/*
 * Answers a hit that really cost the hero something with a burst of fire around the hero, at most
 * once in three seconds.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>Vengeful flame: whoever hurts the hero stands in fire.</summary>
[Effect("boon.revenge_blast")]
internal sealed class RevengeBlast : EffectBase
{
    private const float SecondsBetweenBlasts = 3f;
    private const float Radius = 2.6f;
    private const float DamageFactor = 2f;

    private Gate m_Gate;

    protected override void OnActivate() => OnPlayerDamaged((hit, result) =>
    {
        // The gate is asked last because asking also closes it. Damage over time, or a hit with a
        // total of zero, thus leaves the blast ready for the next real blow.
        if (Alive && result.Total > 0f && !hit.Has(DamageFlags.DamageOverTime) && m_Gate.TryUse(SecondsBetweenBlasts))
            Blast();
    });

    private void Blast()
    {
        ProcArea(
            Center, Radius, DamageFactor * WeaponDamage * StackScale, Element.Fire, knockback: 7f,
            new StatusSpec(StatusType.Burn, 0.5f, Duration: 2f));

        // The ring is drawn with the radius of the damage, so that the player sees how far the
        // fire reached.
        Shockwave.Ring(Player.Position, Radius, Palette.Ember, alpha: 0.4f);
        Cue.Fx("fx.explosion", Center, scale: 2f, tint: Palette.Ember);
        Cue.LightFlash(Center, Palette.Ember, intensity: 2.2f, radius: 5f, seconds: 0.25f);
        Cue.Sfx("sfx.explosion", Center, volume: 0.8f);
        Cue.Shake(0.3f);
        Popup("msg.abilities.revenge", Palette.Ember, scale: 0.9f);
    }
}
