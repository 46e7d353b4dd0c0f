namespace Veyldrift.Server;

/// <summary>How much of its allowance a question costs the address that asks.</summary>
/// <param name="Units">One for a mere look. What makes work, or takes up room, costs more.</param>
internal sealed record Weight(int Units)
{
    /// <summary>For a sign-in, and whatever opens or enters something.</summary>
    public static readonly Weight Heavy = new(10);

    /// <summary>On top of it for a code or a password that is wrong: players mistype some, but nobody gets to try them all.</summary>
    public const int WrongGuess = 100;

    public static Task Take(HttpContext asked, RequestDelegate next)
    {
        var origins = asked.RequestServices.GetRequiredService<Origins>();
        var origin = origins.Of(asked.Connection.RemoteIpAddress);
        asked.Features.Set(origin);
        if (origin.Questions.TryTake(asked.GetEndpoint()?.Metadata.GetMetadata<Weight>()?.Units ?? 1))
            return next(asked);

        origins.NoteRefusal("questions", origin);
        asked.Response.StatusCode = StatusCodes.Status429TooManyRequests;
        return Task.CompletedTask;
    }
}
