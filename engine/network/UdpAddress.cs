using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;

namespace Veyldrift.Engine;

/// <summary>An IPv4 address, as one number with its first byte highest, and a port.</summary>
public readonly record struct UdpAddress(uint Host, ushort Port)
{
    // The caller waits, with the picture standing still.
    private static readonly TimeSpan s_LookUpLimit = TimeSpan.FromSeconds(3);

    /// <summary>Such as "192.168.0.7".</summary>
    public string HostText => $"{Host >> 24}.{(byte)(Host >> 16)}.{(byte)(Host >> 8)}.{(byte)Host}";

    /// <summary>Everybody on the local network.</summary>
    public static UdpAddress Broadcast(ushort port) => new(uint.MaxValue, port);

    /// <summary>This machine.</summary>
    public static UdpAddress Loopback(ushort port) => new(0x7F000001, port);

    /// <summary>Reads a numeric address, or looks a name up for at most 3 seconds and takes its first IPv4 address.</summary>
    public static bool TryResolve(string host, int port, out UdpAddress address, out string error)
    {
        address = default;
        if (!IsPort(port, out error))
            return false;

        try
        {
            if (Array.Find(LookUp(host.Trim()), found => found.AddressFamily == AddressFamily.InterNetwork) is { } first)
                address = new(BinaryPrimitives.ReadUInt32BigEndian(first.GetAddressBytes()), (ushort)port);
            else
                error = $"'{host}' has no IPv4 address.";
        }
        catch (Exception exception) when (exception is SocketException or ArgumentException or TimeoutException)
        {
            error = exception.Message;
        }

        return error.Length == 0;
    }

    public override string ToString() => $"{HostText}:{Port}";

    internal static bool IsPort(int port, out string error)
    {
        error = port is >= 1 and <= ushort.MaxValue ? "" : $"Port {port} is not between 1 and {ushort.MaxValue}.";
        return error.Length == 0;
    }

    internal static IPAddress[] LookUp(string host)
    {
        // The system would answer an empty name with this machine's own addresses.
        if (host.Length == 0)
            return [];
        if (IPAddress.TryParse(host, out var numeric))
            return [numeric];
        return Dns.GetHostAddressesAsync(host, AddressFamily.InterNetwork).WaitAsync(s_LookUpLimit).GetAwaiter().GetResult();
    }
}
