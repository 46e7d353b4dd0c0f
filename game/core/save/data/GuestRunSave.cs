using Veyldrift.Contracts;

namespace Veyldrift.Save;

/// <summary>What this player has in the run of a friend's game, so that neither a lost line nor a crash costs it.</summary>
public sealed class GuestRunSave
{
    /// <summary>The friend's game, by the number that its gifts bear.</summary>
    public uint Host;

    /// <summary>The uids of the gear found there.</summary>
    public List<long> Finds = [];

    /// <summary>What leaving the run would pay; none once it has been paid.</summary>
    public RunResult? Unpaid;

    /// <summary>What was counted each time that this player left the run. Its end counts all of it again.</summary>
    public List<RunResult> Left = [];
}
