/*
 * Releases a ring of rats around the hero, one at once and the others in quick succession. Cast
 * settles the shared RatSpec and the number of rats, then gives each its own place and speed and
 * leaves the rest to RatMinion.Spawn. Spec is where the hero's modifiers for rat lifetime and
 * bursting come in.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>A ring of plague rats breaks out around the hero.</summary>
[Skill("plague.rat_swarm")]
internal sealed class RatSwarmSkill : ISkillBehaviour
{
    private const int MostRats = 16;
    private const float SecondsBetweenRats = 0.035f;
    private const float Distance = 0.9f;
    private const float BodyRadius = 0.15f;

    /// <summary>A rat with all that the hero's effects add to rats.</summary>
    public static RatSpec Spec(
        float life, float biteDamage, float biteInterval, float speed, StatusSpec status, DamageFlags flags = DamageFlags.None) =>
        new(life * (1f + AbilityMods.Get("rats.lifetime")), biteDamage, biteInterval, speed)
        {
            Status = status,
            ExplodeOnExpire = AbilityMods.Get("rats.explode") > 0f,
            Flags = flags,
        };

    public bool Cast(SkillContext cast)
    {
        var rat = Spec(
            cast.Duration(8f), cast.Damage(4f), cast.Extra("BiteInterval", 0.6f), cast.Extra("Speed", 5.5f),
            cast.Status(new(StatusType.Poison, 0.35f, 2f, 4f)), DamageFlags.Skill);
        // Six rats and a "rats.extra" of 3 make 9. The lower limit of 1 also keeps the division in
        // the loop from meeting zero.
        int count = Maths.Clamp(cast.Count(6) + AbilityMods.GetInt("rats.extra"), 1, MostRats);
        for (int number = 0; number < count; number++)
        {
            // Six rats stand 60 degrees apart, each up to 15 off, so neighbours keep at least 30
            // degrees between them.
            var way = Vector2.FromAngle(360f * number / count + SharedRandom.Range(-15f, 15f));
            var at = PlayerMotion.ClampToFloor(cast.Position, cast.Position + Distance * way, BodyRadius);
            var one = rat with { Speed = rat.Speed * SharedRandom.Range(0.9f, 1.1f) };
            // The places are fixed now, so late rats appear where the hero cast, not where he has
            // gone since. The sixth comes after 0.175 seconds.
            if (number == 0)
                RatMinion.Spawn(cast.Caster, at, one);
            else
                Delay.Run(number * SecondsBetweenRats, () => RatMinion.Spawn(cast.Caster, at, one), cast.Caster);
        }

        Cue.Fx("fx.smoke", cast.Center, scale: 1.3f, tint: Palette.Poison.WithAlpha(0.7f));
        Cue.Sfx(cast.Sfx("sfx.poison"), cast.Position, volume: 0.9f);
        Cue.Sfx("sfx.enemy_spawn", cast.Position, volume: 0.4f);
        Cue.Shake(0.1f);
        SkillFx.CastFlash(cast.Caster, Palette.Poison, intensity: 1.2f, radius: 2.5f);
        return true;
    }
}
