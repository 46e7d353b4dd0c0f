/*
 * Throws a full ring of poisoned daggers from the hero. Cast works out count, speed, pierce and
 * status once, shares them among the knives and spaces the knives evenly round the circle. It
 * needs no target and always returns true, after one set of sights and sounds for the whole ring.
 */
using Veyldrift.Combat;
using Veyldrift.Gfx;

namespace Veyldrift.Abilities;

/// <summary>Poisoned daggers fly off to all sides, the first where the hero aims.</summary>
[Skill("stalker.fan_of_knives")]
internal sealed class FanOfKnivesSkill : ISkillBehaviour
{
    private const int FewestKnives = 3;
    private const int MostKnives = 40;

    private static readonly Color s_Steel = new(0.85f, 1f, 0.8f);

    public bool Cast(SkillContext cast)
    {
        var hero = cast.Caster;
        int wanted = cast.Count(12) + SkillFx.ExtraProjectiles(hero) + AbilityMods.GetInt("knives.extra");
        // The lower bound also keeps the count, by which the circle is divided below, away from
        // zero.
        int count = Maths.Clamp(wanted, FewestKnives, MostKnives);
        float speed = cast.Extra("Speed", 14f) * SkillFx.ProjectileSpeed(hero);
        int pierce = Maths.RoundToInt(cast.Extra("Pierce", 1f)) + SkillFx.ExtraPierce(hero);
        var status = cast.Status(new(StatusType.Poison, 1f, 2f, 4f));
        for (int knife = 0; knife < count; knife++)
        {
            // Knife 0 gets no turn and flies along the aim. Twelve knives stand 30 degrees apart,
            // so knife 3 flies at 90 degrees to it.
            var way = cast.Aim.Rotated(360f * knife / count);
            Shots.Fire(SkillFx.Shot(
                hero, cast.Muzzle(0.35f * way), way, cast.Damage(8f), cast.Def.Element, speed, cast.Range(7f), "proj.dagger", s_Steel,
                status) with
            {
                Radius = 0.14f,
                Pierce = pierce,
            });
        }

        Cue.Fx(cast.Fx("fx.slash"), cast.Center, cast.Aim.Angle, scale: 1.4f, tint: Palette.Poison);
        // The same slash turned half round, so the swing shows behind the hero too.
        Cue.Fx("fx.slash", cast.Center, cast.Aim.Angle + 180f, scale: 1.4f, tint: Palette.Poison);
        PooledVisual.Spawn("ui.circle", cast.Position, Palette.Poison.WithAlpha(0.3f), worldSize: 2.4f, DrawLayers.FloorDecal, order: 4)
            .GrowFrom(0.2f)
            .Timed(0.25f, scaleAtEnd: 1.2f);
        Cue.Sfx(cast.Sfx("sfx.swing"), cast.Center);
        Cue.Sfx("sfx.poison", cast.Center, volume: 0.5f);
        Cue.Shake(0.15f);
        SkillFx.CastFlash(hero, Palette.Poison, intensity: 1.2f, radius: 2.5f);
        return true;
    }
}
