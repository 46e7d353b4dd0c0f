using System.Collections.Concurrent;
using Microsoft.AspNetCore.Builder;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using Veyldrift.Net;
using LogLevel = Microsoft.Extensions.Logging.LogLevel;

namespace Veyldrift.Server.Tests;

/// <summary>A server with a free port, a clock that can be put forward, and its log in reach.</summary>
internal sealed class TestServer : IDisposable
{
    private readonly TempFolder m_Data = new();
    private readonly WebApplication m_App;

    public TestServer(params string[] options)
    {
        m_App = OnlineServerHost.Build(["--Port", "0", "--Data", m_Data.Location, "--RelayHost", "127.0.0.1", .. options], services =>
            services.AddSingleton<TimeProvider>(Time).AddSingleton<ILoggerProvider>(Log));
        Task.Run(() => m_App.StartAsync()).Wait();
        Assert.True(OnlineAddress.TryParse(OnlineServerHost.AddressOf(m_App), out var address, out _));
        Address = address;
    }

    public OnlineAddress Address { get; }

    public MovableTime Time { get; } = new();

    public LogBook Log { get; } = new();

    public T Get<T>() where T : notnull => m_App.Services.GetRequiredService<T>();

    public void Stop() => Task.Run(() => m_App.StopAsync()).Wait();

    public void Dispose()
    {
        Stop();
        Task.Run(async () => await m_App.DisposeAsync()).Wait();
        m_Data.Dispose();
    }

    public sealed class MovableTime : TimeProvider
    {
        private long m_Ahead;

        public void Advance(double seconds) => Interlocked.Add(ref m_Ahead, (long)(seconds * TimestampFrequency));

        public override long GetTimestamp() => base.GetTimestamp() + Interlocked.Read(ref m_Ahead);

        public override DateTimeOffset GetUtcNow() =>
            base.GetUtcNow() + TimeSpan.FromSeconds((double)Interlocked.Read(ref m_Ahead) / TimestampFrequency);
    }

    /// <summary>All that the server logs, at every level that it lets through.</summary>
    public sealed class LogBook : ILoggerProvider, ILogger
    {
        public ConcurrentQueue<string> Lines { get; } = new();

        public ILogger CreateLogger(string categoryName) => this;

        public IDisposable? BeginScope<TState>(TState state) where TState : notnull => null;

        public bool IsEnabled(LogLevel logLevel) => true;

        public void Log<TState>(LogLevel logLevel, EventId eventId, TState state, Exception? exception, Func<TState, Exception?, string> formatter) =>
            Lines.Enqueue($"{logLevel}: {formatter(state, exception)} {exception}");

        public void Dispose() { }
    }
}
