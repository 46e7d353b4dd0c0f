/*
 * Runs an enemy that keeps its distance and attacks with delayed blasts on the ground or with its
 * pattern. WantsAttack rolls which one it will be and keeps it in m_UsePattern for WindupDuration
 * and ExecuteAttack. For blasts, ExecuteAttack takes the predicted position once, puts one blast
 * there if CanReach allows it, and scatters the others around it through FindSpotAround.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Calls down blasts at and around the place where the hero is going; sometimes it fires its pattern instead.</summary>
[Brain(EnemyArchetype.Caster)]
public sealed class CasterBrain : EnemyBrain
{
    private const float SecondsBetweenBlasts = 0.08f;
    private const int SpotTries = 4;

    private float m_Preferred;
    private float m_Band;
    private bool m_Strafe;
    private float m_AoeRadius;
    private float m_AoeDelay;
    private int m_AoeCount;
    private float m_AoeSpread;
    private float m_PatternChance;
    private float m_Lead;
    private bool m_UsePattern;
    private Color m_Color;

    protected override float DefaultWindup => 0.5f;

    protected override float DefaultRecover => 0.5f;

    protected override WindupStyle WindupStyle => WindupStyle.Rise;

    protected override Color WindupColor => m_Color;

    /// <summary>Where the hero will be when the first blast goes off.</summary>
    private Vector2 Target => Senses.HasPlayer ? Senses.PlayerPos + m_Lead * Senses.PlayerVel : E.Pos + 3f * E.Facing;

    protected override void OnBind()
    {
        m_Preferred = MathF.Max(1.5f, E.PreferredDistance(6f));
        m_Band = Habit("distance_band", 1.2f, min: 0.25f);
        m_Strafe = E.ExtraFlag("strafe", true);
        m_AoeRadius = Habit("aoe_radius", 1.4f, min: 0.4f);
        m_AoeDelay = Habit("aoe_delay", 0.8f, 0.3f, 3f);
        m_AoeCount = HabitCount("aoe_count", 1, 1, 8);
        m_AoeSpread = Habit("aoe_spread", 2f);
        // Without a pattern the chance is 0, and no roll is below that, so ExecuteAttack can't
        // come to fire a missing pattern.
        m_PatternChance = E.Pattern is null ? 0f : Habit("pattern_chance", 0.35f, 0f, 1f);
        m_Lead = Habit("aim_lead", 0.35f);
        m_Color = EnemyTuning.ElementTint(E.Def.Element, magical: true);
        m_UsePattern = false;
    }

    protected override void Position(float elapsed) => Kite(m_Preferred, m_Band, m_Strafe, 1f);

    /// <summary>
    /// Keeps backing off during recovery, at half the speed.
    /// </summary>
    protected override void RecoverMove(float elapsed) => Kite(m_Preferred, m_Band, m_Strafe, 0.5f);

    protected override bool WantsAttack()
    {
        // Rolled anew with each call, even if the attack is then refused below; the roll of the
        // call that starts the windup is the one that counts.
        m_UsePattern = E.CanShoot && Senses.HasLos && SharedRandom.Value < m_PatternChance;
        return IsInRange && SeesPlayer;
    }

    protected override float WindupDuration() => m_UsePattern ? PatternWindup() : WindupTime;

    protected override void OnWindupBegin(float seconds)
    {
        Motor.Stop();

        var overHead = E.Center + new Vector2(0f, 0.35f * E.BodyHeight);
        Cue.Fx(EnemyTuning.ElementFx(E.Def.Element), overHead, scale: 0.7f, tint: m_Color, follow: E.Transform);
        Cue.LightFlash(overHead, m_Color, 1.2f, 1.8f, LightSeconds(seconds));
        E.Sfx("sfx.skill", 0.5f, 0.15f);
    }

    protected override float ExecuteAttack()
    {
        if (m_UsePattern)
            return E.FirePattern();

        // Read once, so all blasts of a volley share a centre. A lead of 0.35 puts it 1.4 ahead of
        // a hero running at speed 4; without a hero it lies 3 units ahead of the caster.
        var target = Target;
        // Dropping the aimed blast does not cancel the scattered ones, which look for spots of
        // their own.
        if (CanReach(target))
            PlaceBlast(target, m_AoeDelay);
        // Index 0 is the aimed blast. With the default delay of 0.8 the next ones follow at 0.88
        // and 0.96, as a ripple.
        for (int index = 1; index < m_AoeCount; index++)
        {
            if (FindSpotAround(target) is { } spot)
                PlaceBlast(spot, m_AoeDelay + index * SecondsBetweenBlasts);
        }

        E.Sfx(EnemyTuning.ElementSfx(E.Def.Element), 0.7f, 0.1f);
        E.Punch(-0.1f, 0.18f);
        return 0.25f;
    }

    /// <summary>Whoever dashes at a wall seems to be going on into the rock, where a blast would hit nobody and be seen all the same.</summary>
    private bool CanReach(Vector2 target)
    {
        var way = target - Senses.PlayerPos;
        // How much of the way lies behind the wall: a target 3 away with a wall at 2 gives 1. That
        // is within the default radius of 1.4, so the blast still reaches out in front of the
        // wall.
        float beyondWall = way.Length - EnemySenses.WallDistance(Senses.PlayerPos, way, way.Length);
        return !Senses.HasPlayer || beyondWall <= m_AoeRadius || Senses.IsValidSpot(target, 0.2f);
    }

    private Vector2? FindSpotAround(Vector2 target)
    {
        // The tries are limited, so a cramped place costs a blast instead of time: null makes the
        // caller skip it. Without a HeroRoom there is nothing to test against, and the first spot
        // is taken.
        for (int tries = 0; tries < SpotTries; tries++)
        {
            var spot = target + m_AoeSpread * SharedRandom.InsideUnitDisc;
            if (Senses.HeroRoom is null || Senses.IsValidSpot(spot, 0.2f))
                return spot;
        }

        return null;
    }

    private void PlaceBlast(Vector2 center, float delay)
    {
        // The Physical element gets the explosion effect; others use the effect of their element.
        string fxKey = E.Def.Element == Element.Physical ? "fx.explosion" : EnemyTuning.ElementFx(E.Def.Element);
        E.DelayedBlast(center, m_AoeRadius, delay, 1f, m_Color.WithAlpha(0.85f), fxKey);
    }
}
