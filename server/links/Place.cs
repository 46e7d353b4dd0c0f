namespace Veyldrift.Server;

/// <summary>One player's place in a room, from the moment the seat is given until the link ends.</summary>
internal sealed class Place : ITakesRoom
{
    public required Room Room { get; init; }

    public required string Player { get; init; }

    /// <summary>Under which the player talks.</summary>
    public string Name { get; init; } = "";

    public required Origin Origin { get; init; }

    public required LinkSeat Seat { get; init; }

    /// <summary>When the seat was given, as long as nobody has taken it.</summary>
    public required long Given { get; init; }

    public long LastHeard => Link?.LastHeard ?? Given;

    /// <summary>The end of a wait: first for somebody to take the seat, then for the host to hear the guest.</summary>
    public required long Deadline { get; set; }

    /// <summary>None until the handshake is over.</summary>
    public PlayerLink? Link { get; set; }

    /// <summary>The number by which the partner knows this player.</summary>
    public ushort Number { get; set; }

    /// <summary>Whom this player talks with. The guests of a relayed game have none until it is their turn.</summary>
    public Place? Partner { get; set; }

    public long PartnerSince { get; set; }

    /// <summary>When this player last sent the partner something.</summary>
    public long LastSpoke { get; set; }

    public ushort LastPartner { get; set; }

    /// <summary>The host has let this guest into the game.</summary>
    public bool IsAdmitted { get; set; }

    /// <summary>The room knows it no more, and its link is to be closed.</summary>
    public bool IsGone { get; set; }

    public bool IsHost => !Room.IsVoice && Number == LinkMessage.HostNumber;
}
