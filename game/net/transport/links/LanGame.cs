namespace Veyldrift.Net;

/// <summary>A game that somebody on the local network hosts.</summary>
public sealed class LanGame
{
    public required UdpAddress Address { get; init; }

    /// <summary>The host's name, cleaned of what could disturb the screen.</summary>
    public string HostName { get; set; } = "";

    /// <summary>There is no seat left.</summary>
    public bool HasGuest { get; set; }

    public double LastSeen { get; set; }
}
