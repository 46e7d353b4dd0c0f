namespace Veyldrift.Server;

/// <summary>How much the server does, for one address (of IPv6, one /56 network) and in all.</summary>
internal sealed record ServerLimits
{
    public const int BodyBytes = 2048;
    public const int TextLetters = 64;

    // For each address and minute.
    public int Requests { get; init; } = 120;
    public int SignIns { get; init; } = 10;
    public int Creates { get; init; } = 10;
    public int CodeTries { get; init; } = 10;
    public int PasswordTries { get; init; } = 10;

    /// <summary>Tries a minute for each game on the list, whoever makes them.</summary>
    public int PasswordTriesPerLobby { get; init; } = 30;

    // For each address at a time.
    public int LinksPerAddress { get; init; } = 16;
    public int LobbiesPerAddress { get; init; } = 8;
    public int HandshakesPerAddress { get; init; } = 4;
    public int ConnectionsPerAddress { get; init; } = 24;

    // In all.

    /// <summary>One core carries some 200 games that are played at the same time. Those whose hosts still wait cost next to nothing.</summary>
    public int Relays { get; init; } = 1000;
    public int Channels { get; init; } = 1000;

    /// <summary>Of hosts, guests, those who wait to be let in, and players who talk. Each takes some 45 KB.</summary>
    public int Links { get; init; } = 4000;
    public int Lobbies { get; init; } = 1000;
    public int Handshakes { get; init; } = 64;

    /// <summary>Each is an open file. The system must allow the server some 300 more, or it ends when all are taken.</summary>
    public int Connections { get; init; } = 2000;

    // For each link and second.
    public int Datagrams { get; init; } = 2000;
    public int DatagramBurst { get; init; } = 4096;
    public int VoiceDatagrams { get; init; } = 100;
}
