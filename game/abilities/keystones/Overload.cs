/*
 * Lengthens the hero's lightning chains, strengthens hits on shocked targets, and gives direct
 * lightning hits a chance to start another chain from the target they struck.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>The witch's lightning leaps farther and harder, and may set off a chain of its own.</summary>
[Effect("keystone.witch.storm")]
internal sealed class Overload : EffectBase
{
    private const float ShockedBonus = 0.15f;
    private const float ChainChance = 0.25f;
    private const float SecondsBetweenChains = 0.25f;
    private const float LeapRange = 4.5f;

    private Gate m_Gate;

    protected override void OnActivate()
    {
        SkillMod("chain.targets", 2f);
        HitHarder(StatusType.Shock, ShockedBonus * StackScale);
        OnHitLanded((hit, _, target) =>
        {
            // The roll stands before the gate, so a failed roll does not close it; three in four
            // direct lightning hits end there.
            if (hit.Element == Element.Lightning && hit.IsDirect() && SharedRandom.Value < ChainChance && m_Gate.TryUse(SecondsBetweenChains))
                Discharge(CombatUtil.HealthOf(target));
        });
    }

    private void Discharge(Health? struck)
    {
        // The target may have no health component, and then there is nothing for the chain to
        // start from.
        if (!struck.Exists())
            return;

        var from = Targets.Point(struck);
        // With a WeaponDamage of 20 and a StackScale of 1, the chain is cast with 16 damage. Proc
        // marks it as a by-product of another hit.
        var chain = new ChainLightning.Spec(0.8f * WeaponDamage * StackScale, Targets: 3)
        {
            BounceRange = LeapRange,
            Falloff = 0.85f,
            Status = new StatusSpec(StatusType.Shock, 0.5f, 3f, 3f),
            Proc = true,
        };
        // The struck target is kept out twice: as the first one to leap to, and through alreadyHit
        // for the chain itself. Nearest gives null when nobody else is within 4.5.
        ChainLightning.Cast(Player, from, Targets.Nearest(from, LeapRange, except: struck), chain, alreadyHit: struck);
    }
}
