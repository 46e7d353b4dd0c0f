/*
 * Reads the tables of the catalogue folder into two results: the requests that their rows make,
 * and the set of keys that the game can do without. The constructor does all the reading, in order
 * of file name. Gap then asks NamesFallbackFor about missing keys from any source, not just from
 * the catalogue.
 */
namespace Veyldrift.Keys;

/// <summary>The list of everything that the game shows or plays, and of what it can do without.</summary>
internal sealed class Catalogue
{
    private const string Folder = "tools/forge/catalogue";
    private const string SpareFile = "spare.tsv";
    private const string OptionalMark = "Optional";

    // Every piece of a place's kit falls back to the common one.
    private const string KitPrefix = "tile.kit_";

    private readonly HashSet<string> m_Dispensable = [];

    public Catalogue(string root)
    {
        foreach (string file in Directory.GetFiles(Path.Combine(root, Folder), "*.tsv").Select(path => Path.GetFileName(path)).Order())
        {
            var rows = KeyRow.InFile(root, $"{Folder}/{file}").ToList();
            // The mark counts in any column of the line, but only in this exact case.
            var dispensable = rows.Where(row => file == SpareFile || row.Line.Contains(OptionalMark)).Select(row => row.Key).ToList();
            m_Dispensable.UnionWith(dispensable);
            // Rows of sets.tsv ask for the idle clip and not for the bare key, so a dispensable
            // "npc.smith" must also excuse "npc.smith.idle".
            m_Dispensable.UnionWith(dispensable.Select(Request.IdleClipOf));
            if (file != SpareFile)
                Requests.AddRange(rows.Select(row => RequestOf(file, row)));
        }
    }

    public List<Request> Requests { get; } = [];

    public bool NamesFallbackFor(string key) => m_Dispensable.Contains(key) || key.StartsWith(KitPrefix, StringComparison.Ordinal);

    private static Request RequestOf(string file, KeyRow row) => file switch
    {
        "sounds.tsv" or "music.tsv" => new(Shelf.Sound, row.Key, row.Place),
        "sets.tsv" => new(Shelf.Art, Request.IdleClipOf(row.Key), row.Place),
        _ => new(Shelf.Art, row.Key, row.Place),
    };
}
