using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>Plague trail: a dash leaves pools of poison on its way.</summary>
[Effect("boon.toxic_dash", Predicted = true)]
internal sealed class ToxicDash : DashTrail
{
    private const float DamageFactor = 0.25f;

    protected override void LeavePool(Vector2 at) => Zones.Spawn(
        Player, at, radius: 0.85f, duration: 3f, WeaponDamage * DamageFactor * StackScale, Element.Poison, tickInterval: 0.5f,
        Palette.Poison.WithAlpha(0.45f), new StatusSpec(StatusType.Poison, 0.6f, Duration: 3f), "fx.poison");
}
