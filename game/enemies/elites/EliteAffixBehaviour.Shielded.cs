/*
 * Refills a Shielded elite's shield after a pause without damage. OnDamaged starts m_ShieldRest,
 * RegrowShield runs it down from Tick, and m_ShieldDown remembers a break until the shield is
 * back.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Enemies;

public sealed partial class EliteAffixBehaviour
{
    private const float ShieldRegenDelay = 3f;
    private const float ShieldRefillSeconds = 4f;

    private Countdown m_ShieldRest;
    private bool m_ShieldDown;

    public void OnShieldBroken()
    {
        if (m_Affix != EliteAffix.Shielded)
            return;

        m_ShieldDown = true;
        m_Visuals.PopBubble();
        E.Sfx("sfx.shield_break", 0.9f, 0.1f);
        Cue.Fx("fx.shield_break", E.Center, scale: MathF.Max(1f, E.VisualScale), tint: m_Color);
        Cue.LightFlash(E.Center, m_Color, 1.6f, 2.5f, 0.15f);
    }

    private void ResetShield()
    {
        m_ShieldRest.Stop();
        m_ShieldDown = false;
    }

    /// <summary>Any damage holds it up, not only what the shield took.</summary>
    private void RegrowShield(float deltaTime)
    {
        m_ShieldRest.Tick(deltaTime);
        if (m_ShieldRest.IsRunning || !E.Health.IsAlive || E.Health.Shield >= E.Health.MaxShield)
            return;

        // A quarter of the full shield returns each second, so an empty one takes 4 seconds after
        // the 3 of rest.
        E.Health.RestoreShield(E.Health.MaxShield / ShieldRefillSeconds * deltaTime);
        // Sound and sparkle belong to the first regrowth after a break, not to topping up a worn
        // shield.
        if (!m_ShieldDown || E.Health.Shield <= 0f)
            return;

        m_ShieldDown = false;
        E.Sfx("sfx.holy", 0.5f, 0.2f);
        Cue.Fx("fx.sparkle", E.Center, tint: m_Color);
    }
}
