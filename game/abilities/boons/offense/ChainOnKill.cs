/*
 * Starts chain lightning where an enemy fell, aimed first at the nearest other enemy within 5
 * units.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>Stormcaller: chain lightning leaves every enemy that falls. Each stack lets it strike one more.</summary>
[Effect("boon.chain_on_kill")]
internal sealed class ChainOnKill : EffectBase
{
    private const float SecondsBetweenChains = 0.12f;
    private const float FirstLeapRange = 5f;

    private Gate m_Gate;

    protected override void OnActivate() => OnKill(kill =>
    {
        // Of several enemies that fall within 0.12 seconds, only the first sends out a chain.
        if (Alive && m_Gate.TryUse(SecondsBetweenChains))
            Strike(kill);
    });

    private void Strike(in KillInfo kill)
    {
        var first = Targets.Nearest(kill.Position, FirstLeapRange, except: kill.Target);
        // One stack allows two targets, two stacks three.
        var chain = new ChainLightning.Spec(0.8f * WeaponDamage, Targets: Stacks + 1)
        {
            Falloff = 0.9f,
            Status = new StatusSpec(StatusType.Shock, 0.3f, 3f, 3f),
            Proc = true,
        };
        // The fallen enemy is passed as already hit, so the chain does not spend a leap on it.
        ChainLightning.Cast(Player, kill.Position, first, chain, alreadyHit: kill.Target);
    }
}
