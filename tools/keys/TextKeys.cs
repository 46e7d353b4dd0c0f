namespace Veyldrift.Keys;

/// <summary>A translation, and a note for its translator, ask for the English text that they belong to.</summary>
internal static class TextKeys
{
    private static readonly string[] s_Folders = ["assets/texts", "tools/texts"];

    public static IEnumerable<Request> In(string root) =>
        from folder in s_Folders
        from path in Directory.GetFiles(Path.Combine(root, folder), "*.tsv").Order()
        from row in KeyRow.InFile(root, $"{folder}/{Path.GetFileName(path)}")
        select new Request(Shelf.Texts, row.Key, row.Place);
}
