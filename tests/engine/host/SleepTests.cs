/*
 * Checks that Host.Run tells a slow frame from a machine that slept. The constructor hands the
 * host a SkippingTime, whose two clocks stand at their start until a test sets a gap, and the
 * tests fetch it back from App.Options. A Listener writes down the ticks and pauses that reach the
 * game.
 */
namespace Veyldrift.Engine.Tests;

public sealed class SleepTests() : HostedTest(new HostOptions { Time = new SkippingTime() })
{
    // A gap of 2.5 s is played as a long frame, while 31 s counts as sleep. In the third row the
    // process clock stood still and only the calendar moved on by 8 hours, which is sleep too. A
    // calendar set back by an hour is neither.
    [Theory]
    [InlineData(2.5, 2.5, "tick tick tick tick", 2.5)]
    [InlineData(31, 31, "tick tick paused resumed tick", 0)]
    [InlineData(0, 28_800, "tick tick paused resumed tick", 0)]
    [InlineData(0, -3600, "tick tick tick tick", 0)]
    public void AStallIsAFrameButASleepIsAPause(double processGap, double calendarGap, string heard, double playedSeconds)
    {
        var time = (SkippingTime)App.Options.Time;
        var listener = new SceneObject("Listener").Add<Listener>();
        App.RunsInBackground = true;

        Host.Run(beforeFrame: () =>
        {
            if (Clock.Frame == 1)
                (time.ProcessGap, time.CalendarGap) = (processGap, calendarGap);
            if (Clock.Frame == 3)
                App.Quit();
        });

        Assert.Equal(heard, string.Join(' ', listener.Heard));
        Assert.InRange(Clock.PreciseRealTime, playedSeconds, playedSeconds + 0.1);
        // Unlike the played time, ProcessTime includes the gap even when it was a sleep.
        Assert.Equal(processGap, Clock.ProcessTime);
    }

    [Fact]
    public void TheTimeAwayIsInNoFrame()
    {
        var time = (SkippingTime)App.Options.Time;
        SimulatedWindow.SetMinimized(true);

        Host.Run(beforeFrame: () =>
        {
            // The callback also runs while the host is suspended. The first such call adds 20 s,
            // and the next one brings the window back and quits.
            if (time.ProcessGap > 0)
            {
                SimulatedWindow.SetMinimized(false);
                App.Quit();
            }

            time.ProcessGap += App.IsSuspended ? 20 : 0;
        });

        // The 20 s would show here if they were counted in a frame.
        Assert.InRange(Clock.RealTime, 0f, 0.1f);
    }

    /// <summary>Stands still, but for the gaps.</summary>
    private sealed class SkippingTime : TimeProvider
    {
        public double ProcessGap { get; set; }

        public double CalendarGap { get; set; }

        /// <summary>
        /// The gap is in seconds, and the host expects ticks of TimestampFrequency.
        /// </summary>
        public override long GetTimestamp() => (long)(ProcessGap * TimestampFrequency);

        public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch.AddSeconds(CalendarGap);
    }

    private sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];

        protected override void OnTick(float deltaTime) => Heard.Add("tick");

        protected override void OnPaused(bool paused) => Heard.Add(paused ? "paused" : "resumed");
    }
}
