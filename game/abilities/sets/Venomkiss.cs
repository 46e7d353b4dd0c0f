/*
 * Weakens poisoned enemies on direct hits and heals the hero when a poisoned enemy dies. Both
 * callbacks ask StatusTracker, so TrackStatuses is called before they are registered.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>The stalker's hits weaken the poisoned, and their deaths heal.</summary>
[Effect("set.venomkiss.4")]
internal sealed class Venomkiss : EffectBase
{
    private const float HealedShare = 0.02f;

    protected override void OnActivate()
    {
        TrackStatuses();
        OnHitLanded((hit, result, target) =>
        {
            var health = CombatUtil.HealthOf(target);
            // The poison must already be there when this callback runs.
            if (!result.Killed && hit.IsDirect() && StatusTracker.Has(health, StatusType.Poison))
                Hit.ApplyStatus(Player, health, StatusType.Weaken, power: 0.25f, duration: 3f);
        });
        OnKill(kill =>
        {
            if (Alive && StatusTracker.Has(kill.Target, StatusType.Poison))
                Drink();
        });
    }

    private void Drink()
    {
        Heal(HealedShare * MaxHealth * StackScale);
        // Only the sparkle is throttled. Several deaths at once each heal 2% of maximum health per
        // StackScale.
        if (Throttle.Passes("venomkiss", 0.15f))
            Cue.Fx("fx.heal", Center, scale: 0.7f, tint: Palette.Poison);
    }
}
