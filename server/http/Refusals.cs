/*
 * Turns refusals into JSON with a number and a sentence, by two ways that share Describe. Catch
 * wraps the endpoints and answers a RefusedException, with the status from StatusOf. Write starts
 * from a status that is already set and works out the reason from it and the path.
 */
namespace Veyldrift.Server;

/// <summary>How a refusal reaches the player: always as a reason and a sentence.</summary>
internal static class Refusals
{
    private const string ListPath = "/lobbies";

    /// <summary>Answers what the endpoints themselves refuse.</summary>
    public static async ValueTask<object?> Catch(EndpointFilterInvocationContext context, EndpointFilterDelegate next)
    {
        try
        {
            // Awaited here, since a refusal thrown later in an asynchronous handler would
            // otherwise slip past the catch.
            return await next(context);
        }
        catch (RefusedException refusal)
        {
            var asked = context.HttpContext;
            // Either reason counts only on a route marked as a guess. Each one noted brings the
            // player closer to the point where Weight.Take answers 429 before the endpoint runs.
            if (refusal.Reason is ServerReason.UnknownCode or ServerReason.WrongPassword && Weight.Of(asked).IsGuess)
                asked.RequestServices.GetRequiredService<Guessers>().NoteWrong(Endpoints.IdOf(asked.User));
            return Results.Json(Describe(refusal.Reason), statusCode: StatusOf(refusal.Reason));
        }
    }

    /// <summary>Answers what never got as far as an endpoint.</summary>
    public static Task Write(HttpContext context)
    {
        // Whole segments are compared, so /lobbies/ab belongs to the list and /lobbiesx does not.
        bool isList = context.Request.Path.StartsWithSegments(ListPath);
        // Any other status falls to the last case: a 404 under /lobbies becomes BadField,
        // elsewhere BadRequest.
        var reason = context.Response.StatusCode switch
        {
            StatusCodes.Status401Unauthorized => ServerReason.NotSignedIn,
            StatusCodes.Status429TooManyRequests => isList ? ServerReason.ListTooOften : ServerReason.TooOften,
            _ => isList ? ServerReason.BadField : ServerReason.BadRequest,
        };

        // Only the head of an answer was asked for, and a body would break the connection.
        return HttpMethods.IsHead(context.Request.Method) ? Task.CompletedTask : context.Response.WriteAsJsonAsync(Describe(reason));
    }

    private static Refusal Describe(ServerReason reason) => new((int)reason, reason switch
    {
        ServerReason.NotSignedIn => "Sign in first.",
        ServerReason.UnknownCode => "There is no place behind this.",
        ServerReason.TooOften or ServerReason.ListTooOften => "Too often. Wait a minute.",
        ServerReason.NoRoom => "The server is full.",
        ServerReason.UnknownGame => "There is no such game of yours, or none at all.",
        ServerReason.GameFull => "Somebody else is there.",
        ServerReason.GameLocked => "The game is full.",
        ServerReason.WrongPassword => "The password is wrong.",
        _ => "That is no question for this server.",
    });

    /// <summary>
    /// Several reasons share a status, such as NoRoom, GameFull and GameLocked with 409; the number
    /// in the body tells them apart.
    /// </summary>
    private static int StatusOf(ServerReason reason) => reason switch
    {
        ServerReason.UnknownCode or ServerReason.UnknownGame => StatusCodes.Status404NotFound,
        ServerReason.NoRoom or ServerReason.GameFull or ServerReason.GameLocked => StatusCodes.Status409Conflict,
        ServerReason.WrongPassword => StatusCodes.Status403Forbidden,
        ServerReason.TooOften or ServerReason.ListTooOften => StatusCodes.Status429TooManyRequests,
        _ => StatusCodes.Status400BadRequest,
    };
}
