namespace Veyldrift.Dungeon;

/// <summary>What a cell shows of a wall, which is seen from the front and a little from above.</summary>
public enum WallPiece : byte
{
    None,
    Face,               // the front of a wall, just north of floor
    FaceEdgeLeft,       // with floor to its left
    FaceEdgeRight,
    Cap,                // the top of the wall, above a face
    CapInnerLeft,       // open to its left
    CapInnerRight,
    SideOfLeftWall,
    SideOfRightWall,
    StubLeft,           // the upper corner of a room, with a face below and to the right
    StubRight,
    BottomCap,          // the top of a south wall, drawn over the floor's last row
    BottomCapEndLeft,   // where the floor goes on downwards to its left
    BottomCapEndRight,
}
