/*
 * Checks how pauses, hit stops, slow motion and the debug scale combine into the clock's time
 * scale and physics step. A pause or a hit stop gives 0; otherwise slow motion and the debug scale
 * are multiplied. The effects end by real time, so AssertScales moves the clock to absolute
 * moments, which must be listed in rising order.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class TimeServiceTests : FlowTest
{
    [Fact]
    public void TimeStandsStillUntilTheLastOwnerLetsGo()
    {
        // The two strings are equal but separate objects. Owners are told apart by reference, so
        // releasing one must leave the other's pause standing.
        var (bag, equalBag) = (new string('a', 1), new string('a', 1));

        Time.PushPause(bag);
        Time.PushPause(equalBag);
        Time.PushPause(null);
        Time.PushPause(null);
        Time.PopPause(null);
        Time.PopPause(bag);
        Assert.Equal(0f, Clock.TimeScale);

        Time.PopPause(equalBag);
        Assert.Equal(1f, Clock.TimeScale);
        Time.HitStop(0.1f);
        Assert.False(Time.IsPaused);
    }

    [Fact]
    public void AHitStopIsCappedNeverShortenedAndHoldsBackSlowMotion()
    {
        Time.HitStop(float.NaN);
        Time.HitStop(-1f);
        Assert.Equal(1f, Clock.TimeScale);

        // The two seconds are cut to about 0.5, and the later 0.1 does not shorten them. The slow
        // motion's own second starts after the stop and so lasts to about 1.5.
        Time.HitStop(2f);
        Time.HitStop(0.1f);
        Time.SlowMo(0.5f, 1f);
        AssertScales((0.45, 0f), (0.55, 0.5f), (1.45, 0.5f), (1.8, 1f));
    }

    [Fact]
    public void OverlappingSlowMotionKeepsTheSlowestScaleAndTheLatestEndAndEasesOut()
    {
        Time.SlowMo(0.3f, 1f);
        StepSeconds(0.5);
        Time.SlowMo(0.6f, 2f);
        // The second call at 0.5 moves the end to 2.5, while the slower 0.3 stays. At 2.625 the
        // scale is halfway back to 1: (0.3 + 1) / 2 = 0.65.
        AssertScales((2.45, 0.3f), (2.625, 0.65f), (2.76, 1f));

        Time.SlowMo(0.6f, 1f);
        Assert.Equal(0.6f, Clock.TimeScale);
    }

    /// <summary>
    /// The step is 0.02 * scale, kept between 0.001 and 0.02: a scale of 0.5 gives 0.01, 0.02 would
    /// give 0.0004 and is raised to 0.001, and 4 stays at 0.02.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 1f, 0.5f, 0.01f)]
    [InlineData(0.01f, 1f, 0.05f, 0.001f)]
    [InlineData(0.4f, 0f, 0.02f, 0.001f)]
    [InlineData(2f, 9f, 4f, 0.02f)]
    public void ThePhysicsStepShrinksWithTheScale(float slow, float debug, float scale, float step)
    {
        Time.SlowMo(slow, 1f);
        Time.DebugScale = debug;
        Assert.Equal(scale, Clock.TimeScale, 1e-6f);
        Assert.Equal(step, Clock.FixedStep, 1e-6f);

        Time.SceneObject.Destroy();
        Step();
        Assert.Equal((1f, 0.02f), (Clock.TimeScale, Clock.FixedStep));
    }

    [Fact]
    public void WithAnOnlineGuestOnlyAPauseStopsTime()
    {
        FakeHero.SpawnFriend();
        Party.Friend.IsOnline = true;

        Time.HitStop(0.3f);
        Time.SlowMo(0.2f, 1f);
        // A guest's game cannot be slowed along, so the scale stays 1, though the hit stop still
        // counts as running.
        Assert.Equal((1f, true), (Clock.TimeScale, Time.IsHitStopped));
        Time.PushPause(this);
        Assert.Equal(0f, Clock.TimeScale);
    }

    private void AssertScales(params (double At, float Scale)[] moments)
    {
        foreach (var (at, scale) in moments)
        {
            Step(seconds: at - Clock.PreciseRealTime);
            Assert.Equal(scale, Clock.TimeScale, 1e-4f);
        }
    }
}
