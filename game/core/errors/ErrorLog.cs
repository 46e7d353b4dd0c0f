/*
 * Listens to the log and gathers errors in memory, to be dumped as text and written to disk on
 * request. Boot empties the store and hooks OnLog to the log, so nothing is collected before it
 * runs. OnLog then counts a repeat, adds an entry or, when the store is full, only raises the
 * dropped count. One lock guards the entries and that count.
 */
using System.Globalization;
using System.Text;

namespace Veyldrift.Core;

/// <summary>Collects the distinct errors of this session, from any thread, for a report that a player can send in.</summary>
public static class ErrorLog
{
    private const int MaxEntries = 40;
    private const int MaxTextLength = 6000;
    private const string ReportFile = "veyldrift_errors.txt";

    private static readonly Lock s_Lock = new();
    /// <summary>
    /// Insertion order is kept, so the report numbers errors by first occurrence.
    /// </summary>
    private static readonly OrderedDictionary<(string Message, string Place), Entry> s_Entries = [];
    /// <summary>
    /// Counts occurrences, not distinct errors: one unkept error logged three times adds 3.
    /// </summary>
    private static int s_Dropped;

    public static int Count
    {
        get
        {
            lock (s_Lock)
                return s_Entries.Count;
        }
    }

    public static string Dump()
    {
        var report = new StringBuilder()
            .AppendJoin(" · ", $"Veyldrift {Device.AppVersion}", Device.Runtime, Device.Model, Device.OperatingSystem,
                Device.GraphicsInterface, Now("yyyy-MM-dd HH:mm:ss"))
            .Append('\n');
        lock (s_Lock)
        {
            report.Append($"{s_Entries.Count} distinct error(s){(s_Dropped > 0 ? $" (+{s_Dropped} more not kept)" : "")}\n");
            foreach (var (index, entry) in s_Entries.Values.Index())
            {
                string repeats = entry.Count > 1 ? $" x{entry.Count}" : "";
                report.Append($"\n#{index + 1} [{entry.Time}] {entry.Kind}{repeats}\n{entry.Message}\n");
                if (entry.Stack.Length > 0)
                    report.Append(entry.Stack.TrimEnd()).Append('\n');
            }
        }

        return report.ToString();
    }

    /// <summary>Gives the file's full path, or none when it cannot be written: the caller still has the text.</summary>
    public static string? SaveToFile(string? text)
    {
        try
        {
            DataFolder.Write(ReportFile, text ?? "");
            return DataFolder.PathOf(ReportFile);
        }
        catch (Exception exception)
        {
            Log.Warning($"[Errors] The report could not be written: {exception.Message}");
            return null;
        }
    }

    internal static void Boot()
    {
        lock (s_Lock)
        {
            s_Entries.Clear();
            s_Dropped = 0;
        }

        // Removing the handler first keeps a second Boot from counting each error twice.
        Log.Written -= OnLog;
        Log.Written += OnLog;
    }

    private static void OnLog(LogEntry line)
    {
        // This also keeps out the warning that SaveToFile logs when it fails.
        if (line.Level is LogLevel.Log or LogLevel.Warning)
            return;

        // The same message with another first trace line is a separate entry. The key holds the
        // unclipped message, so texts that differ only beyond the limit stay apart.
        var key = (line.Message, line.Trace.Split('\n', 2)[0]);
        lock (s_Lock)
        {
            if (s_Entries.TryGetValue(key, out var known))
                known.Count++;
            else if (s_Entries.Count < MaxEntries)
                s_Entries.Add(key, new Entry(Now("HH:mm:ss"), line.Level, Clip(line.Message), Clip(line.Trace)));
            else
                s_Dropped++;
        }
    }

    private static string Now(string format) => DateTime.Now.ToString(format, CultureInfo.InvariantCulture);

    private static string Clip(string text) => text.Length > MaxTextLength ? text[..MaxTextLength] + "\n...(cut)" : text;

    private sealed record Entry(string Time, LogLevel Kind, string Message, string Stack)
    {
        public int Count { get; set; } = 1;
    }
}
