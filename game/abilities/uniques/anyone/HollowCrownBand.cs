/*
 * Gives more gold find and a damage buff that grows with gold pickups. Pickups raise the
 * m_Handfuls streak, and OnTick drops the buff when the streak runs out.
 */
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>The hero finds more gold, and every handful makes it stronger for a while.</summary>
[Effect("unique.hollow_crown_band")]
internal sealed class HollowCrownBand : EffectBase
{
    private const float DamagePerHandful = 0.01f;

    private Streak m_Handfuls = new(most: 20, seconds: 10f);

    protected override void OnActivate()
    {
        AddStats(StatBonus.Of(StatType.GoldFind, 0.3f));
        ListenOwn<LootPickedEvent>(loot =>
        {
            // The buff is set to the whole sum: 5 handfuls at a StackScale of 1 give 0.05.
            if (Alive && loot.Kind == LootKind.Gold && m_Handfuls.Grow())
                SetBuff(StatBonus.Of(StatType.Damage, m_Handfuls.Count * DamagePerHandful * StackScale));
        });
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Handfuls.Tick(deltaTime))
            ClearBuff();
    }
}
