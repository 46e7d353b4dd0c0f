/*
 * Strikes the ground before the hero with one stunning shockwave. Cast works out the centre, holds
 * the controls briefly and hands the row's numbers, or its own defaults, to Shockwave.Slam.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>A blow on the ground just ahead that stuns everyone around it.</summary>
[Skill("berserker.ground_slam")]
internal sealed class GroundSlamSkill : ISkillBehaviour
{
    private const float SecondsToRise = 0.12f;

    private static readonly Vector2 s_BeforeFeet = new(0f, 0.25f);

    public bool Cast(SkillContext cast)
    {
        // The centre lies only slightly towards the aim, so the wave still reaches around the
        // hero.
        var center = cast.Position + s_BeforeFeet + 0.3f * cast.Aim;
        // The lock does not delay the blow, which is released in this same call.
        PlayerMotion.LockControls(cast.Caster, SecondsToRise);
        Cue.Sfx(cast.Sfx("sfx.swing_heavy"), center, volume: 0.8f);
        Cue.Flash(cast.Caster.BodyRenderer, Palette.Earth, seconds: 0.08f);
        Shockwave.Slam(cast.Caster, center, new(cast.Radius(3f), cast.Damage(26f))
        {
            Element = cast.Element(Element.Physical),
            Status = cast.Status(new(StatusType.Stun, 1f, Duration: 1.2f)),
            Knockback = cast.Extra("Knockback", 7f),
            Flags = DamageFlags.Skill,
            Aftershock = cast.Extra("Aftershock", 0f) > 0f,
            FxKey = cast.Fx("fx.explosion_small"),
        });
        // The cast counts even when the wave meets nobody.
        return true;
    }
}
