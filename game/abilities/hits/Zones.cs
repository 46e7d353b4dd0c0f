/*
 * Turns an ability into a lasting damage area: it builds a single hit from the hero, adds the
 * status to it, and hands it to the area service together with the size, duration and interval.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

internal static class Zones
{
    /// <summary>
    /// Added to whatever flags the caller passes, so a caller can extend this set but not take
    /// anything out of it.
    /// </summary>
    private const DamageFlags TickFlags =
        AbilityFlags.Proc | DamageFlags.DamageOverTime | DamageFlags.NoHitStop | DamageFlags.NoKnockback;

    /// <summary>Leaves a disc on the floor that hurts every enemy in it again and again.</summary>
    public static void Spawn(
        IPlayer? player, Vector2 center, float radius, float duration, float tickDamage, Element element, float tickInterval, Color color,
        StatusSpec status = default, string? fxKey = null, DamageFlags flags = DamageFlags.None)
    {
        // Written as a negated test so that NaN is turned away along with zero and negative
        // values.
        if (!player.Exists() || !(radius > 0f && duration > 0f))
            return;

        // One hit is made for the whole zone, not one per tick, so it is made without a critical
        // roll. The status has to be added before the hit is handed over.
        var tick = Hit.Make(player, tickDamage, element, flags | TickFlags, allowCrit: false);
        Hit.WithStatus(ref tick, player, status);
        GameServices.Get<IAreaDamage>()?.SpawnZone(center, radius, duration, tick, tickInterval, color, fxKey);
    }
}
