/*
 * Builds the language and account rows of the settings and carries out the erasing of progress.
 * Picking a language writes the setting first and then loads its font, with a way back to the
 * former language. The account row is redrawn by ShowAccount from the present sign-in state.
 * Erasing passes through two questions before EraseProgress ends any run, resets the profile and
 * leads back to the title.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.UI;

// Who plays: the language, the account with the store, and the progress itself.
public sealed partial class SettingsPanel
{
    private const float SignInWidth = 80f;
    private const float SecondQuestionDelay = 0.25f;

    private Button m_Language = null!;
    private CanvasText m_Account = null!;
    private Button m_SignIn = null!;

    /// <summary>None on a computer, which shows no account.</summary>
    private HubAccount? m_Store;

    /// <summary>
    /// The cast turns -1 into 4294967295, so one comparison rules out both negative numbers and
    /// those past the end of the list.
    /// </summary>
    private static bool IsLanguageChosen => (uint)Settings.Language < Loc.NativeNames.Count;

    private static string DescribeDevice(Language language) => Loc.T("ui.hub.settings.lang_device", Loc.NativeNames[(int)language]);

    private void BuildLanguage()
    {
        AddSection("ui.hub.settings.language_section");
        m_Language = AddChoice(
            "ui.hub.settings.language", "Language",
            static () => IsLanguageChosen ? Loc.NativeNames[Settings.Language] : DescribeDevice(Loc.Current), ChooseLanguage);
    }

    private void ChooseLanguage()
    {
        HubChoice[] options =
        [
            new(DescribeDevice(Loc.DetectDeviceLanguage()), Selected: !IsLanguageChosen),
            .. Loc.NativeNames.Select(static (name, index) => new HubChoice(name, Selected: index == Settings.Language)),
        ];
        // The device's entry stands first, so option 0 becomes -1 and option 3 becomes language 2.
        Overlay.ShowChoices(Loc.T("ui.hub.settings.language"), null, options, option => PickLanguage(option - 1));
    }

    /// <param name="language">-1 follows the device.</param>
    private void PickLanguage(int language)
    {
        if (language == Settings.Language)
            return;

        int before = Settings.Language;
        // Has to be written before the font is picked, because IsLanguageChosen reads it.
        Settings.Language = language;
        LanguageFonts.Pick(IsLanguageChosen ? (Language)language : Loc.DetectDeviceLanguage(), giveBack: () =>
        {
            // Puts back the setting held before this pick and applies it again.
            Settings.Language = before;
            Apply();
        });
        Apply();
        Cue.UiSound("sfx.ui_confirm");
        CorePunch.On(m_Language).Punch(0.2f, HubUI.PunchSeconds);
        MarkDirty();
    }

    private void BuildAccount()
    {
        m_Store = new HubAccount(MarkDirty);
        AddSection("ui.hub.settings.account");
        AddToggle("ui.hub.settings.cloud", static it => it.CloudSave, static (it, on) => it.CloudSave = on);
        var control = AddRow("ui.hub.settings.play_games");
        m_Account = HubUI.Line(control, "", 8f, UITheme.TextDim, TextAlignment.Right, "Status");
        m_SignIn = UIKit.LocButton(control, "ui.hub.ach.sign_in", m_Store.SignIn, ButtonStyle.Primary, 8f, "SignIn");
        m_SignIn.Rect.Place(s_Right, new(SignInWidth, 18f));
        m_Controls.Add(ShowAccount);
    }

    private void ShowAccount()
    {
        bool canSignIn = HubAccount.IsOffered && !HubAccount.IsSignedIn;
        m_Account.Text = HubAccount.Describe();
        // Keeps the status text clear of the button: 80 + 4 = 84 on the right while signing in is
        // possible, otherwise nothing.
        m_Account.Rect.Stretch(new Padding(Right: canSignIn ? SignInWidth + 4f : 0f));
        m_SignIn.Rect.Active = canSignIn;
        // The button is also disabled while there is no store account object.
        HubUI.SetEnabled(m_SignIn, m_Store is { IsSigningIn: false });
    }

    /// <summary>Asks twice; the first box has to be gone before the second one opens.</summary>
    private void AskToErase() => Confirm(
        Loc.T("ui.hub.settings.reset_title"), Loc.T("ui.hub.settings.reset_body"), Loc.T("ui.hub.settings.reset_btn"),
        () => Defer(AskAgain, SecondQuestionDelay), danger: true);

    /// <summary>
    /// With another kind of UI service, or none, the second question is not asked and nothing is
    /// erased.
    /// </summary>
    private static void AskAgain() => (GameServices.Get<IUIService>() as UIService).OrNone()?.ShowConfirmAgain(
        Loc.T("ui.hub.settings.reset_title2"), Loc.T("ui.hub.settings.reset_body2"), Loc.T("ui.hub.settings.reset_confirm"), EraseProgress);

    /// <summary>A run ends first, also a friend's, so that it pays into the old profile.</summary>
    private static void EraseProgress()
    {
        UIService.Safe(CoopNetGuest.LeaveWithoutWord, "CoopNetGuest.LeaveWithoutWord");
        if (CoreRefs.Run is { InRun: true } run)
            UIService.Safe(() => run.AbandonRun(showsResults: false), "IRunService.AbandonRun");
        // Comes after both ways of leaving a run, since a later payout would land in the fresh
        // profile. The event follows so that its listeners read the state after the reset.
        Profile.ResetProgress();
        EventBus.Publish(new SettingsChangedEvent());
        Cue.UiSound("sfx.ui_confirm");
        if (GameServices.Get<IUIService>() is UIService ui)
        {
            ui.CloseAllPanels();
            ui.ForgetToasts();
        }

        if (CoreRefs.Flow is { } flow)
            UIService.Safe(flow.GoToTitle, "IGameFlow.GoToTitle");
        // Told last, because ForgetToasts above would otherwise come after this message.
        Cue.Tell(Loc.T("ui.hub.settings.reset_done"));
    }
}
