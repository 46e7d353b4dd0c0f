using System.Collections.Immutable;

namespace Veyldrift.Dungeon;

public static class SideUtil
{
    public static ImmutableArray<Side> All { get; } = [.. Enum.GetValues<Side>()];

    public static Vector2Int Step(this Side side) => side switch
    {
        Side.North => new(0, 1),
        Side.East => new(1, 0),
        Side.South => new(0, -1),
        _ => new(-1, 0),
    };

    /// <summary>A doorway on this side is crossed from north to south.</summary>
    public static bool IsVertical(this Side side) => side is Side.North or Side.South;
}
