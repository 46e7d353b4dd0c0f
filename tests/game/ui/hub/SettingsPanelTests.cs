/*
 * Works the settings panel the way a player does and checks what lands in the profile's settings
 * and how often SettingsChangedEvent is sent. Use, from the base class, scrolls to a row, clicks
 * one of its buttons and waits briefly; Press and Agree then answer lists and questions. Services
 * for vibration, sign-in, game flow and runs are fakes, registered before the panel opens. The
 * voice tests use simulated sound devices, and the phone tests are in a nested class with its own
 * setup.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Net;
using Veyldrift.Save;
using Veyldrift.Services;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class SettingsPanelTests : SettingsTest
{
    /// <summary>
    /// Changes announced since the test object was made. The subscription precedes any opening, so
    /// a panel that announces while it fills its rows is caught too.
    /// </summary>
    private int m_Announced;

    public SettingsPanelTests() => EventBus.Subscribe<SettingsChangedEvent>(_ => m_Announced++);

    /// <summary>
    /// Read from the profile each time, so it also finds the right object after progress has been
    /// erased.
    /// </summary>
    private static SettingsSave Settings => Profile.Data.Settings!;

    /// <summary>
    /// The number is the button's place in its row, counted from 0. Expected values differ from the
    /// defaults, so a click that did nothing would fail.
    /// </summary>
    [Theory]
    [InlineData("aim", 0, nameof(SettingsSave.Aim), AimMode.AutoAim)]
    [InlineData("aim", 2, nameof(SettingsSave.Aim), AimMode.Manual)]
    [InlineData("damage_numbers", 0, nameof(SettingsSave.DamageNumbers), false)]
    [InlineData("display_mode", 1, nameof(SettingsSave.DisplayMode), 1)]
    [InlineData("vsync", 0, nameof(SettingsSave.VSync), false)]
    [InlineData("quality", 0, nameof(SettingsSave.Quality), 0)]
    [InlineData("show_fps", 0, nameof(SettingsSave.ShowFps), true)]
    [InlineData("text_size", 3, nameof(SettingsSave.TextScale), TextScaler.Max)]
    public void AClickIsStoredAndAnnouncedOnce(string row, int button, string field, object expected)
    {
        Open(HubPanel.Settings);

        Use(row, button);

        // Looked up by reflection as a public field; a property of the same name would give null
        // here and break the test.
        Assert.Equal(expected, typeof(SettingsSave).GetField(field)!.GetValue(Settings));
        Assert.Equal(1, m_Announced);
    }

    [Fact]
    public void AFrameLimitIsOfferedOnlyWhereItCounts()
    {
        Open(HubPanel.Settings);
        Use("fps_cap", 3);
        Assert.Equal(144, Settings.FpsCap);

        // Vsync starts on, and then the fourth button of the limit row means 144. Turning it off
        // changes what the row offers, so the same place now stores 0.
        Use("vsync");
        Use("fps_cap", 3);
        Assert.Equal(0, Settings.FpsCap);
    }

    [Fact]
    public void OpeningChangesNoSettingThatThePanelCannotShow()
    {
        // None of these values matches a choice on the panel. A control that snapped to its
        // nearest choice and stored it would overwrite them, for example 1.07 with a listed text
        // size.
        Settings.Language = 12;
        Settings.TextScale = 1.07f;
        Settings.Quality = 7;
        Settings.FpsCap = 30;
        Settings.DisplayMode = 5;
        Settings.MusicVolume = 3f;

        Open(HubPanel.Settings);

        Assert.Equal(0, m_Announced);
        Assert.Equal((12, 1.07f, 7, 30, 5, 3f), (
            Settings.Language, Settings.TextScale, Settings.Quality, Settings.FpsCap, Settings.DisplayMode, Settings.MusicVolume));
        // A language number that is not known is shown as the language of the device.
        Assert.True(Shows(Loc.T("ui.hub.settings.lang_device", "English")));
    }

    [Fact]
    public void ADraggedVolumeIsHeardNowAndThen()
    {
        Open(HubPanel.Settings);
        var track = Assert.Single(AllIn<Slider>(Row("sfx"))).Rect.ScreenRect;
        SimulatedInput.MoveMouse(track.Center);
        Step();
        HoldMouse(true);
        // Counted after the press, so only the sounds of the drag are measured.
        int before = Sounds.Count(static sound => sound is "sfx.ui_tab");

        // Thirty changes, one a step, must not make thirty sounds; the sound is held back to a
        // steady beat while the volume follows the pointer.
        for (int i = 1; i <= 30; i++)
        {
            SimulatedInput.MoveMouse(track.Center + new Vector2(4f * i, 0f));
            Step();
        }

        // Half a second has room for five or six.
        Assert.InRange(Sounds.Count(static sound => sound is "sfx.ui_tab") - before, 4, 6);
        Assert.InRange(Settings.SfxVolume, 0.6f, 0.9f);
    }

    [Fact]
    public void TheVibrationOfAPadIsTriedOut()
    {
        var haptics = Fake.Register<IHaptics>();
        Open(HubPanel.Settings);
        Assert.False(Shows(Loc.T("ui.hub.settings.vibration")));

        // Closed and opened again because the row is looked for when the panel is built, and now
        // there is a pad.
        Ui.CloseAllPanels();
        SimulatedInput.PlugPad();
        Step();
        Open(HubPanel.Settings);
        // Vibration starts on, so this click turns it off and must not shake the pad. The next one
        // turns it on and gives a single pulse as a sample.
        Use("vibration");
        Assert.Empty(haptics.CallsOf("Pulse"));
        StepSeconds(0.5);
        Use("vibration");

        Assert.Equal([0.5f, 0.08f], Assert.Single(haptics.CallsOf("Pulse")));
    }

    [Fact]
    public void APickedLanguageIsSpokenAtOnce()
    {
        Open(HubPanel.Settings);

        Use("language");
        Press("Español");
        StepSeconds(0.2);
        Assert.Equal((int)Language.Spanish, Settings.Language);
        Assert.Equal(Language.Spanish, Loc.Current);
        Assert.Equal(1, m_Announced);

        // Picking the language already in use changes nothing and must not be announced again.
        Use("language");
        Press("Español");
        Assert.Equal(1, m_Announced);
    }

    [Fact]
    public void TheSizeThatIsPickedIsStored()
    {
        Open(HubPanel.Settings);
        Use("resolution");
        Press("1920x1080");
        Assert.Equal((1920, 1080), (Settings.ResolutionWidth, Settings.ResolutionHeight));
    }

    [Fact]
    public void ProgressIsErasedAfterTwoQuestionsAndTheSettingsStay()
    {
        var flow = Fake.Register<IGameFlow>();
        long goldAtTheEnd = -1;
        var run = Fake.Register<IRunService>().Answers("InRun", true);
        // Notes the gold at the moment the run is abandoned. 500 proves that the run ended before
        // the profile was emptied; -1 would mean it was never abandoned.
        run.Does("AbandonRun", _ => goldAtTheEnd = Profile.Get("gold"));
        Profile.Add("gold", 500, "test");
        Settings.Quality = 1;
        Ui.ShowToast("The town has a gift for you");
        // The second message waits behind the first, so erasing has to empty the queue as well as
        // the screen.
        Ui.ShowToast("The alchemist has come");
        Open(HubPanel.Settings);

        // A no to the first question must not lead on to the second.
        Use("reset");
        Press(Loc.T("ui.hub.cancel"));
        StepSeconds(0.5);
        Assert.False(Shows(Loc.T("ui.hub.settings.reset_title2")));

        Use("reset");
        Agree();
        Assert.True(Shows(Loc.T("ui.hub.settings.reset_title2")));
        // One yes alone erases nothing.
        Assert.Equal(500, Profile.Get("gold"));
        Agree();

        Assert.Equal(500, goldAtTheEnd);
        Assert.Equal(0, Profile.Get("gold"));
        Assert.Equal(1, Settings.Quality);
        Assert.Single(flow.CallsOf("GoToTitle"));
        Assert.False(Ui.AnyPanelOpen);

        // Nothing is told of the old town any more.
        Assert.True(Shows(Loc.T("ui.hub.settings.reset_done")));
        StepSeconds(4);
        Assert.False(Shows("The alchemist has come"));
    }

    [Fact]
    public void NoRowOfPressesOnOneSpotErasesTheProgress()
    {
        Profile.Add("gold", 500, "test");
        Open(HubPanel.Settings);
        Use("reset");
        // The spot is fixed before the presses, so they land there whatever appears beneath. Five
        // presses 0.42 seconds apart must not answer both questions.
        var spot = ShownIn(Ui, "Confirm")[^1].ScreenRect.Center;
        for (int press = 0; press < 5; press++)
        {
            SimulatedInput.Click(spot);
            StepSeconds(0.42);
        }

        Assert.Equal(500, Profile.Get("gold"));
    }

    [Fact]
    public void OnlySizesThatTheGameFillsAreOffered()
    {
        Vector2Int[] supported =
        [
            new(800, 600), new(1024, 768), new(1280, 800), new(1366, 768), new(1366, 768), new(1440, 960), new(1600, 900),
            new(1920, 1080), new(2560, 1440),
        ];

        // Largest first, each size once. 800x600, 1024x768 and 1440x960 fall out because they are
        // narrower than 1280x800, whose ratio of 1.6 is kept; 2560x1440 is larger than the native
        // size.
        Assert.Equal(
            [new(1920, 1080), new(1600, 900), new(1366, 768), new(1280, 800)],
            SettingsPanel.Resolutions(supported, native: new(1920, 1080)));
    }

    [Fact]
    public void WithoutAServerNoVoiceIsOffered()
    {
        Open(HubPanel.Settings);
        Assert.False(Shows(Loc.T("ui.voice.settings.section")));
    }

    [Fact]
    public void AMicrophoneIsChosenAndTestedBeforeTheServerIsAsked()
    {
        Assert.True(OnlineAddress.TryParse("https://127.0.0.1:9", out var nobody, out string error), error);
        // A server has to be set for the voice rows to appear at all.
        OnlineServer.Use(nobody);
        // The angle brackets test that a device's name is shown as text and not read as markup.
        SimulatedSound.SetDevices(["Desk <1>"], []);
        SimulatedSound.MicrophoneSource = static _ => { };
        Open(HubPanel.Settings);

        // The codec gets ready on another thread.
        Use("test");
        // Waits at most about ten seconds, 1000 times 10 ms, and steps the game each time so that
        // it can take up what the other thread has finished.
        for (int tries = 0; tries < 1000 && !Microphone.IsOpen; tries++)
        {
            Thread.Sleep(10);
            Step();
        }

        Assert.True(Microphone.IsOpen);
        Assert.True(Shows(Loc.T("ui.voice.settings.stop_btn")));

        Use("enabled");
        Assert.False(OnlineVoice.Enabled);
        Use("mic");
        Assert.True(Shows(RichText.Escape("Desk <1>")));
        AllIn<Slider>(Row("partner_volume"))[0].Value = 0f;
        // The slider's lowest value is stored as -50, and the microphone's own volume stays at 0.
        Assert.Equal((0, -50), (OnlineVoice.InputVolume, OnlineVoice.OutputVolume));
        // Voice choices are kept apart from the other settings and do not send their event.
        Assert.Equal(0, m_Announced);
    }

    /// <summary>
    /// A label holds at most 34 characters, the ellipsis included: a name of 35 keeps 33 and gains
    /// the mark, while one of 34 stays whole.
    /// </summary>
    [Theory]
    [InlineData(null, "System default")]
    [InlineData("Default System Device", "System default")]
    [InlineData("No Device", "None")]
    [InlineData("A headset with a name of 34 letters", "A headset with a name of 34 lette…")]
    [InlineData("A headset with a name of 34 letter", "A headset with a name of 34 letter")]
    public void DevicesHaveShortNames(string? name, string label) => Assert.Equal(label, SettingsPanel.DeviceLabel(name));

    public sealed class OnAPhone() : SettingsTest(isPhone: true)
    {
        [Fact]
        public void AThumbThatLandsBesideASwitchStillTurnsIt()
        {
            Open(HubPanel.Settings);
            var area = AllIn<Button>(Row("vibration"))[0].Rect.ScreenRect;
            // Put down outside the button, a fifth of its height past the edge, where only a
            // widened touch area can catch it.
            SimulatedInput.PutFinger(0, new(area.Center.X, area.YMin - 0.2f * area.Height));
            Step();
            SimulatedInput.LiftFinger(0);
            Step();
            Assert.False(Settings.Vibration);
        }

        [Fact]
        public void ASecondPressWaitsForTheFirstSignIn()
        {
            Action<bool>? answer = null;
            var platform = Fake.Register<IPlatformService>();
            // The callback is kept and not called, so the sign-in stays open until the test
            // answers it.
            platform.Does("SignIn", it => answer = (Action<bool>)it[1]!);
            Open(HubPanel.Settings);

            Use("play_games");
            Use("play_games");
            Assert.Single(platform.CallsOf("SignIn"));

            // A refusal must free the button again, so the next press makes the second call.
            answer!(false);
            StepSeconds(0.1);
            Use("play_games");
            Assert.Equal(2, platform.CallsOf("SignIn").Count());

            platform.Answers("IsSignedIn", true).Answers("PlayerName", "<b>Ash");
            // By now answer holds the callback of the second sign-in. The name contains markup and
            // must appear escaped.
            answer(true);
            StepSeconds(0.1);
            Assert.True(Shows(RichText.Escape("<b>Ash")));
        }
    }
}
