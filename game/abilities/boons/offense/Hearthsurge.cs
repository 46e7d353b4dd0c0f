/*
 * A used skill does two things: it erupts at once, and it starts or prolongs a surge with a damage
 * buff and a glow. The countdown is the only record of whether a surge is on. The listener starts
 * it, and the tick runs it down and takes buff and glow away together.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>Every skill erupts in flame around the hero, who hits harder for a while.</summary>
[Effect("boon.hearthsurge")]
internal sealed class Hearthsurge : EffectBase
{
    private const float Radius = 2.4f;
    private const float BurstFactor = 1.2f;
    private const float DamagePerStack = 0.15f;
    private const float Seconds = 4f;

    private Countdown m_Surge;

    protected override void OnActivate()
    {
        ListenOwn<SkillUsedEvent>(_ =>
        {
            if (!Alive)
                return;

            Erupt();
            // Must be asked before the countdown starts, or the surge would never begin. A skill
            // during a surge only sets the time back to four seconds and does not buff again.
            if (!m_Surge.IsRunning)
                BeginSurge();
            m_Surge.Start(Seconds);
        });
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (!m_Surge.IsRunning)
            return;

        m_Surge.Tick(deltaTime);
        if (m_Surge.IsRunning && Alive)
            return;

        // After a death the countdown may still be running. Stopping it lets the next skill begin
        // a new surge with its buff.
        m_Surge.Stop();
        ClearBuff();
        GoDark();
    }

    private void Erupt()
    {
        ProcArea(
            Center, Radius, WeaponDamage * BurstFactor * StackScale, Element.Fire, knockback: 5f,
            new StatusSpec(StatusType.Burn, 0.5f, Duration: 3f));
        Shockwave.Ring(Player.Position, Radius, Palette.Ember, alpha: 0.4f);
        Cue.Fx("fx.fire", Center, scale: 1.4f, tint: Palette.Ember);
        Cue.LightFlash(Center, Palette.Ember, intensity: 2f, 2.4f * Radius, seconds: 0.25f);
        CombatAudio.Play("sfx.fire", Center, volume: 0.7f, minInterval: 0.1f);
        Cue.Shake(0.15f);
    }

    private void BeginSurge()
    {
        SetBuff(StatBonus.Of(StatType.Damage, DamagePerStack * Stacks));
        Shine(Palette.Ember, intensity: 0.8f, radius: 2.2f, flicker: true);
        Popup("msg.abilities.empowered", Palette.Ember, scale: 0.9f);
    }
}
