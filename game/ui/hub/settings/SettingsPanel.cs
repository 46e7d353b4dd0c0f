/*
 * Assembles the settings panel and keeps its rows in step with what is stored. BuildContent sets
 * m_List and then adds the sections from top to bottom, choosing rows by platform. A change by the
 * player is written to Settings, and Apply marks the profile and publishes the event. In the other
 * direction Refresh runs the callbacks in m_Controls, and Tick asks for a refresh when the display
 * mode has changed elsewhere. The sound and shake samples share one clock, so that dragging a
 * slider does not set them off at every step.
 */
using Veyldrift.Contracts;
using Veyldrift.Flow;
using Veyldrift.Monetization;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>
/// All that the player can set. A row only writes the setting and announces the change; the sound, the window, the heads-up display and
/// whoever else is concerned read their settings again.
/// </summary>
public sealed partial class SettingsPanel : HubPanelBase
{
    /// <summary>
    /// The least time in seconds between two sample sounds, which allows about eleven a second
    /// during a drag.
    /// </summary>
    private const float TickInterval = 0.09f;
    private const float TestShakeInterval = 0.25f;
    private const float TestShake = 0.3f;
    private const float TestPulse = 0.5f;
    private const float TestPulseSeconds = 0.08f;

    /// <summary>The choices go from the most help to none.</summary>
    private static readonly AimMode[] s_AimOrder = [AimMode.AutoAim, AimMode.Hybrid, AimMode.Manual];

    private ScrollView m_Scroll = null!;
    /// <summary>
    /// The whole row, label included, so that OnShow can hide both at once.
    /// </summary>
    private UIRect m_VibrationRow = null!;
    /// <summary>
    /// When the last sample was played, in real time. LetHear and LetShake share it, each with its
    /// own interval.
    /// </summary>
    private double m_LastFeedback;

    protected override string TitleKey => "ui.hub.settings.title";

    protected override HubPanel PanelId => HubPanel.Settings;

    protected override bool ShowCurrencies => false;

    /// <summary>
    /// Asked for at each use and not kept in a field, so a row does not hold on to an older
    /// settings object.
    /// </summary>
    private static SettingsSave Settings => SettingsApplier.SafeSettings();

    protected override void BuildContent(UIRect content)
    {
        var box = HubUI.Box(content, "Box");
        // Every Build method below adds to m_List, so this has to come first.
        m_List = HubUI.VScroll(UIKit.Rect(box.Rect, "Inner").Stretch(Padding.Symmetric(8f, 4f)), out m_Scroll, RowGap);
        m_Scroll.Rect.Add<UIPadRows>();
        BuildSound();
        if (OnlineVoice.Supported)
            BuildVoice();
        BuildControls();
        BuildDisplay();
        BuildLanguage();
        if (!GamePlatform.IsDesktop)
            BuildAccount();
        BuildPrivacy();
        BuildOther();
        BuildVersion();
        // Comes last because it looks for the controls that the rows above have made.
        if (!GamePlatform.IsDesktop)
            ReachForThumbs();
    }

    /// <summary>
    /// The pads are counted at each showing, not in Refresh, so the row appears or goes when the
    /// panel is next opened.
    /// </summary>
    protected override void OnShow()
    {
        // On a computer it is the pad that vibrates.
        m_VibrationRow.Active = !GamePlatform.IsDesktop || Gamepads.All.Length > 0;
        m_Store?.Forget();
        HubUI.ScrollToTop(m_Scroll);
    }

    /// <summary>
    /// A running microphone test would otherwise go on after its stop button is out of sight.
    /// </summary>
    protected override void OnHide() => OnlineVoice.StopMicTest();

    /// <summary>
    /// Gives the controls their first real values as well as later ones, since they are built with
    /// placeholders.
    /// </summary>
    protected override void Refresh()
    {
        foreach (var show in m_Controls)
            show();
    }

    /// <summary>
    /// Compares what the segments show with the clamped setting, so a stored number out of range
    /// does not cause a refresh at every tick.
    /// </summary>
    protected override void Tick(float deltaTime)
    {
        // The window's mode also changes without the panel, as by Alt+Enter.
        if (m_DisplayMode is { } mode && mode.Value != ShownDisplayMode)
            MarkDirty();
        // The same condition as in BuildContent: without BuildVoice there is neither a button nor
        // a bar to update.
        if (OnlineVoice.Supported)
            ShowMicTest();
    }

    /// <summary>
    /// To be called after the setting is written, because listeners read the settings again when
    /// the event reaches them.
    /// </summary>
    private static void Apply()
    {
        Profile.MarkDirty();
        EventBus.Publish(new SettingsChangedEvent());
    }

    private void BuildSound()
    {
        AddSection("ui.hub.settings.audio");
        AddSlider("ui.hub.settings.music", 0f, 1f, static it => it.MusicVolume, static (it, volume) => it.MusicVolume = volume);
        AddSlider("ui.hub.settings.sfx", 0f, 1f, static it => it.SfxVolume, static (it, volume) => it.SfxVolume = volume, LetHear);
        // AddToggle returns the place of the control, whose parent is the row.
        m_VibrationRow = AddToggle("ui.hub.settings.vibration", static it => it.Vibration, static (it, on) => it.Vibration = on, LetFeel).Parent!;
    }

