/*
 * Keeps an armoured flag on top of the boss's shield. OnArmorBroken clears the flag, stuns the
 * boss and starts the countdown during which FilterIncoming raises damage. Tick sets the flag
 * again once half of the shield is back, and entering phase 1 refills the shield and ends the
 * countdown early. Regrown ice alone does not end the extra damage, as flag and countdown run
 * separately.
 */
using Veyldrift.Combat;

namespace Veyldrift.Bosses;

/// <summary>The Glacier Golem: without its armour of ice it reels and can be hurt more, until the ice has grown back.</summary>
[Flair("glacier_golem")]
internal sealed class GlacierGolemFlair : BossFlair
{
    private const float ExposedSeconds = 5f;
    private const float ExposedDamage = 1.2f;
    private const float BrokenStun = 2.2f;

    private static readonly Color s_Frost = new(0.62f, 0.88f, 1f);

    private Countdown m_Exposed;
    private bool m_IsArmoured = true;

    public override void Tick(float deltaTime)
    {
        m_Exposed.Tick(deltaTime);
        var health = Boss.Health;
        // The flag is only ever set here, so a shield that falls below half stays armoured until
        // it breaks. Of 100 shield, 50 must be back. Without the first test, a boss with no shield
        // would pass as 0 >= 0.
        m_IsArmoured |= health.MaxShield > 0f && health.Shield >= 0.5f * health.MaxShield;
    }

    public override void OnArmorBroken()
    {
        // A break before half of the shield had grown back brings no second stun and no second
        // ring.
        if (!m_IsArmoured)
            return;

        m_IsArmoured = false;
        m_Exposed.Start(ExposedSeconds);
        Boss.Popup("ui.bosses.armor_shattered", s_Frost, 1.15f);
        Cue.Fx("fx.shield_break", Boss.Center, scale: MathF.Max(1.2f, 1.3f * Boss.CenterHeight), tint: s_Frost);
        Cue.Fx("fx.ice", Boss.Center, scale: 1.4f);
        // 360 / 10 = 36 degrees, so the random start angle spans one gap of an even ring.
        Boss.FireRing(Boss.ShotOrigin, count: 10, speed: 5f, "proj.ice_shard", s_Frost, raw: 0.8f, Boss.Rng.Range(0f, 36f));
        Boss.Sfx("sfx.shield_break", 1f);
        Cue.Shake(0.4f);
        Cue.LightFlash(Boss.Center, s_Frost, intensity: 2f, radius: 4.5f, seconds: 0.3f);
        Boss.Brain.Stun(BrokenStun);
    }

    public override DamageInfo FilterIncoming(DamageInfo info) =>
        m_Exposed.IsRunning ? info with { Amount = ExposedDamage * info.Amount } : info;

    public override void OnPhaseEntered(int phase)
    {
        if (phase != 1 || Boss.Health.MaxShield <= 0f)
            return;

        Boss.Health.RestoreShield(Boss.Health.MaxShield);
        m_IsArmoured = true;
        m_Exposed.Stop();
        Boss.Popup("ui.bosses.armor_reforms", s_Frost, 1.05f);
        Cue.Fx("fx.ice", Boss.Center, scale: 1.8f);
        Boss.Sfx("sfx.ice", 1f);
    }

    public override void OnSlam(Vector2 center, float radius)
    {
        if (Boss.Phase < 1)
            return;

        var tick = PoolHit(raw: 0.25f, Element.Ice);
        if (tick.Status == StatusType.None)
            tick = tick with { Status = StatusType.Chill, StatusPower = 0.35f, StatusDuration = 2f };
        // Raises a lower chance to 0.7 but keeps a higher one, whether the status was already
        // there or was filled in above.
        tick.StatusChance = MathF.Max(0.7f, tick.StatusChance);
        Pool(center, 0.75f * radius, seconds: 4f, tick, s_Frost, "fx.ice");
    }
}
