/*
 * Checks that a text composed by the host in English reaches the guest in Russian, with its
 * arguments, numbers and mark-up. Loc remembers how a text was made, NetLoc writes that
 * description instead of the words, and the reader composes the text anew in the current language.
 * Sent makes the whole trip and InRussian gives the guest's side of it. What cannot be described
 * goes as the host's own words.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Net;

namespace Veyldrift.Tests;

/// <summary>The host plays in English, the guest in Russian.</summary>
public sealed class NetLocTests : WireTest
{
    private const string Paused = "ui.net.host_paused";

    /// <summary>
    /// Must be on before a test composes its first text, or NetLoc would have no key to send for
    /// it.
    /// </summary>
    public NetLocTests() => Loc.Remember = true;

    [Fact]
    public void TheGuestReadsATextInItsOwnLanguage()
    {
        string name = Loc.T("item.hood.name"), text = Loc.T(Paused, name);
        // The argument is a translated text itself, so both levels must change language.
        Assert.Equal(InRussian(() => Loc.T(Paused, Loc.T("item.hood.name"))), Sent(text));
        Assert.Equal(InRussian(() => $"<b><color=#fff>{Loc.T(Paused, Loc.T("item.hood.name"))}</color></b>"), Sent($"<b><color=#fff>{text}</color></b>"));
        // The lines are looked up one by one: the unknown name stays, the known one is translated,
        // and the line breaks survive.
        Assert.Equal(InRussian(() => $"Anna\n{Loc.T("item.hood.name")}\n"), Sent($"Anna\n{name}\n"));
    }

    [Fact]
    public void NumbersGetTheGuestsOwnMarks()
    {
        Loc.AddDefault("test.number", "{0:N1} and {1:N0}");
        // The host passes a double and a long where the guest's expected text uses a float and an
        // int. Both must be formatted alike.
        Assert.Equal(InRussian(() => Loc.T("test.number", 1234.5f, 1_000_000)), Sent(Loc.T("test.number", 1234.5, 1_000_000L)));
        Assert.Equal(InRussian(() => Loc.T(Paused, Loc.Num(-12_345))), Sent(Loc.T(Paused, Loc.Num(-12_345))));
        foreach (var number in new Func<string>[] { () => Loc.Percent(0.095f, signed: true), () => "-" + Loc.Num(1250), () => Loc.Percent(-12.5f) })
            Assert.Equal(InRussian(() => Loc.T(Paused, number())), Sent(Loc.T(Paused, number())));
        // Nine thousand million does not fit into 32 bits. It arrives without group marks, and the
        // test accepts it with or without a final ".0".
        Assert.Equal("9000000000 and x", Sent(Loc.T("test.number", 9_000_000_000L, "x")).Replace(".0", ""));
    }

    [Fact]
    public void WhatTheGuestCannotSayIsShownInTheHostsWords()
    {
        Assert.Equal("Anna", Sent("Anna"));
        Assert.Equal("", Sent(null));

        // The text is remembered under a key that has no translation, so the words themselves must
        // arrive.
        Loc.Note("Unheard of", "test.no.such.key");
        Assert.Equal("Unheard of", Sent("Unheard of"));

        // Three lines are translated in the first test, but seven are too many and stay English as
        // a whole.
        string seven = string.Join('\n', Enumerable.Repeat(Loc.T("item.hood.name"), 7));
        Assert.Equal(seven, Sent(seven));
    }

    [Fact]
    public void AWeaponIsNamedFromItsRoll()
    {
        var weapon = new Save.WeaponInstance { DefId = "w_veyl_scythe", Rarity = Rarity.Epic, Upgrade = 2 }.Resolved!;
        string name = WeaponText.Name(weapon);
        string inRussian = InRussian(() => WeaponText.Name(weapon));
        // Without a difference between the two names, the next check would also pass for an
        // untranslated one.
        Assert.NotEqual(name, inRussian);
        Assert.Equal(inRussian, Sent(name));
    }

    [Fact]
    public void DeepNestingIsCutByTheHost()
    {
        string inner = Loc.T("item.hood.name");
        for (int level = 0; level < 5; level++)
            inner = Loc.T(Paused, inner);
        // Nesting beyond the limit is no error: the innermost name arrives in English within the
        // translated outer texts.
        Assert.Contains(Loc.T("item.hood.name"), Sent(inner));
    }

    /// <summary>
    /// The last case is the first one cut off after three bytes. A text that ends early must throw,
    /// not come back in part.
    /// </summary>
    [Theory]
    [InlineData("01 0161 09 000000000000000000 00")]
    [InlineData("05 07 0000 0000 0000 0000 0000 0000 0000")]
    [InlineData("06 00")]
    [InlineData("04 00 04 00 04 00 04 00 04 00 00 00 00 00 00 00")]
    [InlineData("01 0161")]
    public void AMalformedTextIsRefused(string hex) => Assert.Throws<NetReadException>(() => NetLoc.Read(Read(hex)));

    [Theory]
    [InlineData("<size=85%>small</size><size=2> </size>", true)]
    [InlineData("<size=900>W", false)]
    [InlineData("<b><SİZE=+99%>W", false)]
    public void NoTextOfTheHostIsLargerThanTheGamesOwn(string text, bool isRead)
    {
        // WritePlain lets the oversized tag through, so it is the reader that has to refuse it.
        // Capitals and a dotted İ do not hide the tag.
        NetLoc.WritePlain(Writer, text);
        Assert.Equal(isRead ? null : typeof(NetReadException), Xunit.Record.Exception(() => NetLoc.Read(Reader))?.GetType());
    }

    [Theory]
    [InlineData("{}")]
    [InlineData("no json")]
    [InlineData("""{"DefId":"w_veyl_scythe","Rarity":99,"Upgrade":-7,"ItemLevel":2147483647,"Affixes":[{"Value":"NaN"}],"OptionKey":"?"}""")]
    public void ARollThatMakesNoSenseHarmsNobody(string json) => Assert.NotEmpty(WeaponNames.Make([json], "Scythe"));

    /// <summary>
    /// Takes a function because a text gets its language at the moment it is composed. The former
    /// language is put back, so that the caller goes on as the host.
    /// </summary>
    private static string InRussian(Func<string> text)
    {
        var before = Loc.Current;
        Loc.SetLanguage(Language.Russian);
        string result = text();
        Loc.SetLanguage(before);
        return result;
    }

    private string Sent(string? text)
    {
        // Several calls in one test share the writer, and without this the reader would begin with
        // the first text again.
        Writer.Reset();
        NetLoc.Write(Writer, text);
        return InRussian(() => NetLoc.Read(Reader));
    }
}
