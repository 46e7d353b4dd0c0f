/*
 * Sets up request limits per minute, counted by the group an address belongs to. The global
 * limiter counts every request that reaches it, and a named policy counts on top of that for
 * endpoints that carry its name.
 */
using System.Net;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.RateLimiting;

namespace Veyldrift.Server;

/// <summary>How often one address may ask.</summary>
internal static class Throttle
{
    public const string SignIns = "sign-ins";
    public const string Creates = "creates";
    public const string CodeTries = "codes";
    public const string PasswordTries = "passwords";

    public static void SetUp(RateLimiterOptions options, ServerLimits limits)
    {
        // The framework would answer 503 by default; Refusals.Write knows 429 as too often.
        options.RejectionStatusCode = StatusCodes.Status429TooManyRequests;
        options.GlobalLimiter = PartitionedRateLimiter.Create<HttpContext, IPAddress>(asked => Count(asked, limits.Requests));
        options.AddPolicy(SignIns, asked => Count(asked, limits.SignIns));
        options.AddPolicy(Creates, asked => Count(asked, limits.Creates));
        options.AddPolicy(CodeTries, asked => Count(asked, limits.CodeTries));
        options.AddPolicy(PasswordTries, asked => Count(asked, limits.PasswordTries));
    }

    /// <summary>
    /// The options are made only when a group is first counted, not for each request.
    /// </summary>
    private static RateLimitPartition<IPAddress> Count(HttpContext asked, int most) =>
        RateLimitPartition.GetFixedWindowLimiter(AddressGroup.Of(asked.Connection.RemoteIpAddress), _ => PerMinute.Allow(most));
}
