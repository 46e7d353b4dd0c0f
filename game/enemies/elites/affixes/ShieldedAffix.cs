/*
 * Regrows the elite's shield after three seconds without damage. OnHurt restarts the wait and
 * OnTick refills once it is over. m_IsDown remembers a break until the shield is above zero again.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Enemies;

/// <summary>Its shield grows again whenever it is left in peace.</summary>
[Affix(EliteAffix.Shielded)]
internal sealed class ShieldedAffix : EliteAffixBehaviour
{
    private const float RegrowDelay = 3f;
    private const float RefillSeconds = 4f;

    private Countdown m_Rest;
    private bool m_IsDown;

    public override string NameKey => "ui.enemies.affix.shielded";

    public override Color Color => new(0.55f, 0.85f, 1f);

    /// <summary>
    /// Being above zero, it also makes Begin show the bubble and the bar's shield.
    /// </summary>
    public override float ShieldShare => 0.45f;

    public override void OnShieldBroken()
    {
        m_IsDown = true;
        Marks.PopBubble();
        E.Sfx("sfx.shield_break", 0.9f, 0.1f);
        Cue.Fx("fx.shield_break", E.Center, scale: MathF.Max(1f, E.VisualScale), tint: Color);
        Cue.LightFlash(E.Center, Color, 1.6f, 2.5f, 0.15f);
    }

    /// <summary>Any damage holds it up, not only what the shield took.</summary>
    protected override void OnHurt() => m_Rest.Start(RegrowDelay);

    protected override void OnTick(float deltaTime)
    {
        m_Rest.Tick(deltaTime);
        if (m_Rest.IsRunning || !E.Health.IsAlive || E.Health.Shield >= E.Health.MaxShield)
            return;

        // An empty shield is full after four seconds: one of 80 regains 20 a second.
        E.Health.RestoreShield(E.Health.MaxShield / RefillSeconds * deltaTime);
        // The cue for the shield's return plays just after a full break, not when a dented shield
        // refills.
        if (!m_IsDown || E.Health.Shield <= 0f)
            return;

        m_IsDown = false;
        E.Sfx("sfx.holy", 0.5f, 0.2f);
        Cue.Fx("fx.sparkle", E.Center, tint: Color);
    }
}
