namespace Veyldrift.Server;

/// <summary>
/// A relayed game or a voice channel, in which two players are joined. In a game others may wait for the second place until its host has let
/// somebody in.
/// </summary>
internal sealed class Room
{
    // A friend who is refused takes a moment, and may try 15 times in a row. A stranger who says nothing takes the host's whole patience with
    // a guest, and after two turns waits for minutes.
    private const double PatienceSeconds = 15;
    private const double RegainedPerSecond = 0.02;
    private const double LeastSeconds = 1;

    /// <summary>The code or the channel's name, by which the partner finds it.</summary>
    public required string Key { get; init; }

    public required bool IsVoice { get; init; }

    public List<Place> Places { get; } = [];

    public ushort NextNumber { get; set; } = LinkMessage.HostNumber;

    /// <summary>For how many more seconds guests who are not let in may keep the host busy, by their address.</summary>
    public Dictionary<Origin, Allowance> Patience { get; } = [];

    public bool MustWait(Origin origin, TimeProvider time) => Patience.TryGetValue(origin, out var left) && !left.Has(LeastSeconds);

    /// <summary>This guest leaves without having been let in.</summary>
    public void LosePatience(Place guest, TimeProvider time)
    {
        if (!Patience.TryGetValue(guest.Origin, out var left))
            Patience.Add(guest.Origin, left = new Allowance(PatienceSeconds, RegainedPerSecond, time));
        left.Charge(Math.Max(LeastSeconds, time.GetElapsedTime(guest.PartnerSince).TotalSeconds));
    }
}
