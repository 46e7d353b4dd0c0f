namespace Veyldrift.Localization;

/// <summary>The rows of the translation files: a key, then one cell a language, separated by tabs.</summary>
internal sealed class Translations
{
    private const int ExpectedKeys = 4096;
    private const string HeaderKey = "key";
    private const string DesktopSuffix = ".pc";

    private readonly Dictionary<string, string?[]> m_Rows = new(ExpectedKeys, StringComparer.Ordinal);

    public IReadOnlyCollection<string> Keys => m_Rows.Keys;

    public bool Has(string key) => m_Rows.ContainsKey(key);

    /// <summary>The language's text, else the English one, else null.</summary>
    public string? Find(string key, Language language) =>
        m_Rows.TryGetValue(key, out var row) ? row[(int)language] ?? row[(int)Language.English] : null;

    /// <summary>The last row of a key wins, also across files.</summary>
    public void Read(string text, string source)
    {
        foreach (string line in text.Split('\n'))
        {
            string[] columns = line.Split('\t');
            string key = columns[0].Trim();
            if (line.StartsWith('#') || columns.Length < 2 || key is "" or HeaderKey)
                continue;

            if (App.IsDevelopment && Has(key))
                Log.Warning($"[Loc] Duplicate key '{key}' in {source}");
            m_Rows[key] = ReadCells(columns.AsSpan(1));
        }
    }

    /// <summary>Lets every row "x.pc" speak for "x" in the languages that it has a text for.</summary>
    public void ApplyDesktopVariants()
    {
        foreach (var (key, variant) in m_Rows.Where(row => row.Key.EndsWith(DesktopSuffix, StringComparison.Ordinal)).ToList())
        {
            string baseKey = key[..^DesktopSuffix.Length];
            var plain = m_Rows.GetValueOrDefault(baseKey);
            m_Rows[baseKey] = [.. variant.Select((cell, column) => cell ?? plain?[column])];
        }
    }

    /// <summary>Blank and missing cells are null.</summary>
    private static string?[] ReadCells(ReadOnlySpan<string> columns)
    {
        var cells = new string?[Loc.Codes.Count];
        for (int i = 0; i < Math.Min(cells.Length, columns.Length); i++)
            cells[i] = columns[i].Replace(@"\n", "\n").Trim() is { Length: > 0 } cell ? cell : null;
        return cells;
    }
}
