/*
 * Adds the voice chat rows: on or off, the two devices, the two volumes and a microphone test with
 * a level bar. They read and write OnlineVoice directly, so they use the row helpers that do not
 * call Apply. Opening a device list or starting the test goes through FindDevicesAsync, which
 * first prepares voice if it is not ready and tells the player when that fails or no device turns
 * up. ShowMicTest is called from Tick and keeps the test button and the bar current.
 */
using Veyldrift.Localization;
using Veyldrift.Net;

namespace Veyldrift.UI;

// Voice chat. Its choices belong to the device, so they are kept apart from the settings of the profile.
public sealed partial class SettingsPanel
{
    private const float TestButtonWidth = 74f;
    /// <summary>
    /// Volumes are whole numbers around 0, and this is how far they go to either side: the slider's
    /// 0 to 2 stands for -50 to 50.
    /// </summary>
    private const int VolumeReach = 50;
    /// <summary>
    /// Counted with the ellipsis: a name of 40 characters is cut to its first 33 and the ellipsis
    /// makes 34.
    /// </summary>
    private const int LongestDeviceName = 34;

    private Button m_MicTest = null!;
    private UIKit.Bar m_MicLevel = null!;

    /// <summary>The text key of what the microphone's test button says now.</summary>
    private string m_MicTestKey = "";
    /// <summary>
    /// True while voice is being prepared. Meanwhile both device buttons read as loading, and
    /// further presses do nothing.
    /// </summary>
    private bool m_IsFindingDevices;

    /// <summary>What the system calls a device, as far as it fits; what is no single device has a word of ours.</summary>
    internal static string DeviceLabel(string? name) => name switch
    {
        null or "" or SoundDevices.DefaultName => Loc.T("ui.voice.settings.default"),
        "Default Communication Device"         => Loc.T("ui.voice.settings.default_comm"),
        "No Device"                            => Loc.T("ui.voice.settings.no_device"),
        { Length: <= LongestDeviceName }       => RichText.Escape(name),
        _                                      => RichText.Escape(name[..(LongestDeviceName - 1)] + "…"),
    };

    /// <summary>
    /// Volume 0 gives 1, the middle of the slider; 25 gives 1.5 and -50 gives 0.
    /// </summary>
    private static float VolumeToSlider(int volume) => (float)volume / VolumeReach + 1f;

    /// <summary>
    /// The reverse of VolumeToSlider, rounded to a whole step: 1.5 gives 25, and 1.507 gives 25
    /// too.
    /// </summary>
    private static int SliderToVolume(float value) => (int)MathF.Round((value - 1f) * VolumeReach);

    private void BuildVoice()
    {
        AddSection("ui.voice.settings.section");
        AddToggle("ui.voice.settings.enabled", static () => OnlineVoice.Enabled, static isOn => OnlineVoice.Enabled = isOn);
        AddDevice("ui.voice.settings.mic", "MicDevice", static () => OnlineVoice.InputName, OnlineVoice.Inputs, OnlineVoice.SetInput);
        AddDevice("ui.voice.settings.output", "OutputDevice", static () => OnlineVoice.OutputName, OnlineVoice.Outputs, OnlineVoice.SetOutput);
        AddSlider(
            "ui.voice.settings.mic_volume", (0f, 2f), static () => VolumeToSlider(OnlineVoice.InputVolume),
            static value => OnlineVoice.InputVolume = SliderToVolume(value));
        AddSlider(
            "ui.voice.settings.partner_volume", (0f, 2f), static () => VolumeToSlider(OnlineVoice.OutputVolume),
            static value => OnlineVoice.OutputVolume = SliderToVolume(value));

        var control = AddRow("ui.voice.settings.test");
        m_MicTest = UIKit.Button(control, "", SwitchMicTest, ButtonStyle.Normal, 8f, "MicTest");
        // The button has a fixed width at the left, and the level bar starts 6 past it.
        m_MicTest.Rect.Place(Anchor.Left, new(TestButtonWidth, 18f));
        m_MicLevel = UIKit.CreateBar(control, UITheme.Good, withTrail: false, name: "MicLevel");
        m_MicLevel.Root.Stretch(new Padding(Left: TestButtonWidth + 6f, Right: 2f, Top: 5f, Bottom: 5f));
    }

