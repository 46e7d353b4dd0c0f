/*
 * Keeps one marked enemy at a time and ties three listeners to it. A direct hit that can spend the
 * charge sets the mark, the outgoing filter raises damage against that enemy, and its death cuts
 * the skill's remaining cooldown. The prey, its ring and the countdown belong together: Mark sets
 * all three and Unmark clears all three, whether the mark ends by time, death, replacement or
 * disposal.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Gfx;

namespace Veyldrift.Abilities;

/// <summary>The ranger's hit marks its prey. It takes more damage from then on, and its death brings the skill back sooner.</summary>
[Effect("unique.huntsmans_mark")]
internal sealed class HuntsmansMark() : ChargedEffect(Palette.Blood, glowSize: 1.1f, secondsToFirst: 1f)
{
    private const float MarkSeconds = 6f;
    private const float MarkRadius = 0.8f;
    private const float Bonus = 0.35f;
    private const float CooldownShare = 0.5f;

    private static readonly Vector2 s_OverPrey = new(0f, 0.8f);

    private Health? m_Prey;
    private PooledVisual? m_Sigil;
    private Countdown m_Mark;

    protected override void OnActivate()
    {
        base.OnActivate();
        OnHitLanded((hit, _, target) =>
        {
            // TrySpend stands last because it uses the charge, which a hit on something dead or
            // without health must not do.
            if (hit.IsDirect() && CombatUtil.HealthOf(target) is var prey && CombatUtil.IsAlive(prey) && TrySpend(MarkSeconds))
                Mark(prey);
        });
        // At a stack scale of 1 a hit of 100 becomes 135, at 2 it becomes 170.
        Outgoing((hit, target) =>
            m_Prey.Exists() && CombatUtil.HealthOf(target) == m_Prey ? hit with { Amount = hit.Amount * (1f + Bonus * StackScale) } : hit);
        OnKill(kill =>
        {
            if (Alive && kill.Target == m_Prey)
                Collect();
        });
    }

    protected override void OnTick(float deltaTime)
    {
        // The second test ends the mark early when the prey is gone without a kill having been
        // collected.
        if (m_Mark.Tick(deltaTime) || (m_Mark.IsRunning && !CombatUtil.IsAlive(m_Prey)))
            Unmark();
        base.OnTick(deltaTime);
    }

    protected override void OnDispose()
    {
        base.OnDispose();
        Unmark();
    }

    private void Mark(Health prey)
    {
        // Lets the ring of an earlier prey fade before its reference is overwritten.
        Unmark();
        m_Prey = prey;
        m_Mark.Start(MarkSeconds);
        m_Sigil = PooledVisual
            .Spawn(RoundShapes.Ring(MarkRadius), prey.Transform.Position, Palette.Blood, DrawLayers.FloorDecal, order: 6)
            .SetWorldSize(2f * MarkRadius)
            .Follow(prey.Transform)
            .Pulse(0.12f, 6f);
        Cue.Popup(Targets.Point(prey) + s_OverPrey, "msg.abilities.marked", Palette.Blood, scale: 0.9f);
    }

    private void Collect()
    {
        // With 8 seconds left, 4 are taken off.
        Player.Skill.ReduceCooldown(CooldownShare * Player.Skill.CooldownRemaining);
        Cue.Fx("fx.sparkle", Center, tint: Palette.Gold);
        Unmark();
    }

    private void Unmark()
    {
        // Timed releases the ring to its pool after the fade, so the reference is dropped at once.
        m_Sigil.OrNone()?.Timed(0.2f, scaleAtEnd: 1.5f);
        m_Sigil = null;
        m_Prey = null;
        m_Mark.Stop();
    }
}
