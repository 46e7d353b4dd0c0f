using System.Diagnostics;

namespace Veyldrift.Engine;

/// <summary>Stack traces. Error lists are keyed on the first line, so it names the place in words that never vary.</summary>
[StackTraceHidden]
internal static class Traces
{
    public static string FromCaller(string method, string file, int line) => $"{method} ({file}:{line})\n{Tidy(CurrentStack())}";

    public static string Of(Exception exception)
    {
        var stacks = new List<string>();
        for (var cause = exception; cause is not null; cause = cause.InnerException)
        {
            if (cause.StackTrace is { Length: > 0 } stack)
                stacks.Add(Tidy(stack));
        }

        string frames = stacks.Count > 0 ? string.Join("\n   --- caused by\n", stacks) : Tidy(CurrentStack());

        // Without its line number, which shifts when the runtime optimises the method.
        string thrower = frames.Split(["\n", " in "], 2, StringSplitOptions.TrimEntries)[0];
        return $"{(thrower.StartsWith("at ", StringComparison.Ordinal) ? thrower[3..] : thrower)}\n{frames}";
    }

    private static string CurrentStack() => new StackTrace(fNeedFileInfo: true).ToString();

    private static string Tidy(string stack) => stack.ReplaceLineEndings("\n").TrimEnd();
}
