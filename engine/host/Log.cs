namespace Veyldrift.Engine;

/// <summary>The log; any thread may write to it.</summary>
public static class Log
{
    /// <summary>Raised for every line, on the thread that logged it.</summary>
    public static event Action<LogEntry>? Written;

    public static void Info(string message) => Write(new(message, "", LogLevel.Log));

    public static void Warning(string message) => Write(new(message, "", LogLevel.Warning));

    public static void Error(string message) => Write(new(message, Environment.StackTrace, LogLevel.Error));

    public static void Exception(Exception exception) =>
        Write(new($"{exception.GetType().Name}: {exception.Message}", exception.StackTrace ?? "", LogLevel.Exception));

    /// <summary>Logs the message when the condition is false; never ends the program.</summary>
    public static void Assert(bool condition, string message)
    {
        if (!condition)
            Write(new(message, Environment.StackTrace, LogLevel.Assert));
    }

    internal static void ResetStatics() => Written = null;

    private static void Write(LogEntry entry)
    {
        Console.WriteLine(entry.Trace.Length == 0 ? entry.Message : $"{entry.Message}\n{entry.Trace}");
        Written?.Invoke(entry);
    }
}
