/*
 * Checks shake and vibration as they leave the feel service, through the trauma value and the
 * calls that reach a fake camera rig or haptics. Settings are written straight into the profile
 * and take effect on the next call.
 */
using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class FeelTests : FxTest
{
    /// <summary>
    /// Two shakes of 0.7 stop at 1 instead of 1.4, a setting of 2 doubles 0.3 to 0.6, and a
    /// negative trauma counts as none.
    /// </summary>
    [Theory]
    [InlineData(1f, 0.7f, 2, 1f)]
    [InlineData(2f, 0.3f, 1, 0.6f)]
    [InlineData(0f, 1f,   1, 0f)]
    [InlineData(1f, -1f,  1, 0f)]
    public void ShakesAddUpWithinTheLimitAndFollowTheSetting(float setting, float trauma, int times, float result)
    {
        Profile.Data.Settings.ScreenShake = setting;
        for (int time = 0; time < times; time++)
            Fx.Shake(trauma);
        Assert.Equal(result, Service.Feel.Trauma);
    }

    [Fact]
    public void AShakeDiesAway()
    {
        var rig = Fake.Register<ICameraRig>();
        Fx.Shake(0.5f);
        StepSeconds(0.4);
        var offsets = rig.CallsOf(nameof(ICameraRig.AddShakeOffset)).Select(call => ((Vector2)call[0]!).Length).ToList();
        Assert.InRange(offsets.Max(), 0.01f, 0.18f);

        StepSeconds(0.2);
        // The same count after 0.2 s more means the rig is no longer called at all, not even with
        // a zero offset.
        Assert.Equal(offsets.Count, rig.CallsOf(nameof(ICameraRig.AddShakeOffset)).Count());
    }

    [Fact]
    public void APauseEndsTheShakeOfTheCameraRig()
    {
        var rig = Fake.Register<ICameraRig>().Answers(nameof(ICameraRig.Camera), Camera.Main);
        var time = Fake.Register<ITimeService>();
        Fx.Shake(0.6f);
        Step();
        Assert.Single(rig.CallsOf(nameof(ICameraRig.AddShakeOffset)));

        // One paused frame drops the shake for good; it does not go on after the pause.
        time.Answers(nameof(ITimeService.IsPaused), true);
        Step();
        time.Answers(nameof(ITimeService.IsPaused), false);
        Step();
        Assert.Single(rig.CallsOf(nameof(ICameraRig.AddShakeOffset)));
    }

    [Fact]
    public void PulsesThatComeTooSoonAreLeftOut()
    {
        var haptics = Fake.Register<IHaptics>();
        // Values over the limit are cut to 1 and 0.6. The pulse after 0.03 s is left out and does
        // not restart the wait, so the one at 0.06 s gets through.
        Fx.Vibrate(1.5f, 2f);
        StepSeconds(0.03);
        Fx.Vibrate(0.5f, 0.1f);
        StepSeconds(0.03);
        Fx.Vibrate(0.5f, 0.1f);
        Profile.Data.Settings.Vibration = false;
        // Waits long enough that only the switched-off setting can hold back the last pulse.
        StepSeconds(0.1);
        Fx.Vibrate(0.5f, 0.1f);
        Assert.Equal([[1f, 0.6f], [0.5f, 0.1f]], haptics.CallsOf(nameof(IHaptics.Pulse)));
    }
}
