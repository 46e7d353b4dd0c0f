/*
 * Runs the real server inside the test process and speaks HTTP to it. The constructor builds and
 * starts the app, reads the address it was given and points a client there. Ask, AskRaw and AskAs
 * all end in one Send, which returns the status and the parsed JSON. The token set by SignIn stays
 * on the client and goes with later questions. What the server logs is gathered in Log, which can
 * still be read after Stop.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Http.Headers;
using System.Net.Http.Json;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Builder;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using Veyldrift.Net;
using LogLevel = Microsoft.Extensions.Logging.LogLevel;

namespace Veyldrift.Server.Tests;

/// <summary>A server at a free port, which can also be asked by hand.</summary>
internal sealed class TestServer : IDisposable
{
    private readonly TempFolder m_Data = new();
    private readonly WebApplication m_App;
    private readonly HttpClient m_Client;

    public TestServer(TimeProvider time, params string[] options)
    {
        string[] usual = ["--Port", "0", "--Data", m_Data.Location, "--RelayHost", "127.0.0.1"];
        // The server gets the caller's clock, so a test that moves it moves the server's time as
        // well. Log is already there, because property initializers run before the constructor's
        // body.
        m_App = OnlineServerHost.Build([.. usual, .. options], services => services.AddSingleton(time).AddSingleton<ILoggerProvider>(Log));
        // Task.Run leaves the caller's synchronization context behind, so that blocking here
        // cannot hold up the continuations of the start. Port 0 means any free port, so the
        // address is known only afterwards.
        Task.Run(() => m_App.StartAsync()).Wait();
        Assert.True(OnlineAddress.TryParse(OnlineServerHost.AddressOf(m_App), out var address, out _));
        Address = address;
        // Questions asked by hand take whatever certificate the server shows; the game's own check
        // is not involved here.
        m_Client = new HttpClient(new HttpClientHandler { ServerCertificateCustomValidationCallback = static (_, _, _, _) => true })
        {
            BaseAddress = address.Url,
        };
    }

    public OnlineAddress Address { get; }

    public LogBook Log { get; } = new();

    public string DataFolder => m_Data.Location;

    /// <summary>Without one, nobody is signed in.</summary>
    public string? Token
    {
        // The client's default header is the only place where the token is kept.
        get => m_Client.DefaultRequestHeaders.Authorization?.Parameter;
        set => m_Client.DefaultRequestHeaders.Authorization = value is null ? null : new AuthenticationHeaderValue("Bearer", value);
    }

    /// <summary>Signs in as somebody new.</summary>
    public string SignIn() => Token = Ask("POST", "sign-in").Answer.GetProperty("token").GetString()!;

    public (HttpStatusCode Status, JsonElement Answer) Ask(string method, string path, object? body = null) =>
        Send(method, path, body is null ? null : JsonContent.Create(body));

    /// <summary>
    /// The bytes go out as they are but are labelled as JSON, so that broken bodies reach the
    /// server's reader.
    /// </summary>
    public (HttpStatusCode Status, JsonElement Answer) AskRaw(string method, string path, byte[] body)
    {
        var content = new ByteArrayContent(body);
        content.Headers.ContentType = new MediaTypeHeaderValue("application/json");
        return Send(method, path, content);
    }

    /// <summary>Signs in through what says that it is a proxy.</summary>
    public (HttpStatusCode Status, JsonElement Answer) AskAs(string forwardedFor, string scheme)
    {
        using var question = new HttpRequestMessage(HttpMethod.Post, "sign-in");
        question.Headers.Add("X-Forwarded-For", forwardedFor);
        question.Headers.Add("X-Forwarded-Proto", scheme);
        return Send(question);
    }

    public T Get<T>() where T : notnull => m_App.Services.GetRequiredService<T>();

    public void Stop() => Task.Run(() => m_App.StopAsync()).Wait();

    public void Dispose()
    {
        // This also runs when a test has stopped the server already. The folder goes last, after
        // the app that was given it for its data.
        Stop();
        Task.Run(async () => await m_App.DisposeAsync()).Wait();
        m_Client.Dispose();
        m_Data.Dispose();
    }

    private (HttpStatusCode Status, JsonElement Answer) Send(string method, string path, HttpContent? content)
    {
        using var question = new HttpRequestMessage(new HttpMethod(method), path) { Content = content };
        return Send(question);
    }

    private (HttpStatusCode Status, JsonElement Answer) Send(HttpRequestMessage question)
    {
        using var answer = m_Client.Send(question);
        using var reader = new StreamReader(answer.Content.ReadAsStream(), Encoding.UTF8);
        string text = reader.ReadToEnd();
        // An answer without a body is read as an empty object, so callers get an element in any
        // case. The document is not disposed, because the returned element reads from it.
        return (answer.StatusCode, JsonDocument.Parse(text == "" ? "{}" : text).RootElement);
    }

    /// <summary>All that the server logs.</summary>
    public sealed class LogBook : ILoggerProvider, ILogger
    {
        /// <summary>
        /// The server logs from several threads at once.
        /// </summary>
        public ConcurrentQueue<string> Lines { get; } = new();

        public ILogger CreateLogger(string categoryName) => this;

        public IDisposable? BeginScope<TState>(TState state) where TState : notnull => null;

        public bool IsEnabled(LogLevel logLevel) => true;

        /// <summary>
        /// The level stands first, so a test can look for lines that start with "Error". The
        /// exception is written out too, so its text is searched along with the message.
        /// </summary>
        public void Log<TState>(LogLevel logLevel, EventId eventId, TState state, Exception? exception, Func<TState, Exception?, string> formatter) =>
            Lines.Enqueue($"{logLevel}: {formatter(state, exception)} {exception}");

        public void Dispose() { }
    }
}
