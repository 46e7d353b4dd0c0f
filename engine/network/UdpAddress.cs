using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;

namespace Veyldrift.Engine;

/// <summary>An IPv4 address, as one number with its first byte highest, and a port.</summary>
public readonly record struct UdpAddress(uint Host, ushort Port)
{
    private static readonly TimeSpan s_LookUpLimit = TimeSpan.FromSeconds(3);

    /// <summary>Such as "192.168.0.7".</summary>
    public string HostText => $"{Host >> 24}.{(byte)(Host >> 16)}.{(byte)(Host >> 8)}.{(byte)Host}";

    /// <summary>Everybody on the local network.</summary>
    public static UdpAddress Broadcast(ushort port) => new(uint.MaxValue, port);

    /// <summary>This machine.</summary>
    public static UdpAddress Loopback(ushort port) => new(0x7F000001, port);

    /// <summary>
    /// Reads a numeric address at once, or looks a name up for at most 3 seconds and takes its first IPv4 address. The error is empty
    /// if there is an address.
    /// </summary>
    public static async Task<(UdpAddress Address, string Error)> ResolveAsync(string host, int port)
    {
        if (!IsPort(port, out string error))
            return (default, error);

        try
        {
            var found = await LookUpAsync(host.Trim());
            return Array.Find(found, address => address.AddressFamily == AddressFamily.InterNetwork) is { } first
                ? (new(BinaryPrimitives.ReadUInt32BigEndian(first.GetAddressBytes()), (ushort)port), "")
                : (default, $"'{host}' has no IPv4 address.");
        }
        catch (Exception exception) when (exception is SocketException or ArgumentException or TimeoutException)
        {
            return (default, exception.Message);
        }
    }

    public override string ToString() => $"{HostText}:{Port}";

    internal static bool IsPort(int port, out string error)
    {
        error = port is >= 1 and <= ushort.MaxValue ? "" : $"Port {port} is not between 1 and {ushort.MaxValue}.";
        return error.Length == 0;
    }

    internal static async Task<IPAddress[]> LookUpAsync(string host)
    {
        // The system would answer an empty name with this machine's own addresses.
        if (host.Length == 0)
            return [];
        if (IPAddress.TryParse(host, out var numeric))
            return [numeric];
        return await Dns.GetHostAddressesAsync(host, AddressFamily.InterNetwork).WaitAsync(s_LookUpLimit).ConfigureAwait(false);
    }
}
