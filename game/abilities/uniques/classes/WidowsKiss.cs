/*
 * Makes a poisoned enemy burst after a direct critical hit, with a separate wait for each enemy.
 * The hit listener only marks the enemy and puts it on a waiting list; OnTick empties that list
 * and deals the damage, outside the handling of the hit that caused it.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>The poison in whom the stalker strikes critically bursts, once in a while for each enemy.</summary>
[Effect("unique.widows_kiss")]
internal sealed class WidowsKiss : EffectBase
{
    private const float SecondsBetweenBursts = 6f;
    private const int MostWaiting = 8;
    private const float DamageFactor = 3f;

    private static readonly Vector2 s_OverTarget = new(0f, 0.8f);

    private readonly Marks m_Kissed = new();
    private readonly List<Health> m_Waiting = new(MostWaiting);

    protected override void OnActivate()
    {
        TrackStatuses();
        OnHitLanded((hit, result, target) =>
        {
            var health = CombatUtil.HealthOf(target);
            // A target without health must count as not poisoned here, since Kiss takes the health
            // as present.
            bool isPoisoned = !result.Killed && StatusTracker.Has(health, StatusType.Poison);
            if (Alive && isPoisoned && hit.IsCrit && hit.IsDirect() && !m_Kissed.Has(health))
                Kiss(health!);
        });
        Listen<EntityDiedEvent>(death => m_Kissed.Forget(death.Target));
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Waiting.Count == 0)
            return;

        // Burst deals damage, which may bring new hits and so new entries in the list. Walking a
        // copy keeps the loop valid, and entries added meanwhile wait for the next tick.
        using var kissed = Borrowed<Health>.CopyOf(m_Waiting);
        m_Waiting.Clear();
        foreach (var target in kissed.Items)
        {
            // An enemy may have died between the hit and this tick.
            if (Alive && CombatUtil.IsAlive(target))
                Burst(target);
        }
    }

    /// <summary>The poison bursts with the next frame, when this hit is over.</summary>
    private void Kiss(Health target)
    {
        // Marked at once, not at the burst, so a second critical hit in the same frame cannot
        // queue the same enemy twice.
        m_Kissed.Put(target, SecondsBetweenBursts);
        if (m_Waiting.Count < MostWaiting)
            m_Waiting.Add(target);
    }

    private void Burst(Health target)
    {
        var at = Targets.Point(target);
        ProcHit(target, DamageFactor * WeaponDamage * StackScale, Element.Poison, at - Center, knockback: 2f);
        Cue.Fx("fx.poison", at, scale: 1.3f, tint: Palette.Poison);
        Cue.Fx("fx.shadow", at, tint: Palette.Shadow);
        Cue.LightFlash(at, Palette.Poison, intensity: 1.6f, radius: 2.5f, seconds: 0.15f);
        Cue.Popup(at + s_OverTarget, "msg.abilities.widows_kiss", Palette.Poison, scale: 0.9f);
        Cue.Sfx("sfx.hit_crit", at, volume: 0.8f);
        Cue.HitStop(0.04f);
    }
}
