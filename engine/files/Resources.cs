namespace Veyldrift.Engine;

/// <summary>
/// What the game ships with, read-only, by name and kind. A name is the path below the resource folder with forward slashes and without
/// the file ending, compared exactly. What is missing gives none and no log line.
/// </summary>
public static class Resources
{
    private static readonly Dictionary<string, List<string>> s_Files = [];
    private static readonly Dictionary<Type, (string Ending, Func<string, object?> Read)> s_Readers = [];
    private static readonly Dictionary<(string Name, Type Kind), Func<object?>> s_Sources = [];
    private static readonly Dictionary<(string Name, Type Kind), object?> s_Loaded = [];

    /// <summary>The full path of the file, for those who stream it. The ending (".tsv") chooses among files of one name.</summary>
    public static string? PathOf(string name, string ending = "")
    {
        if (s_Files.TryGetValue(name, out var paths))
        {
            foreach (string path in paths)
            {
                if (path.EndsWith(ending, StringComparison.Ordinal))
                    return path;
            }
        }

        return null;
    }

    public static string? ReadText(string name, string ending = "") =>
        PathOf(name, ending) is { } path ? Guard(name, () => File.ReadAllText(path)) : null;

    public static byte[]? ReadBytes(string name, string ending = "") =>
        PathOf(name, ending) is { } path ? Guard(name, () => File.ReadAllBytes(path)) : null;

    /// <summary>The names of all files in the folder and below it, in ordinal order.</summary>
    public static List<string> List(string folder, string ending = "") =>
    [
        .. s_Files.Keys
            .Where(name => name.StartsWith(folder + "/", StringComparison.Ordinal) && PathOf(name, ending) is not null)
            .Order(StringComparer.Ordinal),
    ];

    /// <summary>Whether <see cref="Load"/> would find it; nothing is read.</summary>
    public static bool Has<T>(string name) where T : class =>
        s_Sources.ContainsKey((name, typeof(T))) ||
        (s_Readers.TryGetValue(typeof(T), out var reader) && PathOf(name, reader.Ending) is not null);

    /// <summary>The same object at every call, until it is released or destroyed. One that fails to load is logged once.</summary>
    public static T? Load<T>(string name) where T : class
    {
        if (s_Loaded.TryGetValue((name, typeof(T)), out object? loaded) && loaded is not IDestroyable { IsDestroyed: true })
            return (T?)loaded;

        return Has<T>(name) ? (T?)(s_Loaded[(name, typeof(T))] = Make(name, typeof(T))) : null;
    }

    /// <summary>Forgets the loaded object, and destroys it if it is an asset; the next load makes a new one.</summary>
    public static void Release<T>(string name) where T : class
    {
        if (s_Loaded.Remove((name, typeof(T)), out object? loaded))
            (loaded as Asset)?.Destroy();
    }

    /// <summary>Teaches <see cref="Load"/> to make a kind from files of an ending. The reader is handed the resource's name.</summary>
    public static void AddReader<T>(string ending, Func<string, T?> read) where T : class => s_Readers[typeof(T)] = (ending, read);

    /// <summary>Offers a resource that is no single file, in place of whatever had this name and kind.</summary>
    public static void AddSource<T>(string name, Func<T?> make) where T : class
    {
        s_Sources[(name, typeof(T))] = make;
        s_Loaded.Remove((name, typeof(T)));
    }

    /// <summary>Forgets everything and indexes the folder, which may be missing.</summary>
    internal static void Open(string folder)
    {
        s_Files.Clear();
        s_Readers.Clear();
        s_Sources.Clear();
        s_Loaded.Clear();
        if (!Directory.Exists(folder))
            return;

        folder = Path.GetFullPath(folder);
        foreach (string path in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string name = Path.ChangeExtension(Path.GetRelativePath(folder, path), null).Replace(Path.DirectorySeparatorChar, '/');
            if (!s_Files.TryAdd(name, [path]))
                s_Files[name].Add(path);
        }
    }

    private static object? Make(string name, Type kind) =>
        Guard(name, s_Sources.GetValueOrDefault((name, kind)) ?? (() => s_Readers[kind].Read(name)));

    private static T? Guard<T>(string name, Func<T?> read) where T : class
    {
        try
        {
            return read();
        }
        catch (Exception exception)
        {
            Log.Exception(new IOException($"[Resources] '{name}' could not be loaded.", exception));
            return null;
        }
    }
}
