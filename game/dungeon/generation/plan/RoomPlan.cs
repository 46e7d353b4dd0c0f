using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

public sealed class RoomPlan
{
    public int Index;
    public RoomType Type;
    public RoomVariant Variant;

    /// <summary>The floor cells; the walls lie outside.</summary>
    public RectInt Rect;

    /// <summary>The place in the layout's coarse graph of rooms.</summary>
    public Vector2Int Slot;

    /// <summary>Corridors between this room and the start.</summary>
    public int Depth;

    public bool Hidden;
    public RoomShape Shape;
    public readonly List<DoorwayPlan> Doorways = [];
    public readonly List<int> Neighbors = [];

    public Vector2Int CenterCell => new(Rect.XMin + Rect.Width / 2, Rect.YMin + Rect.Height / 2);

    public Vector2 WorldCenter => Rect.Center;

    /// <summary>Whether the centre is open and every open cell of the room can be walked to from it.</summary>
    public bool IsConnected(Func<int, int, bool> isOpen)
    {
        var unreached = Rect.Cells().Where(cell => isOpen(cell.X, cell.Y)).ToHashSet();
        if (!unreached.Remove(CenterCell))
            return false;

        var frontier = new Queue<Vector2Int>([CenterCell]);
        while (frontier.TryDequeue(out var cell))
        {
            foreach (var side in SideUtil.All)
            {
                if (unreached.Remove(cell + side.Step()))
                    frontier.Enqueue(cell + side.Step());
            }
        }

        return unreached.Count == 0;
    }
}
