/*
 * Answers each call of Burst with a poisonous blast and a smaller cloud that lingers at the same
 * spot, while DeathBurst is given the status Poison and its limits.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Whoever dies with the plague doctor's poison in the body bursts into a cloud of it.</summary>
[Effect("passive.miasma")]
internal sealed class MiasmaPassive() : DeathBurst(mostWaiting: 24, mostAFrame: 3, StatusType.Poison)
{
    private const float Radius = 1.7f;

    protected override void Burst(Vector2 at)
    {
        // Read once, so blast, poison and cloud rest on the same value: 10 gives 9, 2.5 and 2 at a
        // stack scale of 1. The poison alone does not grow with the stacks.
        float damage = WeaponDamage;
        ProcArea(
            at, Radius, damage * 0.9f * StackScale, Element.Poison, knockback: 2f, new StatusSpec(StatusType.Poison, 1f, 0.25f * damage, 4f));
        Zones.Spawn(
            Player, at, 0.8f * Radius, duration: 2.5f, damage * 0.2f * StackScale, Element.Poison, tickInterval: 0.5f,
            Palette.Poison.WithAlpha(0.45f), fxKey: "fx.poison");

        Cue.Fx("fx.poison", at, scale: 1.3f, tint: Palette.Poison);
        Cue.Fx("fx.smoke", at, scale: 1.1f, tint: Palette.Poison.WithAlpha(0.7f));
        Cue.LightFlash(at, Palette.Poison, intensity: 1.4f, radius: 3f, seconds: 0.25f);
        CombatAudio.Play("sfx.poison", at, volume: 0.8f, minInterval: 0.08f);
        Cue.Shake(0.12f);
    }
}
