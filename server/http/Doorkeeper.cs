/*
 * Keeps the number of open connections within its limit by ending one whenever another comes in at
 * the full count. Guard spans the life of a connection: it enters a Visit, runs the rest of the
 * pipeline and takes the Visit out again. NoteQuestion renews the Visit's time with each request.
 * The set is touched only under the lock.
 */
using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Veyldrift.Server;

/// <summary>Lets everybody in before anything is read from them. When the house is full, somebody has to go.</summary>
internal sealed class Doorkeeper(ServerSettings settings, Origins origins, TimeProvider time)
{
    private readonly Lock m_Lock = new();
    private readonly HashSet<Visit> m_Inside = [];

    public async Task Guard(ConnectionContext connection, ConnectionDelegate next)
    {
        var visit = new Visit(connection, origins.Of((connection.RemoteEndPoint as IPEndPoint)?.Address)) { LastHeard = time.GetTimestamp() };
        // NoteQuestion finds the visit again through this feature, so Guard must wrap each
        // connection whose requests pass there.
        connection.Features.Set(visit);
        Enter(visit);
        try
        {
            await next(connection);
        }
        finally
        {
            lock (m_Lock)
                m_Inside.Remove(visit);
        }
    }

    public Task NoteQuestion(HttpContext asked, RequestDelegate next)
    {
        asked.Features.Get<Visit>()!.LastHeard = time.GetTimestamp();
        return next(asked);
    }

    private void Enter(Visit visit)
    {
        lock (m_Lock)
        {
            if (m_Inside.Count >= settings.Limits.Connections)
            {
                var spare = origins.MakeRoom(m_Inside, "connections");
                // Taken out at once, without waiting for its own Guard to end: at a limit of 2000
                // the count goes to 1999 and back to 2000. The later removal in Guard then finds
                // nothing and does no harm.
                m_Inside.Remove(spare);
                spare.Connection.Abort();
            }

            m_Inside.Add(visit);
        }
    }

    private sealed class Visit(ConnectionContext connection, Origin origin) : ITakesRoom
    {
        private long m_LastHeard;

        public ConnectionContext Connection => connection;

        public Origin Origin => origin;

        public long LastHeard
        {
            get => Volatile.Read(ref m_LastHeard);
            set => Volatile.Write(ref m_LastHeard, value);
        }
    }
}
