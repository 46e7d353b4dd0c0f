using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class FeelTests : FxTest
{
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
    public void AShakeDiesAwayAndLeavesTheCameraWhereItWas()
    {
        var camera = Camera.Main!.Transform;
        camera.Position = new Vector2(3f, 4f);
        Fx.Shake(0.5f);
        var reach = Vector2.Zero;
        for (int frame = 0; frame < 31; frame++)
        {
            StepSeconds(0.01);
            reach = Vector2.Max(reach, Vector2.Abs(camera.Position - new Vector2(3f, 4f)));
        }

        Assert.InRange(reach.Length, 0.01f, 0.18f);
        StepSeconds(0.03);
        Assert.Equal(3f, camera.Position.X, 0.0001f);
        Assert.Equal(4f, camera.Position.Y, 0.0001f);
    }

    [Fact]
    public void APauseEndsTheShakeOfTheCameraRig()
    {
        var rig = Fake.Register<ICameraRig>().Answers(nameof(ICameraRig.Camera), Camera.Main);
        var time = Fake.Register<ITimeService>();
        Fx.Shake(0.6f);
        Step();
        Assert.Single(rig.CallsOf(nameof(ICameraRig.AddShakeOffset)));

        time.Answers(nameof(ITimeService.IsPaused), true);
        Step();
        time.Answers(nameof(ITimeService.IsPaused), false);
        Step();
        Assert.Single(rig.CallsOf(nameof(ICameraRig.AddShakeOffset)));
    }

    [Fact]
    public void WithoutATimeServiceItStopsAndSlowsTheClockItself()
    {
        Fx.SlowMo(0.4f, 0.3f);
        StepSeconds(0.1);
        Fx.SlowMo(0.6f, 0.3f);
        Fx.HitStop(0.05f);
        Assert.Equal(0f, Clock.TimeScale);

        StepSeconds(0.07);
        Assert.Equal(0.4f, Clock.TimeScale);
        StepSeconds(0.26);
        Assert.Equal(1f, Clock.TimeScale);

        Fx.HitStop(0.8f);
        StepSeconds(0.52);
        Assert.Equal(1f, Clock.TimeScale);
    }

    [Fact]
    public void PulsesThatComeTooSoonAreLeftOut()
    {
        var haptics = Fake.Register<IHaptics>();
        Fx.Vibrate(1.5f, 2f);
        StepSeconds(0.03);
        Fx.Vibrate(0.5f, 0.1f);
        StepSeconds(0.03);
        Fx.Vibrate(0.5f, 0.1f);
        Profile.Data.Settings.Vibration = false;
        StepSeconds(0.1);
        Fx.Vibrate(0.5f, 0.1f);
        Assert.Equal([[1f, 0.6f], [0.5f, 0.1f]], haptics.CallsOf(nameof(IHaptics.Pulse)));
    }
}
