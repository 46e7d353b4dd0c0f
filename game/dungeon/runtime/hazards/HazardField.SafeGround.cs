using Veyldrift.Combat;

namespace Veyldrift.Dungeon;

// Where a hero who has fallen comes back.
public sealed partial class HazardField
{
    private const float BodyRadius = 0.3f;
    private const float RoomInset = 0.3f;
    private const float DoorwaySlack = 0.45f;
    private const int FarthestRing = 6;
    private const int FarthestRingInRoom = 30;

    private static readonly Vector2Int[] s_Beside = [new(0, 1), new(1, 0), new(0, -1), new(-1, 0)];
    private static readonly int s_InTheWay = Layers.Mask(Layers.Walls, Layers.Destructible, Layers.Pit);

    /// <summary>Poison, ice and thorns count as safe: nobody should be sent back across a whole swamp.</summary>
    internal bool IsSafe(int x, int y)
    {
        if (!IsSolid(x, y))
            return false;

        foreach (var step in s_Beside)
        {
            if (Grid.Has(x + step.X, y + step.Y, CellFlags.Pit))
                return false;
        }

        return true;
    }

    /// <summary>Whoever stands there falls, burns or is stung, maybe not at once.</summary>
    internal bool IsHarmful(Vector2 feet)
    {
        var (x, y) = CellGrid.WorldToCell(feet);
        return Grid.Has(x, y, CellFlags.AnyHazard & ~CellFlags.Ice);
    }

    private bool IsHarmless(int x, int y) => IsSafe(x, y) && !IsHarmful(CellGrid.CellCenter(new(x, y)));

    /// <summary>Somebody else can come there without a step into harm.</summary>
    private bool HasRoomForTwo(int x, int y) => IsHarmless(x, y)
        && Array.TrueForAll(s_Beside, step => !IsHarmful(CellGrid.CellCenter(new Vector2Int(x, y) + step)));

    private bool IsSolid(int x, int y)
    {
        const CellFlags Unsafe =
            CellFlags.Pit | CellFlags.Hidden | CellFlags.Spikes | CellFlags.Lava | CellFlags.Reserved | CellFlags.Fire;
        return Grid.IsWalkable(x, y) && !Grid.Has(x, y, Unsafe);
    }

    /// <summary>Whether somebody stands in a pit with both feet: a step on the edge is no fall. A wall beside it bears nobody.</summary>
    internal bool IsInsidePit(Vector2 feet)
    {
        bool isOverPit = false;
        foreach (var step in s_Beside)
        {
            var (x, y) = CellGrid.WorldToCell(feet + BodyRadius * (Vector2)step);
            bool isPit = Grid.Has(x, y, CellFlags.Pit);
            if (!isPit && Grid.IsFloor(x, y))
                return false;

            isOverPit |= isPit;
        }

        return isOverPit;
    }

    /// <summary>Where somebody can stand who joins this device's hero, who is there now.</summary>
    internal Vector2 GroundBeside(Vector2 hero) => MeetingPoint(m_Host.WayBack(hero), hero);

    /// <summary>The wanted place if it is safe, else the nearest safe one, but never outside a room that is shut.</summary>
    internal Vector2 RespawnPoint(Vector2 wanted, Vector2 fellAt) => NearestGround(wanted, fellAt, IsSafe, IsSolid);

    /// <summary>The same, but nobody who waits there for the other suffers, if possible not by a step aside either.</summary>
    internal Vector2 MeetingPoint(Vector2 wanted, Vector2 hero)
    {
        var ground = NearestGround(wanted, hero, IsHarmless, IsSafe, IsSolid);
        var cell = CellGrid.WorldToCell(ground);
        return HasRoomForTwo(cell.X, cell.Y) ? ground : NearestOnRing(cell, radius: 1, ground, ShutRoomAt(hero), HasRoomForTwo) ?? ground;
    }

    private RoomController? ShutRoomAt(Vector2 hero) =>
        Floor?.Rooms.Find(room => room.Exists() && room.DoorsClosed && room.ContainsInterior(hero, -DoorwaySlack));

    /// <param name="grounds">The best first.</param>
    private Vector2 NearestGround(Vector2 wanted, Vector2 fellAt, params Func<int, int, bool>[] grounds)
    {
        var room = ShutRoomAt(fellAt);
        if (room.Exists() && !room.ContainsInterior(wanted, RoomInset))
            wanted = fellAt;

        var middle = CellGrid.WorldToCell(wanted);
        if (grounds[0](middle.X, middle.Y) && BodyFits(wanted))
            return wanted;

        // Where the whole floor has fallen, a pillar has to do: back in the hole, the hero would fall until it is dead.
        int farthest = room.Exists() ? FarthestRingInRoom : FarthestRing;
        foreach (var ground in grounds)
        {
            if (Nearest(ground) is { } spot)
                return spot;
        }

        return room.Exists() ? room.FreeSpotNear(fellAt, orOn: true) : wanted;

        Vector2? Nearest(Func<int, int, bool> bears)
        {
            for (int radius = 0; radius <= farthest; radius++)
            {
                if (NearestOnRing(middle, radius, wanted, room, bears) is { } spot)
                    return spot;
            }

            return null;
        }
    }

    private static bool BodyFits(Vector2 feet) => !Physics.AnyInCircle(feet + BodyRadius * Vector2.Up, BodyRadius, s_InTheWay);

    private Vector2? NearestOnRing(Vector2Int middle, int radius, Vector2 wanted, RoomController? room, Func<int, int, bool> bears)
    {
        Vector2? nearest = null;
        float nearestDistance = float.PositiveInfinity;
        foreach (var cell in RectInt.Around(middle, radius))
        {
            var spot = CellGrid.CellCenter(cell);
            float distance = (spot - wanted).LengthSquared;
            bool isOnRing = Math.Max(Math.Abs(cell.X - middle.X), Math.Abs(cell.Y - middle.Y)) == radius;
            if (!isOnRing || distance >= nearestDistance || !bears(cell.X, cell.Y)
                || (room.Exists() && !room.ContainsInterior(spot, RoomInset)) || !BodyFits(spot))
                continue;

            nearest = spot;
            nearestDistance = distance;
        }

        return nearest;
    }
}
