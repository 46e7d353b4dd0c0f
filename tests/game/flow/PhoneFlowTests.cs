/*
 * Runs the flow as on a handheld phone with a 2340 by 1080 screen, where the pad's Start button,
 * the frame rate and the camera's reference size follow rules of their own. It also checks that
 * missing vibration is reported just once.
 */
using Veyldrift.Contracts;
using Veyldrift.Flow;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class PhoneFlowTests() : FlowTest(new HostOptions { IsPhoneForm = true, IsHandheld = true, Size = new(2340, 1080) })
{
    [Theory]
    [InlineData(GameState.Title)]
    [InlineData(GameState.Hub)]
    public void StartIsBackEverywhere(GameState state)
    {
        var pad = SimulatedInput.PlugPad();
        Reach(state);

        // With the desktop options, Start does nothing on the title and opens the pause menu in
        // the hub. Here it asks the leaving question in both.
        SimulatedInput.Tap(pad, PadButton.Start);
        Step();

        Assert.Single(UI.CallsOf("ShowConfirm"));
    }

    [Theory]
    [InlineData(Asked.Friend, false)]
    [InlineData(Asked.Host, true)]
    public void OnlyAFriendLeavesTheMenuByTheBackButtonOfAPad(Asked player, bool staysOpen)
    {
        var pad = SimulatedInput.PlugPad();
        Reach(GameState.Run);
        if (player == Asked.Friend)
            PlayerDevices.Seat(pad);
        Flow.SetPaused(true);
        FakeCover.Lay(Cover.Menu).Asks = player;
        Step(3);

        SimulatedInput.Tap(pad, PadButton.East);
        Step();

        Assert.Equal(staysOpen, Flow.Paused);
    }

    [Theory]
    [InlineData(true, 60)]
    [InlineData(false, 30)]
    public void TheFrameRateIsCappedAndTheWindowLeftAlone(bool highFps, int rate)
    {
        Profile.Data.Settings.HighFps = highFps;

        SettingsApplier.ApplyCore();
        Rig.SetPlaceZoom(1.25f, 0f);
        Step();

        Assert.Equal((rate, false, WindowMode.Windowed), (Pacing.TargetFrameRate, Pacing.VerticalSync, Screen.Mode));
        // The reference keeps roughly the shape of the screen: 389 / 179 and 2340 / 1080 are both
        // about 2.17.
        Assert.Equal(new Vector2Int(389, 179), Rig.SceneObject.Get<PixelPerfect>()!.Reference);
    }

    [Fact]
    public void TheMissingVibratorIsMentionedOnce()
    {
        var haptics = new Haptics();
        haptics.Pulse(1f, 0.1f);
        // The second pulse fails in the same way but must add no further warning.
        haptics.Pulse(1f, 0.1f);

        Assert.StartsWith("[Flow] Haptics unavailable: ", Assert.Single(Warnings));
    }
}
