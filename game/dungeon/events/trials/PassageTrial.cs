namespace Veyldrift.Dungeon;

/// <summary>A trial that is passed by getting from one door to another.</summary>
internal abstract class PassageTrial : TrialContent
{
    private const float PadDepth = 3f;

    private bool m_IsPaid;

    /// <summary>The door by which the hero came in; it pays nothing.</summary>
    protected DoorwayPlan? Entry { get; set; }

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

    /// <summary>Pays the party once, when this device's hero is through.</summary>
    protected void PayAtExit(Vector2 feet)
    {
        if (m_IsPaid || NearestDoor(feet) is not { } door || door == Entry || !IsOnPad(door, feet))
            return;

        m_IsPaid = true;
        Pay(feet, 4 * Floor.GlobalFloor + 15, withGear: !WasHit);
    }
}
