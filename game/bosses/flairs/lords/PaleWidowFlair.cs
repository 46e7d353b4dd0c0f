/*
 * OnDamaged gathers recent losses as pressure, which Tick drains; enough of it queues a blink,
 * unless the last one was too recent. From phase 1 on, Tick also sends ghosts and every teleport
 * leaves an ice pool at its start. In the last phases her slams freeze.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>The Pale Widow: pressed too hard she blinks away, leaving ice behind, and slow ghosts search for the hero.</summary>
[Flair("pale_widow")]
internal sealed class PaleWidowFlair : BossFlair
{
    private const float MostPressure = 0.05f;
    private const float PressureDrain = 0.01f;
    private const float BlinkPause = 5f;

    private static readonly Color s_Ghost = new(0.7f, 0.9f, 1f);

    /// <summary>
    /// Queued by OnDamaged when the pressure is high enough.
    /// </summary>
    private static readonly BossAttackDef s_Blink =
        new() { Kind = BossAttackKind.Teleport, Weight = 0f, Telegraph = 0f, Recovery = 0.3f, Radius = 6.5f };

    private Countdown m_BlinkPause = new(3f);
    private Interval m_Ghosts = new(period: 3.8f, firstAfter: 3f);

    /// <summary>The health that she has lost of late, as a share.</summary>
    private float m_Pressure;

    public override void Tick(float deltaTime)
    {
        m_BlinkPause.Tick(deltaTime);
        // A loss of 4% of her health has faded to 2% after two seconds, so only quick losses reach
        // the 5% that make her blink.
        m_Pressure = MathF.Max(0f, m_Pressure - PressureDrain * deltaTime);
        m_Ghosts.Period = ByPhase(3.8f, 3.8f, 2.8f);
        if (Boss.Phase >= 1 && Boss.PlayerAlive && m_Ghosts.Tick(deltaTime))
            SendGhosts();
    }

    public override void OnDamaged(DamageInfo info, DamageResult result)
    {
        // Hits during an attack or a stun add no pressure.
        if (!Calm)
            return;

        m_Pressure += result.HealthDamage / MaxHealth;
        // Pressure keeps building during the pause, so the first calm hit after it can trigger the
        // blink at once.
        if (m_BlinkPause.IsRunning || m_Pressure < MostPressure)
            return;

        m_Pressure = 0f;
        m_BlinkPause.Start(BlinkPause);
        Boss.Brain.QueueAttack(s_Blink);
    }

    /// <summary>At the end her blows freeze whoever they hit.</summary>
    public override void ModifyDamage(BossAttackDef? attack, ref DamageInfo info)
    {
        // Hits of her body or of this flair come with no attack, and they leave here too.
        if (attack?.Kind != BossAttackKind.Slam || Boss.Phase < 2)
            return;

        info.Status = StatusType.Freeze;
        info.StatusChance = 1f;
        info.StatusPower = 1f;
        info.StatusDuration = 1.2f;
    }

    public override void OnTeleported(Vector2 from, Vector2 to)
    {
        if (Boss.Phase >= 1)
            Pool(from, radius: 1.3f, seconds: 5f, raw: 0.3f, Element.Ice, s_Ghost, "fx.ice");
    }

    /// <summary>Two ghosts leave her, both to the same side.</summary>
    private void SendGhosts()
    {
        // Side 1 gives the angles 130 and 210, side -1 gives 50 and -30.
        float side = Boss.Rng.Chance(0.5f) ? 1f : -1f;
        SendGhost(90f + 40f * side);
        SendGhost(90f + 120f * side);
        Boss.Sfx("sfx.shadow", 0.6f);
    }

    private void SendGhost(float angle) => Boss.Fire(
        Boss.ShotOrigin, Vector2.FromAngle(angle), speed: 2.6f, "proj.shadow", s_Ghost, raw: 0.9f, homing: 0.35f, lifetime: 6.5f, scale: 1.4f,
        light: true);
}
