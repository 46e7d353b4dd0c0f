/*
 * Runs a support enemy that prefers healing to shooting. When m_HealTimer is over, WantsAttack
 * fills m_Targets through CollectTargets and Enlist, and m_Healing tells the windup and
 * ExecuteAttack which of the two actions is under way. The list lives from that choice to the end
 * of the attack or its interruption. Between attacks, Position moves it behind the centre of its
 * wounded friends, or lets it kite.
 */
using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Stands behind its wounded friends and heals the worst of them; in between it fires its pattern.</summary>
[Brain(EnemyArchetype.Healer)]
public sealed class HealerBrain : EnemyBrain
{
    /// <summary>Who has a larger share of health is not worth a heal.</summary>
    private const float WoundedBelow = 0.85f;
    /// <summary>
    /// Wider than the default heal radius of 6, so it walks towards friends whom it can't heal yet.
    /// </summary>
    private const float CareRange = 12f;

    /// <summary>How far behind its patients it stands, as the hero sees them.</summary>
    private const float BehindPatients = 1.2f;

    private static readonly Color s_Green = EnemyTuning.HealGreen;
    /// <summary>
    /// Must stand after s_Green: static fields are initialised in the order of the text, and this
    /// one reads it.
    /// </summary>
    private static readonly Color s_BeamColor = s_Green.WithAlpha(0.75f);

    /// <summary>
    /// Room for 9: heal_targets goes up to 8, and Enlist inserts one more before it trims.
    /// </summary>
    private readonly List<EnemyLife> m_Targets = new(9);

    private float m_Preferred;
    private float m_Band;
    private float m_HealAmount;
    private float m_HealRadius;
    private int m_HealTargets;
    private float m_HealCooldown;
    private bool m_HealSelf;

    private Countdown m_HealTimer;
    private bool m_Healing;

    protected override float DefaultWindup => 0.6f;

    protected override WindupStyle WindupStyle => m_Healing ? WindupStyle.Rise : WindupStyle.Squash;

    protected override Color WindupColor => m_Healing ? s_Green : Color.White;

    public override void Think(float elapsed)
    {
        // Runs in whatever state it thinks, so the cooldown also passes during its own windup and
        // recovery.
        m_HealTimer.Tick(elapsed);
        base.Think(elapsed);
    }

    public override void OnDespawn() => m_Targets.Clear();

    protected override void OnBind()
    {
        m_Preferred = MathF.Max(1.5f, E.PreferredDistance(5.5f));
        m_Band = Habit("distance_band", 1.5f, min: 0.25f);
        m_HealAmount = Habit("heal_amount", 0.25f, 0.01f, 1f);
        m_HealRadius = Habit("heal_radius", 6f, min: 1f);
        m_HealTargets = HabitCount("heal_targets", 3, 1, 8);
        m_HealCooldown = Habit("heal_cooldown", 5f, min: 0.5f);
        m_HealSelf = E.ExtraFlag("heal_self", true);
        // The first heal comes earlier than later ones: 1.5 seconds for a cooldown of 5.
        m_HealTimer.Start(0.3f * m_HealCooldown);
        m_Healing = false;
        m_Targets.Clear();
    }

    protected override void Position(float elapsed)
    {
        // Goes to its patients while the hero is not too near: with a preferred distance of 5.5,
        // the hero must be more than 3.3 away. The point aimed at lies beyond the patients on the
        // line from the hero, so they stand between the two.
        if (Senses.DistToPlayer > 0.6f * m_Preferred && FindWoundedCentroid() is { } patients && IsFar(patients))
            Motor.MoveTo(patients + BehindPatients * (patients - Senses.PlayerPos).Normalized, 1f);
        else
            Kite(m_Preferred, m_Band, strafe: true, 1f);
    }

    protected override void RecoverMove(float elapsed) => Kite(m_Preferred, m_Band, strafe: true, 0.6f);

    protected override bool WantsAttack()
    {
        // The order matters: while the timer runs, no targets are gathered and the choice falls to
        // the pattern.
        m_Healing = m_HealTimer.IsOver && CollectTargets();
        return m_Healing || (E.Pattern is not null && HasShot);
    }

    protected override float WindupDuration() => m_Healing ? WindupTime : PatternWindup(0.75f);

