namespace Veyldrift.Contracts;

/// <summary>Marks an object that only one of the two screens of an online game shows.</summary>
public sealed class SeatOwned : Component
{
    public bool HostOnly { get; set; }

    public bool GuestOnly { get; set; }
}
