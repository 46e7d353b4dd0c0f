/*
 * Bursts round the hero with frost, on the spot and without a target. Cast settles radius and
 * colour, lets Show draw the ring and shards, clears enemy projectiles through ClearShots, and
 * then hits and freezes through Hit.Area. One radius serves the ring, the clearing and the hit, so
 * a change to it moves them all together.
 */
using Veyldrift.Combat;
using Veyldrift.Gfx;

namespace Veyldrift.Abilities;

/// <summary>A burst of frost around the hero that freezes everyone and wipes their shots out of the air.</summary>
[Skill("witch.frost_nova")]
internal sealed class FrostNovaSkill : ISkillBehaviour
{
    private const float ShardsPerUnit = 3f;

    public bool Cast(SkillContext cast)
    {
        var hero = cast.Caster;
        // The modifier is a share on top: a radius of 3.2 and a modifier of 0.4 give 4.48.
        float radius = cast.Radius(3.2f) * (1f + AbilityMods.Get("frostnova.radius"));
        var element = cast.Element(Element.Ice);
        var color = Palette.Of(element);

        Show(cast, radius, color);
        // A setting of 0 or less leaves the shots in the air.
        if (cast.Extra("ClearBullets", 1f) > 0f)
            ClearShots(cast.Center, radius, color);
        Hit.Area(
            hero, cast.Center, radius, cast.Damage(12f), element, DamageFlags.Skill | DamageFlags.Explosion, cast.Extra("Knockback", 2f),
            cast.Status(new(StatusType.Freeze, 1f, Duration: 1.6f)));
        EventBus.Publish(new SpellImpactEvent(hero, cast.Center, element, radius));
        return true;
    }

    private static void ClearShots(Vector2 center, float radius, Color color)
    {
        using var shots = Shots.EnemyProjectilesIn(center, radius);
        foreach (var shot in shots.Items)
        {
            // Drawn first, while the shot still holds its position.
            Cue.Fx("fx.ice", shot.Transform.Position, scale: 0.5f, tint: color);
            shot.Despawn();
        }
    }

    private static void Show(SkillContext cast, float radius, Color color)
    {
        Shockwave.Ring(cast.Position, radius, color, alpha: 0.45f);
        PooledVisual.Spawn("ui.circle", cast.Position, Color.White.WithAlpha(0.35f), 1.2f * radius, DrawLayers.FloorDecal, order: 6)
            .GrowFrom(0.2f)
            .Timed(0.22f);

        // A radius of 3.2 gives 9.6, so 10 shards; small bursts keep at least 6 and wide ones stop
        // at 14.
        int shards = Maths.Clamp(Maths.RoundToInt(ShardsPerUnit * radius), 6, 14);
        for (int shard = 0; shard < shards; shard++)
        {
            float angle = 360f * shard / shards;
            var at = cast.Center + Vector2.FromAngle(angle) * (radius * SharedRandom.Range(0.55f, 0.95f));
            Cue.Fx(cast.Fx("fx.ice"), at, angle, SharedRandom.Range(0.7f, 1.1f), color);
        }

        Cue.LightFlash(cast.Center, color, intensity: 2.6f, 2.4f * radius, seconds: 0.35f);
        Cue.ScreenFlash(color.WithAlpha(0.18f), seconds: 0.1f);
        Cue.Shake(0.35f);
        Cue.HitStop(0.06f);
        Cue.Vibrate(0.4f, seconds: 0.06f);
        Cue.Sfx(cast.Sfx("sfx.ice"), cast.Center);
        Cue.Flash(cast.Caster.BodyRenderer, color, seconds: 0.1f);
    }
}
