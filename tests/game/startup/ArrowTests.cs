/*
 * Keeps the dependencies between the game's subsystems to a fixed list. It reads the using
 * directives of the sources under each folder of "game", translates namespaces into folder names
 * and compares the resulting arrows with s_Arrows.
 */
using System.Text.RegularExpressions;

namespace Veyldrift.Tests;

/// <summary>Which subsystem names the classes of which other. All others meet only in the base: contracts, events and small helpers.</summary>
public sealed partial class ArrowTests
{
    /// <summary>
    /// Compared as a whole sequence, so rows and the names within a row must be in alphabetical
    /// order. An arrow no longer used fails just as a new one does.
    /// </summary>
    private static readonly string[] s_Arrows =
    [
        "abilities -> combat dungeon hero",
        "bosses -> combat enemies hero meta",
        "dungeon -> combat fx meta run",
        "enemies -> combat",
        "flow -> bosses dungeon meta run ui",
        "fx -> enemies ui",
        "hero -> abilities combat run ui",
        "liveops -> ui",
        "meta -> bosses dungeon run ui",
        "net -> abilities bosses combat dungeon flow hero liveops meta run ui",
        "run -> flow meta",
        "ui -> bosses dungeon flow hero liveops meta run",
    ];

    // The namespace of net is left out: its hooks lie in the base, and everybody may use them.
    private static readonly Dictionary<string, string> s_Homes = new()
    {
        ["Abilities"] = "abilities", ["Bosses"] = "bosses", ["CombatSystems"] = "combat", ["Dungeon"] = "dungeon", ["Enemies"] = "enemies",
        ["Flow"] = "flow", ["FX"] = "fx", ["Player"] = "hero", ["Monetization"] = "liveops", ["Meta"] = "meta", ["Run"] = "run", ["UI"] = "ui",
    };

    [Fact]
    public void NoSubsystemNamesAnotherUnlessItIsListedHere()
    {
        string game = Path.Combine(Root(), "game");
        var arrows = Directory.GetDirectories(game)
            .Select(folder => (Name: Path.GetFileName(folder), Used: UsedIn(folder)))
            .Where(folder => folder.Name != "startup" && folder.Used.Count > 0)
            .Select(folder => $"{folder.Name} -> {string.Join(' ', folder.Used)}")
            .Order(StringComparer.Ordinal);
        Assert.Equal(s_Arrows, arrows);
    }

    private static SortedSet<string> UsedIn(string folder)
    {
        var sources = Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories);
        // A namespace missing from s_Homes yields null, which OfType then drops; a folder's use of
        // itself is removed as well.
        var used = sources.SelectMany(source => Using().Matches(File.ReadAllText(source)).Select(match => s_Homes.GetValueOrDefault(match.Groups[1].Value)));
        return [.. used.OfType<string>().Where(other => other != Path.GetFileName(folder))];
    }

    private static string Root()
    {
        string folder = AppContext.BaseDirectory;
        // Climbs from the build output to the folder with the solution file. At the root of the
        // drive GetDirectoryName returns null, which ends the search with the exception.
        while (!File.Exists(Path.Combine(folder, "veyldrift.slnx")))
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("The tests run outside the repository.");
        return folder;
    }

    /// <summary>
    /// Multiline lets ^ match at every line start. Only the first name after Veyldrift is captured,
    /// so a deeper namespace counts for its subsystem.
    /// </summary>
    [GeneratedRegex(@"^using (?:static )?Veyldrift\.(\w+)", RegexOptions.Multiline)]
    private static partial Regex Using();
}
