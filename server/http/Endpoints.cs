/*
 * Maps the HTTP routes and passes each question on to Rooms or Lobbies. Sign-in is open to all and
 * hands out a token; the other routes need that token, and the player's id is read from it. A
 * RefusedException thrown further down is turned into an answer by Refusals.Catch. Weight.Take
 * must run before the handlers, because it leaves the Origin that many of them read.
 */
using System.Security.Claims;
using System.Security.Cryptography;
using Microsoft.AspNetCore.Authentication;
using Microsoft.AspNetCore.Authentication.BearerToken;
using Microsoft.Extensions.Options;

namespace Veyldrift.Server;

/// <summary>All that players can ask by HTTP.</summary>
internal static class Endpoints
{
    public static readonly TimeSpan SignInLasts = TimeSpan.FromHours(24);

    /// <summary>
    /// Hexadecimal digits of 4 random bits each, so 80 bits in all: enough that two sign-ins do not
    /// meet by chance.
    /// </summary>
    private const int PlayerDigits = 20;

    public static void Map(WebApplication app)
    {
        // The filter on this outer group also covers the players' group nested in it.
        var all = app.MapGroup("").AddEndpointFilter(Refusals.Catch);
        all.MapPost("/sign-in", SignIn).WithMetadata(Weight.Heavy);

        var players = all.MapGroup("").RequireAuthorization();
        players.MapPost("/relay", (HttpContext asked, Rooms rooms) =>
        {
            var (code, seat) = rooms.OpenRelay(VisitorOf(asked));
            return new OpenedRelay(code, seat);
        }).WithMetadata(Weight.Heavy);
        // Marked as a guess, so that an unknown code is noted against the sign-in and not only
        // paid for by the address.
        players.MapPost("/relay/join", (RelayCall call, HttpContext asked, Rooms rooms) =>
            rooms.JoinRelay(call.Code, VisitorOf(asked))).WithMetadata(Weight.Guess);
        players.MapPost("/voice/join", JoinVoice).WithMetadata(Weight.Heavy);

        // Routes without a weight, like this one, cost a single unit, while the marked ones cost
        // ten.
        players.MapGet("/lobbies", (string ver, ClaimsPrincipal player, Lobbies lobbies) => new LobbyList(lobbies.List(IdOf(player), ver)));
        players.MapPost("/lobbies", (NewLobby wanted, HttpContext asked, Lobbies lobbies) =>
            new LobbyId(lobbies.Create(IdOf(asked.User), OriginOf(asked), wanted)))
            .WithMetadata(Weight.Heavy);
        players.MapPatch("/lobbies/{id}", (string id, LobbyChange change, ClaimsPrincipal player, Lobbies lobbies) =>
            lobbies.Change(id, IdOf(player), change));
        players.MapDelete("/lobbies/{id}", (string id, ClaimsPrincipal player, Lobbies lobbies) => lobbies.Delete(id, IdOf(player)));
        players.MapPost("/lobbies/{id}/heartbeat", (string id, ClaimsPrincipal player, Lobbies lobbies) => lobbies.Keep(id, IdOf(player)));
        players.MapPost("/lobbies/{id}/join", (string id, LobbyCall call, HttpContext asked, Lobbies lobbies) =>
            new LobbyCode(lobbies.Enter(id, IdOf(asked.User), OriginOf(asked), call.Password))).WithMetadata(Weight.Guess);
        // The asker comes from the token and the leaver from the path, so the two may differ.
        players.MapDelete("/lobbies/{id}/players/{leaver}", (string id, string leaver, ClaimsPrincipal player, Lobbies lobbies) =>
            lobbies.Leave(id, IdOf(player), leaver));
    }

    /// <summary>
    /// Nothing is stored here: the id and the time of expiry travel inside the protected token.
    /// </summary>
    private static SignedIn SignIn(IOptionsMonitor<BearerTokenOptions> tokens, TimeProvider time)
    {
        const string Scheme = BearerTokenDefaults.AuthenticationScheme;
        string id = RandomNumberGenerator.GetHexString(PlayerDigits, lowercase: true);
        // IdOf reads this same claim type. The scheme must be given to the identity as well, since
        // one without an authentication type does not count as signed in.
        var player = new ClaimsPrincipal(new ClaimsIdentity([new Claim(ClaimTypes.NameIdentifier, id)], Scheme));
        var lasting = new AuthenticationProperties { ExpiresUtc = time.GetUtcNow() + SignInLasts };
        return new(id, tokens.Get(Scheme).BearerTokenProtector.Protect(new AuthenticationTicket(player, lasting, Scheme)));
    }

    private static LinkSeat JoinVoice(VoiceCall call, HttpContext asked, Rooms rooms)
    {
        // A channel needs 1 to 64 letters, while a name may be empty; 65 letters are refused for
        // either.
        if (call.Channel.Length is 0 or > ServerLimits.TextLetters || call.Name.Length > ServerLimits.TextLetters)
            throw new RefusedException(ServerReason.BadRequest);

        return rooms.JoinVoice(call.Channel, call.Name, VisitorOf(asked));
    }

    /// <summary>The name under which a player has signed in.</summary>
    public static string IdOf(ClaimsPrincipal player) => player.FindFirstValue(ClaimTypes.NameIdentifier)!;

    private static Origin OriginOf(HttpContext asked) => asked.Features.Get<Origin>()!;

    /// <summary>
    /// The host is taken without its port: play.example.org:5000 becomes play.example.org.
    /// </summary>
    private static Visitor VisitorOf(HttpContext asked) =>
        new(IdOf(asked.User), OriginOf(asked), asked.Request.Host.Host);
}
