using System.Threading.RateLimiting;

namespace Veyldrift.Server;

/// <summary>So many in a minute, and the next one is refused at once.</summary>
internal static class PerMinute
{
    public static FixedWindowRateLimiterOptions Allow(int count) => new() { PermitLimit = count, Window = TimeSpan.FromMinutes(1) };
}
