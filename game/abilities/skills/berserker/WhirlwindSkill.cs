/*
 * Spins the hero for a while, striking everyone around at even intervals. Each cast starts its own
 * Spin, a timed action that holds the stat mods and visuals from OnStart to OnEnd. OnTick turns
 * the angle and, when the interval is due, calls StrikeAround, which deals the area damage, pulls
 * enemies in if an ability mod asks for it, and deflects enemy shots.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>The hero spins with its weapon out: it hits everyone around again and again, and throws their shots aside.</summary>
[Skill("berserker.whirlwind")]
internal sealed class WhirlwindSkill : ISkillBehaviour
{
    public bool Cast(SkillContext cast)
    {
        new Spin(cast).Start();
        return true;
    }

    /// <summary>
    /// The ability mod is added in whole seconds on top of the row's or default time, and does not
    /// depend on rank.
    /// </summary>
    private sealed class Spin(SkillContext cast)
        : TimedAction(cast.Caster, cast.Duration(2.5f) + AbilityMods.Get("whirlwind.time"))
    {
        private const float ShortestTick = 0.1f;
        private const float DegreesPerSecond = 1080f;
        private const float ThrownAside = 35f;
        private const float PullReach = 2f;
        private const float PullGap = 0.6f;
        private const float PullSpeed = 2.5f;

        /// <summary>
        /// Radius, damage and status are worked out once, so a change of area stats during the spin
        /// does not alter it.
        /// </summary>
        private readonly float m_Radius = cast.Radius(1.9f);
        private readonly float m_Damage = cast.Damage(6f);
        private readonly StatusSpec m_Status = cast.Status(default);
        /// <summary>
        /// The floor limits how often blows can fall: a Tick of 0.05 in the row is raised to 0.1.
        /// </summary>
        private Interval m_Blow = new(MathF.Max(ShortestTick, cast.Extra("Tick", 0.25f)));
        private PooledVisual m_Ring = null!;
        private PooledVisual m_Blade = null!;
        private float m_Angle;
        private int m_Blows;

        protected override void OnStart()
        {
            // The spin is the source of its own mods, which is how OnEnd finds them again.
            Player.Stats.SetMods(
                this,
                StatMod.Flat(StatType.DamageReduction, cast.Extra("DamageReduction", 0.2f)),
                StatBonus.Of(StatType.MoveSpeed, cast.Extra("MoveSpeed", 0.1f)));
            m_Ring = PooledVisual
                .Spawn("ui.circle", cast.Position, Palette.Spark.WithAlpha(0.16f), 2f * m_Radius, DrawLayers.FloorDecal, order: 3)
                .Follow(Player.Transform)
                .Pulse(0.06f, 12f);
            m_Blade = PooledVisual
                .Spawn(ProceduralSprites.Crescent, cast.Center, Palette.Spark.WithAlpha(0.5f), DrawLayers.FX, order: 2)
                .SetWorldSize(2f * m_Radius)
                .Follow(Player.Transform, HeroBody.Chest)
                .Spin(DegreesPerSecond);
            Cue.Sfx(cast.Sfx("sfx.swing_heavy"), cast.Position);
            Cue.Shake(0.15f);
        }

        protected override void OnTick(float deltaTime)
        {
            // Kept at the same speed as the blade's visual, so the slashes turn along with it.
            m_Angle += DegreesPerSecond * deltaTime;
            if (m_Blow.TickEvenly(deltaTime))
                StrikeAround(cast.Center);
        }

        protected override void OnEnd()
        {
            Player.Stats.RemoveSource(this);
            m_Ring.Timed(0.2f, scaleAtEnd: 1.3f);
            m_Blade.Timed(0.1f);
        }

        private void StrikeAround(Vector2 center)
        {
            m_Blows++;
            // Two slashes half a turn apart, to close the circle.
            Cue.Fx("fx.slash", center, m_Angle, m_Radius / 1.1f, Palette.Spark);
            Cue.Fx("fx.slash", center, m_Angle + 180f, m_Radius / 1.1f, Palette.Spark);
            Cue.Sfx("sfx.swing", center, volume: 0.55f, pitchVariance: 0.15f);
            // Dust rises at every second blow only.
            if (m_Blows % 2 == 0)
                Cue.Fx("fx.dust", cast.Position, m_Angle, scale: 0.9f);

            int landed = Hit.Area(
                Player, center, m_Radius, m_Damage, cast.Element(Element.Physical),
                DamageFlags.Melee | DamageFlags.Skill | DamageFlags.NoHitStop, cast.Extra("Knockback", 1.5f), m_Status);
            // The hit itself carries NoHitStop; one short stop is made here per blow, however many
            // were struck.
            if (landed > 0)
            {
                Cue.Shake(0.08f);
                Cue.HitStop(0.015f);
            }

            Pull(center, AbilityMods.Get("whirlwind.pull"));
            using var shots = Shots.EnemyProjectilesIn(center, m_Radius);
            // Shots leave outwards but 35 degrees off the straight line. One exactly at the centre
            // has no direction of its own, so up is used.
            foreach (var shot in shots.Items)
                Shots.Turn(shot, Player, CombatUtil.SafeDir(shot.Transform.Position - center, Vector2.Up).Rotated(ThrownAside));
        }

        private void Pull(Vector2 center, float strength)
        {
            // Without the ability mod the strength is 0 and nobody is pulled.
            if (strength <= 0f)
                return;

            // The pull reaches twice as far as the blow: 3.8 for a radius of 1.9.
            using var near = Targets.InRadius(center, PullReach * m_Radius);
            foreach (var target in near.Items)
            {
                var way = center - target.Transform.Position;
                // Bosses stand firm. Those nearer than 0.6 are left alone, so they are not dragged
                // across the centre, and the direction always has a length to normalize.
                if (!target.IsBoss && way.Length >= PullGap)
                    target.SceneObject.Get<IKnockbackable>().OrNone()?.ApplyKnockback(way.Normalized * (PullSpeed * strength));
            }
        }
    }
}
