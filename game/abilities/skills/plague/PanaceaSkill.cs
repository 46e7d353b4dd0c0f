/*
 * Heals the hero by a share of maximum health, cleanses statuses and hits the surroundings with a
 * poison burst. All of that happens at once inside Cast. Only when the "panacea.ward" modifier is
 * above zero does a Ward follow, a timed action that adds its stat modifiers in OnStart and takes
 * them back in OnEnd.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>A draught that heals and cleanses the hero and bursts outwards as poison.</summary>
[Skill("plague.panacea")]
internal sealed class PanaceaSkill : ISkillBehaviour
{
    private static readonly Vector2 s_OverHead = new(0f, 1f);

    public bool Cast(SkillContext cast)
    {
        var hero = cast.Caster;
        float radius = cast.Radius(2.5f);
        // Two ranks above the first give 0.25 + 2 * 0.03 = 0.31, so 31 percent of maximum health.
        float share = cast.Extra("HealFraction", 0.25f) + cast.Extra("HealPerRank", 0.03f) * cast.RankAbove1;
        hero.Health.Heal(share * hero.Health.Max, showNumber: true);
        // The popup appears only if the cleanse really removed something.
        if (StatusUtil.Cleanse(hero.SceneObject) > 0)
            Cue.Popup(cast.Center + s_OverHead, "msg.abilities.cleansed", Palette.Heal, scale: 0.9f);

        Shockwave.Ring(cast.Position, radius, Palette.Heal, alpha: 0.4f);
        Cue.Fx("fx.heal", cast.Center, scale: 1.4f, tint: Palette.Heal);
        // The picture grows with the hit's radius: 2.5 gives a scale of about 1.9.
        Cue.Fx("fx.poison", cast.Center, scale: radius / 1.3f, tint: Palette.Poison);
        Cue.LightFlash(cast.Center, Palette.Heal, intensity: 2.2f, 2.2f * radius, seconds: 0.35f);
        Cue.Sfx("sfx.drink", cast.Center, volume: 0.9f);
        Cue.Sfx(cast.Sfx("sfx.heal"), cast.Center);
        Cue.Flash(hero.BodyRenderer, Palette.Heal, seconds: 0.12f);
        Cue.Shake(0.12f);
        Hit.Area(
            hero, cast.Center, radius, cast.Damage(8f), cast.Element(Element.Poison), DamageFlags.Skill | DamageFlags.Explosion,
            cast.Extra("Knockback", 5f), cast.Status(new(StatusType.Poison, 1f, 2f, 4f)));

        // The modifier is itself the ward's length in seconds, so zero means no ward.
        float wardSeconds = AbilityMods.Get("panacea.ward");
        if (wardSeconds > 0f)
            new Ward(hero, wardSeconds).Start();
        return true;
    }

    /// <summary>It shields and mends the hero for a while after the draught.</summary>
    private sealed class Ward(IPlayer player, float duration) : TimedAction(player, duration)
    {
        private PooledVisual m_Bubble = null!;

        protected override void OnStart()
        {
            // The ward itself is the source of these modifiers. OnEnd must name the same object,
            // or they would stay on the hero.
            Player.Stats.SetMods(this, StatMod.Flat(StatType.DamageReduction, 0.4f), StatMod.Flat(StatType.HealthRegenPerSec, 2f));
            m_Bubble = PooledVisual
                .Spawn("ui.circle", PlayerUtil.Center(Player), Palette.Heal.WithAlpha(0.2f), worldSize: 2.2f, DrawLayers.FX, order: 2)
                .Follow(Player.Transform, HeroBody.Chest)
                .Pulse(0.05f, 5f);
        }

        protected override void OnEnd()
        {
            Player.Stats.RemoveSource(this);
            // The protection is gone by now; the bubble just swells for another quarter of a
            // second.
            m_Bubble.Timed(0.25f, scaleAtEnd: 1.4f);
        }
    }
}
