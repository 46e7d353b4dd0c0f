using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Veyldrift.Engine;

/// <summary>The log; any thread may write to it.</summary>
[StackTraceHidden]
public static class Log
{
    [ThreadStatic]
    private static List<Action<LogEntry>>? s_BusyHandlers;

    static Log()
    {
        AppDomain.CurrentDomain.UnhandledException += (_, failure) => Exception((Exception)failure.ExceptionObject);
        TaskScheduler.UnobservedTaskException += (_, failure) => Exception(failure.Exception);
    }

    /// <summary>Raised for every line, on the thread that logged it. A handler does not hear what it logs itself.</summary>
    public static event Action<LogEntry>? Written;

    public static void Info(string message) => Write(new(message, "", LogLevel.Log));

    public static void Warning(string message) => Write(new(message, "", LogLevel.Warning));

    /// <summary>The compiler fills in the caller, which a stack walk would miss once it has been inlined.</summary>
    public static void Error(
        string message, [CallerMemberName] string method = "", [CallerFilePath] string file = "", [CallerLineNumber] int line = 0) =>
        Write(new(message, Traces.FromCaller(method, file, line), LogLevel.Error));

    /// <summary>Logs the message when the condition is false; never ends the program.</summary>
    public static void Assert(
        bool condition, string message,
        [CallerMemberName] string method = "", [CallerFilePath] string file = "", [CallerLineNumber] int line = 0)
    {
        if (!condition)
            Write(new(message, Traces.FromCaller(method, file, line), LogLevel.Assert));
    }

    public static void Exception(Exception exception) => Write(new(Describe(exception), Traces.Of(exception), LogLevel.Exception));

    internal static void ResetStatics() => Written = null;

    private static string Describe(Exception exception) =>
        $"{exception.GetType().Name}: {exception.Message}{(exception.InnerException is { } inner ? " ---> " + Describe(inner) : "")}";

    private static void Write(LogEntry entry)
    {
        entry = entry with { Message = entry.Message.ReplaceLineEndings("\n") };
        LogOutput.Write(entry);

        var busy = s_BusyHandlers ??= [];
        foreach (var handler in Delegate.EnumerateInvocationList(Written))
        {
            if (busy.Contains(handler))
                continue;

            busy.Add(handler);
            Notice.Raise(handler, entry);
            busy.RemoveAt(busy.Count - 1);
        }
    }
}
