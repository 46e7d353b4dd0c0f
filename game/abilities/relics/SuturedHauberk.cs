/*
 * Lets the hero win back part of the health just lost by landing hits. OnPlayerDamaged fills
 * m_Wound and starts the countdown, Close turns the wound into healing, and OnTick empties it when
 * the time is up.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>For a moment after a wound, the hero's own hits close a part of it.</summary>
[Effect("rift.sutured_hauberk")]
internal sealed class SuturedHauberk : EffectBase
{
    private const float OpenSeconds = 3f;
    private const float OpenShare = 0.6f;
    private const float HealedShare = 0.25f;
    private const float SecondsBetweenStitches = 0.4f;

    private float m_Wound;
    private Countdown m_Open;
    private Gate m_Stitch;

    protected override void OnActivate()
    {
        OnPlayerDamaged((_, result) =>
        {
            if (!Alive || result.HealthDamage <= 0f)
                return;

            // With 100 MaxHealth, losing 30 adds 18, and the wound stops growing at 60.
            m_Wound = MathF.Min(m_Wound + OpenShare * result.HealthDamage, OpenShare * MaxHealth);
            m_Open.Start(OpenSeconds);
        });
        OnHitLanded((hit, result, _) =>
        {
            if (Alive && m_Wound > 0f && !hit.Has(DamageFlags.DamageOverTime))
                Close(HealedShare * result.Total * StackScale);
        });
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Open.Tick(deltaTime))
            m_Wound = 0f;
    }

    private void Close(float most)
    {
        // At a StackScale of 1, a hit for 40 offers 10, but a wound of 6 heals only 6, so m_Wound
        // stays at or above zero.
        float healed = MathF.Min(m_Wound, most);
        if (healed <= 0f)
            return;

        m_Wound -= healed;
        Heal(healed, showNumber: false);
        // The gate holds back only the effect, not the healing.
        if (m_Stitch.TryUse(SecondsBetweenStitches))
            Cue.Fx("fx.blood", Center, scale: 0.9f, tint: Palette.Magma);
    }
}
