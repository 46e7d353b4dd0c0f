namespace Veyldrift.Net;

/// <summary>Opens a way between two players who cannot reach each other directly: the host gets a short code, the guest types it.</summary>
public static class OnlineRelay
{
    public const string UnknownCodeKey = "ui.net.code_unknown";

    private const string CodeLetters = "6789BCDFGHJKLMNPQRTW";
    private const string OfflineKey = "ui.net.relay_offline";
    private const string FailedKey = "ui.net.relay_failed";
    private const string TooOftenKey = "ui.net.too_often";
    private const int ShortestCode = 6;
    private const int LongestCode = 12;

    private static readonly string[] s_SignsOfNoNetwork = ["network", "resolve host", "connect", "timed out"];

    private static Task? s_SignIn;

    /// <summary>What the player typed as a code may be written, without spaces and dashes; none if it can be no code.</summary>
    public static string? AsCode(string? typed)
    {
        string letters = string.Concat((typed ?? "").Where(static letter => letter is not (' ' or '-'))).ToUpperInvariant();
        return letters.Length is >= ShortestCode and <= LongestCode && letters.All(char.IsAsciiLetterOrDigit) ? letters : null;
    }

    /// <summary>Whether a service could have made this code.</summary>
    public static bool Plausible(string? code) =>
        code?.Length is >= ShortestCode and <= LongestCode && code.All(CodeLetters.Contains);

    /// <summary>Callers at the same time share one attempt; after it has ended, the next one asks anew.</summary>
    public static Task SignIn() => s_SignIn is { IsCompleted: false } ? s_SignIn : s_SignIn = SignInOnce();

    /// <summary>The host's side, once friends can come by the code. It never throws; the transport belongs to the caller.</summary>
    public static async Task<Result> HostAsync()
    {
        try
        {
            await SignIn();
            var (code, seat) = await OnlineServer.OpenRelayAsync();
            if (RelayTransport.Host(NetProtocol.TransportId, seat, out string error) is not { } transport)
                return NoSocket("host", error);

            await Stand(transport);
            Log.Info($"[Net] Relay allocation in {seat.Host}.");
            return new(transport, code);
        }
        catch (Exception failure)
        {
            return Failed("host", failure);
        }
    }

    /// <summary>The guest's side. It never throws; the transport belongs to the caller and is already connecting.</summary>
    public static async Task<Result> JoinAsync(string? typed)
    {
        if (AsCode(typed) is not { } code || !Plausible(code))
            return new(ErrorKey: UnknownCodeKey);

        try
        {
            await SignIn();
            var seat = await OnlineServer.JoinRelayAsync(code);
            return RelayTransport.Join(NetProtocol.TransportId, seat, out string error) is { } transport
                ? new(transport, code)
                : NoSocket("join", error);
        }
        catch (Exception failure)
        {
            return Failed("join", failure);
        }
    }

    /// <summary>Whether this looks like a missing connection rather than a refusal.</summary>
    public static bool IsNetworkError(Exception? failure)
    {
        // Whoever was refused has reached the server, and without one nothing was tried.
        if (failure is OnlineException { IsUnreachable: false })
            return false;

        for (var cause = failure; cause is not null; cause = cause.InnerException)
        {
            if (s_SignsOfNoNetwork.Any(sign => cause.Message.Contains(sign, StringComparison.OrdinalIgnoreCase)))
                return true;
        }

        return !LocalNetwork.SeemsToReachInternet();
    }

    internal static void ResetStatics() => s_SignIn = null;

    private static Task SignInOnce() => OnlineServer.IsSignedIn ? Task.CompletedTask : OnlineServer.SignInAsync();

    /// <summary>Some networks let the questions through to the server, but not the game.</summary>
    private static async Task Stand(RelayTransport transport)
    {
        try
        {
            await transport.Opening;
        }
        catch (IOException failure)
        {
            transport.Dispose();
            throw new OnlineException(ServerReason.Unreachable, "network: no datagrams come through", failure);
        }
    }

    private static Result NoSocket(string what, string error)
    {
        Log.Warning($"[Net] Relay {what}: {error}");
        return new(ErrorKey: FailedKey);
    }

    private static Result Failed(string what, Exception failure)
    {
        string key = (failure as OnlineException)?.Reason switch
        {
            ServerReason.BadRequest or ServerReason.UnknownCode when what == "join" => UnknownCodeKey,
            ServerReason.TooOften => TooOftenKey,
            _ => IsNetworkError(failure) ? OfflineKey : FailedKey,
        };
        Log.Warning($"[Net] Relay {what} failed ({key}): {failure.GetType().Name}: {failure.Message}");
        return new(ErrorKey: key);
    }

    /// <summary>Either a transport and its code, or the text key that tells the player why not.</summary>
    public sealed record Result(INetTransport? Transport = null, string? Code = null, string? ErrorKey = null);
}
