using System.Buffers.Binary;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Veyldrift.Engine;

/// <summary>This machine's place in the network. Every call asks the system anew, which takes some milliseconds.</summary>
public static class LocalNetwork
{
    // How the names and the descriptions of adapters begin or read that are no hardware.
    private static readonly string[] s_MadeUpNames =
        ["docker", "br-", "veth", "virbr", "vbox", "vmnet", "vpn", "tun", "utun", "tap", "wg", "ppp", "zt", "tailscale"];
    private static readonly string[] s_MadeUpKinds = ["virtual", "vpn", "tunnel", "tap-", "wireguard"];

    /// <summary>
    /// Its IPv4 addresses without loopback. Those by which others on the same network most likely reach it come first, those of virtual
    /// adapters last.
    /// </summary>
    public static List<LocalAddress> ListAddresses()
    {
        var links = ListInterfaces()?.OrderBy(static it => IsMadeUp(it.Link)).ThenBy(static it => !HasGateway(it.Settings)).Select(static it => it.Settings);
        return
        [
            .. links?.SelectMany(EntriesOf).Select(static entry => new LocalAddress($"{entry.Address}", EverybodyBeside(entry)))
                ?? LookUpOwnName().Select(static address => new LocalAddress($"{address}", uint.MaxValue)),
        ];
    }

    /// <summary>Whether an interface has a real address and a gateway; nothing is sent to find out.</summary>
    public static bool SeemsToReachInternet() => ListInterfaces()?.Exists(static it => LeadsOut(it.Settings)) ?? false;

    private static bool LeadsOut(IPInterfaceProperties link) =>
        EntriesOf(link).Any(static entry => entry.Address.GetAddressBytes() is not [169, 254, ..]) && HasGateway(link);

    private static bool HasGateway(IPInterfaceProperties link) => link.GatewayAddresses.Any(gateway => !gateway.Address.Equals(IPAddress.Any));

    private static bool IsMadeUp(NetworkInterface link) =>
        link.GetPhysicalAddress().GetAddressBytes().Length == 0 ||
        Array.Exists(s_MadeUpNames, name => link.Name.StartsWith(name, StringComparison.OrdinalIgnoreCase)) ||
        Array.Exists(s_MadeUpKinds, kind => link.Description.Contains(kind, StringComparison.OrdinalIgnoreCase));

    private static IEnumerable<UnicastIPAddressInformation> EntriesOf(IPInterfaceProperties link) =>
        link.UnicastAddresses.Where(static entry => entry.Address.AddressFamily == AddressFamily.InterNetwork);

    private static uint EverybodyBeside(UnicastIPAddressInformation entry) =>
        BinaryPrimitives.ReadUInt32BigEndian(entry.Address.GetAddressBytes()) | (uint.MaxValue >> entry.PrefixLength);

    private static List<(NetworkInterface Link, IPInterfaceProperties Settings)>? ListInterfaces()
    {
        try
        {
            return
            [
                .. from link in NetworkInterface.GetAllNetworkInterfaces()
                   where link.OperationalStatus == OperationalStatus.Up && link.NetworkInterfaceType != NetworkInterfaceType.Loopback
                   select (link, link.GetIPProperties()),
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
