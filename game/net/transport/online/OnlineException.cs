namespace Veyldrift.Net;

/// <summary>The server refused, or could not be asked at all.</summary>
/// <param name="reason">None when no server was asked, or when its answer makes no sense.</param>
/// <param name="message">Without codes, passwords and the like: it is logged.</param>
public sealed class OnlineException(ServerReason? reason, string message, Exception? cause = null) : Exception(message, cause)
{
    public ServerReason? Reason { get; } = reason;

    /// <summary>Nothing came back from the server itself.</summary>
    public bool IsUnreachable => Reason is ServerReason.TimeOut or ServerReason.BadGateway or ServerReason.Unavailable
        or ServerReason.GatewayTimeOut or ServerReason.Unreachable;
}
