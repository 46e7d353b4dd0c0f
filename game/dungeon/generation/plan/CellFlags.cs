namespace Veyldrift.Dungeon;

[Flags]
public enum CellFlags : ushort
{
    None      = 0,
    Pit       = 0x0001,
    Blocked   = 0x0002, // a solid prop, fixture or breakable stands here
    Doorway   = 0x0004,
    Hidden    = 0x0008, // the secret room and its corridor, until revealed
    Spikes    = 0x0010,
    Lava      = 0x0020,
    Poison    = 0x0040,
    Ice       = 0x0080,
    Thorns    = 0x0100,
    Lane      = 0x0200, // kept free of hazards, cuts and props
    WallDecor = 0x0400,
    Corridor  = 0x0800,
    Decal     = 0x1000,
    Reserved  = 0x2000, // by a room's content or a fixture
    Gate      = 0x4000, // a closed one
    Fire      = 0x8000,

    AnyHazard    = Pit | Spikes | Lava | Poison | Ice | Thorns | Fire,
    NotSpawnable = Pit | Blocked | Spikes | Lava | Poison | Thorns | Reserved | Gate | Fire,
}
