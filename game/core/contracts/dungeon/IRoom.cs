/*
 * Lets callers read a room but not change it; IDungeonService hands rooms out through CurrentRoom
 * and Rooms.
 */
namespace Veyldrift.Contracts;

public interface IRoom
{
    RoomType Type { get; }

    /// <summary>In cells.</summary>
    RectInt Bounds { get; }

    Vector2 Center { get; }
}
