/*
 * Looses a volley of arrows in a fan centred on the aim. Cast settles the arrow count first, since
 * the width of the fan depends on it, then fires the arrows one by one with a little scatter.
 * Sounds and flashes follow once for the whole volley, and the cast always returns true.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>A fan of arrows that go through the first foe.</summary>
[Skill("ranger.volley")]
internal sealed class VolleySkill : ISkillBehaviour
{
    private const int UsualArrows = 9;
    private const int MostArrows = 32;
    private const float DegreesPerFurtherArrow = 2f;
    private const float WidestFan = 160f;
    private const float Scatter = 1.5f;

    private static readonly Color s_Feathers = new(1f, 0.95f, 0.85f);

    public bool Cast(SkillContext cast)
    {
        var hero = cast.Caster;
        int wanted = cast.Count(UsualArrows) + SkillFx.ExtraProjectiles(hero) + AbilityMods.GetInt("volley.arrows");
        // At least one arrow flies, even if the modifiers add up to less.
        int count = Maths.Clamp(wanted, 1, MostArrows);
        // Each arrow above or below the usual 9 widens or narrows the fan by 2 degrees: with a
        // spread of 70, 12 arrows cover 76 degrees and 5 cover 62.
        float fan = Maths.Clamp(cast.Extra("Spread", 70f) + DegreesPerFurtherArrow * (count - UsualArrows), 0f, WidestFan);
        float speed = cast.Extra("Speed", 17f) * SkillFx.ProjectileSpeed(hero);
        int pierce = Maths.RoundToInt(cast.Extra("Pierce", 1f)) + SkillFx.ExtraPierce(hero);
        var color = cast.Def.Element == Element.Physical ? s_Feathers : Palette.Of(cast.Def.Element);
        var bow = cast.Muzzle(0.45f * cast.Aim);

        for (int arrow = 0; arrow < count; arrow++)
        {
            float aside = CombatUtil.FanAngle(arrow, count, fan) + SharedRandom.Range(-Scatter, Scatter);
            Shots.Fire(SkillFx.Shot(
                hero, bow, cast.Aim.Rotated(aside), cast.Damage(7f), cast.Def.Element, speed * SharedRandom.Range(0.94f, 1.06f),
                cast.Range(9f), "proj.arrow", color, cast.Status(default)) with
            {
                Radius = 0.14f,
                Pierce = pierce,
                EmitLight = arrow == count / 2,
            });
        }

        Cue.Sfx(cast.Sfx("sfx.bow"), bow);
        Cue.Sfx("sfx.bow", bow, volume: 0.6f, pitchVariance: 0.2f);
        Cue.Fx(cast.Fx("fx.sparkle"), bow, cast.Aim.Angle, tint: color);
        Cue.Shake(0.14f);
        SkillFx.CastFlash(hero, color, intensity: 1.2f, radius: 2.5f);
        return true;
    }
}
