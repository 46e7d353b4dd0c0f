using System.Globalization;
using System.Text;

namespace Veyldrift.Engine;

/// <summary>The files that the game keeps between sessions, by plain name. A failure is thrown to the caller.</summary>
public static class DataFolder
{
    private const string LockName = ".lock";
    private const string ProbeName = ".probe";
    private const int Retries = 3;
    private const int RetryPauseMs = 100;

    private static FileStream? s_Lock;
    private static bool s_IsThrowaway;
    private static Task s_Writing = Task.CompletedTask;

    public static string Location { get; private set; } = "";

    /// <summary>The full path of a file; a name that could lead out of the folder is refused.</summary>
    public static string PathOf(string name)
    {
        if (name is "" or "." || name.Contains("..") || name.AsSpan().ContainsAny(@"/\:"))
            throw new ArgumentException($"'{name}' is not a plain file name.", nameof(name));
        return Path.Combine(Location, name);
    }

    public static bool Has(string name) => File.Exists(PathOf(name));

    public static byte[] ReadBytes(string name) => Patiently(() => File.ReadAllBytes(PathOf(name)));

    public static string ReadText(string name) => Patiently(() => File.ReadAllText(PathOf(name)));

    /// <summary>
    /// Replaces the file in one step, so that a crash leaves the old or the new one whole. Name a backup only if the old file is worth
    /// keeping: one that failed to read belongs in <see cref="MoveAside"/>, where it cannot overwrite a good backup.
    /// </summary>
    public static void Write(string name, byte[] content, string? backupName = null)
    {
        string path = PathOf(name), draft = path + ".tmp";
        string? backup = backupName is null ? null : PathOf(backupName);
        Directory.CreateDirectory(Location);
        using (var stream = Patiently(() => File.Create(draft)))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }

        Patiently(() =>
        {
            if (backup is not null && File.Exists(path))
                File.Replace(draft, path, backup);
            else
                File.Move(draft, path, overwrite: true);
        });
    }

    /// <inheritdoc cref="Write(string, byte[], string?)"/>
    public static void Write(string name, string text, string? backupName = null) => Write(name, Encoding.UTF8.GetBytes(text), backupName);

    /// <summary>
    /// Makes the content and writes it on another thread, since a disk may take longer than a frame. The folder stays open until that is
    /// done; whoever reads or writes the same file waits for the task, which also hands on any failure.
    /// </summary>
    public static Task WriteLater(string name, Func<byte[]> makeContent, string? backupName = null)
    {
        var writing = Task.Run(() => Write(name, makeContent(), backupName));

        // Who wrote it hears of a failure; closing the folder only waits.
        s_Writing = Task.WhenAll(s_Writing, writing.ContinueWith(static _ => { }, TaskScheduler.Default));
        return writing;
    }

    /// <summary>Keeps a damaged file under a dated name, and tells that name.</summary>
    public static string MoveAside(string name)
    {
        string dated = string.Create(CultureInfo.InvariantCulture, $"{name}.damaged-{DateTime.Now:yyyyMMdd-HHmmss}");
        string free = dated;
        for (int number = 2; Has(free); number++)
            free = $"{dated}-{number}";

        Patiently(() => File.Move(PathOf(name), PathOf(free)));
        return free;
    }

    /// <summary>A file that is not there is no failure.</summary>
    public static void Delete(string name) => Patiently(() => File.Delete(PathOf(name)));

    /// <summary>Makes the folder and locks it against a second copy of the game. Without a location it is a throwaway one.</summary>
    internal static void Open(string? location)
    {
        s_IsThrowaway = location is null;
        bool isWritable = false;
        try
        {
            var folder = location is null ? Directory.CreateTempSubdirectory("veyldrift-") : Directory.CreateDirectory(location);
            Location = folder.FullName;
            File.Create(PathOf(ProbeName), 1, FileOptions.DeleteOnClose).Dispose();
            isWritable = true;
            s_Lock = new FileStream(PathOf(LockName), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            string why = isWritable && IsInUse(exception) ? "Another copy of the game is using it." : exception.Message;
            throw new StartException(ExitCode.DataFolderInUse, $"The data folder '{location}' cannot be used.\n{why}", exception);
        }
    }

    internal static void Close()
    {
        if (s_Lock is null)
            return;

        Task.WaitAny(s_Writing);
        s_Writing = Task.CompletedTask;
        s_Lock.Dispose();
        s_Lock = null;
        if (s_IsThrowaway)
            Directory.Delete(Location, recursive: true);
    }

    private static void Patiently(Action work) => Patiently(() =>
    {
        work();
        return true;
    });

    /// <summary>Virus scanners and sync clients hold a file for a moment.</summary>
    private static T Patiently<T>(Func<T> work)
    {
        for (int retries = 0; ; retries++)
        {
            try
            {
                return work();
            }
            catch (IOException exception) when (retries < Retries && IsInUse(exception))
            {
                Thread.Sleep(RetryPauseMs);
            }
        }
    }

    // Each system has codes of its own for a file in use; what they share is that the exception is of no finer type.
    private static bool IsInUse(Exception exception) => exception.GetType() == typeof(IOException);
}
