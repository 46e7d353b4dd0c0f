using System.Text.RegularExpressions;
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Tables;

namespace Veyldrift.Tests;

/// <summary>Keeps the three homes of a content text in step: the row in code, the translations and the translators' English.</summary>
public sealed partial class ShippedTextsTests() : ContentTest(new() { IsDevelopment = true })
{
    /// <summary>After a change of an English text in a row: "tables english".</summary>
    [Fact]
    public void TheTranslatorsEnglishIsWhatTheRowsSay() =>
        Assert.Equal(EnglishOfContent.Lines(), Rows(TranslatorsEnglish()).Select(row => string.Join('\t', row)));

    [Fact]
    public void EveryKeyHasAllEightLanguages()
    {
        var rows = ShippedRows().ToList();

        Assert.Empty(Rows(TranslatorsEnglish()).Select(row => row[0]).Except(rows.Select(row => row[0])));
        Assert.DoesNotContain(rows, row => row.Length != 9 || row[2..].Contains(""));
        Assert.DoesNotContain(rows, row => Loc.TOr(row[0], null) is null);
        Assert.Empty(Warnings);
    }

    [Fact]
    public void NoTranslationAsksForAnArgumentThatTheEnglishLacks() =>
        Assert.DoesNotContain(ShippedRows(), row => row[2..].SelectMany(Placeholders).Except(Placeholders(Loc.T(row[0]))).Any());

    [Fact]
    public void EveryButtonThatATextNamesIsThere() =>
        Assert.All(ShippedRows().SelectMany(static row => row[1..]), static text => PadWords.WithSigns(text, PadSigns.Xbox));

    /// <summary>A count may be written as a word, a percentage never is.</summary>
    [Fact]
    public void EveryLanguagePromisesTheSamePercentages() => Assert.DoesNotContain(
        ShippedRows(), row => row[2..].Any(text => !Percentages(text).SequenceEqual(Percentages(Loc.T(row[0])))));

    private static string TranslatorsEnglish() => File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content-english.tsv"));

    private static IEnumerable<string[]> ShippedRows() =>
        Resources.List("texts").SelectMany(name => Rows(Resources.ReadText(name)!).Skip(1));

    private static IEnumerable<string[]> Rows(string text) =>
        text.Split('\n', StringSplitOptions.RemoveEmptyEntries).Where(line => line[0] != '#').Select(line => line.Split('\t'));

    private static IEnumerable<string> Placeholders(string text) => Placeholder().Matches(text).Select(match => match.Value);

    private static IEnumerable<string> Percentages(string text) =>
        Percentage().Matches(text).Select(match => match.Value.Trim('%', ' ').Replace(',', '.')).Order();

    /// <summary>An argument, or a gamepad's button.</summary>
    [GeneratedRegex(@"\{\d+|\[[A-Za-z]{2,}\]")]
    private static partial Regex Placeholder();

    /// <summary>Turkish writes "%40".</summary>
    [GeneratedRegex(@"\d+([.,]\d+)? ?%|%\d+([.,]\d+)?")]
    private static partial Regex Percentage();
}
