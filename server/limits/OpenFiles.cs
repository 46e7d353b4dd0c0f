using System.Globalization;

namespace Veyldrift.Server;

/// <summary>Each connection is an open file. A server that needs more than the system allows would end with all its games.</summary>
internal static class OpenFiles
{
    // What the server opens for itself, and those who are about to leave.
    private const int Others = 300 + Gate.WayOut;
    private const string Limits = "/proc/self/limits";
    private const string Name = "Max open files";

    /// <summary>As many of the wanted connections as there can be.</summary>
    public static int Allow(int wanted) => Allow(wanted, File.Exists(Limits) ? File.ReadLines(Limits) : []);

    internal static int Allow(int wanted, IEnumerable<string> limits)
    {
        string? most = limits.FirstOrDefault(static line => line.StartsWith(Name, StringComparison.Ordinal))
            ?[Name.Length..].Split(' ', StringSplitOptions.RemoveEmptyEntries)[0];
        return int.TryParse(most, CultureInfo.InvariantCulture, out int files) ? Math.Clamp(files - Others, 1, wanted) : wanted;
    }
}
