namespace Veyldrift.Net.Mirror;

[Flags]
public enum NodeFlags : byte
{
    None    = 0,
    Visible = 0x01,
    FlipX   = 0x02,
    FlipY   = 0x04,

    /// <summary>Part of a live shot of the guest's hero.</summary>
    GuestShot = 0x08,

    /// <summary>Bound to the guest's hero; its positions are offsets from there.</summary>
    AtGuest = 0x10,

    /// <summary>The guest's own player decides whether to see it.</summary>
    DamageNumber = 0x20,
}
