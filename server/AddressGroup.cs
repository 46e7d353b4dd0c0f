using System.Net;

namespace Veyldrift.Server;

/// <summary>Addresses that count as one: a household has one IPv4 address, but up to 256 networks of IPv6, which make up a /56.</summary>
internal static class AddressGroup
{
    private const int NetworkBytes = 7;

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
