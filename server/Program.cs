/*
 * Runs the server until it shuts down and turns each expected end into an exit code: 0 for help or
 * an orderly end, 2 for a malformed option, 1 for another failure.
 */
using System.Net.Sockets;
using Veyldrift.Server;

// Comes before the build, so help appears even beside wrong options.
if (ServerOptions.AsksForHelp(args))
{
    Console.WriteLine(ServerOptions.Usage);
    return 0;
}

try
{
    await using var server = OnlineServerHost.Build(args);
    await server.StartAsync();
    Console.WriteLine(OnlineServerHost.Greet(server));
    await server.WaitForShutdownAsync();
    return 0;
}
catch (OperationCanceledException)
{
    // It was told to end before it had begun.
    return 0;
}
catch (Exception failure) when (failure is FormatException or InvalidOperationException or IOException or UnauthorizedAccessException or SocketException)
{
    Console.Error.WriteLine(failure.Message);
    return failure is FormatException ? 2 : 1;
}
