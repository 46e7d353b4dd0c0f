/*
 * Checks how saved settings reach quality, sound, language, frame pacing and the window, and how
 * the window's real state flows back into the settings. Most tests write to the shared profile,
 * publish a change through one helper and compare what the engine then reports. Window tests also
 * let time pass, since a mode the system does not grant is written back only after a wait. Two
 * theories feed the desktop fitting and the vertical sync guard with figures directly.
 */
using Veyldrift.Contracts;
using Veyldrift.Flow;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class SettingsApplierTests : FlowTest
{
    public SettingsApplierTests() => Reach(GameState.Title);

    private static SettingsSave Settings => Profile.Data.Settings;

    [Fact]
    public void AChangeReachesEveryoneAndTheLanguageIsSetOnlyOnce()
    {
        int languageChanges = 0;
        Loc.Changed += () => languageChanges++;
        (Settings.Quality, Settings.ShowFps, Settings.MusicVolume, Settings.SfxVolume) = (-1, true, 7f, 0.25f);
        (Settings.Language, Settings.TextScale) = ((int)Language.Turkish, 1.15f);

        // Publishing the same settings twice must raise the language event once. Out-of-range
        // values are brought in on the way: quality -1 becomes tier 0 and music volume 7 becomes
        // 1.
        Change();
        Change();

        Assert.Equal((0, false, true), (QualityTier.Current, Rig.Camera.UsesPostProcessing, Overlay.Fps.Visible));
        Assert.Equal((1f, 0.25f), (Audio.CallsOf("set_MusicVolume").Last()[0], Audio.CallsOf("set_SfxVolume").Last()[0]));
        Assert.Equal((Language.Turkish, 1, 1.15f), (Loc.Current, languageChanges, TextScaler.Scale));
    }

    [Fact]
    public void AReloadedProfileIsApplied()
    {
        Settings.Quality = 0;
        Profile.SaveNow();

        // No settings event is published here; loading alone must apply the stored quality.
        Profile.Load();

        Assert.Equal(0, QualityTier.Current);
    }

    /// <summary>
    /// With vertical sync on, the cap of 144 is ignored; with it off, a cap of 0 means unlimited.
    /// </summary>
    [Theory]
    [InlineData(true, 144, Pacing.Unlimited)]
    [InlineData(false, 144, 144)]
    [InlineData(false, 0, Pacing.Unlimited)]
    public void TheCapCountsOnlyWithoutVerticalSync(bool sync, int cap, int rate)
    {
        (Settings.VSync, Settings.FpsCap) = (sync, cap);
        Change();

        Assert.Equal((sync, rate), (Pacing.VerticalSync, Pacing.TargetFrameRate));
    }

    /// <summary>
    /// An unknown mode 9 is shown as borderless but stays 9 in the save. A width of 0 gives a
    /// window of 80% of the screen, 1536 by 864, and 320 by 200 is raised to 640 by 360.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, WindowMode.FullScreenWindow, 1920, 1080)]
    [InlineData(9, 1280, 720, WindowMode.FullScreenWindow, 1280, 720)]
    [InlineData(1, 0, 720, WindowMode.Windowed, 1536, 864)]
    [InlineData(1, 320, 200, WindowMode.Windowed, 640, 360)]
    [InlineData(2, 1600, 900, WindowMode.ExclusiveFullScreen, 1600, 900)]
    public void TheWindowTakesTheModeAndSize(int setting, int width, int height, WindowMode mode, int shownWidth, int shownHeight)
    {
        (Settings.DisplayMode, Settings.ResolutionWidth, Settings.ResolutionHeight) = (setting, width, height);
        Change();
        // Waits beyond the three seconds after which an ungranted mode would be written back, so
        // the setting compared below is the settled one.
        StepSeconds(4);

        Assert.Equal((mode, shownWidth, shownHeight, setting), (Screen.Mode, Screen.Width, Screen.Height, Settings.DisplayMode));
    }

    [Theory]
    [InlineData(WindowMode.Windowed, 1, 1000)]
    [InlineData(WindowMode.Maximized, 1, 1000)]
    [InlineData(WindowMode.ExclusiveFullScreen, 2, 1920)]
    public void ThePlayersOwnChangesToAWindowAreKept(WindowMode mode, int setting, int width)
    {
        Settings.DisplayMode = 1;
        Change();

        // Plays the part of the player resizing or switching the window. The later change event
        // must not force the old size or mode back.
        Screen.Request(1000, 700, mode);
        Step(2);
        Change();

        Assert.Equal((mode, setting, width), (Screen.Mode, Settings.DisplayMode, Screen.Width));
    }

    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 0)]
    public void TheSystemHasThreeSecondsToGrantARequest(bool grantsLate, int setting)
    {
        Settings.DisplayMode = 2;
        // Published without the helper, whose two frames would run before the next line puts the
        // window back to borderless.
        EventBus.Publish(new SettingsChangedEvent());
        Screen.Request(1920, 1080, WindowMode.FullScreenWindow);
        StepSeconds(2.9);
        Assert.Equal(2, Settings.DisplayMode);

        if (grantsLate)
            Screen.Request(1920, 1080, WindowMode.ExclusiveFullScreen);
        Settle();
        // A late grant keeps mode 2. Without one the setting falls to 0, the mode really on
        // screen.
        Assert.Equal(setting, Settings.DisplayMode);
    }

    [Fact]
    public void AModeLeftWhileInTheBackgroundIsNotTakenForAChoice()
    {
        SimulatedWindow.SetFocus(false);
        Screen.Request(800, 600, WindowMode.Windowed);
        // Five seconds would be ample to adopt the new mode with focus, so time spent in the
        // background must not count, nor be made up for right after the return.
        StepSeconds(5);
        SimulatedWindow.SetFocus(true);
        StepSeconds(0.9);

        Assert.Equal(0, Settings.DisplayMode);
    }

    /// <summary>
    /// Fitting keeps the aspect ratio and rounds down. At dpi 0, 40 of the 1040 usable rows stay
    /// free: 1000 / 1030 * 1900 gives 1844. At 192, 80 stay free, giving 1770 by 960. A window as
    /// large as the screen drops to 80%.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 96f, 1536, 864)]
    [InlineData(1900, 1030, 0f, 1844, 1000)]
    [InlineData(1900, 1030, 192f, 1770, 960)]
    public void AWindowFitsBesideTheTaskBar(int width, int height, float dpi, int fittedWidth, int fittedHeight)
    {
        var desktop = new Desktop(new(1920, 1080), new RectInt(0, 40, 1920, 1040), dpi);
        var size = desktop.FitWindow(new(width, height));

        Assert.Equal(new Vector2Int(fittedWidth, fittedHeight), size);
        Assert.Null(desktop.BetterPlace(new(0, 40), size));
        // A corrected place must itself need no correction, or the window would be moved again and
        // again.
        Assert.Null(desktop.BetterPlace(desktop.BetterPlace(new(0, 39), size)!.Value, size));
        // Even the narrowest case sticks out here: 400 + 1536 = 1936, beyond 1920.
        Assert.NotNull(desktop.BetterPlace(new(400, 40), size));
    }

    /// <summary>
    /// A tripped guard caps at the refresh rate held between 30 and 240, or at 60 when the rate is
    /// unknown. Fast frames alone do not trip it without a known rate, and 5 frames a second are
    /// too few to judge.
    /// </summary>
    [Theory]
    [InlineData(200, 1, 60, 60)]
    [InlineData(200, 1, 23.976, 30)]
    [InlineData(900, 1, 360, 240)]
    [InlineData(60, 1.1, 0, 60)]
    [InlineData(60, 1, 60, null)]
    [InlineData(500, 1, 0, null)]
    [InlineData(5, 2, 60, null)]
    public void VerticalSyncThatPacesNothingGivesWayToACap(int fps, double clockRatio, double refreshRate, int? cap)
    {
        for (int frame = 0; frame < 6.5 * fps && !VSyncGuard.Tripped; frame++)
            VSyncGuard.Feed((double)frame / fps, clockRatio / fps, refreshRate);
        Change();

        Assert.Equal((cap is null, cap ?? Pacing.Unlimited), (Pacing.VerticalSync, Pacing.TargetFrameRate));
        // The log line comes once whether or not the guard trips, but not at the slowest rate.
        Assert.Equal(fps > 10 ? 1 : 0, Logged.Count(entry => entry.Message.StartsWith("[Display] VSync")));
    }

    private void Change()
    {
        EventBus.Publish(new SettingsChangedEvent());
        Step(2);
    }
}
