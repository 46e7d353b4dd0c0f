namespace Veyldrift.Net;

// The ways between two players, and the list of open games.
public static partial class OnlineServer
{
    /// <summary>A new relayed game: its code, and the host's seat.</summary>
    internal static async Task<(string Code, LinkSeat Seat)> OpenRelayAsync()
    {
        var answer = await AskAsync<OpenedRelay>(HttpMethod.Post, "relay");
        return (answer.Code, answer.Seat);
    }

    /// <summary>The guest's seat in the game of this code.</summary>
    internal static Task<LinkSeat> JoinRelayAsync(string code) =>
        AskAsync<LinkSeat>(HttpMethod.Post, $"relay/join?at={code[0]}", new { code });

    /// <summary>A seat in a voice channel, which the first one to ask opens.</summary>
    /// <param name="channel">As <see cref="OnlineVoice.NewChannel"/> makes it.</param>
    internal static Task<LinkSeat> JoinVoiceAsync(string channel, string name) =>
        AskAsync<LinkSeat>(HttpMethod.Post, $"voice/join?at={channel["vd_".Length]}", new { channel, name });

    /// <summary>Puts a game on the list, and gives the list's name for it.</summary>
    internal static async Task<string> ListGameAsync(string name, string? password, string ver, string host, string code) =>
        (await AskAsync<NewGame>(HttpMethod.Post, "lobbies", new { name, password, ver, host, code })).Id;

    internal static Task ChangeCodeAsync(string id, string code) =>
        AskAsync<Nothing>(HttpMethod.Patch, PathOf(id), new { code });

    internal static Task LockGameAsync(string id, bool locked) =>
        AskAsync<Nothing>(HttpMethod.Patch, PathOf(id), new { locked });

    internal static Task KeepGameAsync(string id) => AskAsync<Nothing>(HttpMethod.Post, PathOf(id) + "/heartbeat");

    internal static Task DelistGameAsync(string id) => AskAsync<Nothing>(HttpMethod.Delete, PathOf(id));

    /// <summary>The newest open games of a version that others host.</summary>
    internal static async Task<IReadOnlyList<ListedGame>> ListGamesAsync(string ver) =>
        (await AskAsync<GameList>(HttpMethod.Get, $"lobbies?ver={ver}")).Games;

    /// <summary>Enters a listed game with its password, and learns its code.</summary>
    internal static async Task<string?> EnterGameAsync(string id, string password) =>
        (await AskAsync<EnteredGame>(HttpMethod.Post, PathOf(id) + "/join", new { password })).Code;

    internal static Task LeaveGameAsync(string id) =>
        AskAsync<Nothing>(HttpMethod.Delete, $"{PathOf(id)}/players/{PlayerId}");

    private static string PathOf(string id) => "lobbies/" + Uri.EscapeDataString(id);

    /// <param name="HasPassword">Its code is told only to those who enter with the password.</param>
    internal sealed record ListedGame(string Id, string? Name, string? Host, string? Code, bool HasPassword);

    private sealed record NewGame(string Id);

    private sealed record EnteredGame(string? Code);

    private sealed record OpenedRelay(string Code, LinkSeat Seat);

    private sealed record GameList(IReadOnlyList<ListedGame> Games);
}
