/*
 * Gives the hero flat thorns and lets direct projectile hits sometimes stun and poison their
 * target. The hit callback filters, rolls the chance and passes the gate; Entangle then applies
 * both statuses and shows them.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Gfx;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>Thorns guard the ranger, and grow out of the ground where a shot strikes.</summary>
[Effect("set.thornweave.4")]
internal sealed class Thornweave : EffectBase
{
    private const float Thorns = 6f;
    private const float Chance = 0.2f;
    private const float SecondsBetween = 0.3f;
    private const float StunSeconds = 1f;
    private const float BossStunSeconds = 0.4f;
    private const float PoisonFactor = 0.3f;

    /// <summary>
    /// One gate serves all targets, so entangling one enemy also holds back the next on any other
    /// for 0.3 seconds.
    /// </summary>
    private Gate m_Gate;

    protected override void OnActivate()
    {
        AddStats(StatMod.Flat(StatType.Thorns, Thorns * StackScale));
        TrackStatuses();
        OnHitLanded((hit, result, target) =>
        {
            bool isShot = hit.Has(DamageFlags.Projectile) && hit.IsDirect();
            // The order matters: the gate comes last, so that only a hit that has already won the
            // 20% roll uses it up. A killed target is left out, as there is nobody to hold.
            if (isShot && !result.Killed && SharedRandom.Value < Chance && m_Gate.TryUse(SecondsBetween))
                Entangle(CombatUtil.HealthOf(target));
        });
    }

    private void Entangle(Health? target)
    {
        // HealthOf may yield nothing for what was struck; this also rules out the dead.
        if (!CombatUtil.IsAlive(target))
            return;

        // Bosses are held for 0.4 seconds instead of 1.
        Hit.ApplyStatus(Player, target, StatusType.Stun, duration: target.IsBoss ? BossStunSeconds : StunSeconds);
        float power = Hit.ProcPower(Player, WeaponDamage * PoisonFactor * StackScale, Element.Poison);
        Hit.ApplyStatus(Player, target, StatusType.Poison, power, duration: 4f);

        Cue.Fx("fx.poison", Targets.Point(target), scale: 0.9f, tint: Palette.Poison);
        PooledVisual
            .Spawn("ui.circle", target.Transform.Position, Palette.Poison.WithAlpha(0.35f), worldSize: 1.2f, DrawLayers.FloorDecal, order: 4)
            .GrowFrom(0.3f)
            .Timed(0.5f);
        CombatAudio.Play("sfx.poison", Targets.Point(target), volume: 0.5f, minInterval: 0.1f);
    }
}
