/*
 * Answers direct critical hits with a bleed on the target and a small heal for the player.
 * OnActivate filters the hits and Bite does the rest.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>The stalker's critical hits leave a bleeding wound, and heal a little.</summary>
[Effect("unique.nightfang")]
internal sealed class Nightfang : EffectBase
{
    private const float BleedFactor = 0.3f;
    private const float BleedSeconds = 3f;

    /// <summary>
    /// Caps the healing at four times the stack scale per second; the bleed is not bound by it.
    /// </summary>
    private Quota m_Heals = new(most: 4, seconds: 1f);

    protected override void OnActivate()
    {
        TrackStatuses();
        OnHitLanded((hit, result, target) =>
        {
            if (Alive && hit.IsCrit && hit.IsDirect())
                Bite(target, result.Killed);
        });
    }

    private void Bite(IDamageable? target, bool isDead)
    {
        // A killing hit leaves nothing to bleed, but still goes on to the heal below.
        if (!isDead)
        {
            float power = Hit.ProcPower(Player, BleedFactor * WeaponDamage * StackScale, Element.Physical);
            Hit.ApplyStatus(Player, CombatUtil.HealthOf(target), StatusType.Bleed, power, BleedSeconds);
        }
        if (!m_Heals.TryUse())
            return;

        Heal(StackScale, showNumber: false);
        if (Throttle.Passes("nightfang", 0.15f))
            Cue.Fx("fx.blood", CombatUtil.CenterOf(target), scale: 0.6f, tint: Palette.Blood);
    }
}
