/*
 * Checks where lines break, how large texts measure, where they are placed and what is left out
 * when room is short. The expected numbers rest on the text from Make at size 10: an 'H' is 5 wide
 * and advances by 6, a space takes 3, a Chinese character 10, and a line is 10 high with 12 from
 * one to the next. Shown gives the visible characters without spaces, with '|' between lines. The
 * last tests cover typing, carets, fitting and writing numbers.
 */
namespace Veyldrift.Engine.Tests;

public sealed class TextLayoutTests : TextTest
{
    /// <summary>
    /// "HH HH" takes 12 + 3 + 11 = 26, so it fits 26 but not 25.9. Spaces at a break count for
    /// neither line. A hyphen allows a break behind it, but not before digits, and a word that is
    /// too long breaks anywhere. A closing bracket may not start a line, nor an opening one end it.
    /// Eleven Chinese characters at width 100 split 6 and 5, not 10 and 1, so that no single
    /// character is left over.
    /// </summary>
    [Theory]
    [InlineData("HH HH HH", 26, "HHHH|HH")]
    [InlineData("HH HH HH", 25.9f, "HH|HH|HH")]
    [InlineData("HH      HH", 12, "HH|HH")]
    [InlineData("HH-HHH", 30, "HH-|HHH")]
    [InlineData("HHH -12", 30, "HHH|-12")]
    [InlineData("H H\u00A0HH", 22, "H|HHH")]
    [InlineData("HHHHH", 12, "HH|HH|H")]
    [InlineData("H\r\n\r\nH", 100, "H||H")]
    [InlineData("中文中文", 37, "中文中|文")]
    [InlineData("中文中)文", 32, "中文|中)文")]
    [InlineData("中文(中文", 30, "中文|(中文")]
    [InlineData("中文中文中文中文中文中", 100, "中文中文中文|中文中文中")]
    [InlineData("中文中文，中文中文中文", 100, "中文中文，|中文中文中文")]
    [InlineData("中文中文中ぶん中文中ます", 100, "中文中文中ぶん|中文中ます")]
    [InlineData("中文中文中文中文中文中\n中", 100, "中文中文中文|中文中文中|中")]
    [InlineData("<size=400%>中文</size>中文", 90, "中文|中文")]
    [InlineData("中文中文中文中文中+5", 100, "中文中文中文中文中|+5")]
    public void LinesBreakWhereTheyMay(string text, float width, string lines) => Assert.Equal(lines, Shown(Make(text, width)));

    /// <summary>
    /// Spacing counts in hundredths of the size: 10 adds 1 to each of two gaps, 17 + 2 = 19, and a
    /// line spacing of 50 adds 5 to 22. Bold widens each letter by 1. The small middle line
    /// advances by just 2.4, so the height is 12 + 2.4 + 10 = 24.4.
    /// </summary>
    [Theory]
    [InlineData("", 0, 0, 0, 0)]
    [InlineData("HH  ", 0, 0, 11, 10)]
    [InlineData("HHH", 10, 0, 19, 10)]
    [InlineData("H\nHH\nH", 0, 0, 11, 34)]
    [InlineData("H\nH", 0, 50, 5, 27)]
    [InlineData("<b>HH</b>", 0, 0, 13, 10)]
    [InlineData("H<size=200%>H", 0, 0, 16, 20)]
    [InlineData("H\n<size=2> </size>\nH", 0, 0, 5, 24.4f)]
    public void TextsMeasureAsTheirLinesDemand(string content, float spacing, float lineSpacing, float width, float height)
    {
        var text = Make(content);
        (text.CharacterSpacing, text.LineSpacing) = (spacing, lineSpacing);

        Assert.Equal(width, text.NaturalWidth, Decimals);
        Assert.Equal(height, text.HeightAt(200f), Decimals);
    }

