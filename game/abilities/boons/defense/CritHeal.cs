using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>Blessed blows: critical hits heal, 1 health for each stack and a few times a second.</summary>
[Effect("boon.crit_heal")]
internal sealed class CritHeal : EffectBase
{
    private Quota m_Heals = new(most: 3, seconds: 1f);

    protected override void OnActivate() => OnHitLanded((hit, _, _) =>
    {
        if (Alive && hit.IsCrit && hit.IsDirect() && m_Heals.TryUse())
            Heal(Stacks, showNumber: false);
    });
}