    protected override void OnWindupBegin(float seconds)
    {
        Motor.Stop();
        if (!m_Healing)
            return;

        Cue.Fx("fx.heal", E.Center, scale: 0.9f, tint: s_Green, follow: E.Transform);
        Cue.LightFlash(E.Center, s_Green, 1.3f, 2f, LightSeconds(seconds));
        E.Sfx("sfx.skill", 0.5f, 0.2f);
    }

    protected override float ExecuteAttack()
    {
        if (!m_Healing)
            return E.FirePattern();

        // Starts before the targets are checked, so a heal that reaches nobody still costs the
        // full cooldown.
        m_HealTimer.Start(m_HealCooldown);
        bool anyHealed = false;
        foreach (var target in m_Targets)
        {
            // Checked again, because targets can die or walk off during the windup. A quarter more
            // reach forgives small moves: 6 becomes 7.5.
            if (!target.GoesOn || Vector2.Distance(target.Body.Pos, E.Pos) > 1.25f * m_HealRadius)
                continue;

            Heal(target.Body);
            anyHealed = true;
        }

        m_Targets.Clear();
        if (anyHealed)
        {
            E.Sfx("sfx.heal", 0.75f, 0.15f);
            E.Punch(-0.1f, 0.2f);
        }

        return 0.3f;
    }

    protected override void OnInterrupted()
    {
        // Breaking a heal delays the next by half a cooldown, 2.5 seconds at the default; breaking
        // a shot costs nothing here.
        if (m_Healing)
            m_HealTimer.Extend(0.5f * m_HealCooldown);
        m_Targets.Clear();
    }

    private static bool IsWounded(EnemyController enemy) => enemy.IsTargetable && enemy.Health.Normalized < WoundedBelow;

    private bool IsFar(Vector2 patients) => Vector2.Distance(patients, E.Pos) > 0.6f * m_HealRadius;

    /// <summary>
    /// Averages the positions of wounded friends within CareRange, leaving itself out so that it
    /// isn't drawn to its own place. Returns null if there are none, which also avoids dividing by
    /// zero.
    /// </summary>
    private Vector2? FindWoundedCentroid()
    {
        var sum = Vector2.Zero;
        int count = 0;
        var living = E.Svc.AliveControllers;
        for (int index = 0; index < living.Count; index++)
        {
            var friend = living[index];
            if (friend == E || !IsWounded(friend) || Vector2.Distance(friend.Pos, E.Pos) > CareRange)
                continue;

            sum += friend.Pos;
            count++;
        }

        return count > 0 ? sum / count : null;
    }

    /// <summary>The worst wounded in reach, worst first.</summary>
    private bool CollectTargets()
    {
        m_Targets.Clear();
        var living = E.Svc.AliveControllers;
        for (int index = 0; index < living.Count; index++)
        {
            var friend = living[index];
            // It counts itself among the wounded if heal_self allows it, unlike in
            // FindWoundedCentroid.
            if (IsWounded(friend) && (friend != E || m_HealSelf) && Vector2.Distance(friend.Pos, E.Pos) <= m_HealRadius)
                Enlist(friend);
        }

        return m_Targets.Count > 0;
    }

    private void Enlist(EnemyController friend)
    {
        int place = m_Targets.Count;
        // Walks forward past those with more health: 0.5 joining 0.3 and 0.6 lands between them.
        // Equals stay in the order in which they were found.
        while (place > 0 && m_Targets[place - 1].Body.Health.Normalized > friend.Health.Normalized)
            place--;

        m_Targets.Insert(place, new EnemyLife(friend));
        // The list is at most one over the limit here, so removing this index drops the
        // healthiest.
        if (m_Targets.Count > m_HealTargets)
            m_Targets.RemoveAt(m_HealTargets);
    }

    private void Heal(EnemyController target)
    {
        // A share of the target's own maximum: 0.25 gives 20 to one with 80.
        target.Health.Heal(m_HealAmount * target.Health.Max);
        target.Flash(s_Green, 0.12f);
        Cue.Fx("fx.heal", target.Center, scale: MathF.Max(0.8f, target.VisualScale), tint: s_Green);

        var beam = target.Center - E.Center;
        // No beam when the two centres nearly meet, as when it heals itself, since there is no
        // direction to draw in.
        if (beam.Length > 0.2f)
            Cue.TelegraphLine(E.Center, beam.Normalized, beam.Length, 0.08f, 0.25f, s_BeamColor);
    }
}
