using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>A trial that is passed by getting from one door to another.</summary>
internal abstract class PassageTrial : TrialContent
{
    private const float PadDepth = 3f;

    private readonly DoorwayPlan?[] m_Entries = new DoorwayPlan?[Party.MostMembers];
    private bool m_IsPaid;

    /// <summary>How far the pad before a door reaches to both sides of its middle.</summary>
    protected abstract float PadReach { get; }

    /// <summary>None in a room without doors. A secret one is still a wall.</summary>
    protected DoorwayPlan? NearestDoor(Vector2 point)
    {
        DoorwayPlan? nearest = null;
        float distance = float.PositiveInfinity;
        foreach (var door in Plan.Doorways)
        {
            float toDoor = (door.WorldCenter - point).LengthSquared;
            if (!door.Sealed && toDoor < distance)
                (nearest, distance) = (door, toDoor);
        }

        return nearest;
    }

    protected bool IsOnPad(DoorwayPlan door, Vector2 point)
    {
        var offset = Vector2.Abs(point - door.WorldCenter);
        return door.Side.IsVertical()
            ? offset.Y <= PadDepth && offset.X <= PadReach
            : offset.X <= PadDepth && offset.Y <= PadReach;
    }

    /// <summary>The door by which the hero came in; it pays nothing. To be asked as soon as they come.</summary>
    protected DoorwayPlan? EntryOf(IPlayer hero) => m_Entries[Party.Of(hero).Index] ??= NearestDoor(hero.Position);

    /// <summary>Pays all who play, once, when one of them is through.</summary>
    protected void PayAtExit(IPlayer hero, Vector2 feet)
    {
        if (m_IsPaid || NearestDoor(feet) is not { } door || door == EntryOf(hero) || !IsOnPad(door, feet))
            return;

        m_IsPaid = true;
        foreach (var _ in Party.Each)
            Pay(feet, 4 * Floor.GlobalFloor + 15);
    }
}
