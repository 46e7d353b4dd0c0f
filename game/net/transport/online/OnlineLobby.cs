namespace Veyldrift.Net;

/// <summary>The list of open games: ours on it while we host, and everybody else's. Nothing here throws.</summary>
public static partial class OnlineLobby
{
    private const int LongestName = 28;
    private const string NamelessGame = "Veyldrift";
    private const string OfflineKey = "ui.net.relay_offline";
    private const string FailedKey = "ui.net.list_failed";
    private const string GoneKey = "ui.net.game_gone";
    private const string WrongPasswordKey = "ui.net.wrong_password";
    private const string TooOftenKey = "ui.net.too_often";

    /// <summary>Only equal versions see each other.</summary>
    private static string VersionKey => $"{NetProtocol.TransportId:x8}";

    /// <summary>The open games of this version that others host, newest first.</summary>
    public static async Task<ListResult> ListAsync()
    {
        try
        {
            await OnlineRelay.SignIn();
            var listed = await OnlineServer.ListGamesAsync(VersionKey);
            return new(
            [
                .. listed.Select(static game => new Game(
                    game.Id, CleanName(game.Name) ?? "?", CleanName(game.Host), game.HasPassword ? null : game.Code, game.HasPassword)),
            ]);
        }
        catch (Exception failure)
        {
            Log.Warning($"[Net] Lobby list failed: {failure.GetType().Name}: {failure.Message}");
            return new([], OnlineRelay.IsNetworkError(failure) ? OfflineKey : FailedKey);
        }
    }

    /// <summary>The code of a listed game, for which a protected one wants its password.</summary>
    public static async Task<CodeResult> CodeOfAsync(Game? game, string? password)
    {
        if (game is not { Locked: true })
            return CodeOrGone(game?.Code);

        try
        {
            await OnlineRelay.SignIn();
            string? code = await OnlineServer.EnterGameAsync(game.Id, ServersPassword(password));
            await Try(OnlineServer.LeaveGameAsync(game.Id), "leave");
            return CodeOrGone(code);
        }
        catch (Exception failure)
        {
            var reason = (failure as OnlineException)?.Reason;
            string key = reason switch
            {
                ServerReason.BadField or ServerReason.WrongPassword => WrongPasswordKey,
                ServerReason.UnknownGame or ServerReason.GameFull or ServerReason.GameLocked => GoneKey,
                ServerReason.ListTooOften => TooOftenKey,
                _ => OnlineRelay.IsNetworkError(failure) ? OfflineKey : FailedKey,
            };
            string kind = reason is null ? $": {failure.GetType().Name}" : $" ({key}): {reason}";
            Log.Warning($"[Net] Lobby join failed{kind}: {failure.Message}");
            return new(ErrorKey: key);
        }
    }

    /// <summary>A game's name as it may stand in the list; none if nothing is left of it.</summary>
    public static string? CleanName(string? name) => PlayerText.Clean(name, LongestName);

    private static CodeResult CodeOrGone(string? code) => string.IsNullOrEmpty(code) ? new(ErrorKey: GoneKey) : new(code);

    /// <summary>Long enough for any list, also when the player's own has one letter.</summary>
    private static string ServersPassword(string? password) => "veyldrift:" + password;

    /// <param name="Id">The list's own name for it.</param>
    /// <param name="Name">Cleaned, and "?" if nothing was left.</param>
    /// <param name="Host">The host's name, cleaned.</param>
    /// <param name="Code">None while a password guards it.</param>
    /// <param name="Locked">It wants a password.</param>
    public sealed record Game(string Id, string Name, string? Host, string? Code, bool Locked);

    public sealed record ListResult(IReadOnlyList<Game> Games, string? ErrorKey = null);

    /// <summary>Either a code, or the text key that tells why there is none.</summary>
    public sealed record CodeResult(string? Code = null, string? ErrorKey = null);
}