    private void BuildControls()
    {
        AddSection("ui.hub.settings.controls");
        // The labels follow s_AimOrder, which turns a position into a mode and back. A mode that
        // is not in it shows as Hybrid.
        AddSegments(
            "ui.hub.settings.aim", ["ui.hub.settings.aim_auto", "ui.hub.settings.aim_hybrid", "ui.hub.settings.aim_manual"],
            static it => Array.IndexOf(s_AimOrder, it.Aim) is >= 0 and var known ? known : Array.IndexOf(s_AimOrder, AimMode.Hybrid),
            static (it, index) => it.Aim = s_AimOrder[index]);
        if (GamePlatform.IsDesktop)
        {
            AddButton("ui.hub.settings.keys", "Keys", "ui.hub.settings.keys_btn", ShowKeys);
            // The rows below are for the sticks on a touch screen, so a computer gets the sheet of
            // keys instead.
            return;
        }

        AddSlider("ui.hub.settings.stick_size", 0.7f, 1.4f, static it => it.JoystickScale, static (it, scale) => it.JoystickScale = scale);
        AddSlider("ui.hub.settings.stick_opacity", 0.2f, 1f, static it => it.JoystickOpacity, static (it, alpha) => it.JoystickOpacity = alpha);
        AddToggle("ui.hub.settings.floating", static it => it.FloatingJoystick, static (it, on) => it.FloatingJoystick = on);
        AddToggle("ui.hub.settings.left_handed", static it => it.LeftHanded, static (it, on) => it.LeftHanded = on);
    }

    private void BuildDisplay()
    {
        AddSection("ui.hub.settings.display");
        AddToggle("ui.hub.settings.damage_numbers", static it => it.DamageNumbers, static (it, on) => it.DamageNumbers = on);
        AddSlider("ui.hub.settings.shake", 0f, 1f, static it => it.ScreenShake, static (it, shake) => it.ScreenShake = shake, LetShake);
        if (GamePlatform.IsDesktop)
            BuildWindow();
        else
            BuildFrameRate();

        // The position is the stored number. A value outside 0 to 2 shows as the nearest end and
        // is kept until the player picks.
        AddSegments(
            "ui.hub.settings.quality", ["ui.hub.settings.q_low", "ui.hub.settings.q_med", "ui.hub.settings.q_high"],
            static it => Maths.Clamp(it.Quality, 0, 2), static (it, index) => it.Quality = index);
        AddToggle("ui.hub.settings.show_fps", static it => it.ShowFps, static (it, on) => it.ShowFps = on);
        // The labels are made from the same steps that the index picks from, so a new step needs
        // no change here.
        AddSegments(
            "ui.hub.settings.text_size", static () => [.. TextScaler.Steps.Select(HubSlider.Percent)], 40f,
            static it => TextScaler.StepIndex(it.TextScale), static (it, index) => it.TextScale = TextScaler.Steps[index]);
    }

    /// <summary>A phone has the choice between smooth and cool.</summary>
    private void BuildFrameRate() => AddSegments(
        "ui.hub.settings.fps", static () => ["30", "60"], 40f, static it => it.HighFps ? 1 : 0, static (it, index) => it.HighFps = index == 1);

    private void BuildPrivacy()
    {
        PrivacyLinks.WarnIfPlaceholder();
        // With placeholder links the whole section is left out, heading included.
        if (PrivacyLinks.IsPlaceholder)
            return;

        AddSection("ui.compliance.settings.section");
        AddButton("ui.compliance.settings.policy", "PrivacyPolicy", "ui.compliance.settings.policy_btn", PrivacyLinks.OpenPrivacyPolicy);
    }

    private void BuildOther()
    {
        AddSection("ui.hub.settings.other");
        AddButton(
            "ui.hub.settings.credits", "Credits", "ui.hub.settings.credits_btn",
            static () => HubNav.Go(HubPanel.Credits, replace: false), ButtonStyle.Gold);
        AddButton("ui.hub.settings.reset", "Reset", "ui.hub.settings.reset_btn", AskToErase, ButtonStyle.Danger);
        if (GamePlatform.IsDesktop)
            AddButton("ui.hub.settings.quit", "Quit", "ui.hub.settings.quit_btn", AskToQuit, ButtonStyle.Danger);
    }

    private void LetHear()
    {
        if (IsFeedbackDue(TickInterval))
            Cue.UiSound("sfx.ui_tab");
    }

    private void LetShake()
    {
        // The slider has already written its value, so this tests the new strength; at zero there
        // is nothing to show.
        if (IsFeedbackDue(TestShakeInterval) && Settings.ScreenShake > 0f)
            Cue.Shake(TestShake);
    }

    /// <summary>
    /// A toggle changes once per press, so no interval is needed. The pulse comes when vibration is
    /// switched on, not off.
    /// </summary>
    private static void LetFeel()
    {
        if (Settings.Vibration)
            Cue.Haptic(TestPulse, TestPulseSeconds);
    }

    /// <summary>
    /// Answering yes also starts the next wait, so ask only when the sample is to be played. With
    /// an interval of 0.25, a sample at 10.00 refuses one at 10.20 and allows one at 10.25; a
    /// refusal does not prolong the wait.
    /// </summary>
    private bool IsFeedbackDue(float interval)
    {
        if (Clock.PreciseRealTime - m_LastFeedback < interval)
            return false;

        m_LastFeedback = Clock.PreciseRealTime;
        return true;
    }
}
