/*
 * Keeps a guard that is either armed or spent, besides giving faster shield regeneration.
 * Activation, a new room, a new floor and the first wave of a fight arm it; the damage filter
 * spends it on one hit. The glow follows the guard and is hidden on disposal.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>The knight's shield returns faster, and the first blow in every room, and in every fight, is halved.</summary>
[Effect("passive.bulwark")]
internal sealed class BulwarkPassive : EffectBase
{
    private const float FasterRegen = 0.5f;
    private const float Softening = 0.5f;
    /// <summary>
    /// Keeps the softening at 0.8 or less, so at least a fifth of the hit remains.
    /// </summary>
    private const float MostStackScale = 1.6f;
    private const int FilterPriority = 30;

    private readonly ReadyGlow m_Glow = new(Palette.Holy, size: 1.2f);
    private bool m_IsArmed;

    protected override void OnActivate()
    {
        AddStats(StatBonus.Of(StatType.ShieldRegenPerSec, FasterRegen * StackScale));
        Listen<RoomEnteredEvent>(_ => Arm());
        Listen<FloorStartedEvent>(_ => Arm());
        Listen<WaveStartedEvent>(fight =>
        {
            // Later waves of the same fight do not arm the guard again.
            if (fight.Wave <= 1)
                Arm();
        });
        IncomingFilter(Soften, FilterPriority);
        Arm();
    }

    protected override void OnDispose() => m_Glow.Hide();

    private void Arm()
    {
        // Arming twice still softens a single hit, since this is a flag and not a count.
        m_IsArmed = true;
        if (Alive)
            m_Glow.Show(Player);
    }

    private DamageInfo Soften(DamageInfo hit)
    {
        // A hit passed over here leaves the guard armed for the next one.
        if (!m_IsArmed || !Alive || hit.Has(DamageFlags.TrueDamage | DamageFlags.DamageOverTime))
            return hit;

        m_IsArmed = false;
        m_Glow.Burst();
        Popup("msg.abilities.bulwark", Palette.Holy, scale: 0.9f);
        Cue.Fx("fx.shield_break", Center, tint: Palette.Holy);
        Cue.LightFlash(Center, Palette.Holy, intensity: 1.4f, radius: 2.5f, seconds: 0.15f);
        Cue.Sfx("sfx.hit_armor", Center, volume: 0.9f);
        // At a stack scale of 1 a hit of 20 becomes 10, from 1.6 upwards 4.
        return hit with { Amount = hit.Amount * (1f - Softening * MathF.Min(StackScale, MostStackScale)) };
    }
}
