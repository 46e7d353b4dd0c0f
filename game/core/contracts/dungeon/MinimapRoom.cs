namespace Veyldrift.Contracts;

public readonly record struct MinimapRoom
{
    public const int LinkEast = 1;
    public const int LinkNorth = 2;
    public const int LinkWest = 4;
    public const int LinkSouth = 8;

    public RectInt Cells { get; init; }

    public RoomType Type { get; init; }

    public bool Visited { get; init; }

    /// <summary>The map draws the room, visited or not.</summary>
    public bool Revealed { get; init; }

    public bool Cleared { get; init; }

    public bool IsCurrent { get; init; }

    /// <summary>Its place in the floor's graph of rooms.</summary>
    public Vector2Int Slot { get; init; }

    /// <summary>A link bit for every side on which a shown neighbour lies.</summary>
    public int Links { get; init; }

    /// <summary>The floor's rift portal stands here.</summary>
    public bool Rift { get; init; }
}
