using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Run;

/// <summary>The host's and the online guest's votes on where the next act is played. A vote is the index of an option.</summary>
internal sealed class BiomeVote(BiomeDef[] options, IGuestUI remote)
{
    /// <summary>The player has voted for nothing, or can no longer vote.</summary>
    private const int None = -1;

    public BiomeDef[] Options => options;

    /// <summary>The guest's screen, as it was when the vote began.</summary>
    public IGuestUI Remote => remote;

    public int? HostVote { get; private set; }

    public int? GuestVote { get; private set; }

    /// <summary>The real time at which the guest's vote is lost; none until the host has voted.</summary>
    public double? GuestDeadline { get; set; }

    public void VoteAsHost(int? index) => HostVote ??= Valid(index);

    public void VoteAsGuest(int? index) => GuestVote ??= Valid(index);

    /// <summary>Who does not vote leaves it to the other; a tie is decided by a coin.</summary>
    public int PickWinner() => (HostVote ?? None, GuestVote ?? None) switch
    {
        (None, None) => 0,
        (var host, None) => host,
        (None, var guest) => guest,
        var (host, guest) => SharedRandom.Value < 0.5f ? host : guest,
    };

    private int Valid(int? index) => index is { } option && option >= 0 && option < options.Length ? option : None;
}
