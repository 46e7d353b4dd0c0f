/*
 * Checks how Clock turns frame lengths into fixed steps and tick times. Step drives frames of a
 * given length, and a Counter component records what reaches the game. The stall test calls
 * Clock.Advance itself, with manual off, because the limit on long frames applies there.
 */
namespace Veyldrift.Engine.Tests;

public sealed class ClockTests : HostedTest
{
    private readonly Counter m_Counter;

    public ClockTests() => m_Counter = new SceneObject("counter").Add<Counter>();

    /// <summary>
    /// The steps are frame × scale / step, as in 0.1 × 0.5 / 0.01 = 5, and the tick time is frame ×
    /// scale, here 0.05.
    /// </summary>
    [Theory]
    [InlineData(1f, 0.02f, 0.1, 5, 0.1f)]
    [InlineData(0.5f, 0.01f, 0.1, 5, 0.05f)]
    [InlineData(0f, 0.02f, 0.1, 0, 0f)]
    [InlineData(1f, 0.02f, 2.5, 125, 2.5f)]
    public void EveryFrameHoldsItsFixedSteps(float scale, float step, double frameSeconds, int steps, float tickSeconds)
    {
        (Clock.TimeScale, Clock.FixedStep) = (scale, step);

        for (int frame = 1; frame <= 200; frame++)
        {
            Step(1, frameSeconds);
            // The total is compared after each frame, so a step that rounding moves into a
            // neighbouring frame is caught.
            Assert.Equal((frame, frame * steps, tickSeconds), (Clock.Frame, m_Counter.FixedSteps, m_Counter.TickSeconds));
        }

        Assert.Equal(200 * frameSeconds, Clock.PreciseRealTime, 1e-9);
    }

    [Theory]
    [InlineData(1f, 0.25f, 12)]
    [InlineData(10f, 2.5f, 25)]
    public void UnderTheRealClockAStallIsCutForTheGameOnly(float scale, float gameSeconds, int steps)
    {
        Clock.TimeScale = scale;

        Assert.Equal(steps, Clock.Advance(2.5, manual: false).Count);
        // The stall of 2.5 s is cut to 0.25 s before scaling, so scale 10 gives 2.5 s of game
        // time. RealDeltaTime still reports the full stall.
        Assert.Equal((2.5f, gameSeconds, 0f), (Clock.RealDeltaTime, Clock.DeltaTime, Clock.CaptureStep));
        // The steps that were cut must not be made up for in the next frame.
        Assert.InRange(Clock.Advance(0.001, manual: false).Count, 0, 1);
    }

    /// <summary>
    /// NaN falls back to 1, and other values are held between 0 and 100.
    /// </summary>
    [Theory]
    [InlineData(float.NaN, 1f)]
    [InlineData(-1f, 0f)]
    [InlineData(1000f, 100f)]
    public void TheTimeScaleStaysInItsRange(float wish, float scale)
    {
        Clock.TimeScale = wish;
        Assert.Equal(scale, Clock.TimeScale);
    }

    private sealed class Counter : Component
    {
        public int FixedSteps { get; private set; }

        public float TickSeconds { get; private set; }

        protected override void OnFixedTick(float step) => FixedSteps++;

        protected override void OnTick(float deltaTime) => TickSeconds = deltaTime;
    }
}
