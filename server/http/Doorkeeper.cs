using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Veyldrift.Server;

/// <summary>Lets only so many connections of one address in, before anything is read from them, and shows out who asks nothing.</summary>
internal sealed class Doorkeeper(ServerSettings settings)
{
    private static readonly TimeSpan s_FirstQuestion = TimeSpan.FromSeconds(10);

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

        var visit = new Visit();
        connection.Features.Set(visit);
        using var patience = new Timer(_ => visit.EndIfSilent(connection), state: null, s_FirstQuestion, Timeout.InfiniteTimeSpan);
        try
        {
            await next(connection);
        }
        finally
        {
            Leave(address);
        }
    };

    /// <summary>From then on the connection may rest between two questions.</summary>
    public static Task NoteQuestion(HttpContext asked, RequestDelegate next)
    {
        asked.Features.Get<Visit>()!.HasAsked = true;
        return next(asked);
    }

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

    private sealed class Visit
    {
        private volatile bool m_HasAsked;

        public bool HasAsked
        {
            set => m_HasAsked = value;
        }

        public void EndIfSilent(ConnectionContext connection)
        {
            if (!m_HasAsked)
                connection.Abort();
        }
    }
}
