/*
 * Plants staggered rows of pods and decides when they wake and whom they hurt. A pod is woken by a
 * hero close by, by a hit, or by the burst of a neighbour, and all three go through Wake, which
 * only lets sleeping pods start. Tick advances the pods, and when one reports its burst, Burst
 * harms the heroes in reach and may wake others, so a chain can run through the garden. Pods are
 * never removed, as they grow back where they stood.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>A garden of pods that burst beside whoever wakes them, and wake each other. There is nothing to win but a way through.</summary>
[Event(RoomVariant.EventSpores, Width = 19, Height = 15, FromFloor = 10, Weight = 0.7f)]
internal sealed class SporesContent : EventContent
{
    private const float RowStep = 2.6f;
    private const float Jitter = 0.55f;
    private const float DoorGap = 2.4f;
    /// <summary>
    /// Less than BurstRadius, so whoever wakes a pod by walking stands inside its burst, and has
    /// 0.6 seconds to get at least 0.45 farther away.
    /// </summary>
    private const float WakeDistance = 1f;
    private const float WakeSeconds = 0.6f;
    private const float WakeSecondsByNeighbor = 0.58f;
    private const float WakeSecondsByHit = 0.3f;
    private const float BurstRadius = 1.45f;
    /// <summary>
    /// Pods in a row are 2.6 apart before the jitter and thus in reach, while the nearest ones in
    /// the next row are about 2.9 away and need the jitter to bring them closer.
    /// </summary>
    private const float NeighborDistance = 2.75f;
    private const float Damage = 7f;

    private readonly List<SporePod> m_Pods = new(48);
    private bool m_HasWarned;

    public override void Reserve() { }

    public override void Build()
    {
        Rect room = Plan.Rect;
        int row = 0;
        for (float y = room.YMin + 1.6f; y <= room.YMax - 1.4f; y += RowStep, row++)
        {
            // Odd rows start 1.3 farther left, half a step, so that their pods face the gaps of
            // the rows beside them.
            for (float x = room.XMin + (row % 2 == 0 ? 2.8f : 1.5f); x <= room.XMax - 1.4f; x += RowStep)
            {
                float aside = Rng.Range(-Jitter, Jitter), above = Rng.Range(-Jitter, Jitter);
                var at = new Vector2(x + aside, y + above);
                // Tested after the jitter, as that can push a pod onto a wall, a hazard or a
                // doorway. A place that fails is left empty, not tried again.
                if (CanGrow(at))
                    m_Pods.Add(new SporePod(Room.SceneObject, at, phase: Rng.Range(0f, 6.28f), pod => Wake(pod, WakeSecondsByHit)));
            }
        }
    }

    public override void Tick(float deltaTime)
    {
        foreach (var pod in m_Pods)
        {
            // Waking comes before the tick, so a pod starts to swell in the very frame in which a
            // hero comes near.
            if (pod.IsAsleep && IsHeroNear(pod.Position))
                Wake(pod, WakeSeconds);
            if (pod.Tick(deltaTime))
                Burst(pod);
        }
    }

    private static bool IsHeroNear(Vector2 point)
    {
        foreach (var hero in Party.Standing)
        {
            if ((hero.Position - point).LengthSquared < WakeDistance * WakeDistance)
                return true;
        }

        return false;
    }

    private bool CanGrow(Vector2 at)
    {
        var (x, y) = CellGrid.WorldToCell(at);
        return Grid.RoomAt(x, y) == Plan.Index && Grid.IsWalkable(x, y)
            && !Grid.Has(x, y, CellFlags.AnyHazard | CellFlags.Blocked | CellFlags.Doorway)
            && Plan.Doorways.TrueForAll(door => Vector2.Distance(door.WorldCenter, at) >= DoorGap);
    }

    private void Wake(SporePod pod, float seconds)
    {
        if (!pod.IsAsleep)
            return;

        pod.Wake(seconds);
        // The warning appears once for the whole room, over the first pod to wake.
        if (m_HasWarned)
            return;

        m_HasWarned = true;
        Cue.TextPopup(pod.Position + new Vector2(0f, 1.3f), Loc.T("ui.dungeon.event.spores.warn"), SporePod.Spores);
    }

    /// <summary>The cloud hurts heroes only.</summary>
    private void Burst(SporePod burst)
    {
        // One hit is built for all heroes, with the pod's root as its source.
        var hit = DRefs.HazardHit(
            DRefs.HazardDamage(Damage), burst.Root, Element.Poison, StatusType.Poison, statusPower: 2f, statusDuration: 3f);
        foreach (var hero in Party.Standing)
        {
            if ((hero.Position - burst.Position).LengthSquared <= BurstRadius * BurstRadius)
                ArenaHazards.HitHero(hero, hit);
        }

        foreach (var pod in m_Pods)
        {
            // The pod that burst is Gone already and cannot wake itself. Each sleeping neighbour
            // has an even chance, so with two in reach, one burst in four wakes neither.
            if (pod.IsAsleep && (pod.Position - burst.Position).LengthSquared < NeighborDistance * NeighborDistance && Rng.Chance(0.5f))
                Wake(pod, WakeSecondsByNeighbor);
        }
    }
}
