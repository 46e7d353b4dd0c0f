using Veyldrift.Contracts;

namespace Veyldrift.Enemies;

/// <summary>Where the heroes are, looked up once a frame for all enemies.</summary>
public struct EnemyFrame
{
    /// <summary>None while the hero is down.</summary>
    public IPlayer? Player;
    public Vector2 PlayerPos;
    public Vector2 PlayerVel;

    /// <summary>The room that the hero stands in, with half a unit around it.</summary>
    public Rect? Room;

    /// <summary>The room that the friend stands in, measured like <see cref="Room"/>.</summary>
    public Rect? FriendRoom;
}
