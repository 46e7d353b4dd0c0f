/*
 * Counts gold pickups in a streak and turns the count into a damage bonus. The loot handler grows
 * the streak and sets the buff; OnTick runs the streak down and clears the buff, so the bonus can
 * only run out while ticking is enabled.
 */
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>Gold makes the hero stronger, as long as there is more of it.</summary>
[Effect("rift.crown_of_avarice")]
internal sealed class CrownOfAvarice : EffectBase
{
    private const float DamagePerHandful = 0.03f;

    private static readonly Vector2 s_OverFeet = new(0f, 0.2f);

    private Streak m_Handfuls = new(most: 10, seconds: 8f);

    protected override void OnActivate()
    {
        ListenOwn<LootPickedEvent>(loot =>
        {
            if (!Alive || loot.Kind != LootKind.Gold)
                return;

            // The bonus is worked out from the whole count, so 4 handfuls give 0.12.
            if (m_Handfuls.Grow())
                SetBuff(StatBonus.Of(StatType.Damage, m_Handfuls.Count * DamagePerHandful));
            Cue.Fx("fx.sparkle", Player.Position + s_OverFeet, scale: 0.6f, tint: Palette.Gold);
        });
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Handfuls.Tick(deltaTime))
            ClearBuff();
    }
}
