namespace Veyldrift.Net;

// Our own game on the list.
public static partial class OnlineLobby
{
    private static Listing? s_Ours;
    private static bool s_IsFull;

    /// <summary>An entry that could not be taken off the list, because there was no way to the server.</summary>
    private static string? s_Leftover;

    /// <summary>Our game stands in the list.</summary>
    public static bool Listed => s_Ours is { Id: not null };

    /// <summary>The text key that tells why our game could not be listed.</summary>
    public static string? ListError => s_Ours?.Error;

    /// <summary>Lists our game, or gives the listed one its new code.</summary>
    public static void Open(string? name, string? password, string? hostName, string? code)
    {
        if (s_Ours is { Id: not null } listed)
        {
            listed.ChangeCode(code);
            return;
        }

        s_Ours?.End();
        s_Ours = new Listing(name, password, hostName, code);
        s_Ours.Create();
    }

    /// <summary>Tries at once to list a game that could not be listed, instead of in a while.</summary>
    public static void Retry() => s_Ours?.Retry();

    /// <summary>Call it every frame while hosting, or the list forgets the game.</summary>
    public static void Tick() => s_Ours?.Tick();

    /// <summary>A full game is not shown to others.</summary>
    public static void SetFull(bool full)
    {
        s_IsFull = full;
        s_Ours?.TellFull();
    }

    /// <summary>Takes our game off the list while nobody could reach it. Whether it is full is remembered.</summary>
    public static void Withdraw()
    {
        s_Ours?.End();
        s_Ours = null;
    }

    /// <summary>Our game is over.</summary>
    public static void Close()
    {
        Withdraw();
        s_IsFull = false;
    }

    internal static void ResetStatics()
    {
        s_Ours = null;
        s_IsFull = false;
        s_Leftover = null;
    }

    private static async Task Delete(string id)
    {
        try
        {
            await OnlineServer.DelistGameAsync(id);
        }
        catch (OnlineException failure) when (failure.Reason is ServerReason.UnknownGame)
        {
            // The server took it off its list itself.
        }
        catch (Exception failure)
        {
            Log.Warning($"[Net] Lobby delete: {failure.Message}");
            if (failure is OnlineException { IsUnreachable: true })
                s_Leftover = id;
        }
    }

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
