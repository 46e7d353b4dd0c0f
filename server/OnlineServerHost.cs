using System.Net;
using System.Net.Security;
using System.Text.Json;
using Microsoft.AspNetCore.Authentication.BearerToken;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.DataProtection;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.AspNetCore.Server.Kestrel.Https;
using Microsoft.AspNetCore.Server.Kestrel.Core;

namespace Veyldrift.Server;

/// <summary>Puts the server together from its options.</summary>
internal static class OnlineServerHost
{
    // The sign-ins of several servers are good for all as long as none makes a new key.
    private static readonly TimeSpan s_KeyLifetime = TimeSpan.FromDays(3650);

    // The game lets go of a connection sooner, so that the server never hangs up on a question.
    private static readonly TimeSpan s_IdleConnection = TimeSpan.FromSeconds(30);
    private static readonly TimeSpan s_SlowQuestion = TimeSpan.FromSeconds(10);

    /// <param name="args">Options such as <c>--Port 5000</c>.</param>
    /// <param name="change">For tests: what is to be different.</param>
    public static WebApplication Build(string[] args, Action<IServiceCollection>? change = null)
    {
        ServerOptions.Check(args);
        var builder = WebApplication.CreateBuilder(new WebApplicationOptions { Args = args, EnvironmentName = Environments.Production });
        var settings = builder.Configuration.Get<ServerSettings>() ?? new ServerSettings();
        settings.Check();
        int wantedConnections = settings.Limits.Connections;
        settings = settings with { Limits = settings.Limits with { Connections = OpenFiles.Allow(wantedConnections) } };
        PrivateFiles.MakeFolder(settings.Data);
        builder.WebHost.ConfigureKestrel((context, kestrel) => Listen(kestrel, context.Configuration, settings));
        KeepQuiet(builder.Logging);
        AddServices(builder.Services, settings);
        change?.Invoke(builder.Services);

        var app = builder.Build();
        if (settings.Limits.Connections < wantedConnections)
            app.Logger.LogWarning("The system allows few open files: there is room for {Connections} connections at a time.", settings.Limits.Connections);
        if (!HasEndpoints(app.Configuration))
            _ = app.Services.GetRequiredService<Certificate>().Current;

        app.Use(app.Services.GetRequiredService<Doorkeeper>().NoteQuestion).Use(RefusePlainText);
        if (settings.Proxy is not null)
            app.UseForwardedHeaders().Use(RefusePlainText);
        app.UseStatusCodePages(static refused => Refusals.Write(refused.HttpContext));
        app.UseAuthentication();
        app.Use(Weight.Take);
        app.UseAuthorization();
        Endpoints.Map(app);
        return app;
    }

    /// <summary>What players give the game, once the server runs.</summary>
    public static string AddressOf(WebApplication app)
    {
        string host = app.Services.GetRequiredService<ServerSettings>().RelayHost ?? "HOST";
        string address = $"https://{host}:{new Uri(app.Urls.First()).Port}";
        return HasOwnCertificate(app.Configuration) ? address : $"{address}#{app.Services.GetRequiredService<Certificate>().Fingerprint}";
    }

    /// <summary>The line for the operator. What stands before the server has an address that only the operator knows.</summary>
    public static string Greet(WebApplication app) =>
        app.Services.GetRequiredService<ServerSettings>().Proxy is null && !HasEndpoints(app.Configuration)
            ? $"Players reach this server at {AddressOf(app)}"
            : "The server runs. Players reach it at the address of what stands before it.";

    private static bool HasOwnCertificate(IConfiguration configuration) => configuration.GetSection(Certificate.Section).Exists();

    private static bool HasEndpoints(IConfiguration configuration) => configuration.GetSection("Kestrel:Endpoints").Exists();

    private static void Listen(KestrelServerOptions kestrel, IConfiguration configuration, ServerSettings settings)
    {
        kestrel.AddServerHeader = false;
        kestrel.Limits.MaxRequestBodySize = ServerLimits.BodyBytes;
        kestrel.Limits.KeepAliveTimeout = s_IdleConnection;
        kestrel.Limits.RequestHeadersTimeout = s_SlowQuestion;
        var doorkeeper = kestrel.ApplicationServices.GetRequiredService<Doorkeeper>();
        kestrel.ConfigureEndpointDefaults(endpoint => endpoint.Use(next => connection => doorkeeper.Guard(connection, next)));
        if (HasEndpoints(configuration))
            return;

        // It would read the certificate for itself, and again whenever the file changes.
        kestrel.Configure();
        var certificate = kestrel.ApplicationServices.GetRequiredService<Certificate>();
        var https = new TlsHandshakeCallbackOptions { OnConnection = _ => new(new SslServerAuthenticationOptions { ServerCertificateContext = certificate.Current }) };
        kestrel.ListenAnyIP(settings.Port, endpoint => endpoint.UseHttps(https));
    }

    /// <summary>The framework would log who asks for what, and a failed start, which the program tells in a sentence.</summary>
    private static void KeepQuiet(ILoggingBuilder logging)
    {
        logging.ClearProviders().AddSimpleConsole(static console => console.SingleLine = true);
        logging.AddFilter("Microsoft", LogLevel.Warning).AddFilter("Microsoft.AspNetCore.DataProtection", LogLevel.Error)
            .AddFilter("Microsoft.Extensions.Hosting.Internal.Host", LogLevel.Critical);
    }

    private static void AddServices(IServiceCollection services, ServerSettings settings)
    {
        services.AddSingleton(settings).AddSingleton(TimeProvider.System).AddSingleton(Certificate.Of);
        services.AddSingleton<Origins>().AddSingleton<Guessers>().AddSingleton<IConnectionListenerFactory, Gate>().AddSingleton<Doorkeeper>();
        services.AddSingleton<Rooms>().AddSingleton<Lobbies>().AddHostedService<LinkServer>();
        services.AddAuthentication(BearerTokenDefaults.AuthenticationScheme).AddBearerToken();
        services.AddAuthorization();
        services.AddDataProtection().SetApplicationName("veyldrift").SetDefaultKeyLifetime(s_KeyLifetime)
            .PersistKeysToFileSystem(PrivateFiles.MakeFolder(Path.Combine(settings.Data, "keys")));
        services.ConfigureHttpJsonOptions(static json =>
        {
            // A question that lacks something is refused, and not answered by a crash.
            json.SerializerOptions.RespectNullableAnnotations = true;
            json.SerializerOptions.RespectRequiredConstructorParameters = true;
        });
        services.Configure<ForwardedHeadersOptions>(options =>
        {
            options.ForwardedHeaders = ForwardedHeaders.XForwardedFor | ForwardedHeaders.XForwardedProto;
            options.KnownIPNetworks.Clear();
            options.KnownProxies.Clear();
            if (settings.Proxy is not null)
                options.KnownProxies.Add(IPAddress.Parse(settings.Proxy));
        });
    }

    /// <summary>Sign-ins and passwords travel in the clear only within this machine.</summary>
    private static Task RefusePlainText(HttpContext asked, RequestDelegate next)
    {
        if (asked.Request.IsHttps || (asked.Connection.RemoteIpAddress is { } address && IPAddress.IsLoopback(address)))
            return next(asked);

        asked.Response.StatusCode = StatusCodes.Status400BadRequest;
        return Refusals.Write(asked);
    }
}
