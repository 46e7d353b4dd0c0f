namespace Veyldrift.Net;

/// <summary>What both sides of an online game must agree on.</summary>
public static class NetProtocol
{
    private const uint HashStart = 0x811C9DC9;
    private const uint HashFactor = 16777619;

    /// <summary>The same for equal versions of the game; others cannot meet.</summary>
    public static uint TransportId { get; } = HashOf(typeof(NetProtocol).Assembly.GetName().Version?.ToString(3) ?? "");

    internal static uint HashOf(string version) =>
        version.Aggregate(HashStart, static (hash, letter) => unchecked((hash ^ letter) * HashFactor));
}
