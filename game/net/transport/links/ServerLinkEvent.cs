namespace Veyldrift.Net;

public enum ServerLinkEventKind
{
    Joined,
    Left,
    Data,
}

/// <summary>What has happened at the other end of a <see cref="ServerLink"/>. Its data belongs to whoever takes it.</summary>
public readonly record struct ServerLinkEvent(ServerLinkEventKind Kind, ushort Partner, byte[]? Data = null);
