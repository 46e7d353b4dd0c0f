/*
 * Sends the hero forward in a dash that strikes and stuns whoever the shield meets, deflects enemy
 * projectiles and finishes with an area hit. Cast measures the free way, then gives DashMotion two
 * callbacks of a fresh Charge: Step runs during the dash, End closes it. The Charge holds what
 * must last from step to step, above all the list of those already struck, and takes its damage,
 * hit radius, knockback and status from the cast before the dash begins.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Abilities;

/// <summary>A short charge behind the shield. It hits everyone on the way once, turns their shots, and ends in a burst.</summary>
[Skill("knight.shield_bash")]
internal sealed class ShieldBashSkill : ISkillBehaviour
{
    private const float BodyRadius = 0.3f;
    private const float ShortestCharge = 0.6f;
    private const float SafeSecondsAfterwards = 0.15f;

    public bool Cast(SkillContext cast)
    {
        var body = cast.Position + new Vector2(0f, BodyRadius);
        // The way is measured from a point one body radius above the hero's position, with a body
        // of that same radius.
        float free = PlayerMotion.FreeDistance(body, cast.Aim, cast.Range(4.5f), BodyRadius);
        float seconds = cast.Extra("DashTime", 0.24f);
        Cue.Sfx(cast.Sfx("sfx.swing_heavy"), cast.Position, volume: 0.9f);
        Cue.Fx("fx.dust", cast.Position - 0.3f * cast.Aim, (-cast.Aim).Angle, scale: 1.2f);
        Cue.Shake(0.12f);
        SkillFx.CastFlash(cast.Caster, Palette.Holy, intensity: 1.8f, radius: 3f);

        var charge = new Charge(cast);
        // Even right against a wall the charge asks for 0.6 units. The time doesn't shrink with
        // the distance, so a blocked charge is slower, not shorter in time.
        DashMotion.Begin(
            cast.Caster, cast.Aim, MathF.Max(ShortestCharge, free), seconds, seconds + SafeSecondsAfterwards, charge.Step, charge.End,
            passThroughEnemies: true);
        return true;
    }

    private sealed class Charge(SkillContext cast)
    {
        private const float ShieldReach = 0.45f;
        private const float TurnRadius = 1.15f;
        private const float TurnDegrees = 18f;

        private readonly List<Health> m_Struck = [];
        /// <summary>
        /// With a "bash.damage" of 0.5 this is 14 * 1.5 = 21 before the cast's own changes. The
        /// closing burst takes its share from the same number, so the bonus counts there too.
        /// </summary>
        private readonly float m_Damage = cast.Damage(14f) * (1f + AbilityMods.Get("bash.damage"));
        private readonly float m_HitRadius = cast.Extra("HitRadius", 0.95f);
        private readonly float m_Knockback = cast.Extra("Knockback", 9f);
        private readonly StatusSpec m_Status = cast.Status(new(StatusType.Stun, 1f, Duration: 1.2f));

        public void Step(DashMotion dash, Vector2 feet)
        {
            if (dash.Steps % 2 == 0)
                AfterimagePool.Spawn(cast.Caster.BodyRenderer, Palette.Holy.WithAlpha(0.55f), life: 0.22f);
            if (dash.Steps % 3 == 0)
                Cue.Fx("fx.dust", feet, (-cast.Aim).Angle, scale: 0.8f);

            var shield = feet + HeroBody.Chest + ShieldReach * cast.Aim;
            using var met = Targets.InRadius(shield, m_HitRadius, includeNeutral: true);
            foreach (var target in met.Items)
            {
                // A target stays within the shield's reach for several steps; without this check
                // each of them would hit it again.
                if (!m_Struck.Contains(target))
                    Strike(target, feet);
            }

            using var shots = Shots.EnemyProjectilesIn(shield, TurnRadius);
            // Shots leave along the aim, up to 18 degrees to either side, and are handed to the
            // caster.
            foreach (var shot in shots.Items)
                Shots.Turn(shot, cast.Caster, cast.Aim.Rotated(SharedRandom.Range(-TurnDegrees, TurnDegrees)), Palette.Holy);
        }

        public void End(DashMotion dash)
        {
            // The hero may have died during the dash, and then there is no burst.
            if (!PlayerUtil.Alive(cast.Caster))
                return;

            var ahead = 0.4f * dash.Direction;
            var center = cast.Center + ahead;
            float radius = cast.Radius(1.3f);
            Shockwave.Ring(cast.Position + ahead, radius, Palette.Holy, alpha: 0.3f);
            Cue.Fx("fx.slash_big", center, dash.Direction.Angle, scale: 1.2f, tint: Palette.Holy);
            Cue.LightFlash(center, Palette.Holy, intensity: 1.6f, 2.4f * radius, seconds: 0.2f);
            Cue.Sfx("sfx.boss_slam", center, volume: 0.5f);
            Cue.Shake(m_Struck.Count > 0 ? 0.3f : 0.18f);
            // The burst doesn't look at m_Struck, so someone hit on the way can be hit once more
            // here, by default for half the charge's damage.
            Hit.Area(
                cast.Caster, center, radius, cast.Extra("EndDamage", 0.5f) * m_Damage, cast.Def.Element,
                DamageFlags.Melee | DamageFlags.Skill, knockback: 5f);
        }

        private void Strike(Health target, Vector2 feet)
        {
            // Noted before the hit, so a target that ignores it isn't tried again on the next
            // step. Such a target still counts in m_Struck.Count, and so for the shake in End.
            m_Struck.Add(target);
            // Mostly forward, a little away from the hero: a target straight to the side is pushed
            // about 23 degrees off the aim.
            var direction = 1.4f * cast.Aim + 0.6f * (target.Transform.Position - feet).Normalized;
            var result = Hit.Single(
                cast.Caster, target, m_Damage, cast.Def.Element, DamageFlags.Melee | DamageFlags.Skill, direction, m_Knockback, m_Status);
            if (result.Ignored)
                return;

            var at = Targets.Point(target);
            Cue.Fx("fx.hit_crit", at, cast.Aim.Angle, scale: 1.2f, tint: Palette.Holy);
            Cue.LightFlash(at, Palette.Holy, intensity: 1.5f, radius: 2.2f, seconds: 0.12f);
            Cue.Sfx("sfx.hit_armor", at, volume: 0.9f);
            // The count already includes this target, so 1 means the first one. Later ones pause
            // the game for less, which keeps a charge through a crowd from stalling.
            Cue.HitStop(m_Struck.Count == 1 ? 0.07f : 0.03f);
            Cue.Shake(0.28f);
            Cue.Vibrate(0.45f, seconds: 0.05f);
        }
    }
}
