/*
 * Counts direct critical hits and sends a homing shadow shot on the third. The shot's OnHit
 * callback marks whom it strikes, and the outgoing damage callback raises damage against marked
 * targets. Both share m_Marks, which is keyed by the target's health; entries are put in for a
 * limited time and dropped on death.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Every third critical hit sends a raven of shadow. Whom it strikes takes more damage from the ranger for a while.</summary>
[Effect("set.raven_stalker.4")]
internal sealed class RavenStalker : EffectBase
{
    private const int CritsToRaven = 3;
    private const float Range = 10f;
    private const float DamageFactor = 1.5f;
    private const float MarkSeconds = 4f;
    private const float MarkedBonus = 0.2f;

    private static readonly Vector2 s_OverHead = new(0f, 0.6f);
    private static readonly Vector2 s_OverTarget = new(0f, 0.8f);

    private readonly Marks m_Marks = new();
    private int m_Crits;

    protected override void OnActivate()
    {
        OnHitLanded((hit, _, _) =>
        {
            // Only a direct critical hit gets as far as the increment, so other hits in between
            // neither advance nor reset the count.
            if (!Alive || !hit.IsCrit || !hit.IsDirect() || ++m_Crits < CritsToRaven)
                return;

            m_Crits = 0;
            SendRaven();
        });
        // A dead target's mark is dropped at once instead of being left to run out.
        Listen<EntityDiedEvent>(death => m_Marks.Forget(death.Target));
        // With a StackScale of 1, a hit of 100 on a marked target becomes 120.
        Outgoing((hit, target) =>
            m_Marks.Has(CombatUtil.HealthOf(target)) ? hit with { Amount = hit.Amount * (1f + MarkedBonus * StackScale) } : hit);
    }

    private void SendRaven()
    {
        // The count is already back at 0 here, so with no enemy within range the raven is lost and
        // three new criticals are needed.
        if (Targets.Nearest(Center, Range).OrNone() is not { } target)
            return;

        var from = Muzzle(s_OverHead);
        var raven = SkillFx.Shot(
            Player, from, (Targets.Point(target) - from).Normalized, WeaponDamage * DamageFactor * StackScale, Element.Shadow, speed: 12f,
            range: 12f, "proj.shadow", Palette.Shadow, flags: AbilityFlags.Proc);
        Shots.Fire(raven with { Scale = 1.2f, Homing = 0.85f, EmitLight = true, OnHit = (_, struck) => Mark(CombatUtil.HealthOf(struck)) });
        Cue.Fx("fx.shadow", from, scale: 0.8f, tint: Palette.Shadow);
        CombatAudio.Play("sfx.shadow", from, volume: 0.6f, minInterval: 0.1f);
    }

    private void Mark(Health? target)
    {
        // This runs when the raven lands, some time after it was fired; by then the effect may be
        // over or the target dead.
        if (!Valid || !CombatUtil.IsAlive(target))
            return;

        m_Marks.Put(target, MarkSeconds);
        Cue.Popup(Targets.Point(target) + s_OverTarget, "msg.abilities.marked", Palette.Shadow, scale: 0.8f);
    }
}
