using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Veyldrift.Server;

/// <summary>Lets only so many connections of one address in, before anything is read from them.</summary>
internal sealed class Doorkeeper(ServerSettings settings)
{
    private readonly IPAddress? m_Proxy = settings.Proxy is null ? null : AddressGroup.Of(IPAddress.Parse(settings.Proxy));
    private readonly Lock m_Lock = new();
    private readonly Dictionary<IPAddress, int> m_Inside = [];

    public ConnectionDelegate Guard(ConnectionDelegate next) => async connection =>
    {
        var address = AddressGroup.Of((connection.RemoteEndPoint as IPEndPoint)?.Address);
        if (!TryEnter(address))
        {
            connection.Abort();
            return;
        }

        try
        {
            await next(connection);
        }
        finally
        {
            Leave(address);
        }
    };

    /// <summary>All players come through the proxy, which has limits of its own.</summary>
    private bool TryEnter(IPAddress address)
    {
        lock (m_Lock)
        {
            int inside = m_Inside.GetValueOrDefault(address);
            if (inside >= settings.Limits.ConnectionsPerAddress && !address.Equals(m_Proxy))
                return false;

            m_Inside[address] = inside + 1;
            return true;
        }
    }

    private void Leave(IPAddress address)
    {
        lock (m_Lock)
        {
            if (--m_Inside[address] == 0)
                m_Inside.Remove(address);
        }
    }
}
