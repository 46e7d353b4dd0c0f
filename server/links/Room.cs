namespace Veyldrift.Server;

/// <summary>
/// A relayed game or a voice channel, in which two players are joined. In a game others may wait for the second place until its host has let
/// somebody in.
/// </summary>
internal sealed class Room
{
    /// <summary>The code or the channel's name, by which the partner finds it.</summary>
    public required string Key { get; init; }

    public required bool IsVoice { get; init; }

    public List<Place> Places { get; } = [];

    public ushort NextNumber { get; set; } = LinkMessage.HostNumber;

    public TurnedAway TurnedAway { get; } = new();
}
