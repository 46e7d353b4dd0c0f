using System.Net;

namespace Veyldrift.Server;

/// <summary>Who asks for a seat.</summary>
/// <param name="Address">That of the group which counts as one.</param>
/// <param name="AskedHost">The name or address under which the player found the server.</param>
internal sealed record Visitor(string Id, IPAddress Address, string AskedHost);
