/*
 * Raises damage and health regeneration while health is under 30 percent. OnTick watches the
 * health and calls Wake or Rest when the state changes, and the outgoing damage hook reads the
 * same m_IsAwake.
 */
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>Near death the hero burns brighter: it hits harder and its wounds close.</summary>
[Effect("unique.ember_heart")]
internal sealed class EmberHeart : EffectBase
{
    private const float AwakeBelow = 0.3f;
    private const float Bonus = 0.3f;
    private const float HealthPerSecond = 2f;

    private bool m_IsAwake;

    protected override void OnActivate()
    {
        // At a StackScale of 1 a hit of 10 becomes 13.
        Outgoing((hit, _) => m_IsAwake ? hit with { Amount = hit.Amount * (1f + Bonus * StackScale) } : hit);
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        // A dead hero doesn't count as near death, so dying leads to Rest.
        bool isNearDeath = Alive && HealthFraction < AwakeBelow;
        // Acts only on a change; otherwise the popup would come back every tick.
        if (isNearDeath == m_IsAwake)
            return;

        m_IsAwake = isNearDeath;
        if (isNearDeath)
            Wake();
        else
            Rest();
    }

    private void Wake()
    {
        SetBuff(StatMod.Flat(StatType.HealthRegenPerSec, HealthPerSecond * StackScale));
        Shine(Palette.Ember, intensity: 1.2f, radius: 2.8f, flicker: true);
        Popup("msg.abilities.empowered", Palette.Ember);
        Cue.Fx("fx.fire", Center, scale: 1.2f, tint: Palette.Ember, follow: Player.SceneObject.Transform);
    }

    private void Rest()
    {
        ClearBuff();
        GoDark();
    }
}
