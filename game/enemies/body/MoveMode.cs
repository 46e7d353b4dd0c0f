namespace Veyldrift.Enemies;

/// <summary>What an enemy's move vector means.</summary>
internal enum MoveMode
{
    None,
    Direction,

    /// <summary>A point in the world.</summary>
    Point,

    /// <summary>An offset from the hero.</summary>
    Player,
}
