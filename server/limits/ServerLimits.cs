namespace Veyldrift.Server;

/// <summary>
/// How much the server does. What floods it is limited by its weight for each address (of IPv6, each /48 network), so that a hundred honest
/// players can share one. Where all room is taken, <see cref="Origins.MakeRoom"/> finds some.
/// </summary>
internal sealed record ServerLimits
{
    public const int BodyBytes = 2048;
    public const int TextLetters = 64;

    // For each address.

    /// <summary>The weight of what it may ask in a minute; see <see cref="Weight"/>.</summary>
    public int Questions { get; init; } = 6000;

    /// <summary>In a second. A player sends about 100, of which one core carries some 40,000.</summary>
    public int Datagrams { get; init; } = 12_000;

    /// <summary>A player who talks has two.</summary>
    public int LinksPerAddress { get; init; } = 200;

    // For each link and second, in the long run.
    public int DatagramsPerLink { get; init; } = 500;

    /// <summary>For each game on the list, minute and address.</summary>
    public int PasswordTries { get; init; } = 30;

    /// <summary>For each sign-in and minute, of codes and passwords: neighbours at one address do not pay for it.</summary>
    public int WrongGuesses { get; init; } = 20;

    // In all.

    /// <summary>Of hosts, guests, those who wait to be let in, and players who talk. Each takes some 45 KB.</summary>
    public int Links { get; init; } = 4000;
    public int Lobbies { get; init; } = 1000;
    public int Handshakes { get; init; } = 64;

    /// <summary>Each is an open file, of which the system may allow fewer.</summary>
    public int Connections { get; init; } = 2000;
}
