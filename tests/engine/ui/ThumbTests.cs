/*
 * Checks that a thumb may be less exact than a mouse when it taps, scrolls or slides. The
 * constructor fills one list with a button on its left half and a slider on its right, both as
 * long as the content, so that a touch anywhere could mean several things. Put, Move and Lift play
 * a single finger in canvas units and run a frame after each action, which gives the list a speed
 * to measure.
 */
namespace Veyldrift.Engine.Tests;

/// <summary>A list of one long button and a slider, under a thumb on a phone's screen of 360 units, which is 68 mm high.</summary>
public sealed class ThumbTests : CanvasTest
{
    private const float Millimetre = 360f / 68f;

    private readonly ScrollView m_List;
    private readonly Slider m_Slider;
    private int m_Clicks;

    public ThumbTests()
    {
        m_List = ScrollView.Create(Box(Root, 0f, 0f, 200f, 200f));
        m_List.Content!.Add<LayoutElement>().PreferredHeight = 5000f;
        Plate(m_List.Content!, 0f, 0f, 100f, 5000f).Add<Button>().Clicked += () => m_Clicks++;
        m_Slider = Plate(m_List.Content!, 100f, 0f, 100f, 5000f).Add<Slider>();
        m_Slider.Fill = Plate(m_Slider.Rect, 0f, 0f, 100f, 5000f);
        // The list has to be laid out before the first touch.
        Step();
    }

    /// <summary>
    /// At 1.5 mm the tap still clicks. With 4 mm the first move reaches 3 mm and starts the
    /// scrolling; only the way after it counts, so the list moves by about 1 mm.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 1, 0f)]
    [InlineData(4f, 0, 1f)]
    public void ATapMayRollByTwoMillimetres(float way, int clicks, float scrolled)
    {
        Put(50f, 100f);
        Move(50f, 100f + (0.75f * way * Millimetre));
        Move(50f, 100f + (way * Millimetre));
        Lift();
        Assert.Equal(clicks, m_Clicks);
        Assert.Equal(scrolled * Millimetre, m_List.Offset, 2f);
    }

    [Fact]
    public void StoppingARollingListPressesNothing()
    {
        Put(50f, 10f);
        for (float y = 20f; y <= 130f; y += 10f)
            Move(50f, y);
        Lift();
        Assert.True(m_List.Velocity > 100f);

        // The first tap only stops the list, and the second one finds it at rest and clicks.
        Tap(50f, 50f);
        Assert.Equal((0f, 0), (m_List.Velocity, m_Clicks));
        Tap(50f, 50f);
        Assert.Equal(1, m_Clicks);
    }

    /// <summary>
    /// The direction decides who gets the drag. The touch at 120 alone must not set the slider, or
    /// its value would be above zero in the upright case too.
    /// </summary>
    [Theory]
    [InlineData(0f, 60f, false)]
    [InlineData(60f, 10f, true)]
    public void ASliderMovesOnlyAlongItselfAndElseTheListDoes(float x, float y, bool slides)
    {
        Put(120f, 50f);
        for (int step = 1; step <= 6; step++)
            Move(120f + (x * step / 6f), 50f + (y * step / 6f));
        Lift();
        Assert.Equal(slides, m_Slider.Value > 0f);
        Assert.Equal(!slides, m_List.Offset > 10f);
    }

    /// <summary>
    /// Eight millimetres are about 42 units and fifteen about 79. Both taps land on the new button,
    /// so a missing answer comes from the guard and not from the aim.
    /// </summary>
    [Theory]
    [InlineData(8f, false)]
    [InlineData(15f, true)]
    public void TheSecondTapOfTwoMayMissTheFirstByAThumbsWidth(float distance, bool isHeard)
    {
        int answers = 0;
        var first = Plate(Root, 300f, 0f, 200f, 200f).Add<Button>();
        first.Clicked += () =>
        {
            Plate(Root, 300f, 0f, 200f, 200f).Add<Button>().Clicked += () => answers++;
            SecondClick.NoteChange();
        };
        Tap(320f, 50f);
        Step(16);
        Tap(320f + (distance * Millimetre), 50f);
        Assert.Equal(isHeard, answers > 0);
    }

    /// <summary>
    /// The simulated finger is placed in pixels, hence the scale.
    /// </summary>
    private void Put(float x, float y) => Then(() => SimulatedInput.PutFinger(1, new Vector2(x, y) * Scale));

    private void Move(float x, float y) => Then(() => SimulatedInput.MoveFinger(1, new Vector2(x, y) * Scale));

    private void Lift() => Then(static () => SimulatedInput.LiftFinger(1));

    private void Tap(float x, float y)
    {
        Put(x, y);
        Lift();
    }

    private void Then(Action act)
    {
        act();
        Step();
    }
}
