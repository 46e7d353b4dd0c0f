namespace Veyldrift.Net;

// Our own game on the list. What is asked of the server overlaps, so each answer first looks whether it still matters.
public static partial class OnlineLobby
{
    private const double BeatSeconds = 15;
    private const double FailedBeatSeconds = 3;

    /// <summary>The list's name for our game.</summary>
    private static string? s_Id;
    private static double s_NextBeat;

    /// <summary>What the list was last told, and what it is to be told.</summary>
    private static bool s_IsFull, s_WantsFull;

    /// <summary>The list has forgotten our game, which is to stand there again once it has room for a guest.</summary>
    private static bool s_IsLost;

    /// <summary>Counts openings and closings, so that one that ends late can see that it is outdated.</summary>
    private static int s_Generation;
    private static (string? Name, string? Password, string? HostName, string? Code) s_Ours;

    /// <summary>Our game stands in the list.</summary>
    public static bool Listed => s_Id is not null;

    /// <summary>The text key that tells why our game could not be listed.</summary>
    public static string? ListError { get; private set; }

    /// <summary>Lists our game, or gives the listed one its new code.</summary>
    public static async void Open(string? name, string? password, string? hostName, string? code)
    {
        ListError = null;
        s_Ours = (name, password, hostName, code);
        int generation = ++s_Generation;
        if (s_Id is { } listed)
        {
            await Try(OnlineServer.ChangeCodeAsync(listed, code ?? ""), "code update");
            return;
        }

        try
        {
            await OnlineRelay.SignIn();
            string title = CleanName(name) ?? hostName ?? NamelessGame;
            bool hasPassword = !string.IsNullOrEmpty(password);
            string id = await OnlineServer.ListGameAsync(
                title, hasPassword ? ServersPassword(password) : null, VersionKey, hostName ?? "", code ?? "");
            if (generation != s_Generation)
            {
                await Delete(id);
                return;
            }

            (s_Id, s_IsFull, s_NextBeat) = (id, false, Clock.ProcessTime + BeatSeconds);
            Log.Info($"[Net] Listed \"{title}\"{(hasPassword ? " (password)" : "")}.");
            if (s_WantsFull)
                SetFull(true);
        }
        catch (Exception failure)
        {
            Log.Warning($"[Net] Lobby create failed: {failure.GetType().Name}: {failure.Message}");
            if (generation == s_Generation)
                ListError = FailedKey;
        }
    }

    /// <summary>Call it every frame while hosting, or the list forgets the game.</summary>
    public static void Tick()
    {
        if (s_Id is null || Clock.ProcessTime < s_NextBeat)
            return;

        s_NextBeat = Clock.ProcessTime + BeatSeconds;
        Beat(s_Id);
    }

    /// <summary>A full game is not shown to others.</summary>
    public static async void SetFull(bool full)
    {
        s_WantsFull = full;
        if (s_Id is not { } id)
        {
            if (!full && s_IsLost)
                Relist();
            return;
        }

        if (full == s_IsFull)
            return;

        s_IsFull = full;
        if (!await Try(OnlineServer.LockGameAsync(id, full), "lock") && id == s_Id)
            s_IsFull = !full;
    }

    /// <summary>Takes our game off the list.</summary>
    public static async void Close()
    {
        string? id = s_Id;
        (s_Id, s_WantsFull, s_IsLost, ListError) = (null, false, false, null);
        s_Generation++;
        if (id is not null)
            await Delete(id);
    }

    internal static void ResetStatics()
    {
        (s_Id, ListError, s_Ours) = (null, null, default);
        s_IsFull = s_WantsFull = s_IsLost = false;
        s_Generation++;
    }

    private static async void Beat(string id)
    {
        try
        {
            await OnlineServer.KeepGameAsync(id);
        }
        catch (Exception failure)
        {
            var reason = (failure as OnlineException)?.Reason;
            string kind = reason is null ? $": {failure.GetType().Name}" : $" ({reason})";
            Log.Warning($"[Net] Lobby heartbeat failed{kind}: {failure.Message}");
            if (id != s_Id)
                return;

            if (reason == ServerReason.UnknownGame)
                Lose();
            else
                s_NextBeat = Clock.ProcessTime + FailedBeatSeconds;
        }
    }

    private static void Lose()
    {
        (s_Id, s_IsFull, s_IsLost) = (null, false, true);
        if (!s_WantsFull)
            Relist();
    }

    private static void Relist()
    {
        s_IsLost = false;
        Log.Info("[Net] Lobby lost our listing: listing again.");
        Open(s_Ours.Name, s_Ours.Password, s_Ours.HostName, s_Ours.Code);
    }

    private static Task Delete(string id) => Try(OnlineServer.DelistGameAsync(id), "delete");

    private static async Task<bool> Try(Task request, string what)
    {
        try
        {
            await request;
            return true;
        }
        catch (Exception failure)
        {
            Log.Warning($"[Net] Lobby {what}: {failure.Message}");
            return false;
        }
    }
}
