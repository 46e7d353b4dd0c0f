/*
 * Checks how weapons are put into words: adjective agreement, names made from ids, the shortening
 * of long names, Russian grammar and the detail lines. Expected texts rest on the content tables,
 * which the constructor makes sure are there. Small helpers such as WeaponGrammar and Humanize are
 * tested alone, and WeaponText and CoreText then build whole names from a rolled instance. Loc
 * holds the current language, so a test that expects Russian switches it before asking for a name.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class WeaponTextTests : GameTest
{
    public WeaponTextTests() => ContentDB.EnsureInitialized();

    /// <summary>
    /// Forms stand in the order m, f, n, p, fp, and a missing or blank one is passed over. For
    /// "m|f|n| p |" the feminine plural is blank, so the plural is taken and trimmed. "m|f" has no
    /// plural at all and falls back to m, not to f. The gender itself is read without regard to
    /// case, dots or spaces.
    /// </summary>
    [Theory]
    [InlineData("m|f|n|p|fp", " F.PL ", "fp")]
    [InlineData("m|f|n| p |", "fpl", "p")]
    [InlineData("m|f", "fpl", "m")]
    [InlineData("m|f|n", "neuter", "n")]
    [InlineData("|f|n", "-", "f")]
    [InlineData("same", "f", "same")]
    public void AnAdjectiveTakesTheNearestFormItHas(string forms, string gender, string taken) =>
        Assert.Equal(taken, WeaponGrammar.Agree(forms, WeaponGrammar.Parse(gender)));

    /// <summary>
    /// The prefix goes only if something follows it: "w_" alone is kept and becomes "W ". An empty
    /// id reads as "?".
    /// </summary>
    [Theory]
    [InlineData("w_rusty_sword", "Rusty Sword")]
    [InlineData("old_key", "Old Key")]
    [InlineData("w_", "W ")]
    [InlineData("", "?")]
    public void AnIdLosesItsTypePrefix(string id, string name) => Assert.Equal(name, MetaText.Humanize(id));

    /// <summary>
    /// In the patterns {0} is the prefix and {1} the suffix. An option takes the place of the
    /// prefix, a long noun costs the suffix, and a longer one the prefix too, while the option and
    /// the +n stay.
    /// </summary>
    [Theory]
    [InlineData("Axe", null, 0, "{0} Axe {1}")]
    [InlineData("Axe", "bouncing", 3, "Bouncing Axe {1} +3")]
    [InlineData("Axe Of The Old King", null, 0, "{0} Axe Of The Old King")]
    [InlineData("Axe Of The Very Oldest Of Kings", null, 1, "Axe Of The Very Oldest Of Kings +1")]
    [InlineData("Axe Of The Very Oldest Of Kings", "bouncing", 0, "Bouncing Axe Of The Very Oldest Of Kings")]
    public void ALongNameShedsItsSuffixThenItsAffixButNeverItsOption(string noun, string? option, int upgrade, string pattern)
    {
        var prefix = ContentDB.Affixes.All.First(affix => affix.IsPrefix);
        var suffix = ContentDB.Affixes.All.First(affix => !affix.IsPrefix);
        // The unknown affix comes first and the prefix last, so the name has to skip ids it cannot
        // find and place affixes by kind, not by their order in the list.
        var roll = new WeaponInstance { Upgrade = upgrade, Affixes = [new("unknown", 1f), new(suffix.Id, 1f), new(prefix.Id, 1f)] };
        var weapon = new WeaponDef { Id = noun, Instance = roll, OptionKey = option };

        Assert.Equal(string.Format(pattern, MetaText.Name(prefix), MetaText.Name(suffix)), CoreText.Name(weapon));
    }

    [Fact]
    public void ANameAgreesInEachLanguageAndRemembersItsRollForAGuest()
    {
        var row = ContentDB.Weapons.All.First(weapon => MetaText.Name(weapon) == "Throwing Knives");
        var weapon = new WeaponInstance { DefId = row.Id, OptionKey = "bouncing" }.Resolved;
        Assert.Equal("Bouncing Throwing Knives", WeaponText.Name(weapon));

        Loc.SetLanguage(Language.Russian);
        // Loc must be told to remember before the name is built, or TryOrigin could not trace the
        // finished text back to its key and arguments.
        Loc.Remember = true;
        Assert.StartsWith("Прыгучие ", WeaponText.Name(weapon));
        // Alone, the option reads in the masculine singular. Before the knives, above, it takes
        // the plural.
        Assert.Equal("Прыгучий", CoreText.Name(ContentDB.WeaponOptions["bouncing"]));
        Assert.True(Loc.TryOrigin(WeaponText.Name(weapon), out string? key, out var arguments));
        // The argument is the roll as JSON, so a receiver can build the name again in its own
        // language. The option must survive that trip.
        Assert.Equal(("~weapon", "bouncing"), (key, Json.Read<WeaponInstance>((string)arguments![0]!)!.OptionKey));
    }

    [Fact]
    public void OnlyTheFirstWordOfARussianNameHasACapital()
    {
        Loc.SetLanguage(Language.Russian);
        var knives = new WeaponInstance { DefId = "w_throwing_knives", OptionKey = "bouncing" };

        Assert.Equal("Прыгучие метательные ножи", WeaponText.Name(knives.Resolved));
        // Without the option no adjective comes first, so the noun opens the name and gets the
        // capital itself.
        Assert.Equal("Метательные ножи", WeaponText.Name(WeaponRolls.Plain(knives.Resolved!, 1).Resolved));
    }

    [Fact]
    public void TheLinesUnderANameTellWhatIsSpecial()
    {
        // Upgrade 3 gives 3 × 8% = 24% damage, 0.125 is shown rounded as 13%, and 25 is a flat
        // number. The affix "gone" is unknown and must leave no line, which the comparison of the
        // whole rest of the lines proves.
        var roll = new WeaponInstance
        {
            DefId = "w_hatchet", OptionKey = "rapid", Upgrade = 3, ItemLevel = 12,
            Affixes = [new("w_reach", 0.125f), new("gone", 1f), new("life", 25f)],
        };
        string[] lines = WeaponText.Details(roll.Resolved!, "\n").Split('\n');

        Assert.Equal("Common · Level 12", WeaponText.Tag(roll.Resolved!));
        Assert.Equal("Smith +3: +24% damage", lines[0]);
        Assert.Contains("Axe:", lines[1]);
        Assert.Contains("Momentum", lines[2]);
        Assert.Equal(["Rapid: Attacks a third faster, hits a little softer.", "+13% Reach", "+25 Max Health"], lines[3..]);
        // A plain content row has no roll, so there is nothing special to tell.
        Assert.Equal("", WeaponText.Details(ContentDB.Weapons["w_rusty_sword"], "\n"));
    }
}
