namespace Veyldrift.Keys;

/// <summary>A line of a tab-separated file whose first column is a key.</summary>
internal sealed record KeyRow(string Key, string Line, string Place)
{
    private const string Heading = "key";

    public static IEnumerable<KeyRow> InFile(string root, string file) =>
        from line in File.ReadLines(Path.Combine(root, file)).Index()
        let key = line.Item.Split('\t')[0].Trim()
        where key is not ("" or Heading or ['#', ..])
        select new KeyRow(key, line.Item, $"{file}:{line.Index + 1}");
}
