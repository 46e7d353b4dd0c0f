using Microsoft.AspNetCore.Builder;
using Veyldrift.Server;

namespace Veyldrift.Playtest;

/// <summary>A server for online games at a free port of this machine.</summary>
internal sealed class PrivateServer : IDisposable
{
    private readonly string m_Folder = Directory.CreateTempSubdirectory("veyldrift-server-").FullName;
    private readonly WebApplication m_Server;

    public PrivateServer()
    {
        m_Server = OnlineServerHost.Build(["--Port", "0", "--Data", m_Folder, "--RelayHost", "127.0.0.1"]);
        m_Server.StartAsync().Wait();
        Address = OnlineServerHost.AddressOf(m_Server);
    }

    /// <summary>As players give it to the game.</summary>
    public string Address { get; }

    public void Dispose()
    {
        m_Server.StopAsync().Wait();
        ((IDisposable)m_Server).Dispose();
        Directory.Delete(m_Folder, recursive: true);
    }
}
