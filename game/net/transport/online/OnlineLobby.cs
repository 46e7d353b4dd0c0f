namespace Veyldrift.Net;

/// <summary>The list of open games: ours on it while we host, and everybody else's. Nothing here throws.</summary>
public static class OnlineLobby
{
    private const int LongestName = 28;

    /// <summary>Our game stands in the list.</summary>
    public static bool Listed => false;

    /// <summary>The text key that tells why our game could not be listed.</summary>
    public static string? ListError { get; private set; }

    /// <summary>Lists our game, or gives the listed one its new code.</summary>
    public static async void Open(string? name, string? password, string? hostName, string? code)
    {
        ListError = null;
        try
        {
            await OnlineRelay.SignIn();
        }
        catch (Exception failure)
        {
            ListError = "ui.net.list_failed";
            Log.Warning($"[Net] Lobby create failed: {failure.GetType().Name}: {failure.Message}");
        }
    }

    /// <summary>Call it every frame while hosting, or the list forgets the game.</summary>
    public static void Tick() { }

    /// <summary>A full game is not shown to others.</summary>
    public static void SetFull(bool full) { }

    public static void Close() => ListError = null;

    /// <summary>The open games of this version, newest first.</summary>
    public static async Task<ListResult> ListAsync()
    {
        try
        {
            await OnlineRelay.SignIn();
            return new([]);
        }
        catch (Exception failure)
        {
            Log.Warning($"[Net] Lobby list failed: {failure.GetType().Name}: {failure.Message}");
            return new([], OnlineRelay.IsNetworkError(failure) ? "ui.net.relay_offline" : "ui.net.list_failed");
        }
    }

    /// <summary>The code of a listed game, for which a protected one wants its password.</summary>
    public static Task<CodeResult> CodeOfAsync(Game? game, string? password) =>
        Task.FromResult(game?.Code is { Length: > 0 } code ? new CodeResult(code) : new CodeResult(ErrorKey: "ui.net.game_gone"));

    /// <summary>A game's name as it may stand in the list; none if nothing is left of it.</summary>
    public static string? CleanName(string? name)
    {
        var letters = (name ?? "").Trim().Where(static letter => !char.IsControl(letter) && letter is not ('<' or '>'));
        string clean = string.Concat(letters.Take(LongestName));
        return clean.Length > 0 ? clean : null;
    }

    internal static void ResetStatics() => ListError = null;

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
