/*
 * Rolls the hero out of the way, hides him where the roll ends and strengthens his next weapon
 * hit. Cast starts the dash with LeaveTrace for its steps and Hide for its end. Hide enters
 * stealth and starts an EmpoweredShot, which listens to the hero's outgoing damage until a weapon
 * hit uses it up or its time runs out.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Abilities;

/// <summary>A roll that ends unseen; the hero's next blow or shot out of hiding is a deadly one.</summary>
[Skill("ranger.shadow_roll")]
internal sealed class ShadowRollSkill : ISkillBehaviour
{
    private const float SafeSecondsAfterwards = 0.12f;
    private const float SecondsToShootAfterwards = 3f;

    public bool Cast(SkillContext cast)
    {
        var hero = cast.Caster;
        var way = PlayerUtil.MoveOrAim(hero, cast.Aim);
        float seconds = cast.Extra("RollTime", 0.26f);
        Cue.Fx("fx.smoke", cast.Center, tint: Palette.Shadow.WithAlpha(0.8f));
        Cue.Sfx("sfx.dash", cast.Position, volume: 0.9f);
        Cue.Sfx(cast.Sfx("sfx.shadow"), cast.Position, volume: 0.6f);
        DashMotion.Begin(
            hero, way, cast.Range(3.5f), seconds, seconds + SafeSecondsAfterwards, LeaveTrace, _ => Hide(cast), passThroughEnemies: true);
        return true;
    }

    private static void LeaveTrace(DashMotion roll, Vector2 feet)
    {
        if (roll.Steps % 2 == 0)
            AfterimagePool.Spawn(roll.Player.BodyRenderer, Palette.Shadow.WithAlpha(0.5f), life: 0.3f);
        if (roll.Steps % 4 == 0)
            Cue.Fx("fx.dust", feet, (-roll.Direction).Angle, scale: 0.7f);
    }

    private static void Hide(SkillContext cast)
    {
        // This is called at the end of the roll, and the hero may not have lived that long.
        if (!PlayerUtil.Alive(cast.Caster))
            return;

        float seconds = cast.Duration(2f);
        PlayerStealth.Enter(cast.Caster, seconds, breakOnAttack: true);
        // The bonus outlasts the stealth by 3 seconds, so the defaults give 2 seconds hidden and 5
        // for the strong hit. The factor never falls below 1, so the hit can't come out weaker.
        new EmpoweredShot(cast.Caster, seconds + SecondsToShootAfterwards, MathF.Max(1f, cast.Extra("NextShotMult", 3f))).Start();
    }

    private sealed class EmpoweredShot(IPlayer player, float duration, float factor) : TimedAction(player, duration)
    {
        private const float LeastKnockback = 5f;

        private static readonly Vector2 s_OverTarget = new(0f, 0.6f);

        private SceneObject? m_Glow;

        protected override void OnStart()
        {
            // Paired with the removal in OnEnd. Left subscribed, the handler would go on changing
            // hits after the action is over.
            Player.OutgoingDamageModifiers += Empower;
            m_Glow = Cue.AttachLight(Player.SceneObject, Palette.Shadow, intensity: 0.9f, radius: 1.8f, flicker: true);
        }

        protected override void OnEnd()
        {
            Player.OutgoingDamageModifiers -= Empower;
            Pool.Despawn(m_Glow);
        }

        private DamageInfo Empower(DamageInfo hit, IDamageable? target)
        {
            // Other damage, such as that of skills, passes unchanged and leaves the bonus waiting.
            if (!hit.IsWeaponHit())
                return hit;

            // A hit may come without a target; the effects then appear at the hero.
            var at = target.Exists() ? CombatUtil.CenterOf(target) : PlayerUtil.Center(Player);
            Cue.Fx("fx.hit_crit", at, scale: 1.6f, tint: Palette.Shadow);
            Cue.LightFlash(at, Palette.Shadow, intensity: 1.8f, radius: 2.5f, seconds: 0.15f);
            Cue.HitStop(0.07f);
            Cue.Shake(0.25f);
            Cue.Popup(at + s_OverTarget, "msg.abilities.deadeye", Palette.Shadow);
            // Ends the action with this hit, so the bonus is spent once. The hit in hand is still
            // changed below.
            Finish();

            // The critical hit is forced first, and the factor then multiplies what comes out of
            // it. A knockback of 2 is raised to 5, while one of 8 stays.
            hit = Hit.ForceCrit(Player, hit);
            return hit with { Amount = factor * hit.Amount, Knockback = MathF.Max(LeastKnockback, hit.Knockback) };
        }
    }
}
