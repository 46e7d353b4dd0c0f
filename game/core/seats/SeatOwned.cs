namespace Veyldrift.Contracts;

/// <summary>Marks an object that only one of the two screens of an online game shows.</summary>
public sealed class SeatOwned : Component
{
    public bool HostOnly { get; set; }

    public bool GuestOnly { get; set; }

    /// <summary>A number over the fight, which each screen shows only if its own player wants to see them.</summary>
    public bool IsDamageNumber { get; set; }
}