    /// <summary>
    /// The final Stretch replaces the fixed size that AddChoice gave the button, since device names
    /// need the full width.
    /// </summary>
    private void AddDevice(
        string locKey, string name, Func<string?> read, Func<List<OnlineVoice.Device>> list, Action<string> choose) =>
        AddChoice(
            locKey, name, () => m_IsFindingDevices ? Loc.T("ui.voice.settings.loading") : DeviceLabel(read()),
            () => ChooseDevice(Loc.T(locKey), list, choose)).Rect.Stretch();

    private async void ChooseDevice(string title, Func<List<OnlineVoice.Device>> list, Action<string> choose)
    {
        if (await FindDevicesAsync(list) is not { } devices)
            return;

        HubChoice[] options = [.. devices.Select(static device => new HubChoice(DeviceLabel(device.Name), Selected: device.Active))];
        Overlay.ShowChoices(title, null, options, option =>
        {
            // The options were made from this same list in the same order, so the index fits. The
            // name, not the shortened label, is handed on.
            choose(devices[option].Name);
            Cue.UiSound("sfx.ui_confirm");
            MarkDirty();
        });
    }

    /// <summary>None, with a word to the player, when there are none.</summary>
    private async Task<List<OnlineVoice.Device>?> FindDevicesAsync(Func<List<OnlineVoice.Device>> list)
    {
        if (m_IsFindingDevices)
            return null;

        if (!OnlineVoice.Ready)
        {
            m_IsFindingDevices = true;
            // Redraws the device rows now, so that they say loading during the wait.
            MarkDirty();
            bool isReady = await OnlineVoice.PrepareAsync();
            // Cleared before the check below, or leaving the panel during the wait would keep the
            // device buttons blocked on the next visit.
            m_IsFindingDevices = false;

            // The player may have left meanwhile.
            if (!this.Exists() || !IsOpen)
                return null;

            MarkDirty();
            if (!isReady)
            {
                HubUI.Error(Loc.T("ui.voice.settings.unavailable"));
                return null;
            }
        }

        var devices = list();
        if (devices.Count > 0)
            return devices;

        HubUI.Error(Loc.T("ui.voice.settings.no_devices"));
        return null;
    }

    /// <summary>
    /// Stopping needs no search for devices. Starting does, and when the search comes to nothing it
    /// returns without the sound, as nothing was switched.
    /// </summary>
    private async void SwitchMicTest()
    {
        if (OnlineVoice.MicTesting)
            OnlineVoice.StopMicTest();
        else if (await FindDevicesAsync(OnlineVoice.Inputs) is not null)
            OnlineVoice.StartMicTest();
        else
            return;
        Cue.UiSound("sfx.ui_tab");
    }

    /// <summary>
    /// The level is set at each call, but the label and the button's state only when the key
    /// changes. That is enough for the state too, because entering or leaving a channel always
    /// changes the key. The key starts empty, so the first call sets both.
    /// </summary>
    private void ShowMicTest()
    {
        m_MicLevel.Set(OnlineVoice.MicLevel, instant: true);
        string key = OnlineVoice.InChannel ? "ui.voice.settings.in_game"
            : OnlineVoice.MicTesting ? "ui.voice.settings.stop_btn"
            : "ui.voice.settings.test_btn";
        if (key == m_MicTestKey)
            return;

        m_MicTestKey = key;
        UIKit.Localize(UIKit.LabelOf(m_MicTest)!, key);
        HubUI.SetEnabled(m_MicTest, !OnlineVoice.InChannel);
    }
}