    [Fact]
    public void ATextThatGetsItsMeasuredSizeFits()
    {
        var text = Make("Съешь же ещё этих мягких булок");
        (text.Overflow, text.Margins, text.CharacterSpacing) = (TextOverflow.Ellipsis, new Padding(1.3f, 2.1f, 1f, 2f), 3f);
        // Many odd sizes are tried because a rounding error in the measured size would wrap the
        // text or put an ellipsis into it.
        for (float size = 2f; size < 54f; size += 0.37f)
        {
            text.Size = size;
            text.Rect.Size = text.SizeAt(float.PositiveInfinity);
            Assert.Equal("Съешьжеещёэтихмягкихбулок", Shown(text));
        }
    }

    /// <summary>
    /// In a box of 40, the centred line starts 15 down and has its baseline 8 lower, at -23.
    /// Midline centres the ink of 7 instead: -20 - 3.5 = -23.5.
    /// </summary>
    [Theory]
    [InlineData(TextAlignment.TopLeft, 0, -8)]
    [InlineData(TextAlignment.Center, 47.5f, -23)]
    [InlineData(TextAlignment.BottomRight, 95, -38)]
    [InlineData(TextAlignment.MidlineLeft, 0, -23.5f)]
    public void AlignmentPlacesTheLine(TextAlignment alignment, float left, float baseline)
    {
        var text = Make("H", 100f, 40f);
        text.Alignment = alignment;

        Assert.Equal(new Rect(left, baseline, 5f, 7f), Ink(text, 0));
        Assert.Equal(new Rect(left, baseline - 2f, 5f, 10f), Rounded(text.DrawnArea));
    }

    /// <summary>
    /// Four letters take 23 of 24. Without wrapping each line gets its own ellipsis. Two lines need
    /// 22, so at 21 the second goes. Empty lines that are left out cause no ellipsis, and the first
    /// line stays even in a box 3 high.
    /// </summary>
    [Theory]
    [InlineData("HHHHHH", false, TextOverflow.Show, 24, 10, "HHHHHH")]
    [InlineData("HHHHHH", false, TextOverflow.Cut, 24, 10, "HHHH")]
    [InlineData("HHHHHH", false, TextOverflow.Ellipsis, 24, 10, "HHH…")]
    [InlineData("HHHHHH\nH", false, TextOverflow.Ellipsis, 24, 22, "HHH…|H")]
    [InlineData("HH HH HH", true, TextOverflow.Ellipsis, 20, 22, "HH|HH…")]
    [InlineData("HH HH HH", true, TextOverflow.Cut, 20, 21, "HH")]
    [InlineData("HH\n\n", true, TextOverflow.Ellipsis, 20, 10, "HH")]
    [InlineData("HH", true, TextOverflow.Ellipsis, 20, 3, "HH")]
    [InlineData("HH", true, TextOverflow.Ellipsis, 0, 0, "")]
    public void OverflowLeavesOutWhatDoesNotFit(string content, bool wraps, TextOverflow overflow, float width, float height, string shown)
    {
        var text = Make(content, width, height);
        (text.Wraps, text.Overflow) = (wraps, overflow);

        Assert.Equal(shown, Shown(text));
    }

    [Theory]
    [InlineData("Снаряжение", 44, 8, false)]
    [InlineData("Снаряжение", 52, 30, false)]
    [InlineData("Снаряжение героя", 60, 40, true)]
    [InlineData("H", 44, 11.33f, false)]
    public void AutoSizeTakesTheLargestSizeThatFits(string content, float width, float height, bool wraps)
    {
        var probe = Make(content);
        // The expected size is found by trying 4 to 16 in steps of 0.05 and keeping the last that
        // fits. When wrapping, the widest word must fit too, since a size that breaks a word does
        // not count.
        float largest = Enumerable.Range(80, 241).Select(step => step / 20f).Last(size =>
        {
            probe.Size = size;
            float widestWord = content.Split(' ').Max(word => { probe.Text = word; return probe.NaturalWidth; });
            probe.Text = content;
            return (wraps ? widestWord : probe.NaturalWidth) <= width + 0.01f && probe.HeightAt(wraps ? width : 999f) <= height + 0.01f;
        });

        var text = Make(content, width, height);
        (text.AutoSizes, text.MinSize, text.MaxSize, text.Wraps) = (true, 4f, 16f, wraps);

        Assert.Equal(largest, text.Size, Decimals);
        // The height is measured at MaxSize, one line of 16, whatever size was chosen for the box.
        Assert.Equal(16f, text.HeightAt(999f), Decimals);
    }

