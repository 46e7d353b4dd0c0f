namespace Veyldrift.Server;

/// <summary>Who asks for a seat.</summary>
/// <param name="AskedHost">The name or address under which the player found the server.</param>
internal sealed record Visitor(string Id, Origin Origin, string AskedHost);
