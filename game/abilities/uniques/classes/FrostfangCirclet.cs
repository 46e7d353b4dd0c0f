/*
 * Widens the frost nova through the modifier that FrostNovaSkill reads, and lets a direct hit
 * freeze a chilled foe. The handler runs once a hit has landed, and Freeze applies the status.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>The witch's frost nova reaches farther, and a hit may freeze who is chilled.</summary>
[Effect("unique.frostfang_circlet")]
internal sealed class FrostfangCirclet : EffectBase
{
    private const float Chance = 0.15f;
    private const float FrozenSeconds = 1.2f;

    protected override void OnActivate()
    {
        SkillMod("frostnova.radius", 0.4f);
        TrackStatuses();
        OnHitLanded((hit, result, target) =>
        {
            var health = CombatUtil.HealthOf(target);
            // A frozen foe doesn't count as chilled here, so a freeze isn't renewed while it
            // lasts.
            bool isChilled = StatusTracker.Has(health, StatusType.Chill) && !StatusTracker.Has(health, StatusType.Freeze);
            // At a StackScale of 2 the chance is 30 percent.
            if (!result.Killed && hit.IsDirect() && isChilled && SharedRandom.Value < Chance * StackScale)
                Freeze(health!);
        });
    }

    private void Freeze(Health target)
    {
        Hit.ApplyStatus(Player, target, StatusType.Freeze, duration: FrozenSeconds);
        Cue.Fx("fx.ice", Targets.Point(target), tint: Palette.Ice);
        CombatAudio.Play("sfx.ice", Targets.Point(target), volume: 0.6f, minInterval: 0.1f);
    }
}
