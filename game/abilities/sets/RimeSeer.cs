/*
 * Spends a recharging charge on a direct hit to release an area burst of ice around the target,
 * and raises damage against chilled enemies. The base class holds the charge, first ready after 2
 * seconds; TrySpend takes it and sets the wait for the next.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Every few seconds the witch's next hit bursts into frost, and the chilled take more damage.</summary>
[Effect("set.rime_seer.4")]
internal sealed class RimeSeer() : ChargedEffect(Palette.Ice, glowSize: 1.2f, secondsToFirst: 2f)
{
    private const float SecondsBetweenBursts = 6f;
    private const float ChilledBonus = 0.15f;
    private const float Radius = 2f;
    private const float DamageFactor = 1.2f;

    protected override void OnActivate()
    {
        // The override replaces the base class's activation, so that has to be called here.
        base.OnActivate();
        HitHarder(StatusType.Chill, ChilledBonus * StackScale);
        OnHitLanded((hit, _, target) =>
        {
            // Directness is tested first, so an indirect hit does not use up the charge.
            if (hit.IsDirect() && TrySpend(SecondsBetweenBursts))
                Burst(CombatUtil.CenterOf(target));
        });
    }

    private void Burst(Vector2 at)
    {
        ProcArea(
            at, Radius, WeaponDamage * DamageFactor * StackScale, Element.Ice, knockback: 2f,
            new StatusSpec(StatusType.Chill, 1f, 0.45f, 3f));
        // The burst is centred on the body; the ring is moved down to the feet.
        Shockwave.Ring(at - CombatUtil.FeetToBody, Radius, Palette.Ice, alpha: 0.4f);
        Cue.Fx("fx.ice", at, scale: 1.4f, tint: Palette.Ice);
        Cue.LightFlash(at, Palette.Ice, intensity: 1.8f, 2f * Radius, seconds: 0.25f);
        Cue.Sfx("sfx.ice", at, volume: 0.8f);
        Cue.Shake(0.15f);
    }
}
