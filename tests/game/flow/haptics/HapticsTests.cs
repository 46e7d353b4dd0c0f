/*
 * Drives the rumble service through a simulated pad and reads the motors back, so timing and
 * refusal are checked from outside. The constructor loads a profile and makes the pad the device
 * in use; each test then pulses, steps the clock and compares the result.
 */
using Veyldrift.Flow;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class HapticsTests : GameTest
{
    private readonly Haptics m_Haptics = new();
    private readonly Gamepad m_Pad;

    public HapticsTests()
    {
        Profile.Load();
        m_Pad = SimulatedInput.PlugPad();
        // The held button makes the pad the device in use. A later test releases it and taps a key
        // to hand over to the keyboard.
        SimulatedInput.SetPadButton(m_Pad, PadButton.South, true);
        Step();
    }

    /// <summary>
    /// Strength 2 acts as 1, and a full second ends at about 0.6 s, while 0.05 s is stretched to
    /// about 0.09 s.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0.05f, 0f, 0.395f, 0.09)]
    [InlineData(2f, 1f, 1f, 0.85f, 0.6)]
    public void APulseRunsTheMotorsForItsTime(float strength, float seconds, float low, float high, double lasts)
    {
        m_Haptics.Pulse(strength, seconds);
        Step(seconds: lasts - 0.01);
        Assert.Equal(low, m_Pad.Rumble.Low, 1e-4f);
        Assert.Equal(high, m_Pad.Rumble.High, 1e-4f);

        Step(seconds: 0.02);
        Assert.Equal((0f, 0f), m_Pad.Rumble);
    }

    [Theory]
    [InlineData(0.8f, 0.3f, false)]
    [InlineData(0.3f, 0.8f, true)]
    public void OnlyAStrongerPulseReplacesARunningOne(float first, float second, bool replaces)
    {
        m_Haptics.Pulse(first, 0.2f);
        m_Haptics.Pulse(second, 0.5f);
        // 0.3 s lies past the first pulse's 0.2 s but within the second's 0.5 s, so rumble now
        // means it was replaced.
        Step(seconds: 0.3);

        Assert.Equal(replaces, PadRumble.Running);
    }

    [Fact]
    public void APadThatWasPutAsideForTheKeyboardLiesStill()
    {
        SimulatedInput.SetPadButton(m_Pad, PadButton.South, false);
        SimulatedInput.Tap(Key.Space);
        Step();
        m_Haptics.Pulse(1f, 0.5f);

        Assert.False(PadRumble.Running);
    }

    [Fact]
    public void NothingRumblesAgainstTheSettingOrOutOfFocus()
    {
        Profile.Data.Settings.Vibration = false;
        m_Haptics.Pulse(1f, 0.5f);
        Profile.Data.Settings.Vibration = true;
        m_Haptics.Pulse(float.NaN, 0.5f);
        Assert.False(PadRumble.Running);

        m_Haptics.Pulse(1f, 0.5f);
        SimulatedWindow.SetFocus(false);
        Step();
        m_Haptics.Pulse(1f, 0.5f);
        Assert.Equal((false, (0f, 0f)), (PadRumble.Running, m_Pad.Rumble));
    }
}
