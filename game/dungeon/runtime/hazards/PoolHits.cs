using Veyldrift.Combat;

namespace Veyldrift.Dungeon;

/// <summary>What standing in a pool or among thorns does to a body at every tick.</summary>
internal static class PoolHits
{
    public const CellFlags Pools = CellFlags.Lava | CellFlags.Poison | CellFlags.Thorns;

    /// <summary>The hit of the worst thing in the cell. There is none where nothing hurts.</summary>
    public static DamageInfo? At(CellFlags cell, SceneObject source)
    {
        if ((cell & CellFlags.Lava) != 0)
            return Hit(6f, source, Element.Fire, StatusType.Burn, power: 3f, seconds: 2.5f);
        if ((cell & CellFlags.Poison) != 0)
            return Hit(2.5f, source, Element.Poison, StatusType.Poison, power: 2f, seconds: 3f);
        if ((cell & CellFlags.Thorns) != 0)
            return Hit(3.5f, source, Element.Physical, StatusType.Bleed, power: 1.5f, seconds: 2f);
        return null;
    }

    private static DamageInfo Hit(float amount, SceneObject source, Element element, StatusType status, float power, float seconds) =>
        DRefs.HazardHit(DRefs.HazardDamage(amount), source, element, status, power, seconds, dot: true);
}
