using System.Net;
using System.Net.Sockets;
using Veyldrift.Net;

namespace Veyldrift.Tests;

/// <summary>Somebody else on the network, who tells of games.</summary>
internal sealed class LanNeighbour : IDisposable
{
    // To all who listen on this machine: of several, only one would get what is sent to a single address.
    private static readonly IPEndPoint s_Everybody = new(IPAddress.Parse("127.255.255.255"), LanDiscovery.Port);

    private readonly Socket m_Socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { EnableBroadcast = true };

    public LanNeighbour(string address) => m_Socket.Bind(new IPEndPoint(IPAddress.Parse(address), 0));

    public void Tell(string host, ushort port = UdpTransport.UsualPort, bool hasGuest = false, uint? version = null)
    {
        var message = new NetWriter(64);
        message.Raw("VDLAN"u8);
        message.UInt(version ?? NetProtocol.TransportId);
        message.UShort(port);
        message.String(host);
        message.Bool(hasGuest);
        m_Socket.SendTo(message.Written, s_Everybody);
    }

    public void Dispose() => m_Socket.Dispose();
}
