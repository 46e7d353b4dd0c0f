using System.Net;

namespace Veyldrift.Server;

/// <summary>What its operator may change, as in <c>--Port 5000 --Limits:Lobbies 500</c>.</summary>
internal sealed record ServerSettings
{
    private const int LongestPrefix = 3;

    /// <summary>Keeps the certificate and the key of the sign-ins. Servers that work together each have a copy.</summary>
    public string Data { get; init; } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "VeyldriftServer");

    /// <summary>The port of HTTPS and of UDP.</summary>
    public int Port { get; init; } = 47790;

    /// <summary>The address of a reverse proxy whose word about the players' addresses is taken.</summary>
    public string? Proxy { get; init; }

    /// <summary>The letters with which this server's codes begin, if others make codes too.</summary>
    public string CodePrefix { get; init; } = "";

    /// <summary>Where players send their datagrams; none is the host by which they asked.</summary>
    public string? RelayHost { get; init; }

    public ServerLimits Limits { get; init; } = new();

    /// <exception cref="FormatException">A value that cannot work.</exception>
    public void Check()
    {
        if (Port is < 0 or > ushort.MaxValue)
            throw new FormatException($"--Port: {Port} is no port.");
        if (Proxy is not null && !IPAddress.TryParse(Proxy, out _))
            throw new FormatException($"--Proxy: '{Proxy}' is not an address such as 10.0.0.2.");
        if (RelayHost is not null && Uri.CheckHostName(RelayHost) is not (UriHostNameType.Dns or UriHostNameType.IPv4))
            throw new FormatException($"--RelayHost: '{RelayHost}' is not a name such as play.example.org or an IPv4 address, which stand alone.");
        if (CodePrefix.Length > LongestPrefix || !CodePrefix.All(Rooms.CodeLetters.Contains))
            throw new FormatException($"--CodePrefix: '{CodePrefix}' is not up to {LongestPrefix} of the letters {Rooms.CodeLetters}.");
    }
}
