using Veyldrift.Contracts;

namespace Veyldrift.Save;

/// <summary>A run as it is paid and counted.</summary>
public sealed class RunAccount
{
    public RunResult Result = new();

    /// <summary>What the player's own seat has brought, apart from the result.</summary>
    public RunState Seat = new();
}
