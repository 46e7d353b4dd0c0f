using Veyldrift.Localization;

namespace Veyldrift.Tables;

/// <summary>The English of the content's rows, as translators get it: one line a text, by key.</summary>
public static class EnglishOfContent
{
    private static readonly HashSet<string> s_Topics =
    [
        "ach", "affix", "biome", "blessing", "boss", "branch", "chest", "cine", "class", "enemy", "item", "lore", "mission", "node", "pet", "potion",
        "reaper", "season", "secret", "set", "skill", "skin", "stat", "weapon", "wopt",
    ];

    public static IEnumerable<string> Lines() => Loc.Defaults
        .Where(text => text.Value != "" && s_Topics.Contains(text.Key.Split('.')[0]) && IsShown(text.Key))
        .OrderBy(text => text.Key, StringComparer.Ordinal)
        .Select(text => $"{text.Key}\t{text.Value.Replace("\n", "\\n")}");

    /// <summary>These two of each set and of each keystone stand on no screen, so nobody translates them.</summary>
    private static bool IsShown(string key) => !key.EndsWith(".bonus4") && !key.EndsWith("_keystone.desc");
}
