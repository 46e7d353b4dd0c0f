/*
 * Puts the hero into a timed stance that weakens incoming hits, turns enemy shots back and ends in
 * a burst. OnStart registers Block in the hero's damage filter chain and slows the hero, OnTick
 * deflects shots, and OnEnd undoes both before it bursts. Block and OnTick share the bubble's
 * alpha: a hit brightens it and the ticks calm it again.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>A slow stance in a bubble of embers: it takes most of every hit, sends shots back, and ends in a burst.</summary>
[Skill("knight.bulwark")]
internal sealed class BulwarkSkill : ISkillBehaviour
{
    public bool Cast(SkillContext cast)
    {
        new Stance(cast).Start();
        return true;
    }

    private sealed class Stance(SkillContext cast) : TimedAction(cast.Caster, cast.Duration(3f))
    {
        private const int FilterPriority = 20;
        private const float CalmAlpha = 0.4f;
        private const float StruckAlpha = 0.9f;
        private const float CalmingPerSecond = 1.5f;
        private const float ReturnRange = 12f;

        private static readonly Vector2 s_OverHead = new(0f, 1f);

        private readonly float m_Radius = cast.Radius(1.7f);
        /// <summary>
        /// Both shares are held within 0 and 1, so that Block can at most cancel a hit and never
        /// turns its amount negative or raises it.
        /// </summary>
        private readonly float m_ShotsBlocked = Maths.Clamp01(cast.Extra("Block", 1f));
        private readonly float m_BlowsBlocked = Maths.Clamp01(cast.Extra("MeleeBlock", 0.7f));
        private PooledVisual m_Bubble = null!;
        private PooledVisual m_Rim = null!;
        private SceneObject? m_Light;

        protected override void OnStart()
        {
            m_Bubble = PooledVisual
                .Spawn(RoundShapes.Ring(m_Radius), cast.Center, Palette.Ember.WithAlpha(CalmAlpha), DrawLayers.FX, order: 2)
                .SetWorldSize(2f * m_Radius)
                .Follow(Player.Transform, HeroBody.Chest)
                .Pulse(0.05f, 7f);
            m_Rim = PooledVisual
                .Spawn("ui.circle", cast.Position, Palette.Holy.WithAlpha(0.18f), 2.15f * m_Radius, DrawLayers.FloorDecal, order: 3)
                .Follow(Player.Transform)
                .Pulse(0.08f, 4f);
            m_Light = Cue.AttachLight(Player.SceneObject, Palette.Ember, intensity: 1.3f, 2.2f * m_Radius, flicker: true);

            // The stance is the key of the filter and of the stat mod below; OnEnd removes both by
            // it.
            DamageFilterChain.Add(Player.Health, this, Block, FilterPriority);
            // The row gives the slowing as a positive number. The default 0.25 becomes a
            // multiplier mod of -0.25, and the clamp stops it at -1.
            Player.Stats.SetMods(this, StatMod.Mult(StatType.MoveSpeed, -Maths.Clamp01(cast.Extra("SlowWhileBracing", 0.25f))));
            Cue.Fx("fx.holy", cast.Center, scale: 1.3f, tint: Palette.Ember);
            Cue.Sfx(cast.Sfx("sfx.holy"), cast.Center, volume: 0.9f);
            Cue.Shake(0.15f);
            SkillFx.CastFlash(Player, Palette.Ember, intensity: 2f, 2.5f * m_Radius);
        }

        protected override void OnTick(float deltaTime)
        {
            // After a hit the bubble goes from 0.9 back to 0.4 at 1.5 a second, which takes a
            // third of a second.
            float alpha = m_Bubble.Renderer.Color.A;
            m_Bubble.SetAlpha(Maths.MoveTowards(alpha, CalmAlpha, CalmingPerSecond * deltaTime));

            bool hasTurned = false;
            using var shots = Shots.EnemyProjectilesIn(cast.Center, m_Radius);
            // The compound assignment does not short-circuit, so every shot is turned even after
            // the first success.
            foreach (var shot in shots.Items)
                hasTurned |= Shots.Turn(shot, Player, WayBack(shot.Transform.Position), Palette.Holy);
            if (hasTurned)
                Cue.LightFlash(cast.Center, Palette.Holy, intensity: 0.9f, 2f * m_Radius, seconds: 0.08f);
        }

        protected override void OnEnd()
        {
            // The filter belongs to the hero's health, not to this action, and would go on
            // blocking if it were left there.
            DamageFilterChain.Remove(Player.Health, this);
            Player.Stats.RemoveSource(this);
            Pool.Despawn(m_Light);
            m_Bubble.Timed(0.25f, scaleAtEnd: 1.5f);
            m_Rim.Timed(0.25f, scaleAtEnd: 1.6f);
            // The stance can also end with the hero dead; the cleanup above still runs then, but
            // there is no burst.
            if (PlayerUtil.Alive(Player))
                Burst(1.25f * m_Radius);
        }

        private DamageInfo Block(DamageInfo hit)
        {
            // True damage passes whole, without the popup, sound or flash of a block.
            if (hit.Has(DamageFlags.TrueDamage))
                return hit;

            // With the defaults a shot or explosion is blocked entirely, while another blow of 100
            // leaves 30.
            float blocked = hit.Has(DamageFlags.Projectile | DamageFlags.Explosion) ? m_ShotsBlocked : m_BlowsBlocked;
            // Hazards and damage over time halve whichever share was chosen: 0.7 becomes 0.35, so
            // 100 leaves 65.
            if (hit.Has(DamageFlags.Hazard | DamageFlags.DamageOverTime))
                blocked /= 2f;

            Cue.Popup(cast.Center + s_OverHead, "msg.abilities.blocked", Palette.Holy, scale: 0.8f, minInterval: 0.35f);
            CombatAudio.Play("sfx.hit_armor", cast.Center, volume: 0.7f, minInterval: 0.1f);
            Cue.Flash(Player.BodyRenderer, Palette.Holy, seconds: 0.06f);
            // OnTick fades this back to the calm value.
            m_Bubble.SetAlpha(StruckAlpha);
            return hit with { Amount = hit.Amount * (1f - blocked) };
        }

        /// <summary>A shot flies to the nearest enemy, or without one straight away from the hero.</summary>
        private Vector2 WayBack(Vector2 from)
        {
            // The search starts at the shot and not at the hero, so shots caught on different
            // sides may fly to different enemies.
            var goal = Targets.Nearest(from, ReturnRange);
            return CombatUtil.SafeDir(goal.Exists() ? Targets.Point(goal) - from : from - cast.Center, Vector2.Up);
        }

        private void Burst(float radius)
        {
            Shockwave.Ring(cast.Position, radius, Palette.Ember, alpha: 0.35f);
            Cue.Fx("fx.explosion_small", cast.Center, scale: 1.2f, tint: Palette.Ember);
            Cue.LightFlash(cast.Center, Palette.Ember, intensity: 2f, 2.4f * radius, seconds: 0.25f);
            Cue.Sfx("sfx.explosion_small", cast.Center, volume: 0.8f);
            Cue.Shake(0.25f);
            // The radius passed in is a quarter wider than the bubble: 1.7 gives 2.125, so enemies
            // just outside it are struck too.
            Hit.Area(
                Player, cast.Center, radius, cast.Damage(10f), cast.Element(Element.Holy), DamageFlags.Skill | DamageFlags.Explosion,
                knockback: 6f);
        }
    }
}
