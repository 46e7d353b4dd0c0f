using System.Text.RegularExpressions;

namespace Veyldrift.Playtest;

/// <summary>What a player would complain about, each named once with the place where it happened.</summary>
/// <param name="place">Where the game stands now.</param>
internal sealed partial class Findings(Func<string> place)
{
    private const int TailLength = 6;
    private const int MostPrinted = 40;

    // This says what the publisher has to do, not what the game does wrong.
    private static readonly string[] s_Intended = ["no server is set"];

    private readonly Dictionary<string, (string Text, int Count)> m_Found = [];
    private readonly Queue<string> m_Tail = new(TailLength);
    private readonly List<string> m_Errors = [];

    public int Count => m_Found.Count;

    /// <summary>Parts of log lines that the play itself brings about.</summary>
    public string[] Expected { get; set; } = [];

    public void Add(string what)
    {
        // The same fault with other numbers is the same fault.
        string key = Numbers().Replace(what.Split('\n')[0], "#");
        m_Found[key] = m_Found.TryGetValue(key, out var known)
            ? (known.Text, known.Count + 1)
            : ($"{what}\n    at {place()}\n    after: {string.Join("\n           ", m_Tail)}", 1);
    }

    public void Hear(LogEntry entry)
    {
        bool isExpected = Expected.Any(entry.Message.Contains);
        bool isError = !isExpected && entry.Level is (LogLevel.Error or LogLevel.Exception or LogLevel.Assert);
        bool isWarning = !isExpected && entry.Level == LogLevel.Warning && !s_Intended.Any(entry.Message.Contains)
            && !EastAsianLetter().IsMatch(entry.Message);
        string line = entry.Message.Split('\n')[0];
        lock (m_Found)
        {
            if (isError)
                m_Errors.Add(line);
            if (isError || isWarning)
                Add($"{entry.Level}: {entry.Message}{(isError ? "\n" + entry.Trace : "")}");
            Note(line);
        }
    }

    /// <summary>The errors that the game has logged since the last call.</summary>
    public string[] TakeErrors()
    {
        lock (m_Found)
        {
            string[] errors = [.. m_Errors];
            m_Errors.Clear();
            return errors;
        }
    }

    public void Note(string line)
    {
        if (m_Tail.Count == TailLength)
            m_Tail.Dequeue();
        m_Tail.Enqueue(line);
    }

    public void Print()
    {
        foreach (var (text, count) in m_Found.Values.Take(MostPrinted))
            Console.WriteLine($"FOUND{(count > 1 ? $" {count} times" : "")}: {text}\n");
    }

    // They come from the computer's own fonts, which the game looks for only with a window, and which not every computer has.
    [GeneratedRegex(@"No font has the character U\+(2[EF]|[3-9A-F][0-9A-F])[0-9A-F]{2}\.")]
    private static partial Regex EastAsianLetter();

    [GeneratedRegex(@"-?\d+([.,]\d+)?")]
    private static partial Regex Numbers();
}
