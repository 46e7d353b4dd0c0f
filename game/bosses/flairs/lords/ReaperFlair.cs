/*
 * A harvest runs in steps: Tick queues a blink and opens a time window, OnTeleported starts Sweep
 * if the window is still open, and Sweep strikes and closes it. From phase 2 on, Sweep can open a
 * second window for one more blink. The gloom set at the start of the fight is lifted on death or
 * departure.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>The reaper: it darkens the world, and from time to time appears beside the hero to harvest all around.</summary>
[Flair("veyl_reaper")]
internal sealed class ReaperFlair : BossFlair
{
    private const float Gloom = 0.35f;
    private const float LongestHarvest = 6f;
    private const float SweepDelay = 0.6f;
    private const float ChainPause = 0.35f;
    private const int MostSummons = 2;

    private static readonly Color s_Soul = new(0.55f, 0.95f, 1f);

    private static readonly BossAttackDef s_Blink =
        new() { Kind = BossAttackKind.Teleport, Weight = 0f, Telegraph = 0f, Recovery = 0.75f, Radius = 2.2f };

    private Countdown m_Next = new(4.5f);
    /// <summary>
    /// Holds the answer of SetGloom, so LiftGloom undoes only a gloom that was set, and only once.
    /// </summary>
    private bool m_IsDark;

    /// <summary>Until then its next blink ends in a sweep; a blink that never comes must not block all later ones.</summary>
    private double m_HarvestUntil;

    private bool m_SweepsTwice;

    private bool IsHarvesting => Clock.PreciseTime < m_HarvestUntil;

    public override void OnFightStarted() => m_IsDark = BossSvc.SetGloom(Gloom, 1.5f);

    public override void Tick(float deltaTime)
    {
        // IsDue comes first because it also ticks the timer, which must run on during a harvest.
        if (!IsDue(ref m_Next, deltaTime) || IsHarvesting)
            return;

        // The pause counts from the start of this harvest, not from its end.
        m_Next.Start(ByPhase(7f, 5.5f, 4.2f));
        m_SweepsTwice = Boss.Phase >= 2;
        BeginHarvest();
    }

    public override void OnTeleported(Vector2 from, Vector2 to)
    {
        // Any teleport within the window counts, not just the queued blink.
        if (IsHarvesting)
            Boss.StartRoutine(Sweep(to));
    }

    /// <summary>
    /// With two minions alive she may still summon, with three no longer.
    /// </summary>
    public override bool BlocksAttack(BossAttackDef attack) => attack.Kind == BossAttackKind.Summon && Boss.AliveSummons > MostSummons;

    public override void OnDeath() => LiftGloom();

    public override void OnDespawn() => LiftGloom();

    private void BeginHarvest()
    {
        m_HarvestUntil = Clock.PreciseTime + LongestHarvest;
        Boss.Brain.QueueAttack(s_Blink);
    }

    private IEnumerator<Wait> Sweep(Vector2 at)
    {
        Boss.Popup("boss.veyl_reaper.harvest", s_Soul, 1.2f);
        Boss.Figure.Punch(1.2f, 0.85f);
        Boss.Figure.LiftFor(SweepDelay);
        var hit = Boss.MakeDamage(
            26f, Element.Shadow, DamageFlags.Melee, Vector2.Down, knockback: 5f, attack: null, applyProfileStatus: true);
        Boss.DelayedBlast(at, 2.7f, SweepDelay, hit, s_Soul, "fx.slash_big");
        // As long as the delay of the blast, so the strike is seen when the blast lands.
        yield return Wait.Seconds(SweepDelay);

        Boss.Figure.Strike();
        Boss.Sfx("sfx.swing_heavy", 1f);
        Cue.Shake(0.25f);
        if (Boss.Phase >= 1)
        {
            var origin = at + new Vector2(0f, Boss.CenterHeight);
            Boss.FireRing(origin, count: 14, speed: 4.4f, "proj.shadow", s_Soul, raw: 10f, Boss.Rng.Range(0f, 25f));
        }

        if (m_SweepsTwice && Boss.PlayerAlive)
        {
            // Cleared before the next harvest, or each sweep would call for another.
            m_SweepsTwice = false;
            yield return Wait.Seconds(ChainPause);
            if (Boss.PlayerAlive)
            {
                BeginHarvest();
                // Leaves the new window open; falling through would close it, and the second blink
                // would end without a sweep.
                yield break;
            }
        }

        m_HarvestUntil = 0d;
    }

    private void LiftGloom()
    {
        if (m_IsDark)
            BossSvc.SetGloom(0f, 1.2f);
        m_IsDark = false;
    }
}
