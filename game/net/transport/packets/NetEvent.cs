namespace Veyldrift.Net;

public enum NetEventKind : byte { Connected, Disconnected, Message }

public enum NetChannel : byte
{
    /// <summary>Every message arrives once, whole and in order.</summary>
    Reliable,

    /// <summary>A message arrives soon or never.</summary>
    Unreliable,
}

/// <param name="Data">One whole message, which the receiver may keep.</param>
/// <param name="Reason">Why the peer has gone.</param>
public readonly record struct NetEvent(
    NetEventKind Kind, int Peer, NetChannel Channel = NetChannel.Reliable, byte[]? Data = null, string Reason = "");
