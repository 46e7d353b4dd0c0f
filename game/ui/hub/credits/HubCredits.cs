namespace Veyldrift.UI;

/// <summary>Who made what, and whose software the game stands on.</summary>
internal static class HubCredits
{
    private const string Makers = "the keepers of the fire";
    private const string OwnWork = "made for Veyldrift";
    private const string NoticesFile = "THIRD-PARTY-NOTICES";

    public static readonly Entry[] Entries =
    [
        new("ui.hub.credits.art",       "Heroes, monsters, lords and the places they haunt", Makers, OwnWork),
        new("ui.hub.credits.items",     "Weapons, armour, relics and flasks",                Makers, OwnWork),
        new("ui.hub.credits.interface", "Frames, icons and banners",                         Makers, OwnWork),
        new("ui.hub.credits.effects",   "Fire, frost, smoke and light",                      Makers, OwnWork),
        new("ui.hub.credits.music",     "Thirty-one pieces on one theme of four notes",      Makers, OwnWork),
        new("ui.hub.credits.sound",     "Steel, footsteps, spells and cries",                Makers, OwnWork),
        new("ui.hub.credits.fonts",     "Four pixel faces for text, numbers and titles",     Makers, OwnWork),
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

    /// <param name="SectionKey">The heading under which it stands.</param>
    public readonly record struct Entry(string SectionKey, string Work, string Author, string License);
}
