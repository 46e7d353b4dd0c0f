/*
 * Gives the JSON bodies of the HTTP routes their shape; the property names are part of what
 * players' programs rely on.
 */
namespace Veyldrift.Server;

// What players ask and hear, as JSON.

internal sealed record SignedIn(string PlayerId, string Token);

internal sealed record OpenedRelay(string Code, LinkSeat Seat);

internal sealed record RelayCall(string Code);

internal sealed record VoiceCall(string Channel, string Name);

internal sealed record NewLobby(string Name, string Ver, string Host, string Code, string? Password = null);

internal sealed record LobbyId(string Id);

/// <summary>
/// A field left out arrives as null, so a request can carry one change without the other.
/// </summary>
internal sealed record LobbyChange(string? Code = null, bool? Locked = null);

internal sealed record ListedLobby(string Id, string Name, string Host, string? Code, bool HasPassword);

internal sealed record LobbyList(List<ListedLobby> Games);

internal sealed record LobbyCall(string Password);

internal sealed record LobbyCode(string Code);

/// <summary>
/// Reason is the number of a ServerReason, so renumbering that enum changes what players receive.
/// </summary>
internal sealed record Refusal(int Reason, string Message);
