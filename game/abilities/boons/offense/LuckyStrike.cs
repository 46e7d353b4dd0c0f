/*
 * Filters the hero's outgoing hits and rolls once for each direct one; a win triples the amount
 * and shows it over the target.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>A direct hit may do three times its damage.</summary>
[Effect("boon.lucky_strike")]
internal sealed class LuckyStrike : EffectBase
{
    private const float ChancePerStack = 0.08f;
    private const float HighestChance = 0.4f;
    private const float DamageFactor = 3f;

    private static readonly Vector2 s_OverTarget = new(0f, 0.8f);

    protected override void OnActivate() => Outgoing(TryLuck);

    private DamageInfo TryLuck(DamageInfo hit, IDamageable? target)
    {
        // Five stacks reach the cap, 5 * 0.08 = 0.4; more add nothing.
        float chance = MathF.Min(HighestChance, ChancePerStack * Stacks);
        // Side hits of effects and damage over time leave before the roll.
        if (!hit.IsDirect() || SharedRandom.Value >= chance)
            return hit;

        var at = CombatUtil.CenterOf(target);
        Cue.Fx("fx.sparkle", at, tint: Palette.Gold);
        Cue.Popup(at + s_OverTarget, "msg.abilities.lucky", Palette.Gold, scale: 0.85f, minInterval: 0.35f);
        return hit with { Amount = DamageFactor * hit.Amount };
    }
}
