/*
 * Throws a lobbed flask whose hit bursts over an area and whose end spills a lasting poison zone.
 * Cast first settles the pool's values in a PoisonPool, then builds the projectile around them,
 * with Spill as the callback for its end. If no projectile comes into being, Cast does the burst
 * and the spill itself at the goal.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>A flask that bursts where it lands and leaves a pool of poison.</summary>
[Skill("plague.toxic_flask")]
internal sealed class ToxicFlaskSkill : ISkillBehaviour
{
    private const float BurstShare = 0.75f;

    public bool Cast(SkillContext cast)
    {
        var hero = cast.Caster;
        float damage = cast.Damage(10f);
        // The radius modifier multiplies while the duration modifier adds seconds: 0.5 and 2 turn
        // 1.8 units and 4 seconds into 2.7 and 6. Each tick deals 30 percent of the flask's damage
        // unless "TickDamage" says otherwise.
        var pool = new PoisonPool(
            hero, cast.Radius(1.8f) * (1f + AbilityMods.Get("flask.radius")), cast.Duration(4f) + AbilityMods.Get("flask.duration"),
            cast.Extra("TickDamage", 0.3f * damage), cast.Element(Element.Poison), cast.Status(new(StatusType.Poison, 1f, 2.5f, 4f)));

        var goal = SkillFx.AimPoint(hero, cast.Aim, cast.Range(6f), ahead: 4.5f);
        var hand = cast.Muzzle(0.4f * cast.Aim);
        Cue.Sfx(cast.Sfx("sfx.swing"), hand, volume: 0.6f);
        SkillFx.CastFlash(hero, Palette.Poison, intensity: 1f, radius: 2f);

        // The flask's hit takes its element and status from the pool, so burst and puddle match.
        var burst = Hit.Make(hero, damage, pool.Element, DamageFlags.Projectile | DamageFlags.Skill);
        Hit.WithStatus(ref burst, hero, pool.Status);
        var flask = ProjectileSpec.Default(hand, goal - hand, burst, cast.Extra("ThrowSpeed", 10f)) with
        {
            Lob = true,
            LobTarget = goal,
            SpriteKey = "proj.flask",
            Color = Palette.Poison,
            Spin = 540f,
            EmitLight = true,
            AoeRadius = BurstShare * pool.Radius,
            HitFxKey = "fx.poison",
            OnExpire = pool.Spill,
        };
        // A flask in flight brings both burst and pool by itself. Going on from here would apply
        // them twice.
        if (Shots.Fire(flask).Exists())
            return true;

        Hit.Area(
            hero, goal, flask.AoeRadius, damage, pool.Element, DamageFlags.Skill | DamageFlags.Explosion, knockback: 2f, pool.Status);
        pool.Spill(goal);
        return true;
    }

    private sealed record PoisonPool(IPlayer Thrower, float Radius, float Seconds, float TickDamage, Element Element, StatusSpec Status)
    {
        private const float SecondsBetweenTicks = 0.5f;

        /// <summary>
        /// Usually runs when the flask ends, some time after the cast, with the values fixed at the
        /// throw.
        /// </summary>
        public void Spill(Vector2 at)
        {
            var color = Palette.Of(Element);
            Cue.Fx("fx.poison", at, scale: Radius / 1.2f, tint: color);
            Cue.LightFlash(at, color, intensity: 1.6f, 2.2f * Radius, seconds: 0.25f);
            Cue.Sfx("sfx.explosion_small", at, volume: 0.7f);
            Cue.Sfx("sfx.poison", at, volume: 0.8f);
            Cue.Shake(0.15f);
            // If the thrower is gone by then, the splash is still seen and heard, but no zone is
            // laid and no event is published.
            if (!Thrower.Exists())
                return;

            Zones.Spawn(
                Thrower, at, Radius, Seconds, TickDamage, Element, SecondsBetweenTicks, color.WithAlpha(0.55f), Status, "fx.poison",
                DamageFlags.Skill);
            EventBus.Publish(new SpellImpactEvent(Thrower, at, Element, Radius));
        }
    }
}
