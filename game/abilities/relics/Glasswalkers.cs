/*
 * Strengthens the first weapon hit within two seconds of a dash and freezes whoever it strikes.
 * The dash opens the window; the Outgoing filter closes it, raises the damage and remembers the
 * target; OnHitLanded then freezes that target. Filter and landing are separate calls, joined only
 * by m_Struck and m_StruckAt.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>The first weapon hit after a dash is harder, and freezes.</summary>
[Effect("rift.glasswalkers")]
internal sealed class Glasswalkers : EffectBase
{
    private const float SecondsToStrike = 2f;
    private const float Bonus = 0.6f;
    private const float SecondsToLand = 0.5f;

    private double m_ReadyUntil;
    private Health? m_Struck;
    private double m_StruckAt;

    protected override void OnActivate()
    {
        OnOwnDash(_ =>
        {
            if (Alive)
                m_ReadyUntil = Clock.PreciseTime + SecondsToStrike;
        });
        Outgoing((hit, target) =>
        {
            if (!hit.IsWeaponHit() || Clock.PreciseTime >= m_ReadyUntil)
                return hit;

            // With the window at 0, the test above turns down later hits until the next dash.
            m_ReadyUntil = 0;
            m_Struck = CombatUtil.HealthOf(target);
            m_StruckAt = Clock.PreciseTime;
            // At a StackScale of 1, 50 damage becomes 80.
            return hit with { Amount = hit.Amount * (1f + Bonus * StackScale) };
        });
        OnHitLanded((_, _, target) =>
        {
            // A hit on somebody else drops the mark only after half a second, which leaves the
            // marked blow that long to land.
            if (CombatUtil.HealthOf(target) == m_Struck)
                Freeze();
            else if (Clock.PreciseTime - m_StruckAt > SecondsToLand)
                m_Struck = null;
        });
    }

    private void Freeze()
    {
        var target = m_Struck;
        // Cleared before anything else, so one strong blow freezes only once.
        m_Struck = null;
        if (!CombatUtil.IsAlive(target))
            return;

        if (target.IsBoss)
            Hit.ApplyStatus(Player, target, StatusType.Chill, power: 0.4f, duration: 2f);
        else
            Hit.ApplyStatus(Player, target, StatusType.Freeze, duration: 0.8f);
        Cue.Fx("fx.ice", Targets.Point(target), scale: 1.1f, tint: Palette.Ice);
        CombatAudio.Play("sfx.hit_crit", Targets.Point(target), volume: 0.7f, minInterval: 0.1f);
    }
}
