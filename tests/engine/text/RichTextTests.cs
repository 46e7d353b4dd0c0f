/*
 * Checks how tags in a text are read and what they do to the characters after them. The tests make
 * a text, then read the characters shown, their tint and size, or the rectangle of their ink.
 * Numbers assume the text that Make gives: size 10, 200 wide, with an 'H' of 5 by 7 that advances
 * by 6. The last test counts, through a preprocessor and a drawing hook, how often the work is
 * repeated.
 */
namespace Veyldrift.Engine.Tests;

public sealed class RichTextTests : TextTest
{
    /// <summary>
    /// Tag names ignore case, even with a dotted capital I, and a closing tag without a partner
    /// vanishes. A tag with an unknown name or an unusable value stays as text. Shown leaves out
    /// spaces, hence "&lt;3&lt;u&gt;" without one.
    /// </summary>
    [Theory]
    [InlineData("<B>a</B><SIZE=85%>b</size><SİZE=9>c", "abc")]
    [InlineData("a</color></size></b>", "a")]
    [InlineData("<3 <u>a</u>", "<3<u>a</u>")]
    [InlineData("<color=red><size=-1><size=NaN><size=><>", "<color=red><size=-1><size=NaN><size=><>")]
    [InlineData("a<<b>b", "a<b")]
    public void OnlyKnownTagsAreRead(string content, string shown) => Assert.Equal(shown, Shown(Make(content, 999f)));

    [Fact]
    public void ANameFromOutsideIsShownAsTyped()
    {
        const string Name = "<size=90>X";
        // The empty pair of tags vanishes, which shows that tags are still read here and that
        // escaping alone protects the name.
        var escaped = Make($"<b></b>{RichText.Escape(Name)}");
        var plain = Make(Name);
        plain.IsRich = false;

        Assert.Equal((Name, Name), (Shown(escaped), Shown(plain)));
        Assert.Equal((Name.Length, plain.NaturalWidth), (escaped.CharacterCount, escaped.NaturalWidth));
    }

    [Fact]
    public void TagsNest()
    {
        var text = Make("<color=#FF0000>a<size=20><color=#00FF00>b<size=50%>c</size></color>d</size>e</color>f");
        Color32 red = new(255, 0, 0), green = new(0, 255, 0);

        // The 50% counts from the text's own size of 10, not from the enclosing 20, so 'c' gets 5.
        // After the last closing tag the tint is null again.
        Assert.Equal(
            [(red, 10f), (green, 20f), (green, 5f), (red, 20f), (red, 10f), (null, 10f)],
            text.Geometry.Characters.ToArray().Select(character => (character.Tint, character.Size)));
    }

    /// <summary>
    /// 36% of 200 is 72, but 1% would be 2, behind the first 'H', so the second stays at 6. Half an
    /// em lifts the bottom from -8 to -3, and the slant adds 0.2 of the height, 1.4, to the width.
    /// </summary>
    [Theory]
    [InlineData("H<pos=36%>H", 72, -8, 5)]
    [InlineData("H<pos=1%>H", 6, -8, 5)]
    [InlineData("H<space=-0.2em>H", 4, -8, 5)]
    [InlineData("H<voffset=0.5em>H", 6, -3, 5)]
    [InlineData("H<i>H", 6, -8, 6.4f)]
    [InlineData("H<rotate=180>H", 6, -8, 5)]
    public void TagsMoveTheNextCharacter(string content, float left, float bottom, float width) =>
        Assert.Equal(new Rect(left, bottom, width, 7f), Ink(Make(content), 1));

    /// <summary>
    /// The spaces in a row add up to -1em, for 'I' as -0.875 and -0.125. This cancels the accent's
    /// own advance, so the 'H' behind must stand where it does without an accent.
    /// </summary>
    [Theory]
    [InlineData("A<space=-1em><voffset=0.25em>´</voffset>H", 0)]
    [InlineData("G<space=-1em><voffset=0.25em><rotate=180>^</rotate></voffset>H", 0)]
    [InlineData("I<space=-0.875em><voffset=0.375em>·</voffset><space=-0.125em>H", 0.375f)]
    [InlineData("N<space=-1em><voffset=0.5em>~</voffset>H", 0.25f)]
    public void TitleAccentsStandOnePixelOverTheMiddleOfTheirLetter(string composed, float liftEm)
    {
        CanvasText text = Make(composed), bare = Make($"{composed[0]}H");
        foreach (var title in new[] { text, bare })
            (title.Font, title.Size) = (FontLibrary.Title, 12f);
        text.BeforeDrawing += geometry =>
        {
            var accent = geometry.Characters[1];
            // The corners are changed in place through the span, before the quads are drawn.
            foreach (ref var corner in geometry.Vertices.Slice(accent.FirstVertex, 4))
                corner.Y += liftEm * accent.Size;
        };

        Assert.Equal(Ink(text, 0).YMax + 1f, Ink(text, 1).Y, Decimals);
        Assert.Equal(Ink(text, 0).Center.X, Ink(text, 1).Center.X, tolerance: 0.5f);
        Assert.Equal(Ink(bare, 1), Ink(text, 2));
    }

    [Fact]
    public void TheHooksRunOnlyWhenSomethingChanged()
    {
        var text = Make("a");
        var bolder = new Bolder();
        List<int> firstIndices = [];
        text.Preprocessor = bolder;
        text.BeforeDrawing += geometry => firstIndices.Add(geometry.Characters[0].SourceIndex);

        (int Preprocessed, int Drawn) After(Action change)
        {
            change();
            text.Quads(0f);
            return (bolder.Runs, firstIndices.Count);
        }

        Assert.Equal((1, 1), After(() => { }));
        // Colour, an equal string and a new position leave the layout valid, so neither hook runs.
        Assert.Equal((1, 1), After(() => (text.Color, text.Text, text.Rect.AnchoredPosition) = (Color.Black, "a", Vector2.One)));
        // A new size places the characters again from the text already preprocessed; the new
        // spacing below runs both hooks.
        Assert.Equal((1, 2), After(() => text.Size = 12f));
        Assert.Equal((2, 3), After(() => text.CharacterSpacing = 5f));
        Assert.All(firstIndices, index => Assert.Equal("<b>".Length, index));
    }

    private sealed class Bolder : ITextPreprocessor
    {
        public int Runs { get; private set; }

        public string Process(string text)
        {
            Runs++;
            return "<b>" + text;
        }
    }
}
