namespace Veyldrift.Server;

/// <summary>How much of its allowance a question costs the address that asks.</summary>
/// <param name="Units">One for a mere look. What makes work, or takes up room, costs more.</param>
/// <param name="IsGuess">It names a code or a password: players mistype some, but nobody gets to try them all.</param>
internal sealed record Weight(int Units, bool IsGuess = false)
{
    /// <summary>For a sign-in, and whatever opens or enters something.</summary>
    public static readonly Weight Heavy = new(10);

    public static readonly Weight Guess = new(10, IsGuess: true);

    private static readonly Weight s_Look = new(1);

    public static Weight Of(HttpContext asked) => asked.GetEndpoint()?.Metadata.GetMetadata<Weight>() ?? s_Look;

    public static Task Take(HttpContext asked, RequestDelegate next)
    {
        var origins = asked.RequestServices.GetRequiredService<Origins>();
        var origin = origins.Of(asked.Connection.RemoteIpAddress);
        asked.Features.Set(origin);

        // Whoever has guessed too often is refused first, so that it costs the others at this address nothing.
        var weight = Of(asked);
        bool mustWait = weight.IsGuess && asked.User.Identity is { IsAuthenticated: true } &&
            asked.RequestServices.GetRequiredService<Guessers>().MustWait(Endpoints.IdOf(asked.User));
        if (!mustWait && origin.Questions.TryTake(weight.Units))
            return next(asked);

        origins.NoteRefusal(mustWait ? "guesses" : "questions", origin);
        asked.Response.StatusCode = StatusCodes.Status429TooManyRequests;
        return Task.CompletedTask;
    }
}
