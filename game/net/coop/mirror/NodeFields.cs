namespace Veyldrift.Net.Mirror;

/// <summary>The groups of fields in a node's state, in the order in which they travel.</summary>
[Flags]
public enum NodeFields : byte
{
    None      = 0,
    Transform = 0x01,
    Content   = 0x02,
    Color     = 0x04,
    Flags     = 0x08,
    Sorting   = 0x10,
    Material  = 0x20,
    Shape     = 0x40,
    All       = 0x7F,
}
