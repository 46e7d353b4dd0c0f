/*
 * Adds fire damage on activation and answers each call of Burst with a fire explosion that sets
 * its victims burning. DeathBurst gets the status Burn and the limits 24 and 3, and this class
 * supplies only the bonus and the explosion itself.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>The witch's fire burns hotter, and whoever dies in it explodes and sets others alight.</summary>
[Effect("keystone.witch.pyre")]
internal sealed class PyreLord() : DeathBurst(mostWaiting: 24, mostAFrame: 3, StatusType.Burn)
{
    private const float DamageFactor = 1.2f;
    private const float BurnFactor = 0.35f;

    protected override void OnActivate()
    {
        // The override replaces the base activation, so that has to be called by hand.
        base.OnActivate();
        AddStats(StatBonus.Of(StatType.FireDamage, 0.25f * StackScale));
    }

    protected override void Burst(Vector2 at)
    {
        // With a weapon damage of 10 and a stack scale of 2 the blast gets 24 and the burn 3.5:
        // stacks raise only the blast.
        ProcArea(
            at, radius: 1.8f, WeaponDamage * DamageFactor * StackScale, Element.Fire, knockback: 3f,
            new StatusSpec(StatusType.Burn, 1f, BurnFactor * WeaponDamage, 3f));

        Cue.Fx("fx.explosion", at, scale: 1.3f, tint: Palette.Fire);
        Cue.LightFlash(at, Palette.Fire, intensity: 2f, radius: 3.6f, seconds: 0.25f);
        CombatAudio.Play("sfx.explosion", at, volume: 0.6f, minInterval: 0.06f);
        Cue.Shake(0.15f);
    }
}
