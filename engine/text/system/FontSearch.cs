namespace Veyldrift.Engine;

/// <summary>Picks the installed font that suits a language best, from the fonts' headers alone.</summary>
internal static class FontSearch
{
    private const double LeastCoverage = 0.98;
    private const int BestWeight = 500;

    private static readonly HashSet<string> s_Endings = new(StringComparer.OrdinalIgnoreCase) { ".ttf", ".otf", ".ttc", ".otc" };

    // The depth ends a folder that links back to its parent.
    private static readonly EnumerationOptions s_Everywhere = new() { RecurseSubdirectories = true, MaxRecursionDepth = 8 };

    public static OutlineFace? Run(IReadOnlyList<string> folders, FontRequest request)
    {
        var ranking =
            from path in folders.SelectMany(ListFonts).Distinct().OrderBy(Path.GetFileName, StringComparer.Ordinal)
            from header in Try(path, () => FontHeader.ReadAll(path, request)) ?? []
            where request.Codes.Length - header.Lacking >= LeastCoverage * request.Codes.Length
            orderby header.Lacking, header.IsNamed descending, header.HasCodePage descending,
                header.IsSlanted, Math.Abs(header.Weight - BestWeight)
            select header;

        return ranking.Select(header => Try(header.Path, () => new OutlineFace(header, request))).FirstOrDefault(face => face is not null);
    }

    private static List<string> ListFonts(string folder) =>
        Directory.Exists(folder)
            ? Try(folder, () => Directory.EnumerateFiles(folder, "*", s_Everywhere).Where(IsFont).ToList()) ?? []
            : [];

    private static bool IsFont(string path) => s_Endings.Contains(Path.GetExtension(path));

    /// <summary>Files from anywhere fail in any way, and none of them may end the search.</summary>
    private static T? Try<T>(string path, Func<T> read) where T : class
    {
        try
        {
            return read();
        }
        catch (Exception exception)
        {
            Log.Warning($"[Fonts] Skipped {Path.GetFileName(path)}: {exception.Message}");
            return null;
        }
    }
}
