/*
 * Answers damage to the hero with a burst that makes enemies close by bleed. The damage handler
 * only sets m_IsHurt; OnTick then deals the burst, so it does not happen while the hero's own
 * damage is still being handled.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Whoever hurts the hero walks into thorns.</summary>
[Effect("rift.weeping_thorncrown")]
internal sealed class WeepingThorncrown : EffectBase
{
    private const float SecondsBetween = 3f;
    private const float Radius = 2.2f;
    private const float DamageFactor = 1.5f;
    private const float BleedFactor = 0.3f;
    private const float LeastBleed = 3f;

    private Gate m_Gate;
    private bool m_IsHurt;

    protected override void OnActivate()
    {
        // TryUse stands last, so damage over time and hits for nothing do not use up the gate. The
        // |= keeps an earlier yes when the gate turns down a second hit before the next tick.
        OnPlayerDamaged((hit, result) =>
            m_IsHurt |= Alive && result.Total > 0f && !hit.Has(DamageFlags.DamageOverTime) && m_Gate.TryUse(SecondsBetween));
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_IsHurt && Alive)
            Answer();
        // Cleared for a dead hero too, so no answer is left waiting.
        m_IsHurt = false;
    }

    private void Answer()
    {
        ProcArea(Center, Radius, DamageFactor * WeaponDamage * StackScale, Element.Physical, knockback: 3f);
        using var near = Targets.InRadius(Center, Radius);
        foreach (var target in near.Items)
            Hit.ApplyStatus(Player, target, StatusType.Bleed, MathF.Max(LeastBleed, BleedFactor * WeaponDamage), duration: 4f);

        Shockwave.Ring(Player.Position, Radius, Palette.Blood, alpha: 0.4f);
        Cue.Fx("fx.blood", Center, scale: 1.3f, tint: Palette.Blood);
        Cue.Fx("fx.qo.plant", Center, scale: 1.2f, tint: Palette.Blood);
        CombatAudio.Play("sfx.hit_crit", Center, volume: 0.8f, minInterval: 0.2f);
        Popup("msg.abilities.revenge", Palette.Blood, scale: 0.9f);
    }
}
