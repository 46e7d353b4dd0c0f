namespace Veyldrift.UI;

/// <summary>
/// Whom the game owes thanks: the makers of its libraries, from the same notices that ship beside it. Its pictures, sounds, music and
/// fonts are its own.
/// </summary>
public static class HubCredits
{
    private static readonly string s_Notices = Read();

    public static IReadOnlyList<Library> Libraries { get; } =
    [
        .. s_Notices.Split('\n')
            .Where(static line => line.StartsWith("| ", StringComparison.Ordinal)).Skip(1)
            .Select(static line => line.Trim('|', ' ').Split(" | ")).Select(static cells => new Library(cells[0], cells[1], cells[2])),
    ];

    /// <summary>The licences that have to be shown in full.</summary>
    public static IReadOnlyList<LicenceText> Licences { get; } =
    [
        .. s_Notices.Split("\n## ").Skip(1)
            .Select(static section => section.Split("\n\n"))
            .Select(static parts => new LicenceText(parts[0], [.. parts.Skip(1).Select(static text => text.Trim().ReplaceLineEndings(" "))])),
    ];

    private static string Read()
    {
        using var stream = typeof(HubCredits).Assembly.GetManifestResourceStream("Notices")!;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd().ReplaceLineEndings("\n");
    }

    public readonly record struct Library(string Name, string Owner, string Licence);

    public readonly record struct LicenceText(string Title, IReadOnlyList<string> Paragraphs);
}
