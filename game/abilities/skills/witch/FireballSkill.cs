/*
 * Throws a ball of fire that bursts at the end of its flight. Cast builds a Blast, which keeps the
 * figures of this cast, and hands its GoOff to the ball as OnExpire. If no ball comes into being,
 * ExplodeAt deals the damage at once and then calls GoOff itself. Both paths meet in GoOff, which
 * shows the burst, publishes the impact and starts the split and the echo.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>A ball of fire that explodes where it ends. Items let it split, or go off twice.</summary>
[Skill("witch.fireball")]
internal sealed class FireballSkill : ISkillBehaviour
{
    private const float LongestPointBlank = 4f;

    public bool Cast(SkillContext cast)
    {
        var blast = new Blast(cast);
        var hand = cast.Muzzle(0.5f * cast.Aim);
        float speed = cast.Extra("Speed", 11f) * SkillFx.ProjectileSpeed(cast.Caster);
        var ball = blast.Shot(hand, cast.Aim, blast.Damage, speed, cast.Range(9f)) with
        {
            Scale = cast.Extra("Scale", 1.3f),
            Radius = 0.26f,
            EmitLight = true,
            HitFxKey = cast.Fx("fx.explosion"),
            AoeRadius = blast.Radius,
            OnExpire = blast.GoOff,
        };
        // A with expression can't reach into Damage, so the knockback is set on the finished spec,
        // before it is fired.
        ball.Damage.Knockback = 4f;

        Cue.Sfx(cast.Sfx("sfx.fire"), hand, volume: 0.9f);
        Cue.Fx("fx.fire", hand, cast.Aim.Angle, scale: 0.8f, tint: blast.Color);
        Cue.Shake(0.08f);
        SkillFx.CastFlash(cast.Caster, blast.Color, intensity: 1.8f, radius: 3f);
        // Without a ball the blast goes off ahead of the hand, at most 4 units away even when the
        // range is 9.
        if (!Shots.Fire(ball).Exists())
            blast.ExplodeAt(PlayerMotion.ClampToFloor(hand, hand + MathF.Min(cast.Range(9f), LongestPointBlank) * cast.Aim, ball.Radius));
        return true;
    }

    /// <summary>
    /// The figures are fixed when this is made, so the later split and echo work from the same
    /// damage and radius as the ball.
    /// </summary>
    private sealed class Blast(SkillContext cast)
    {
        private const float EchoDelay = 0.35f;

        private readonly Element m_Element = cast.Element(Element.Fire);
        private readonly StatusSpec m_Status = cast.Status(new(StatusType.Burn, 1f, 4f, 3f));

        public Color Color => Palette.Of(m_Element);

        public float Damage { get; } = cast.Damage(22f);

        public float Radius { get; } = cast.Radius(2f);

        public ProjectileSpec Shot(
            Vector2 from, Vector2 direction, float damage, float speed, float range, DamageFlags flags = DamageFlags.None) =>
            SkillFx.Shot(cast.Caster, from, direction, damage, m_Element, speed, range, "proj.fireball", Color, m_Status, flags);

        /// <summary>The ball itself has just exploded there.</summary>
        public void GoOff(Vector2 at)
        {
            Cue.Fx("fx.fire", at, scale: Radius / 1.2f, tint: Color);
            Cue.LightFlash(at, Color, intensity: 2.4f, 2.4f * Radius, seconds: 0.3f);
            Cue.Sfx("sfx.explosion", at, volume: 0.9f);
            Cue.Shake(0.35f);
            Cue.HitStop(0.04f);
            // The ball may outlive its caster. The burst still shows then, but no event, split or
            // echo follows.
            if (!cast.Caster.Exists())
                return;

            EventBus.Publish(new SpellImpactEvent(cast.Caster, at, m_Element, Radius));
            Split(at, AbilityMods.GetInt("fireball.split"));
            // The echo is a share of the damage: 0.5 of 22 gives 11, and 0 leaves it out.
            float echo = AbilityMods.Get("fireball.echo");
            if (echo > 0f)
                Delay.Run(EchoDelay, () => Echo(at, echo * Damage), cast.Caster);
        }

        public void ExplodeAt(Vector2 at)
        {
            Cue.Fx(cast.Fx("fx.explosion"), at, scale: Radius / 1.25f, tint: Color);
            // Deals what a flying ball would have dealt, because GoOff has no area hit of its own.
            Hit.Area(
                cast.Caster, at, Radius, Damage, m_Element, DamageFlags.Skill | DamageFlags.Explosion, knockback: 4f, m_Status);
            GoOff(at);
        }

        private void Split(Vector2 at, int count)
        {
            float start = SharedRandom.Range(0f, 360f);
            for (int number = 0; number < count; number++)
            {
                // Three balls from a start of 50 fly at 50, 170 and 290 degrees.
                var way = Vector2.FromAngle(start + 360f * number / count);
                // These small balls are given no GoOff, so they neither split nor echo again.
                Shots.Fire(Shot(at + 0.3f * way, way, 0.35f * Damage, speed: 9f, range: 3f, AbilityFlags.Proc) with
                {
                    Scale = 0.75f,
                    AoeRadius = 0.5f * Radius,
                    HitFxKey = "fx.explosion_small",
                    Lifetime = 0.45f,
                });
            }
        }

        /// <summary>
        /// Hits by itself instead of calling GoOff, which would start another echo.
        /// </summary>
        private void Echo(Vector2 at, float damage)
        {
            float radius = 1.15f * Radius;
            Shockwave.Ring(at, radius, Color, alpha: 0.4f);
            Cue.Fx("fx.explosion", at, scale: Radius / 1.1f, tint: Color);
            Cue.LightFlash(at, Color, intensity: 2f, 2.6f * Radius, seconds: 0.25f);
            Cue.Sfx("sfx.explosion", at, volume: 0.7f);
            Cue.Shake(0.25f);
            Hit.Area(
                cast.Caster, at, radius, damage, m_Element, DamageFlags.Skill | DamageFlags.Explosion | AbilityFlags.Proc, knockback: 3f,
                m_Status);
        }
    }
}
