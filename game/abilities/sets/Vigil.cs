/*
 * Answers a broken shield with a holy burst that hurts and throws back enemies and removes their
 * shots nearby. Burst also starts m_Restoring, and while that countdown runs OnTick gives back
 * part of the shield bit by bit. The gate allows one burst in 10 seconds.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>When the knight's shield breaks, holy fire throws everyone back, shots and all, and a part of the shield returns.</summary>
[Effect("set.vigil.4")]
internal sealed class Vigil : EffectBase
{
    private const float SecondsBetweenBursts = 10f;
    private const float Radius = 2.6f;
    private const float DamageFactor = 2f;
    private const float RestoredShare = 0.4f;
    private const float SecondsToRestore = 2f;
    private const float MostStackScale = 2f;

    private Gate m_Gate;
    private Countdown m_Restoring;

    protected override void OnActivate()
    {
        OnShieldBroken(() =>
        {
            // Alive comes first, so a shield that breaks on a dead hero does not use the gate.
            if (Alive && m_Gate.TryUse(SecondsBetweenBursts))
                Burst();
        });
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Restoring.IsRunning && Alive)
        {
            // The cap keeps high stacks from refilling everything: a StackScale of 3 counts as 2
            // and restores 80% of the maximum over 2 seconds. A scale of 1 restores 40%, or 20% a
            // second.
            float share = RestoredShare * MathF.Min(StackScale, MostStackScale);
            PlayerHealth.RestoreShield(share * PlayerHealth.MaxShield * deltaTime / SecondsToRestore);
        }
        // The countdown moves after the restoring, so the frame in which it runs out still gives
        // its part.
        m_Restoring.Tick(deltaTime);
    }

    private void Burst()
    {
        m_Restoring.Start(SecondsToRestore);
        ProcArea(Center, Radius, DamageFactor * WeaponDamage * StackScale, Element.Holy, knockback: 7f);
        using var shots = Shots.EnemyProjectilesIn(Center, Radius);
        foreach (var shot in shots.Items)
            shot.Despawn();

        Shockwave.Ring(Player.Position, Radius, Palette.Holy, alpha: 0.45f);
        Cue.Fx("fx.holy", Center, scale: 1.6f, tint: Palette.Holy);
        Cue.LightFlash(Center, Palette.Ember, intensity: 2.4f, 2.4f * Radius, seconds: 0.35f);
        Cue.ScreenFlash(Palette.Holy.WithAlpha(0.2f), seconds: 0.1f);
        Cue.Sfx("sfx.holy", Center);
        Cue.Shake(0.3f);
        Popup("msg.abilities.vigil", Palette.Holy);
    }
}
