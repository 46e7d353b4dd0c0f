/*
 * Widens the hero's light, and within 3 units of the hero raises outgoing damage and chills foes.
 * The damage hook measures the distance at each hit, while OnTick renews the chill once a second.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>The hero's light reaches farther. Whoever stands close in it is chilled, and takes more damage.</summary>
[Effect("unique.wardens_lantern")]
internal sealed class WardensLantern : EffectBase
{
    private const float Radius = 3f;
    private const float Bonus = 0.1f;

    private Interval m_Pulse = new(1f);

    protected override void OnActivate()
    {
        AddStats(StatBonus.Of(StatType.LightRadius, 0.4f));
        Outgoing((hit, target) => Valid && Vector2.Distance(Center, CombatUtil.CenterOf(target)) <= Radius
            ? hit with { Amount = hit.Amount * (1f + Bonus * StackScale) }
            : hit);
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        // The pulse stands still while the hero is dead.
        if (!Alive || !m_Pulse.Tick(deltaTime))
            return;

        // The chill lasts 1.2 seconds and the pulse 1, so a renewal comes before it lapses on a
        // foe that stays near.
        using var near = Targets.InRadius(Center, Radius);
        foreach (var target in near.Items)
            Hit.ApplyStatus(Player, target, StatusType.Chill, power: 0.2f, duration: 1.2f);
    }
}
