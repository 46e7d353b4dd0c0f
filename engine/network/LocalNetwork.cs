using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Veyldrift.Engine;

/// <summary>This machine's place in the network. Every call asks the system anew, which takes some milliseconds.</summary>
public static class LocalNetwork
{
    /// <summary>Its IPv4 addresses as dotted text, in the system's order and without loopback.</summary>
    public static List<string> ListAddresses()
    {
        var addresses = ListInterfaces()?.SelectMany(AddressesOf) ?? LookUpOwnName();
        return [.. addresses.Select(address => address.ToString())];
    }

    /// <summary>Whether an interface has a real address and a gateway; nothing is sent to find out.</summary>
    public static bool SeemsToReachInternet() => ListInterfaces()?.Exists(LeadsOut) ?? false;

    private static bool LeadsOut(IPInterfaceProperties link) =>
        AddressesOf(link).Any(address => address.GetAddressBytes() is not [169, 254, ..]) &&
        link.GatewayAddresses.Any(gateway => !gateway.Address.Equals(IPAddress.Any));

    private static IEnumerable<IPAddress> AddressesOf(IPInterfaceProperties link) =>
        link.UnicastAddresses.Select(entry => entry.Address).Where(address => address.AddressFamily == AddressFamily.InterNetwork);

    private static List<IPInterfaceProperties>? ListInterfaces()
    {
        try
        {
            return
            [
                .. from link in NetworkInterface.GetAllNetworkInterfaces()
                   where link.OperationalStatus == OperationalStatus.Up && link.NetworkInterfaceType != NetworkInterfaceType.Loopback
                   select link.GetIPProperties(),
            ];
        }
        catch (Exception exception) when (exception is NetworkInformationException or PlatformNotSupportedException or IOException)
        {
            Log.Warning($"[Net] Could not list the network interfaces: {exception.Message}");
            return null;
        }
    }

    private static IEnumerable<IPAddress> LookUpOwnName()
    {
        try
        {
            return UdpAddress.LookUpAsync(Dns.GetHostName()).GetAwaiter().GetResult().Where(address => !IPAddress.IsLoopback(address));
        }
        catch (Exception exception) when (exception is SocketException or ArgumentException or TimeoutException)
        {
            Log.Warning($"[Net] Could not look up this machine's name: {exception.Message}");
            return [];
        }
    }
}
