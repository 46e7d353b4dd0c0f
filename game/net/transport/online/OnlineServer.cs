using System.Net;
using System.Net.Http.Headers;
using System.Net.Http.Json;
using System.Net.Security;
using System.Security.Cryptography;
using System.Text.Json;

namespace Veyldrift.Net;

/// <summary>
/// Puts questions to the server, signed in under a name that the server makes up. The work runs on other threads, and the answers come
/// back on the main one.
/// </summary>
public static partial class OnlineServer
{
    private const string AddressFile = "online";
    private const int LongestAnswer = 1 << 18;

    private static readonly TimeSpan s_Limit = TimeSpan.FromSeconds(10);

    // An answer that lacks something is a bad answer, and not one with holes.
    private static readonly JsonSerializerOptions s_Rules = new(JsonSerializerDefaults.Web)
    {
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    private static OnlineAddress? s_Address;

    /// <summary>Made where it is first used, which takes too long for a frame.</summary>
    private static Lazy<HttpClient>? s_Client;
    private static string? s_Token;

    /// <summary>Without one, players only find each other on their own network, or by address.</summary>
    public static bool IsSet => (s_Address ??= ReadAddress()) is not null;

    public static bool IsSignedIn => s_Token is not null;

    /// <summary>Under which the server knows this player; another one after each sign-in.</summary>
    public static string? PlayerId { get; private set; }

    /// <summary>From now on asks this server, instead of the one that the game came with.</summary>
    public static void Use(OnlineAddress address)
    {
        ResetStatics();
        s_Address = address;
    }

    public static async Task SignInAsync()
    {
        (s_Token, PlayerId) = (null, null);
        var answer = await AskOnceAsync<SignedIn>(HttpMethod.Post, "sign-in", body: null);
        (s_Token, PlayerId) = (answer.Token, answer.PlayerId);
    }

    internal static void ResetStatics()
    {
        if (s_Client is { IsValueCreated: true })
            s_Client.Value.Dispose();
        (s_Address, s_Client, s_Token, PlayerId) = (null, null, null, null);
    }

    /// <summary>A sign-in does not last for ever, so one that has run out is renewed.</summary>
    private static async Task<T> AskAsync<T>(HttpMethod method, string path, object? body = null) where T : class
    {
        string? token = s_Token;
        try
        {
            return await AskOnceAsync<T>(method, path, body);
        }
        catch (OnlineException refusal) when (refusal.Reason == ServerReason.NotSignedIn)
        {
            // Another question may have found out first.
            if (s_Token == token)
                s_Token = null;
            await OnlineRelay.SignIn();
            return await AskOnceAsync<T>(method, path, body);
        }
    }

    private static async Task<T> AskOnceAsync<T>(HttpMethod method, string path, object? body) where T : class
    {
        s_Address ??= ReadAddress() ?? throw new OnlineException(reason: null, "no server is set");
        var address = s_Address;
        var client = s_Client ??= new(() => MakeClient(address));
        string? token = s_Token;
        return await Task.Run(async () =>
        {
            using var question = new HttpRequestMessage(method, path);
            if (token is not null)
                question.Headers.Authorization = new AuthenticationHeaderValue("Bearer", token);
            if (body is not null)
                question.Content = JsonContent.Create(body, body.GetType(), options: s_Rules);
            return await SendAsync<T>(client.Value, question);
        });
    }

    private static async Task<T> SendAsync<T>(HttpClient client, HttpRequestMessage question) where T : class
    {
        try
        {
            using var answer = await client.SendAsync(question);
            string text = await answer.Content.ReadAsStringAsync();
            return answer.IsSuccessStatusCode ? Read<T>(text) : throw RefusalOf(answer.StatusCode, text);
        }
        catch (OperationCanceledException late)
        {
            throw new OnlineException(ServerReason.TimeOut, "network: the server took too long", late);
        }
        catch (HttpRequestException failure)
        {
            throw new OnlineException(ServerReason.Unreachable, $"network: no way to the server ({failure.HttpRequestError})", failure);
        }
    }

    /// <summary>An answer without content is as good as an empty one.</summary>
    private static T Read<T>(string text) where T : class
    {
        try
        {
            if (JsonSerializer.Deserialize<T>(text.Length > 0 ? text : "{}", s_Rules) is { } answer)
                return answer;
        }
        catch (JsonException)
        {
            // What it says may be secret, and would stand in the exception.
        }

        throw new OnlineException(reason: null, "the server's answer makes no sense");
    }

    private static OnlineException RefusalOf(HttpStatusCode status, string text)
    {
        if (status is HttpStatusCode.BadGateway or HttpStatusCode.ServiceUnavailable or HttpStatusCode.GatewayTimeout)
            return new(ServerReason.BadGateway - (int)HttpStatusCode.BadGateway + (int)status, $"network: the server does not answer ({(int)status})");
        if (status == HttpStatusCode.Unauthorized)
            return new(ServerReason.NotSignedIn, "the server does not know this player any more");

        var refusal = Read<Refusal>(text);
        return new((ServerReason)refusal.Reason, refusal.Message);
    }

    private static OnlineAddress? ReadAddress()
    {
        string text = Resources.ReadText(AddressFile, ".txt")?.Trim() ?? "";
        if (text == "")
            return null;
        if (OnlineAddress.TryParse(text, out var address, out string error))
            return address;

        Log.Warning($"[Net] {AddressFile}.txt: {error}");
        return null;
    }

    private static HttpClient MakeClient(OnlineAddress address)
    {
        var handler = new SocketsHttpHandler
        {
            AllowAutoRedirect = false,
            UseCookies = false,
            PooledConnectionLifetime = TimeSpan.FromMinutes(10),

            // Before the server hangs up, which might happen just when the next question is on its way.
            PooledConnectionIdleTimeout = TimeSpan.FromSeconds(20),
        };
        if (address.Fingerprint is { } fingerprint)
        {
            byte[] wanted = Convert.FromHexString(fingerprint);
            handler.SslOptions.RemoteCertificateValidationCallback = (_, certificate, _, _) =>
                certificate is not null && SHA256.HashData(certificate.GetRawCertData()).AsSpan().SequenceEqual(wanted);
        }

        return new HttpClient(handler) { BaseAddress = address.Url, Timeout = s_Limit, MaxResponseContentBufferSize = LongestAnswer };
    }

    private sealed record SignedIn(string PlayerId, string Token);

    private sealed record Refusal(int Reason, string Message);

    private sealed record Nothing;
}
