namespace Veyldrift.UI;

/// <summary>Who made what, and whose software the game stands on.</summary>
internal static class HubCredits
{
    private const string NoticesFile = "THIRD-PARTY-NOTICES";

    /// <summary>Each is the key of a heading; the same with ".work" names what was made.</summary>
    public static readonly string[] Sections =
    [
        "ui.hub.credits.art", "ui.hub.credits.items", "ui.hub.credits.interface", "ui.hub.credits.effects",
        "ui.hub.credits.music", "ui.hub.credits.sound", "ui.hub.credits.fonts",
    ];

    /// <summary>The notices that ship with the game: each library on a line, then the licences, paragraph by paragraph.</summary>
    public static IEnumerable<string> Software()
    {
        string text = Resources.ReadText(NoticesFile, ".md") ?? "";
        foreach (string paragraph in text.ReplaceLineEndings("\n").Split("\n\n"))
        {
            if (paragraph.StartsWith('|'))
            {
                foreach (string row in paragraph.Split('\n').Skip(2))
                    yield return string.Join("  -  ", row.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries));
            }
            else if (!paragraph.StartsWith("# ", StringComparison.Ordinal))
            {
                yield return paragraph.TrimStart('#', ' ').Replace('\n', ' ');
            }
        }
    }
}
