/*
 * Compares the wall pieces chosen for one small room with a drawing of them. Sketch turns text
 * into the grid and the chosen pieces back into text, so input and expectation line up cell by
 * cell.
 */
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public class WallAutotilerTests
{
    // One sign for each piece, in the order of their values.
    private const string Signs = " F[]-LJ><r7_lj";

    /// <summary>
    /// Besides doorless gaps in the north and south walls it has a block of three by three cells
    /// and a lone pillar, which is too low for a cap above its face.
    /// </summary>
    private static readonly CellGrid s_Room = Sketch.Grid(
        "######.######",
        "######.######",
        "######.######",
        "#...........#",
        "#.###.....#.#",
        "#.###.......#",
        "#.###.......#",
        "#...........#",
        "######.######",
        "######.######");

    [Fact]
    public void WallsShowFacesCapsSidesAndCorners() => Assert.Equal(
        [
            "     > <     ",
            "r----J L----7",
            ">FFFF] [FFFF<",
            ">           <",
            "> < >     F <",
            "> L-J       <",
            "> [F]       <",
            ">           <",
            "     > <     ",
            "     > <     ",
        ],
        Sketch.Of(s_Room, (x, y) => Signs[(int)WallAutotiler.WallAt(s_Room, x, y)]));

    /// <summary>
    /// The pieces appear on the floor cell just north of a wall. The one in the bottom row shows
    /// that cells beyond the grid count as wall.
    /// </summary>
    [Fact]
    public void SouthWallsLieOverTheLastRowAndEndWhereTheFloorGoesOn() => Assert.Equal(
        [
            "             ",
            "             ",
            "             ",
            "  l_j     _  ",
            "             ",
            "             ",
            "             ",
            " ____j l____ ",
            "             ",
            "      _      ",
        ],
        Sketch.Of(s_Room, (x, y) => Signs[(int)WallAutotiler.OverheadAt(s_Room, x, y)]));
}
