/*
 * Spends a charge on a direct melee hit to slam the ground where the target stands, with damage,
 * stun and knockback. ChargedEffect supplies the charge, so its OnActivate runs before the
 * listener is added.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>Every few seconds the berserker's next blow shakes the ground.</summary>
[Effect("unique.titans_grip")]
internal sealed class TitansGrip() : ChargedEffect(Palette.Earth, glowSize: 1.3f, secondsToFirst: 1f)
{
    private const float SecondsBetweenSlams = 6f;
    private const float DamageFactor = 2f;

    private static readonly Vector2 s_OverFloor = new(0f, 0.2f);

    protected override void OnActivate()
    {
        base.OnActivate();
        OnHitLanded((hit, _, target) =>
        {
            // The hit is judged before TrySpend, so a projectile does not use up the charge. A
            // haste scale of 1.5 makes the wait 4 seconds.
            if (hit.Has(DamageFlags.Melee) && hit.IsDirect() && TrySpend(SecondsBetweenSlams / HasteScale))
                Slam(target.Exists() ? target.Transform.Position : Center);
        });
    }

    private void Slam(Vector2 at) => Shockwave.Slam(Player, at + s_OverFloor, new(Radius: 2.2f, DamageFactor * WeaponDamage * StackScale)
    {
        Status = new StatusSpec(StatusType.Stun, 1f, Duration: 0.8f),
        Knockback = 6f,
        Flags = AbilityFlags.Proc,
        Intensity = 0.75f,
    });
}
