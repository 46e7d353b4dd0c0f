/*
 * Compares each boon's stat changes with the numbers written in its description, in every
 * language, and lists all mismatches in one failure.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

/// <summary>A boon's numbers stand in its row and, by hand, in its text: here they are held together.</summary>
public sealed partial class BoonTextTests() : ContentTest(new() { IsDevelopment = true })
{
    [Fact]
    public void TheTextOfABoonTellsWhatItsRowGives()
    {
        var wrong = new List<string>();
        foreach (var (language, boon) in Enum.GetValues<Language>().SelectMany(_ => ContentDB.Blessings.All, (language, boon) => (language, boon)))
        {
            Loc.SetLanguage(language);
            string text = Loc.T(boon.DescKey);
            // Takes a comma as the decimal sign too, so "7,5" reads as 7.5. Signs are not matched,
            // which is why the row's value is made absolute below.
            var told = Number().Matches(text).Select(match => float.Parse(match.Value.Replace(',', '.'), CultureInfo.InvariantCulture)).ToList();
            foreach (var mod in boon.Mods)
            {
                // A value of 0.15 on a stat shown as percent must appear as 15.
                float shown = MathF.Abs(mod.Value) * (Meta.MetaText.ShowsAsPercent(mod.Stat, mod.Op) ? 100f : 1f);
                if (!told.Exists(number => Maths.NearlyEqual(number, MathF.Round(shown, 2))))
                    wrong.Add($"{boon.Id}: {mod.Stat} {shown:0.##}, but \"{text}\"");
            }
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    [GeneratedRegex(@"\d+([.,]\d+)?")]
    private static partial Regex Number();
}
