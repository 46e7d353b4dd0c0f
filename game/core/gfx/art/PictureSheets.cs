using System.Collections.Concurrent;

namespace Veyldrift.Gfx;

/// <summary>What the forge has drawn: the list of all pictures, and the sheets that they lie on, each unpacked at its first use.</summary>
internal sealed class PictureSheets
{
    private const string Folder = "art/";
    private const string ListName = Folder + "pictures";

    // Outlives the host on purpose: the files stay the same, and hundreds of tests would each unpack 20 MB of pixels again.
    private static PictureSheets? s_LastOpened;

    private readonly string m_ListPath;
    private readonly ConcurrentDictionary<string, Texture?> m_Sheets = [];
    private Task? m_Unpacking;

    private PictureSheets(string listPath)
    {
        m_ListPath = listPath;
        var strips = new List<PictureStrip>();
        foreach (string line in File.ReadLines(listPath).Skip(1))
        {
            if (PictureStrip.Parse(line) is { } strip)
                strips.Add(strip);
            else
                Log.Warning($"[Art] A line of '{ListName}' cannot be read: {line}");
        }

        Strips = strips;
    }

    public IReadOnlyList<PictureStrip> Strips { get; }

    /// <summary>None when the game runs without its art.</summary>
    public static PictureSheets? Open()
    {
        if (Resources.PathOf(ListName, ".tsv") is not { } path)
            return null;

        return s_LastOpened?.m_ListPath == path ? s_LastOpened : s_LastOpened = new PictureSheets(path);
    }

    /// <summary>None if the file is missing or damaged.</summary>
    public Texture? Sheet(string name) =>
        m_Sheets.TryGetValue(name, out var sheet) && sheet is not { IsDestroyed: true } ? sheet : m_Sheets[name] = Unpack(name);

    /// <summary>Begins to unpack the registry's sheets on all cores, unless that has begun already.</summary>
    public Task UnpackAhead() => m_Unpacking ??= Task.Run(() =>
        Parallel.ForEach(Strips.Where(strip => !strip.IsResource).Select(strip => strip.Sheet).Distinct(), name => Sheet(name)));

    private static Texture? Unpack(string name)
    {
        var sheet = Texture.FromPng(Resources.ReadBytes(Folder + name, ".png"), name);
        if (!sheet.Exists())
            Log.Warning($"[Art] The sheet '{name}' is missing or damaged.");
        return sheet;
    }
}
