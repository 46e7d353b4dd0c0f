/*
 * Strikes an aimed point with holy light and rings it with weaker, delayed copies of that strike.
 * Cast builds one strike spec from the cast's values, fires it at once and hands it to Echo. Echo
 * derives its own spec from that one, so a change to the main strike's element, status or
 * knockback carries over to the copies.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>A pillar of holy light where the hero points. Items add weaker ones around it.</summary>
[Skill("knight.judgement")]
internal sealed class JudgementSkill : ISkillBehaviour
{
    private const float AheadShare = 0.6f;
    private const float FirstEchoDelay = 0.12f;
    private const float SecondsBetweenEchoes = 0.1f;
    private const float EchoDistance = 0.9f;

    public bool Cast(SkillContext cast)
    {
        float reach = cast.Range(7f);
        float damage = cast.Damage(30f);
        var at = SkillFx.AimPoint(cast.Caster, cast.Aim, reach, AheadShare * reach);
        SkillFx.CastFlash(cast.Caster, Palette.Holy, intensity: 2f, radius: 3.5f);
        Cue.Sfx(cast.Sfx("sfx.holy"), at);

        var strike = new HolyStrike.Spec(cast.Radius(2.4f), damage)
        {
            Element = cast.Element(Element.Holy),
            Status = cast.Status(new(StatusType.Stun, 1f, Duration: 0.8f)),
            Knockback = cast.Extra("Knockback", 5f),
            ZoneDuration = cast.Extra("ZoneSeconds", 3f),
            ZoneTickDamage = damage * cast.Extra("ZoneTickFraction", 0.12f),
            FxKey = cast.Fx("fx.holy"),
            Flags = DamageFlags.Skill,
        };
        HolyStrike.Strike(cast.Caster, at, strike);
        Echo(cast, at, strike, AbilityMods.GetInt("judgement.extra"));
        return true;
    }

    private static void Echo(SkillContext cast, Vector2 center, HolyStrike.Spec strike, int count)
    {
        // From a strike of radius 2.4 and damage 30, an echo gets 1.68 and 15. What isn't listed
        // here, such as Status and Knockback, is taken over unchanged.
        var echo = strike with { Radius = 0.7f * strike.Radius, Damage = 0.5f * strike.Damage, ZoneDuration = 0f, Intensity = 0.55f };
        float start = SharedRandom.Range(0f, 360f);
        for (int number = 0; number < count; number++)
        {
            // One random start angle turns the whole ring, and the echoes share the circle evenly:
            // three stand 120 degrees apart. A count of zero skips the loop, so the division never
            // meets it.
            var at = center + Vector2.FromAngle(start + 360f * number / count) * (EchoDistance * strike.Radius);
            Delay.Run(
                FirstEchoDelay + SecondsBetweenEchoes * number, () => HolyStrike.Strike(cast.Caster, at, echo), cast.Caster);
        }
    }
}
