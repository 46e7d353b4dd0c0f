/*
 * Picks the wall art for a cell purely from which cells around it are floor. WallAt gives a solid
 * cell its face, cap, side or stub, while OverheadAt gives a floor cell the cap of the wall to its
 * south. FrameName then turns either result into the end of an art key, or null for None.
 */
using static Veyldrift.Dungeon.WallPiece;

namespace Veyldrift.Dungeon;

/// <summary>Tells from the floor around a cell which piece of wall it shows.</summary>
public static class WallAutotiler
{
    public static WallPiece WallAt(CellGrid grid, int x, int y)
    {
        if (grid.IsFloor(x, y))
            return None;
        if (grid.IsFloor(x, y - 1))
            return BySides(grid.IsFloor(x - 1, y), grid.IsFloor(x + 1, y), FaceEdgeLeft, FaceEdgeRight, Face);

        // From here on the cell and the one south of it are both solid.
        bool leftOpen = IsOpen(grid, x - 1, y), rightOpen = IsOpen(grid, x + 1, y);
        if (grid.IsFace(x, y - 1))
            return BySides(leftOpen, rightOpen, CapInnerLeft, CapInnerRight, Cap);
        // A wall one cell thick with floor on both sides ends here, since the right is tested
        // first.
        if (rightOpen)
            return SideOfLeftWall;
        if (leftOpen)
            return SideOfRightWall;
        // With floor from (0, 0) to (4, 4), the face at (0, 5) makes (-1, 6) a StubLeft; (-1, 5)
        // is already a side piece, because (0, 4) is open.
        if (grid.IsFace(x + 1, y - 1))
            return StubLeft;
        return grid.IsFace(x - 1, y - 1) ? StubRight : None;
    }

    /// <summary>The top of the wall south of a floor cell, which hides the feet of whoever stands there.</summary>
    public static WallPiece OverheadAt(CellGrid grid, int x, int y) => grid.IsFloor(x, y) && grid.IsSolid(x, y - 1)
        ? BySides(Drops(grid, x - 1, y), Drops(grid, x + 1, y), BottomCapEndLeft, BottomCapEndRight, BottomCap)
        : None;

    /// <summary>The end of the piece's art key in every tile set.</summary>
    public static string? FrameName(WallPiece piece) => piece switch
    {
        Face              => "wall_mid",
        FaceEdgeLeft      => "wall_edge_left",
        FaceEdgeRight     => "wall_edge_right",
        Cap or BottomCap  => "wall_top_mid",
        CapInnerLeft      => "wall_edge_bottom_left",
        CapInnerRight     => "wall_edge_bottom_right",
        SideOfLeftWall    => "wall_outer_mid_left",
        SideOfRightWall   => "wall_outer_mid_right",
        StubLeft          => "wall_outer_top_left",
        StubRight         => "wall_outer_top_right",
        BottomCapEndLeft  => "wall_top_left",
        BottomCapEndRight => "wall_top_right",
        _                 => null,
    };

    public static bool IsFace(WallPiece piece) => piece is Face or FaceEdgeLeft or FaceEdgeRight;

    private static WallPiece BySides(bool left, bool right, WallPiece onlyLeft, WallPiece onlyRight, WallPiece bothOrNeither) =>
        left == right ? bothOrNeither : left ? onlyLeft : onlyRight;

    /// <summary>
    /// The row below counts too, which carries a side piece up beside the face.
    /// </summary>
    private static bool IsOpen(CellGrid grid, int x, int y) => grid.IsFloor(x, y) || grid.IsFloor(x, y - 1);

    private static bool Drops(CellGrid grid, int x, int y) => grid.IsFloor(x, y) && grid.IsFloor(x, y - 1);
}