    [Fact]
    public void BelowItsSmallestSizeAnAutoSizingTextOverflows()
    {
        var text = Make("HHHHHHHHHH", 24f, 20f);
        (text.AutoSizes, text.MinSize, text.MaxSize, text.Wraps, text.Overflow) = (true, 10f, 14f, false, TextOverflow.Ellipsis);

        // The size stops at MinSize, and from there the overflow rule applies as for a fixed size.
        Assert.Equal((10f, "HHH…"), (text.Size, Shown(text)));
    }

    [Fact]
    public void ATypewriterNeverMovesACharacter()
    {
        var text = Make("<b>HH</b> HHH\nH", 25f);
        text.Alignment = TextAlignment.Center;
        var whole = text.Geometry.Vertices.ToArray();

        text.MaxVisibleCharacters = 4;

        // The count of 8 includes the space and the line break but no tags. The third line is
        // there, though still empty.
        Assert.Equal((8, "HH|H|"), (text.CharacterCount, Shown(text)));
        // Four visible characters include a space without a quad, which leaves 3 quads or 12
        // vertices. They equal those of the whole text, so centring does not follow the typing.
        Assert.Equal(whole[..12], text.Geometry.Vertices.ToArray());
    }

    [Fact]
    public void CaretsStandBetweenTheCharactersOfTheString()
    {
        var text = Make("H\U0001F600H ");

        // The emoji fills two chars of the string, so index 2 lies inside it and is left out.
        Assert.Equal([0f, 6f, 12f, 18f, 21f], new[] { 0, 1, 3, 4, 5 }.Select(index => Rounded(text.CaretAt(index)).X));
        // A point past the middle of a character belongs to the next index: 4 is beyond 3 and
        // gives 1, and 10 is beyond 9 and skips the pair to 3.
        Assert.Equal([0, 0, 1, 3, 5], new[] { -9f, 2f, 4f, 10f, 99f }.Select(x => text.IndexAt(new(x, -5f))));

        text.Text = "";
        Assert.Equal(new Rect(0f, -10f, 0f, 10f), Rounded(text.CaretAt(0)));
    }

    [Fact]
    public void AGroupGivesAWrappedTextTheHeightOfItsLines()
    {
        var text = Make("HH HH", 20f, 0f);
        text.Rect.Add<ContentFitter>().FitsHeight = true;
        // The fitter works during a step, so the height is read after it: two lines make 22, three
        // make 34.
        Step();
        Assert.Equal(22f, text.Rect.Height, Decimals);

        text.Text = "HH HH HH";
        Step();
        Assert.Equal(34f, text.Rect.Height, Decimals);
    }

    [Fact]
    public void NumbersAreWrittenWithoutGarbageAndBecomeAStringOnce()
    {
        var text = Make("");
        // The first run is longer, 12 characters against 10, and makes the allocations that come
        // with first use, so the second is measured without them.
        Rewrite(1234.5f);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Rewrite(12.25f);

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal("x07 12.250", text.Text);
        // The string is made when Text is read and then kept, so a second read returns the same
        // object.
        Assert.Same(text.Text, text.Text);

        // Rounding to one decimal gives zero, which must be written without the minus sign.
        text.SetNumber(-0.04, decimals: 1);
        Assert.Equal("0.0", text.Text);

        void Rewrite(float number)
        {
            // The buffer is on the stack and holds 16 characters, enough for both numbers used
            // here.
            var builder = new TextBuilder(stackalloc char[16]);
            builder.Add("x");
            builder.AddInteger(7, digits: 2);
            builder.Add(" ");
            builder.AddNumber(number, decimals: 3);
            text.SetText(builder.Written);
            text.Quads(0f);
        }
    }
}
