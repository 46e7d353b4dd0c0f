using System.Globalization;
using System.Text;

namespace Veyldrift.Engine;

/// <summary>Puts the log on the console and into the data folder. Equal lines in a row are counted, not repeated.</summary>
internal static class LogOutput
{
    public const int MaxFileBytes = 10_000_000;

    private const string FileName = "log.txt";
    private const string OldFileName = "log_old.txt";

    private static readonly Lock s_Lock = new();

    private static bool s_UsesConsole = true;
    private static FileStream? s_File;
    private static LogEntry s_Last;
    private static int s_Repeats;

    public static void Open(bool usesConsole)
    {
        lock (s_Lock)
        {
            s_UsesConsole = usesConsole;
            s_Last = default;
            UseFile(StartFile);
        }
    }

    public static void Close()
    {
        lock (s_Lock)
        {
            PutRepeats();
            s_File?.Dispose();
            s_File = null;
        }
    }

    public static void Write(LogEntry entry)
    {
        lock (s_Lock)
        {
            if (entry == s_Last)
            {
                s_Repeats++;
                return;
            }

            PutRepeats();
            s_Last = entry;
            Put(entry.Level, entry.Trace.Length == 0 ? entry.Message : $"{entry.Message}\n{entry.Trace}");
        }
    }

    private static void PutRepeats()
    {
        if (s_Repeats > 0)
            Put(s_Last.Level, $"(and {s_Repeats} more of the same)");
        s_Repeats = 0;
    }

    private static void Put(LogLevel level, string text)
    {
        string line = string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:HH:mm:ss.fff} [{level}] {text}\n");
        if (s_UsesConsole)
            Console.Write(line);
        if (s_File is not null)
            UseFile(() => Append(Encoding.UTF8.GetBytes(line)));
    }

    /// <summary>A full file makes way for a new one, because the last lines are those that explain a crash.</summary>
    private static void Append(byte[] line)
    {
        if (s_File!.Position + line.Length > MaxFileBytes)
            StartFile();
        s_File.Write(line, 0, Math.Min(line.Length, MaxFileBytes));
    }

    private static void StartFile()
    {
        s_File?.Dispose();
        if (DataFolder.Has(FileName))
            File.Move(DataFolder.PathOf(FileName), DataFolder.PathOf(OldFileName), overwrite: true);
        s_File = new FileStream(DataFolder.PathOf(FileName), FileMode.Create, FileAccess.Write, FileShare.Read, bufferSize: 0);
    }

    /// <summary>A full disk must not end the game; the console is then the only place left to say so.</summary>
    private static void UseFile(Action work)
    {
        try
        {
            work();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            s_File?.Dispose();
            s_File = null;
            Console.Error.WriteLine($"[Log] '{FileName}' is no longer written: {exception.Message}");
        }
    }
}
