/*
 * Checks how a ScrollView moves its content by wheel, drag and fling, and how it behaves at its
 * ends. NewList builds a list with a view of 200 units and lays it out; the tests then play input
 * frame by frame and read Offset, Velocity and NormalizedPosition. Offset is 0 at the start and
 * grows towards the end, while a vertical list's NormalizedPosition runs the other way, from 1 to
 * 0.
 */
namespace Veyldrift.Engine.Tests;

public sealed class ScrollViewTests : CanvasTest
{
    private const float View = 200f;

    [Theory]
    [InlineData(Axis.Vertical, 0f, 40f, 0.95f)]
    [InlineData(Axis.Horizontal, -40f, 0f, 0.05f)]
    public void ANotchMovesFortyUnitsAndNeverBeyondAnEnd(Axis axis, float x, float y, float normalized)
    {
        var list = NewList(1000f, axis);
        MoveTo(50f, 50f);
        SimulatedInput.TurnWheel(3f);
        // Notches are applied one by one. The three upwards are lost at the start, then one down
        // moves 40 of the 800 units there are, giving 0.95. Summed up first, they would leave the
        // list at rest.
        SimulatedInput.TurnWheel(-1f);
        Step();

        Assert.Equal((new Vector2(x, y), normalized), (list.Content!.AnchoredPosition, list.NormalizedPosition));
    }

    [Fact]
    public void AFlingHasTwelvePercentOfItsSpeedAfterASecondAndComesToRest()
    {
        var list = NewList(5000f);
        Fling();
        float speed = list.Velocity;
        Assert.InRange(speed, 550f, 600f);

        Step(60);
        Assert.Equal(0.12f, list.Velocity / speed, 0.001f);
        // After 3.5 seconds the decay alone would leave about 0.3 units a second, so an exact zero
        // needs a cut-off.
        Step(150);
        Assert.Equal(0f, list.Velocity);
    }

    [Fact]
    public void APressStopsAFlingAndAPauseBeforeLettingGoMakesNone()
    {
        var list = NewList(5000f);
        Fling();
        PressAt(50f, 50f);
        Assert.Equal(0f, list.Velocity);

        MoveTo(50f, 100f);
        // Half a second of holding still lets the speed of the drag die away before the release.
        Step(30);
        Release();
        Assert.Equal(0f, list.Velocity);
    }

    [Theory]
    [InlineData(30f)]
    [InlineData(3000f)]
    public void AnEndGivesWayAndIsBackWithinThreeTenthsOfASecond(float pull)
    {
        var list = NewList(1000f);
        PressAt(50f, 100f);
        MoveTo(50f, 100f - pull);
        // Resistance grows with the pull: 30 units move the content by about 15, 3000 by about
        // 178, and no pull reaches the full view.
        Assert.Equal(-View * (1f - 1f / (0.55f * pull / View + 1f)), list.Offset, 0.01f);

        Release();
        Assert.InRange(list.Offset, -View, -1f);
        Step(17);
        Assert.Equal(0f, list.Offset, 0.001f);
    }

    [Fact]
    public void AFlingRunsOverTheEndAndSettlesOnIt()
    {
        var list = NewList(View + 150f);
        float furthest = 0f;
        // The overshoot is gone by the time the frames have run, so the furthest offset is
        // recorded on the way. The drag covers 120 of the 150 units and leaves the rest to the
        // fling.
        list.Scrolled += _ => furthest = MathF.Max(furthest, list.Offset);
        Fling();
        Step(60);

        Assert.InRange(furthest, 152f, 180f);
        Assert.Equal((150f, 0f), (MathF.Round(list.Offset, 2), list.Velocity));
    }

    [Fact]
    public void ContentThatFitsStaysAtItsStart()
    {
        var list = NewList(1000f);
        // Starts at the far end, so that shrinking the content has to bring the list back.
        list.NormalizedPosition = 0f;
        list.Content!.Get<LayoutElement>()!.PreferredHeight = 50f;
        Step(2);
        Fling();
        Step(5);

        Assert.Equal((0f, 1f), (list.Offset, list.NormalizedPosition));
    }

    [Fact]
    public void APageThatRollsByItselfCanTellItsOwnMovesFromThePlayers()
    {
        var list = NewList(5000f);
        var roll = list.Rect.Add<Roll>();
        list.Scrolled += _ => roll.Idle = roll.IsRolling ? roll.Idle : 0f;
        Step(60);
        Assert.Equal(16f, list.Offset, 0.01f);

        PressAt(50f, 50f);
        MoveTo(50f, 60f);
        // The wait runs from the last move, not from the release: these 40 frames and the next 105
        // stay just under 2.5 seconds, and ten more pass it.
        Step(40);
        Release();
        float stopped = list.Offset;
        Step(105);
        Assert.Equal(stopped, list.Offset);
        Step(10);
        Assert.True(list.Offset > stopped);
    }

    private ScrollView NewList(float length, Axis axis = Axis.Vertical)
    {
        var list = ScrollView.Create(Box(Root, 0f, 0f, View, View), axis);
        var content = list.Content!.Add<LayoutElement>();
        (content.PreferredWidth, content.PreferredHeight) = (length, length);
        // The content gets its size from a layout pass, so scrolling needs this frame first.
        Step();
        return list;
    }

    /// <summary>Upwards at 600 units a second.</summary>
    private void Fling()
    {
        PressAt(50f, 10f);
        // Ten units a frame at 60 frames a second; the release follows without a pause, which
        // would cost the speed.
        for (float y = 20f; y <= 130f; y += 10f)
            MoveTo(50f, y);
        Release();
    }

    /// <summary>Moves the content itself, once the player has left it alone for a while.</summary>
    private sealed class Roll : UIComponent
    {
        private const float WaitSeconds = 2.5f;

        public float Idle { get; set; } = WaitSeconds;

        public bool IsRolling { get; private set; }

        protected override void OnTick(float deltaTime)
        {
            Idle += deltaTime;
            IsRolling = Idle >= WaitSeconds;
            // Scrolled is raised during this assignment, while IsRolling is still true, so the
            // listener leaves Idle alone. Cleared afterwards, the flag makes other moves count as
            // the player's.
            if (IsRolling)
                Rect.Get<ScrollView>()!.Content!.AnchoredPosition += Vector2.Up * 16f * deltaTime;
            IsRolling = false;
        }
    }
}
