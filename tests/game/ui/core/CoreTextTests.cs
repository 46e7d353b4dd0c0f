/*
 * Checks how the interface words numbers, stat modifiers, names, item tags and colours through
 * CoreText. Each test calls its methods directly and compares strings, choosing a language first
 * where the outcome depends on it. The texts come from the content and the localization.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Stats;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class CoreTextTests : GameTest
{
    public CoreTextTests() => ContentDB.EnsureInitialized();

    /// <summary>
    /// Fractions are dropped, not rounded: 75.9 is 1:15. The hour appears once it is reached: 3723
    /// = 3600 + 2 * 60 + 3 gives 1:02:03. Negative time and NaN read as zero.
    /// </summary>
    [Theory]
    [InlineData(-5f, "0:00")]
    [InlineData(float.NaN, "0:00")]
    [InlineData(75.9f, "1:15")]
    [InlineData(3599.9f, "59:59")]
    [InlineData(3723f, "1:02:03")]
    public void TheClockShowsWholeSeconds(float seconds, string shown) => Assert.Equal(shown, CoreText.Clock(seconds));

    /// <summary>
    /// A flat bonus to crit damage still reads as a percentage, one to health as a plain number. A
    /// value that rounds to nothing loses its sign, and Turkish puts the percent sign first and
    /// uses a decimal comma.
    /// </summary>
    [Theory]
    [InlineData(Language.English, StatType.Damage, ModOp.PercentAdd, 0.075f, "+7.5%")]
    [InlineData(Language.English, StatType.Damage, ModOp.PercentMult, 0.254f, "+25%")]
    [InlineData(Language.English, StatType.CritDamage, ModOp.Flat, 0.5f, "+50%")]
    [InlineData(Language.English, StatType.MaxHealth, ModOp.Flat, 0.14f, "+0.14")]
    [InlineData(Language.English, StatType.MaxHealth, ModOp.Flat, -0.001f, "0")]
    [InlineData(Language.Turkish, StatType.Damage, ModOp.PercentAdd, 0.075f, "+%7,5")]
    public void AModifierReadsAsItsLanguageWantsIt(Language language, StatType stat, ModOp op, float value, string shown)
    {
        Loc.SetLanguage(language);

        Assert.Equal(Loc.T("ui.core.mod_line", shown, CoreText.StatName(stat)), CoreText.FormatMod(new(stat, value, op)));
    }

    [Fact]
    public void WhatHasNoTextIsNamedAfterItsId()
    {
        // Each separator becomes a space of its own, so "-." leaves two.
        Assert.Equal("W Veyl  Scythe", CoreText.Name(new WeaponDef { Id = "w_veyl-.scythe" }));
        Assert.Equal("Most Keys", CoreText.RecordName("most_keys"));
        Assert.Equal("Xp Gain", CoreText.Humanize(CoreText.SplitCamel("XpGain")));
        Assert.Equal(["", "", ""], [CoreText.Name((Def?)null), CoreText.Desc(null), CoreText.Desc(new PetDef { Id = "none" })]);
        // Falling back on the id must not log a missing text.
        Assert.Empty(Warnings);
    }

    [Fact]
    public void ASetComesBeforeARiftInAnItemsTag()
    {
        ItemDef?[] items = [null, new() { ExclusiveTo = "rift" }, new() { ExclusiveTo = "rift", SetId = "set" }];

        Assert.Equal(["Epic", "Rift · Epic", "Set · Epic"], items.Select(item => CoreText.ItemTag(item, Rarity.Epic)));
        Assert.Equal([false, false, true], items.Select(item => CoreText.ItemColor(item, Rarity.Epic) == RarityColors.Set));
    }

    [Fact]
    public void EveryRarityAndTipHasWordsOfItsOwn()
    {
        // The range runs from -8 to 7. Sixteen distinct tips in a row, with 15 equal to -1, show
        // that the index wraps at sixteen, below zero too.
        string[] words =
        [
            .. Enum.GetValues<Rarity>().Select(CoreText.RarityName),
            .. Enumerable.Range(-8, 16).Select(CoreText.Tip),
        ];

        Assert.Distinct(words);
        Assert.DoesNotContain(words, word => word.StartsWith("ui."));
        Assert.Equal(CoreText.Tip(15), CoreText.Tip(-1));
    }

    [Fact]
    public void CapitalsAndColours()
    {
        Loc.SetLanguage(Language.Turkish);

        Assert.Equal("ŞEHİR", CoreText.Upper("şehir"));
        // Channels are clamped before they become hex: 2 gives FF, 0.5 gives 80 and -1 gives 00.
        // Alpha is left out.
        Assert.Equal("<color=#FF8000>x</color>", CoreText.Colorize("x", new Color(2f, 0.5f, -1f, 0.3f)));
    }
}
