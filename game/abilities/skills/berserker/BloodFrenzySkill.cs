/*
 * Starts a timed rage that raises attack speed, lifesteal and movement speed. Each cast makes its
 * own Frenzy, since the skill object is shared. OnStart adds the stats, light and aura, OnTick
 * sheds blood at intervals, and OnEnd takes back what OnStart added.
 */
using Veyldrift.Gfx;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>A rage in which the hero strikes and runs faster, and lives on the blood it spills.</summary>
[Skill("berserker.blood_frenzy")]
internal sealed class BloodFrenzySkill : ISkillBehaviour
{
    public bool Cast(SkillContext cast)
    {
        new Frenzy(cast).Start();
        return true;
    }

    /// <summary>
    /// Lasts 6 seconds unless the row gives a duration; the row's DurationPerRank adds to that for
    /// each rank above the first.
    /// </summary>
    private sealed class Frenzy(SkillContext cast) : TimedAction(cast.Caster, cast.Duration(6f))
    {
        private const float HastePerRank = 0.1f;
        private const float SecondsBetweenDrips = 0.45f;

        private static readonly Vector2 s_OverHead = new(0f, 1f);

        private Interval m_Drip = new(SecondsBetweenDrips);
        /// <summary>
        /// Filled in OnStart, so OnEnd relies on that having run.
        /// </summary>
        private PooledVisual m_Aura = null!;
        private SceneObject? m_Light;

        protected override void OnStart()
        {
            // The action itself is the source of these mods, and OnEnd removes them by the same
            // object. Only attack speed grows with rank: at rank 3 the default 0.5 becomes 0.5 *
            // (1 + 0.1 * 2) = 0.6.
            Player.Stats.SetMods(
                this,
                StatBonus.Of(StatType.AttackSpeed, cast.Extra("AttackSpeed", 0.5f) * (1f + HastePerRank * cast.RankAbove1)),
                StatMod.Flat(StatType.Lifesteal, cast.Extra("Lifesteal", 0.12f)),
                StatBonus.Of(StatType.MoveSpeed, cast.Extra("MoveSpeed", 0.15f)));
            m_Light = Cue.AttachLight(Player.SceneObject, Palette.Blood, intensity: 1.3f, radius: 3f, flicker: true);
            m_Aura = PooledVisual
                .Spawn("ui.circle", cast.Position, Palette.Blood.WithAlpha(0.22f), worldSize: 1.8f, DrawLayers.FloorDecal, order: 3)
                .Follow(Player.Transform)
                .Pulse(0.12f, 9f);

            Cue.Fx("fx.blood", cast.Center, scale: 1.4f, tint: Palette.Blood);
            Cue.Sfx(cast.Sfx("sfx.hit"), cast.Center, pitchVariance: 0.02f);
            Cue.Sfx("sfx.boss_roar", cast.Center, volume: 0.35f);
            Cue.ScreenFlash(Palette.Blood.WithAlpha(0.16f), seconds: 0.12f);
            Cue.ChromaticPulse(0.4f, seconds: 0.2f);
            Cue.Shake(0.3f);
            Cue.Flash(Player.BodyRenderer, Palette.Blood, seconds: 0.15f);
            Cue.Popup(cast.Center + s_OverHead, "msg.abilities.frenzy", Palette.Blood, scale: 1.1f);
        }

        protected override void OnTick(float deltaTime)
        {
            if (!m_Drip.Tick(deltaTime))
                return;

            // The cast's Center is worked out from the caster at each call, so the drips follow
            // the moving hero.
            Cue.Fx("fx.blood", cast.Center + 0.4f * SharedRandom.InsideUnitDisc, scale: 0.6f, tint: Palette.Blood);
            Cue.Flash(Player.BodyRenderer, Palette.Blood.WithAlpha(0.6f), seconds: 0.05f);
        }

        protected override void OnEnd()
        {
            // Without this the bonuses would outlast the rage.
            Player.Stats.RemoveSource(this);
            Pool.Despawn(m_Light);
            // The aura is not despawned at once but given 0.3 seconds to swell and go.
            m_Aura.Timed(0.3f, scaleAtEnd: 1.4f);
        }
    }
}
