/*
 * Runs a heal that any loss of health interrupts. OnDamaged restarts the quiet countdowns, and
 * Tick heals in half-second portions once they are over and health lies below the threshold of the
 * current phase. A burn blocks the heal and is announced by Sear instead. From phase 1 on slams
 * throw a ring of stones, and hitting a wall drops rocks near the hero.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Gnarl: left alone he heals, up to where his phase began, unless he burns. His blows throw stones.</summary>
[Flair("gnarl")]
internal sealed class GnarlFlair : BossFlair
{
    private const float QuietSeconds = 3f;
    private const float HealPerSecond = 0.012f;
    private const float ChunkSeconds = 0.5f;
    private const float SearPause = 3f;

    private static readonly Color s_Regrowth = new(0.5f, 1f, 0.45f);
    private static readonly Color s_Sear = new(1f, 0.55f, 0.2f);
    private static readonly Color s_Stone = new(0.8f, 0.66f, 0.48f);

    /// <summary>
    /// Starts full, so there is no healing in the first three seconds either.
    /// </summary>
    private Countdown m_Quiet = new(QuietSeconds);

    // The ticks of a burn keep him from healing as well, but would hide that it is the burn.
    private Countdown m_SinceBlow = new(QuietSeconds);
    private Countdown m_SearPause;
    private Interval m_Chunk = new(ChunkSeconds);
    private bool m_IsHealing;
    private float m_Healed;

    public override void OnDamaged(DamageInfo info, DamageResult result)
    {
        if (result.HealthDamage <= 0f)
            return;

        m_Quiet.Start(QuietSeconds);
        if (!info.Has(DamageFlags.DamageOverTime))
            m_SinceBlow.Start(QuietSeconds);
        StopHealing();
    }

    public override void Tick(float deltaTime)
    {
        m_Quiet.Tick(deltaTime);
        m_SinceBlow.Tick(deltaTime);
        m_SearPause.Tick(deltaTime);
        // Health still to be regained up to the phase's threshold. With a threshold of 0.5, 1000
        // maximum and 450 current health it is 50. Above the threshold it is negative, which the
        // tests against 0.5 below treat as nothing to heal.
        float missing = Boss.CurrentPhase.Threshold * MaxHealth - Boss.Health.Current;
        // Must come before the test of m_Quiet: the burn's own ticks keep that countdown running,
        // so Sear would hardly be reached after it.
        if (m_SinceBlow.IsOver && missing > 0.5f && Boss.Status.OrNone()?.HasStatus(StatusType.Burn) == true)
        {
            Sear();
            return;
        }

        if (m_Quiet.IsRunning || missing <= 0.5f)
        {
            m_IsHealing = false;
            return;
        }

        if (!m_IsHealing)
            StartHealing();
        // Saves up between portions. With 1000 maximum health it gathers 12 a second, so about 6
        // for each portion.
        m_Healed += HealPerSecond * MaxHealth * deltaTime;
        if (!m_Chunk.Tick(deltaTime))
            return;

        // The cap keeps the last portion from lifting him above the threshold.
        Boss.Health.Heal(MathF.Min(m_Healed, missing));
        m_Healed = 0f;
        Cue.Fx("fx.heal", Boss.Center, scale: 1.2f, tint: s_Regrowth);
    }

    public override void OnSlam(Vector2 center, float radius)
    {
        if (Boss.Phase < 1)
            return;

        var origin = center + new Vector2(0f, 0.2f);
        Boss.FireRing(origin, count: 6, speed: 5f, "proj.enemy_big", s_Stone, raw: 0.9f, Boss.Rng.Range(0f, 60f));
    }

    /// <summary>Rocks come loose and fall on the hero.</summary>
    public override void OnWallImpact(Vector2 point, Vector2 direction)
    {
        // The hero is checked again before each rock, and the delays of 0.8, 0.98 and 1.16 seconds
        // make them land one after another.
        for (int i = 0; i < 3 && Boss.PlayerAlive; i++)
        {
            Blast(
                SpotNearHero(spread: 2.2f, margin: 0.6f), radius: 1f, delay: 0.8f + 0.18f * i, raw: 1.2f, Element.Physical, knockback: 4f,
                s_Stone, "fx.dust", profileStatus: false);
        }
    }

    private void StartHealing()
    {
        m_IsHealing = true;
        // Sets the interval anew, so that the first portion comes half a second after the popup
        // and not at once.
        m_Chunk.DueIn(ChunkSeconds);
        Boss.Popup("ui.bosses.regenerating", s_Regrowth, 0.95f);
        Boss.Sfx("sfx.heal", 0.7f);
    }

    private void StopHealing()
    {
        m_IsHealing = false;
        m_Healed = 0f;
    }

    private void Sear()
    {
        // Tick calls this on each tick of a burn. The popup shows at once if a heal was cut off,
        // otherwise only when the pause is over. StopHealing clears m_IsHealing, so it has to come
        // after this test.
        if (m_IsHealing || m_SearPause.IsOver)
        {
            m_SearPause.Start(SearPause);
            Boss.Popup("ui.bosses.seared", s_Sear, 0.9f);
        }

        StopHealing();
    }
}
