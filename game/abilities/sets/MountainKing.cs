/*
 * Counts direct melee hits that land while the hero lives, and answers the eighth with a stunning
 * shockwave. The hit callback keeps the count in m_Blows and chooses the spot; Slam sizes the wave
 * by weapon damage and stacks.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>Every eighth blow of the berserker shakes the ground and stuns everyone around.</summary>
[Effect("set.mountain_king.4")]
internal sealed class MountainKing : EffectBase
{
    private const int BlowsToSlam = 8;
    private const float DamageFactor = 1.5f;

    private static readonly Vector2 s_OverFloor = new(0f, 0.2f);

    private int m_Blows;

    protected override void OnActivate() => OnHitLanded((hit, _, target) =>
    {
        // The count rises last, so a hit that fails an earlier test leaves it alone. Hits 1 to 7
        // return here.
        if (!Alive || !hit.Has(DamageFlags.Melee) || !hit.IsDirect() || ++m_Blows < BlowsToSlam)
            return;

        m_Blows = 0;
        // The struck target may be gone by now, and then the wave starts at the hero.
        Slam(target.Exists() ? target.Transform.Position : Center);
    });

    private void Slam(Vector2 at)
    {
        var slam = new Shockwave.Spec(Radius: 2.2f, WeaponDamage * DamageFactor * StackScale)
        {
            Status = new StatusSpec(StatusType.Stun, 1f, Duration: 0.6f),
            Knockback = 5f,
            Flags = AbilityFlags.Proc,
            Intensity = 0.6f,
        };
        Shockwave.Slam(Player, at + s_OverFloor, slam);
    }
}
