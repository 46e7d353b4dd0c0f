/*
 * Registers one filter on the hero's outgoing hits, and that filter alone decides how each hit
 * changes. Elites and bosses leave it early with at most a stronger hit, so only other targets
 * reach the execution.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Whoever is nearly dead dies of the next hit. Elites and bosses are only hit harder then.</summary>
[Effect("boon.executioner")]
internal sealed class ExecutionerBoon : EffectBase
{
    private const float DeadlyBelow = 0.1f;
    private const float DeadlyBelowPerStack = 0.03f;
    private const float StrongBelow = 0.25f;
    private const float StrongFactor = 1.25f;

    private static readonly Vector2 s_OverTarget = new(0f, 0.8f);

    protected override void OnActivate() => Outgoing(Judge);

    private DamageInfo Judge(DamageInfo hit, IDamageable? target)
    {
        if (CombatUtil.HealthOf(target).OrNone() is not { IsAlive: true } health || hit.Amount <= 0f)
            return hit;

        if (health.IsBoss || health.IsElite)
            return health.Normalized < StrongBelow ? hit with { Amount = StrongFactor * hit.Amount } : hit;

        // The limit grows with the stacks: three give 0.1 + 0.03 * 2 = 0.16, so a target at
        // exactly 16 % is still spared.
        if (health.Normalized >= DeadlyBelow + DeadlyBelowPerStack * (Stacks - 1))
            return hit;

        var at = Targets.Point(health);
        Cue.Fx("fx.slash_big", at, SharedRandom.Range(-40f, 40f), tint: Palette.Blood);
        Cue.Popup(at + s_OverTarget, "msg.abilities.executed", Palette.Blood, scale: 0.85f, minInterval: 0.3f);
        // One point more than health and shield together; a hit that is already stronger keeps its
        // amount.
        return hit with { Amount = MathF.Max(hit.Amount, health.Current + health.Shield + 1f) };
    }
}
