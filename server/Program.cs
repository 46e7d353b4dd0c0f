using System.Net.Sockets;
using System.Security.Cryptography;
using Veyldrift.Server;

if (ServerOptions.AsksForHelp(args))
{
    Console.WriteLine(ServerOptions.Usage);
    return 0;
}

try
{
    await using var server = OnlineServerHost.Build(args);
    await server.StartAsync();
    Console.WriteLine($"Players reach this server at {OnlineServerHost.AddressOf(server)}");
    await server.WaitForShutdownAsync();
    return 0;
}
catch (OperationCanceledException)
{
    // It was told to end before it had begun.
    return 0;
}
catch (CryptographicException failure)
{
    Console.Error.WriteLine($"The certificate cannot be read: {failure.Message}");
    return 1;
}
catch (Exception failure) when (failure is FormatException or InvalidOperationException or IOException or UnauthorizedAccessException or SocketException)
{
    Console.Error.WriteLine(failure.Message);
    return failure is FormatException ? 2 : 1;
}
