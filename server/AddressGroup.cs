using System.Net;

namespace Veyldrift.Server;

/// <summary>Addresses that count as one: a household has one IPv4 address, but a whole /64 network of IPv6.</summary>
internal static class AddressGroup
{
    private const int NetworkBytes = 8;

    public static IPAddress Of(IPAddress? address)
    {
        address ??= IPAddress.None;
        if (address.IsIPv4MappedToIPv6)
            return address.MapToIPv4();

        byte[] bytes = address.GetAddressBytes();
        bytes.AsSpan(Math.Min(bytes.Length, NetworkBytes)).Clear();
        return new IPAddress(bytes);
    }
}
