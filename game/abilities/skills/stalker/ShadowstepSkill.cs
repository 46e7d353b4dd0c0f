/*
 * Moves the hero next to the foe it aims at and deals one heavy melee blow. Cast picks the target
 * and lets FindSpot look for a landing place; if either fails, it reports no target and returns
 * false with the hero unmoved. Otherwise Vanish, invulnerability, teleport and Strike follow in
 * that order.
 */
using Veyldrift.Combat;
using Veyldrift.Player;

namespace Veyldrift.Abilities;

/// <summary>The hero vanishes, stands behind its target and strikes it where it hurts.</summary>
[Skill("stalker.shadowstep")]
internal sealed class ShadowstepSkill : ISkillBehaviour
{
    private const float BossGirth = 0.9f;
    private const float BodyRadius = 0.25f;
    private const float FootingStep = 0.5f;
    private const float SureCrit = 10f;

    public bool Cast(SkillContext cast)
    {
        var target = Targets.PickAimed(cast.Caster, cast.Aim, cast.Range(7f));
        if (!target.Exists() || !FindSpot(cast, target, out var spot))
        {
            SkillFx.NoTarget(cast.Caster);
            return false;
        }

        // Comes before the teleport, so that the afterimage and the smoke stay at the place the
        // hero leaves.
        Vanish(cast);
        cast.Caster.Health.GrantInvulnerability(cast.Extra("Invuln", 0.45f));
        cast.Caster.Teleport(spot);
        Cue.Fx("fx.smoke", cast.Center, scale: 0.8f, tint: Palette.Shadow.WithAlpha(0.8f));
        Strike(cast, target);
        return true;
    }

    /// <summary>Behind the target, or where there is room beside it. False when a wall or a shut door lies in between.</summary>
    private static bool FindSpot(SkillContext cast, Health target, out Vector2 spot)
    {
        var feet = target.Transform.Position;
        var way = WayTo(target, cast);
        // The hero stands farther off from a boss: by default 0.9 becomes 1.8.
        float distance = cast.Extra("BehindDistance", 0.9f) + (target.IsBoss ? BossGirth : 0f);
        bool hasRoom = PlayerMotion.FindSpotAround(feet, way, distance, out spot);

        // The target hovers over a pit, say: the nearest footing on the hero's own side will do.
        for (float gap = distance; !hasRoom && gap < Vector2.Distance(cast.Position, feet); gap += FootingStep)
        {
            // The way points from hero to target, so subtracting it steps back towards the hero.
            // With the target 3 units off and a distance of 0.9, the gaps tried are 0.9, 1.4, 1.9,
            // 2.4 and 2.9.
            spot = feet - gap * way;
            hasRoom = PlayerMotion.IsFreeSpot(spot, BodyRadius);
        }
        // Even a free spot is refused without a way to it from where the hero stands now.
        return hasRoom && PlayerMotion.HasWay(cast.Position, spot);
    }

    private static Vector2 WayTo(Health target, SkillContext cast)
    {
        // Hero and target on the same point give no direction, and then the aim is used.
        var way = (target.Transform.Position - cast.Position).Normalized;
        return way == Vector2.Zero ? cast.Aim : way;
    }

    private static void Vanish(SkillContext cast)
    {
        AfterimagePool.Spawn(cast.Caster.BodyRenderer, Palette.Shadow.WithAlpha(0.7f), life: 0.35f);
        Cue.Fx("fx.smoke", cast.Center, tint: Palette.Shadow.WithAlpha(0.85f));
        Cue.Fx("fx.shadow", cast.Center, tint: Palette.Shadow);
    }

    private static void Strike(SkillContext cast, Health target)
    {
        var at = Targets.Point(target);
        var way = at - cast.Center;
        var result = Hit.Single(
            cast.Caster, target, cast.Damage(20f), cast.Def.Element, DamageFlags.Melee | DamageFlags.Skill, way,
            cast.Extra("Knockback", 3f), cast.Status(default), SureCrit);

        Cue.Fx("fx.slash_big", at, way.Angle, scale: 1.2f, tint: Palette.Shadow);
        Cue.Fx("fx.hit_crit", at, scale: 1.3f);
        Cue.LightFlash(at, Palette.Shadow, intensity: 2f, radius: 3f, seconds: 0.18f);
        Cue.Sfx(cast.Sfx("sfx.shadow"), at, volume: 0.9f);
        Cue.Sfx("sfx.hit_crit", at, volume: 0.9f);
        Cue.HitStop(result.Killed ? 0.1f : 0.07f);
        Cue.Shake(0.3f);
        Cue.Vibrate(0.5f, seconds: 0.05f);
    }
}
