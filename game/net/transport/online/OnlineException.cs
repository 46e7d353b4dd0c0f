namespace Veyldrift.Net;

/// <summary>The online service refused, or could not be asked at all.</summary>
/// <param name="reason">Which refusal it is; none when no service was asked.</param>
/// <param name="message">Without codes, passwords and the like: it is logged.</param>
public sealed class OnlineException(int? reason, string message, Exception? cause = null) : Exception(message, cause)
{
    public int? Reason { get; } = reason;
}
