/*
 * Makes the hero hit the poisoned harder and, on each call of Burst, passes poison on to a few
 * targets near the given spot. DeathBurst gets the status Poison and the limits 16 and 3; Burst
 * picks the targets and Infect doses each of them.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>The poisoned take more damage, and when they die their poison passes on to those around.</summary>
[Effect("keystone.stalker.venom")]
internal sealed class Virulence() : DeathBurst(mostWaiting: 16, mostAFrame: 3, StatusType.Poison)
{
    private const float PoisonedBonus = 0.2f;
    private const float Radius = 4f;
    private const float PoisonFactor = 0.35f;
    private const int MostInfected = 3;

    protected override void OnActivate()
    {
        // Replacing the base activation without calling it would leave out what DeathBurst sets up
        // there.
        base.OnActivate();
        HitHarder(StatusType.Poison, PoisonedBonus * StackScale);
    }

    protected override void Burst(Vector2 at)
    {
        using var near = Targets.InRadius(at, Radius);
        // With nobody in reach there is neither cloud nor sound.
        if (near.Items.Count == 0)
            return;

        // Five targets in reach give three infected, two give two; which ones depends on the order
        // of the list.
        for (int index = 0; index < Math.Min(near.Items.Count, MostInfected); index++)
            Infect(near.Items[index], at);
        Cue.Fx("fx.poison", at, tint: Palette.Poison);
        CombatAudio.Play("sfx.poison", at, volume: 0.6f, minInterval: 0.08f);
    }

    /// <summary>
    /// The power is worked out once for each target, so both doses are equally strong.
    /// </summary>
    private void Infect(Health target, Vector2 from)
    {
        // Twice, so that the poison stacks.
        float power = Hit.ProcPower(Player, WeaponDamage * PoisonFactor * StackScale, Element.Poison);
        Hit.ApplyStatus(Player, target, StatusType.Poison, power, duration: 4f);
        Hit.ApplyStatus(Player, target, StatusType.Poison, power, duration: 4f);
        LightningArc.Show(from, Targets.Point(target), Palette.Poison, life: 0.25f, width: 0.1f);
    }
}
