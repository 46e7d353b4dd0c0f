namespace Veyldrift.Net;

/// <summary>The guest's own hero, as the guest sees it.</summary>
public record struct GuestPose
{
    /// <summary>Whether there is a pose at all.</summary>
    public bool Has;

    /// <summary>The newest placement by the host that the guest has followed.</summary>
    public uint Epoch;
    public Vector2 Position;
    public Vector2 Velocity;
    public bool Dashing;

    /// <summary>The weapon slot in hand, 0 or 1.</summary>
    public int Slot;

    /// <summary>The newest weapons by the host that the guest knew when it chose the slot.</summary>
    public uint HandVersion;
    public Vector2 Aim;

    /// <summary>A screen lies over the guest's view, or there is no picture yet: its player sees no blow coming.</summary>
    public bool Covered;

    /// <summary>The hero aims, by the player's hand or at a target of its own.</summary>
    public bool AimEngaged;
}
