/*
 * A dash sets an end time, and until then outgoing hits are multiplied and landed hits sparkle; no
 * tick is needed, as the clock is compared on use.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>For a moment after a dash the hero hits harder.</summary>
[Effect("boon.momentum")]
internal sealed class Momentum : EffectBase
{
    private const float DamagePerStack = 0.25f;
    private const float Seconds = 1.5f;

    private double m_EndsAt;

    private bool IsOn => Clock.PreciseTime < m_EndsAt;

    protected override void OnActivate()
    {
        // Another dash moves the end to 1.5 seconds from now and does not add to what is left.
        OnOwnDash(_ => m_EndsAt = Clock.PreciseTime + Seconds);
        // With two stacks a hit of 10 becomes 15.
        Outgoing((hit, _) => IsOn ? hit with { Amount = hit.Amount * (1f + DamagePerStack * Stacks) } : hit);
        OnHitLanded((_, _, target) =>
        {
            if (IsOn)
                Cue.Fx("fx.sparkle", CombatUtil.CenterOf(target), scale: 0.6f, tint: Palette.Ember);
        });
    }
}
