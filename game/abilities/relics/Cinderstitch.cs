/*
 * Sets enemies on fire by chance on direct hits, raises damage against burning ones through
 * HitHarder, and passes fire from a spot handed to Burst to at most two enemies near it. Hits and
 * leaps both end in Ignite, so they apply the same burn.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Hits may set on fire, the burning take more damage, and their fire leaps on when they die.</summary>
[Effect("rift.cinderstitch")]
internal sealed class Cinderstitch() : DeathBurst(mostWaiting: 6, mostAFrame: 1, StatusType.Burn)
{
    private const float Chance = 0.15f;
    private const float Bonus = 0.2f;
    private const float BurnFactor = 0.3f;
    private const float LeastBurn = 3f;
    private const float BurnSeconds = 3f;
    private const float LeapRange = 4f;

    protected override void OnActivate()
    {
        base.OnActivate();
        HitHarder(StatusType.Burn, Bonus * StackScale);
        OnHitLanded((hit, _, target) =>
        {
            // The chance grows with StackScale: 0.15 at a scale of 1, 0.3 at 2.
            if (Alive && hit.IsDirect() && SharedRandom.Value < Chance * StackScale)
                Ignite(CombatUtil.HealthOf(target));
        });
    }

    protected override void Burst(Vector2 at)
    {
        if (!Alive || Targets.Nearest(at, LeapRange).OrNone() is not { } first)
            return;

        Leap(at, first);
        // Leaving out the first target keeps one enemy from taking both leaps.
        if (Targets.Nearest(at, LeapRange, except: first).OrNone() is { } second)
            Leap(at, second);
    }

    private void Leap(Vector2 from, Health target)
    {
        Ignite(target);
        LightningArc.Show(from, Targets.Point(target), Palette.Fire, life: 0.2f, width: 0.1f);
        Cue.Fx("fx.fire", Targets.Point(target), scale: 0.8f, tint: Palette.Fire);
    }

    /// <summary>
    /// The burn has a floor: WeaponDamage 5 gives 1.5, so 3 is used; 20 gives 6.
    /// </summary>
    private void Ignite(Health? target) =>
        Hit.ApplyStatus(Player, target, StatusType.Burn, MathF.Max(LeastBurn, BurnFactor * WeaponDamage), BurnSeconds);
}
