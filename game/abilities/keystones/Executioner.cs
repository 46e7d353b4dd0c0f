/*
 * Makes direct melee hits on targets below 30 % health critical and stronger, through a filter on
 * outgoing damage, and restores some shield for melee kills.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>The knight's blade finds every opening in the badly hurt, and each kill with it mends the shield.</summary>
[Effect("keystone.knight.valor")]
internal sealed class Executioner : EffectBase
{
    private const float HurtBelow = 0.3f;
    private const float DamageFactor = 1.15f;
    private const float ShieldPerKill = 3f;

    private static readonly Vector2 s_OverTarget = new(0f, 0.7f);

    protected override void OnActivate()
    {
        Outgoing(Execute);
        OnKill(kill =>
        {
            // Only the melee flag is asked for, so a kill by a melee proc mends the shield too,
            // although Execute leaves such hits alone.
            if (Alive && kill.Info.Has(DamageFlags.Melee))
                PlayerHealth.RestoreShield(ShieldPerKill * StackScale);
        });
    }

    private DamageInfo Execute(DamageInfo hit, IDamageable? target)
    {
        // A target without health fails the pattern and the hit passes unchanged, as it does at
        // exactly 30 %.
        if (!hit.Has(DamageFlags.Melee) || hit.IsProc() || CombatUtil.HealthOf(target).OrNone() is not { Normalized: < HurtBelow })
            return hit;

        Cue.Popup(CombatUtil.CenterOf(target) + s_OverTarget, "msg.abilities.execute", Palette.Blood, scale: 0.8f, minInterval: 0.4f);
        // The factor is applied to what ForceCrit returns: a hit that comes back as 200 leaves as
        // 230 at a StackScale of 1.
        hit = Hit.ForceCrit(Player, hit);
        return hit with { Amount = hit.Amount * DamageFactor * StackScale };
    }
}
