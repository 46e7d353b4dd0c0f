using System.Collections.Concurrent;
using System.IO.Pipes;
using System.Text;

namespace Veyldrift.Playtest;

/// <summary>The line by which another shell talks to a game that is played by hand.</summary>
internal static class HandLine
{
    private const int ConnectMilliseconds = 60_000;

    // Ends a question, since both directions stay open.
    private const string End = "\0";

    public static void Listen(string name, BlockingCollection<(string, TextWriter, Action)> orders) => new Thread(() =>
    {
        while (true)
        {
            using var line = new NamedPipeServerStream(PipeOf(name));
            line.WaitForConnection();
            using var reader = new StreamReader(line, leaveOpen: true);
            using var answer = new StringWriter();
            using var done = new ManualResetEventSlim();
            var text = new List<string>();
            while (reader.ReadLine() is { } next && next != End)
                text.Add(next);
            orders.Add((string.Join('\n', text), answer, done.Set));
            done.Wait();
            try
            {
                using var writer = new StreamWriter(line);
                writer.Write(answer);
            }
            catch (IOException)
            {
                // Whoever asked no longer waits for the answer.
            }
        }
    }) { IsBackground = true }.Start();

    /// <summary>Hands the words to the game of this name, and prints its answer.</summary>
    public static int Say(string name, string words)
    {
        using var line = new NamedPipeClientStream(PipeOf(name));
        try
        {
            line.Connect(ConnectMilliseconds);
            line.Write(Encoding.UTF8.GetBytes($"{words}\n{End}\n"));
            using var reader = new StreamReader(line);
            Console.Write(reader.ReadToEnd());
            return 0;
        }
        catch (TimeoutException)
        {
            Console.Error.WriteLine($"No game is called {name}: start one with hand --name {name}");
        }
        catch (IOException)
        {
            Console.Error.WriteLine("The game has ended.");
        }

        return 1;
    }

    private static string PipeOf(string name) => "veyldrift-hand-" + name;
}
