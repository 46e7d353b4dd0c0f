/*
 * Checks how the text size setting changes texts that were designed for a scale of one. The tests
 * set the scale, step so that standing texts take it up, and compare the resulting size or range.
 * The design size must survive this, however often a text is scaled, fitted or measured.
 */
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class TextScalerTests : KitTest
{
    [Theory]
    [InlineData(0.925f, 1)]
    [InlineData(0.9f, 0)]
    [InlineData(1.22f, 2)]
    [InlineData(5f, 3)]
    public void ASettingReadsAsItsNearestStep(float scale, int step) => Assert.Equal(step, TextScaler.StepIndex(scale));

    /// <summary>
    /// 8 to 12 at 0.85 gives 6.8 to 10.2. Shrinking stops at 6, but a design of 5 is not raised to
    /// it. A scale of 2 is cut to 1.3, and growing moves just the upper end, so 10 becomes a range
    /// of 10 to 13.
    /// </summary>
    [Theory]
    [InlineData(0.85f, 12f, 12f, 10.2f, 10.2f)]
    [InlineData(0.1f, 7f, 7f, 6f, 6f)]
    [InlineData(0.85f, 5f, 5f, 5f, 5f)]
    [InlineData(0.85f, 8f, 12f, 6.8f, 10.2f)]
    [InlineData(2f, 10f, 10f, 10f, 13f)]
    [InlineData(1.3f, 6f, 12f, 6f, 15.6f)]
    public void ATextIsScaledFromItsDesignAndBack(float scale, float min, float max, float scaledMin, float scaledMax)
    {
        var text = UIKit.Text(Box(), "Word", max);
        if (min < max)
            UIKit.FitLine(text, min);

        TextScaler.SetScale(scale);
        Step(3);
        AssertNear(new(scaledMin, scaledMax), RangeOf(text));

        TextScaler.SetScale(1f);
        Step();
        AssertNear(new(min, max), RangeOf(text));
        Assert.Equal(min < max, text.AutoSizes);
    }

    [Fact]
    public void ATextGrowsOnlyAsFarAsItsRectAllows()
    {
        TextScaler.SetScale(1.3f);
        var (roomy, tight) = (UIKit.Text(Box(), "Word", 10f), UIKit.Text(Box(height: 11f), "Word", 10f));
        Step();

        Assert.Equal(13f, roomy.Size, 0.06f);
        // The wish is 13 again, but the box is 11 high.
        Assert.Equal(11f, tight.Size, 0.06f);
    }

    [Theory]
    [InlineData("A skill point waits to be spent.")]
    [InlineData("Очки умений ждут своего часа.")]
    public void WhatFitsAtTheNormalSettingFitsAtTheSmallOne(string words)
    {
        var text = UIKit.Text(Root, words, 10f);
        float normalWidth = text.NaturalWidth;
        TextScaler.SetScale(TextScaler.Min);
        Step();

        Assert.InRange(text.NaturalWidth, 0.8f * normalWidth, normalWidth);
    }

    [Fact]
    public void ANewSizeCountsAsTheDesign()
    {
        TextScaler.SetScale(0.85f);
        var text = UIKit.Text(Box(), "Word", 12f);
        Step();
        text.Size = 20f;
        Step();
        Assert.Equal(17f, text.Size, Near);

        TextScaler.SetSize(text, 10f);
        // SetSize takes the design size and applies the scale at once, 0.85 * 10, without a step.
        Assert.Equal(8.5f, text.Size, Near);
        text.Rect.Active = false;
        // The scale changes while the text is inactive, so it has to catch up when it returns.
        TextScaler.SetScale(1f);
        text.Rect.Active = true;
        Step();
        Assert.Equal(10f, text.Size, Near);
    }

    /// <summary>
    /// The limit stays 12 * 0.85 = 10.2 after four rounds. Taking the scaled size for the design
    /// would shrink it further each time.
    /// </summary>
    [Theory]
    [InlineData(0.85f, 10.2f)]
    [InlineData(1.3f, 15.6f)]
    public void FittingAgainAndAgainScalesOnce(float scale, float largest)
    {
        TextScaler.SetScale(scale);
        var text = UIKit.Text(Box(), "Word", 12f);
        for (int refresh = 0; refresh < 4; refresh++)
        {
            Step();
            UIKit.FitLine(text, 8f);
        }

        Step();
        Assert.Equal(largest, text.MaxSize, Near);
    }

    /// <summary>As the row of a find does each time that the bag opens.</summary>
    [Fact]
    public void ATextThatIsMeasuredAgainNeedsNoMoreRoom()
    {
        TextScaler.SetScale(1.3f);
        var text = UIKit.Text(Box(), "Many words that need more than one line", 12f);
        text.Wraps = true;
        float height = UIKit.HeightAt(text, 100f);
        Step();
        Assert.Equal(height, UIKit.HeightAt(text, 100f));
    }

    /// <summary>
    /// A maximum of 0 is replaced by 12 and a minimum of 4 raised to 6. A minimum above the maximum
    /// comes down to it.
    /// </summary>
    [Theory]
    [InlineData(4f, 0f, 6f, 12f)]
    [InlineData(14f, 10f, 10f, 10f)]
    public void AFitHasASaneRange(float min, float max, float smallest, float largest) =>
        AssertNear(new(smallest, largest), RangeOf(UIKit.FitBlock(UIKit.Text(Box(), "Word"), min, max)));

    private static Vector2 RangeOf(TextElement text) => text.AutoSizes ? new(text.MinSize, text.MaxSize) : new(text.Size, text.Size);
}
