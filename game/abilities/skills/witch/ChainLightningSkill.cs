/*
 * Strikes the aimed foe with lightning and hands the leaps over to ChainLightning.Cast. A cast
 * without a target returns false before any of the lightning's own effects; otherwise the effects
 * come first and the chain last.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>A bolt from the hero's hand that leaps from foe to foe.</summary>
[Skill("witch.chain_lightning")]
internal sealed class ChainLightningSkill : ISkillBehaviour
{
    private const int MostTargets = 20;

    public bool Cast(SkillContext cast)
    {
        var hero = cast.Caster;
        if (Targets.PickAimed(hero, cast.Aim, cast.Range(8f)).OrNone() is not { } target)
        {
            SkillFx.NoTarget(hero);
            return false;
        }

        var element = cast.Element(Element.Lightning);
        var color = Palette.Of(element);
        var hand = cast.Center + 0.45f * cast.Aim;
        Cue.Sfx(cast.Sfx("sfx.lightning"), hand);
        Cue.ScreenFlash(color.WithAlpha(0.12f), seconds: 0.06f);
        SkillFx.CastFlash(hero, color, intensity: 2f, radius: 3f);
        EventBus.Publish(new SpellImpactEvent(hero, Targets.Point(target), element, Radius: 1f));

        // Count and modifier are added before the clamp: 6 and a modifier of 3 give 9, while 6 and
        // 18 stop at 20.
        int most = Maths.Clamp(cast.Count(6) + AbilityMods.GetInt("chain.targets"), 1, MostTargets);
        // The falloff is held between 0.3 and 1, so a setting of 1.2 counts as 1.
        ChainLightning.Cast(hero, hand, target, new(cast.Damage(16f), most)
        {
            BounceRange = cast.Extra("Bounce", 4.5f) * cast.AreaMult,
            Falloff = Maths.Clamp(cast.Extra("Falloff", 0.88f), 0.3f, 1f),
            Element = element,
            Status = cast.Status(new(StatusType.Shock, 0.5f, 3f, 3f)),
            Flags = DamageFlags.Skill,
            FxKey = cast.Fx("fx.lightning"),
        });
        return true;
    }
}
