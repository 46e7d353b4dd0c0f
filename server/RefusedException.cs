namespace Veyldrift.Server;

/// <summary>The player hears why not.</summary>
internal sealed class RefusedException(ServerReason reason) : Exception(reason.ToString())
{
    public ServerReason Reason { get; } = reason;
}
