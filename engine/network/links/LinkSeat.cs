namespace Veyldrift.Engine;

/// <summary>The right to one encrypted link with a server, good for one finished handshake.</summary>
public sealed class LinkSeat
{
    public required string Host { get; init; }

    public required int Port { get; init; }

    /// <summary>Random and not secret: it tells the server which key to expect.</summary>
    public required string Identity { get; init; }

    /// <summary>Only this player and the server know it.</summary>
    public required byte[] Key { get; init; }
}
