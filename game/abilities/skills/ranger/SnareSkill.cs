/*
 * Throws a trap in an arc and sets it on the floor where it comes down. BuildTrap turns the cast's
 * values and the hero's modifiers into a TrapSpec, and Cast hands that to SnareTrap.Place when the
 * projectile ends.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>Tosses a trap, which lies in wait where it lands.</summary>
[Skill("ranger.snare")]
internal sealed class SnareSkill : ISkillBehaviour
{
    private static readonly Color s_Iron = new(0.8f, 0.7f, 0.55f);

    public static TrapSpec BuildTrap(SkillContext cast)
    {
        float damage = cast.Damage(10f);
        float radius = cast.Radius(1.4f);
        // A "trap.explode" of 0.5 turns 10 damage into an explosion of 5. Without the modifier it
        // is 0, and SnareTrap then leaves the explosion out.
        return new TrapSpec(radius, damage)
        {
            Status = cast.Status(new(StatusType.Stun, 1f, Duration: 2.5f)),
            Lifetime = cast.Extra("Lifetime", 20f),
            MaxTraps = Maths.RoundToInt(cast.Extra("MaxTraps", 3f)) + AbilityMods.GetInt("trap.max"),
            ExplodeDamage = damage * AbilityMods.Get("trap.explode"),
            ExplodeRadius = 1.6f * radius,
            Flags = DamageFlags.Skill,
        };
    }

    public bool Cast(SkillContext cast)
    {
        var hero = cast.Caster;
        var trap = BuildTrap(cast);
        var goal = SkillFx.AimPoint(hero, cast.Aim, cast.Range(6f), ahead: 3.5f);
        var hand = cast.Muzzle(0.4f * cast.Aim);
        Cue.Sfx(cast.Sfx("sfx.swing"), hand, volume: 0.7f);
        SkillFx.CastFlash(hero, Palette.Gold, intensity: 1f, radius: 2f);

        // The flying trap carries a hit of zero damage, since the harm is done by the trap once it
        // lies there.
        var harmless = Hit.Make(hero, 0f, Element.Physical, DamageFlags.Projectile | DamageFlags.Skill);
        var thrown = ProjectileSpec.Default(hand, goal - hand, harmless, cast.Extra("ThrowSpeed", 12f)) with
        {
            Lob = true,
            LobTarget = goal,
            SpriteKey = "prop.bear_trap",
            Color = s_Iron,
            Spin = 720f,
            OnExpire = at => SnareTrap.Place(hero, at, trap),
        };
        // If no projectile came into being, nothing would call OnExpire, so the trap is set at the
        // goal directly.
        if (!Shots.Fire(thrown).Exists())
            SnareTrap.Place(hero, goal, trap);
        return true;
    }
}
