using System.Net;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Options;

namespace Veyldrift.Server;

/// <summary>Opens a connection only once there is room for it: the process ends when the system has no more files for it.</summary>
internal sealed class Gate(IOptions<SocketTransportOptions> options, ILoggerFactory logs, ServerSettings settings) : IConnectionListenerFactory
{
    /// <summary>For those whom the <see cref="Doorkeeper"/> has sent away: it takes them a moment to leave.</summary>
    public const int WayOut = 100;

    private readonly SocketTransportFactory m_Sockets = new(options, logs);
    private readonly SemaphoreSlim m_Room = new(settings.Limits.Connections + WayOut);

    public async ValueTask<IConnectionListener> BindAsync(EndPoint endpoint, CancellationToken cancellation = default) =>
        new Listener(await m_Sockets.BindAsync(endpoint, cancellation), m_Room);

    private sealed class Listener(IConnectionListener sockets, SemaphoreSlim room) : IConnectionListener
    {
        public EndPoint EndPoint => sockets.EndPoint;

        public async ValueTask<ConnectionContext?> AcceptAsync(CancellationToken cancellation = default)
        {
            await room.WaitAsync(cancellation);
            var connection = await sockets.AcceptAsync(cancellation);
            connection?.ConnectionClosed.Register(() => room.Release());
            return connection;
        }

        public async ValueTask UnbindAsync(CancellationToken cancellation = default)
        {
            await sockets.UnbindAsync(cancellation);

            // Whoever still waits for room is to hear of the end.
            room.Release();
        }

        public ValueTask DisposeAsync() => sockets.DisposeAsync();
    }
}
