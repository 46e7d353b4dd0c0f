using System.Text.RegularExpressions;
using Veyldrift.Localization;

namespace Veyldrift.Tests;

/// <summary>Keeps the three homes of a content text in step: the row in code, the translations and the translators' English.</summary>
public sealed partial class ShippedTextsTests() : ContentTest(new() { IsDevelopment = true })
{
    [Fact]
    public void TheTranslatorsEnglishIsWhatTheRowsSay()
    {
        var english = TranslatorsEnglish();
        var topics = english.Keys.Select(TopicOf).ToHashSet();
        var registered = Loc.Defaults.Where(text => text.Value != "" && topics.Contains(TopicOf(text.Key)) && IsShown(text.Key));

        Assert.NotEmpty(english);
        Assert.Empty(english.Except(registered));
        Assert.Empty(registered.Except(english));
    }

    [Fact]
    public void EveryKeyHasAllEightLanguages()
    {
        var rows = ShippedRows().ToList();

        Assert.Empty(TranslatorsEnglish().Keys.Except(rows.Select(row => row[0])));
        Assert.DoesNotContain(rows, row => row.Length != 9 || row[2..].Contains(""));
        Assert.DoesNotContain(rows, row => Loc.TOr(row[0], null) is null);
        Assert.Empty(Warnings);
    }

    [Fact]
    public void NoTranslationAsksForAnArgumentThatTheEnglishLacks() =>
        Assert.DoesNotContain(ShippedRows(), row => row[2..].SelectMany(Placeholders).Except(Placeholders(Loc.T(row[0]))).Any());

    /// <summary>These two of each set and of each keystone stand on no screen, so nobody translates them.</summary>
    private static bool IsShown(string key) => !key.EndsWith(".bonus4") && !key.EndsWith("_keystone.desc");

    private static string TopicOf(string key) => key.Split('.')[0];

    private static Dictionary<string, string> TranslatorsEnglish() =>
        Rows(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content-english.tsv"))).ToDictionary(row => row[0], row => row[1]);

    private static IEnumerable<string[]> ShippedRows() =>
        Resources.List("texts").SelectMany(name => Rows(Resources.ReadText(name)!).Skip(1));

    private static IEnumerable<string[]> Rows(string text) =>
        text.Split('\n', StringSplitOptions.RemoveEmptyEntries).Where(line => line[0] != '#').Select(line => line.Split('\t'));

    private static IEnumerable<string> Placeholders(string text) => Placeholder().Matches(text).Select(match => match.Value);

    [GeneratedRegex(@"\{\d+")]
    private static partial Regex Placeholder();
}
