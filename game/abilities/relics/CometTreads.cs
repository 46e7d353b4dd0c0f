using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>A dash leaves stardust on the floor, which hurts and chills.</summary>
[Effect("rift.comet_treads")]
internal sealed class CometTreads : DashTrail
{
    private const float DamageFactor = 0.4f;

    protected override void LeavePool(Vector2 at) => Zones.Spawn(
        Player, at, radius: 0.8f, duration: 2f, DamageFactor * WeaponDamage, Element.Arcane, tickInterval: 0.5f,
        Palette.Star.WithAlpha(0.45f), new StatusSpec(StatusType.Chill, 0.6f, 0.3f, 1.5f), "fx.sparkle");
}
