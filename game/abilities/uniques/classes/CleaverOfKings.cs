/*
 * Raises damage against elites and bosses, and lets a direct melee hit on one cleave for triple
 * damage. The outgoing hook decides, m_Gate spaces the cleaves, and Cleave shows the blow and
 * returns the stronger hit.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>The berserker's blade is made for elites and bosses, and now and then cleaves one.</summary>
[Effect("unique.cleaver_of_kings")]
internal sealed class CleaverOfKings : EffectBase
{
    private const float Bonus = 0.4f;
    private const float Chance = 0.1f;
    private const float SecondsBetweenCleaves = 1f;
    private const float CleaveFactor = 3f;
    private const float LeastKnockback = 4f;

    private static readonly Vector2 s_OverTarget = new(0f, 0.9f);

    private Gate m_Gate;

    protected override void OnActivate()
    {
        // Stacks raise these stats but not the chance of a cleave.
        AddStats(StatBonus.Of(StatType.EliteDamage, Bonus * StackScale), StatBonus.Of(StatType.BossDamage, Bonus * StackScale));
        Outgoing((hit, target) =>
        {
            bool isKing = CombatUtil.HealthOf(target).OrNone() is { IsBoss: true } or { IsElite: true };
            bool isBlow = hit.Has(DamageFlags.Melee) && hit.IsDirect();
            // The gate is asked last, so that only a hit that has passed the other tests uses it
            // up.
            return isKing && isBlow && SharedRandom.Value < Chance && m_Gate.TryUse(SecondsBetweenCleaves)
                ? Cleave(hit, CombatUtil.CenterOf(target))
                : hit;
        });
    }

    private static DamageInfo Cleave(DamageInfo hit, Vector2 at)
    {
        Cue.Fx("fx.slash_big", at, SharedRandom.Range(-30f, 30f), scale: 1.5f, tint: Palette.Blood);
        Cue.HitStop(0.09f);
        Cue.Shake(0.35f);
        Cue.Popup(at + s_OverTarget, "msg.abilities.cleave", Palette.Blood, scale: 1.1f);
        // Knockback is raised to 4 if it is less, not tripled: 2 becomes 4, and 6 stays 6.
        return hit with { Amount = CleaveFactor * hit.Amount, Knockback = MathF.Max(LeastKnockback, hit.Knockback) };
    }
}
