using System.Net;

namespace Veyldrift.Server;

/// <summary>One player's place in a room, from the moment the seat is given until the link ends.</summary>
internal sealed class Place
{
    public required Room Room { get; init; }

    public required string Player { get; init; }

    /// <summary>Under which the player talks.</summary>
    public string Name { get; init; } = "";

    public required IPAddress Address { get; init; }

    public required LinkSeat Seat { get; init; }

    /// <summary>Until then somebody must have taken the seat.</summary>
    public required long Deadline { get; init; }

    /// <summary>None until the handshake is over.</summary>
    public PlayerLink? Link { get; set; }

    /// <summary>The number by which the partner knows this player.</summary>
    public ushort Number { get; set; }

    /// <summary>Who sits in the room's other place, with a link.</summary>
    public Place? Partner { get; set; }

    public ushort LastPartner { get; set; }

    /// <summary>The room knows it no more, and its link is to be closed.</summary>
    public bool IsGone { get; set; }
}
