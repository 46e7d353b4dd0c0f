/*
 * Adds pierce and projectile speed, and raises projectile damage by the distance between player
 * and target.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>The ranger's shots go through more foes and fly faster, and hit harder the farther they fly.</summary>
[Effect("unique.windpiercer")]
internal sealed class Windpiercer : EffectBase
{
    private const float NearDistance = 3f;
    private const float BonusPerUnit = 0.05f;
    private const float HighestBonus = 0.5f;

    protected override void OnActivate()
    {
        AddStats(StatMod.Flat(StatType.Pierce, 2f), StatBonus.Of(StatType.ProjectileSpeed, 0.3f));
        Outgoing((hit, target) =>
        {
            if (!Valid || !hit.Has(DamageFlags.Projectile))
                return hit;

            // Measured from where the player is now, not along the path flown.
            float beyond = Vector2.Distance(Center, CombatUtil.CenterOf(target)) - NearDistance;
            // At 8 units, 5 count and give 25 percent; the bonus stops growing at 13 units. The
            // stack scale multiplies after the clamp, so at 2 the most is 100 percent.
            return hit with { Amount = hit.Amount * (1f + StackScale * Maths.Clamp(BonusPerUnit * beyond, 0f, HighestBonus)) };
        });
    }
}
