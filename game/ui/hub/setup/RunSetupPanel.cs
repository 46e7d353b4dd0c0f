/*
 * Holds the choices of the run setup panel and carries them into a run. m_Tier is the gloom on
 * show: RecallTier loads it from the hero's profile entry, PickTier changes it and KeepTier writes
 * it back. StartNormal and StartDaily pass through the questions in AskForDaily and LaunchOrAsk to
 * Launch, which like Resume ends in Leave. Leave sets m_IsStarting, which turns away further
 * starts until OnShow clears it. Changes call MarkDirty, and Refresh then redraws the panel.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>Where a hero leaves the town: who goes, how hard it shall be, and whether today's run is still to be had.</summary>
public sealed partial class RunSetupPanel : HubPanelBase
{
    private const int HighestTier = 10;
    private const string DailyBoard = "daily";

    private int m_Tier;
    private bool m_IsStarting;

    protected override string TitleKey => "ui.hub.runsetup.title";

    protected override HubPanel PanelId => HubPanel.RunSetup;

    /// <summary>
    /// Without a loaded profile the daily run counts as not done.
    /// </summary>
    private static bool IsDailyDone => Profile.IsLoaded && Profile.Data.Daily.DailyChallengeDay == Profile.UtcDay;

    private static bool HasSavedRun => CoreRefs.Ask(CoreRefs.Run, static run => run.HasSavedRun, "IRunService.HasSavedRun");

    protected override void Subscribe(Subscriptions heard)
    {
        heard.Listen<ClassUnlockedEvent>(_ => MarkDirty());
        heard.Listen<LevelUpEvent>(_ => MarkDirty());
        heard.Listen<SkinChangedEvent>(_ => MarkDirty());
        // The other events only change what is drawn, but another hero also brings another stored
        // tier, so this one reloads it.
        heard.Listen<HeroChosenEvent>(_ => RecallTier());
        Party.ClassChosen += OnFriendsChoice;
        // Party.ClassChosen is a plain event, so it is unhooked by hand. That needs a named
        // method, as a second lambda would not match the one that was added.
        heard.AtEnd(() => Party.ClassChosen -= OnFriendsChoice);
    }

    protected override void OnShow()
    {
        // A successful Leave keeps the flag set, so it has to be cleared here or a panel shown
        // again would refuse to start anything.
        m_IsStarting = false;
        RecallTier();
    }

    protected override void Refresh()
    {
        string classId = HubUI.ClassId;
        ShowHero(ClassId, ContentDB.Classes.Get(ClassId));
        ShowGloom(OpenTiers(classId));
        ShowDaily(IsUnlocked(classId));
        ShowStart(IsUnlocked(classId));
    }

    /// <summary>The wait for the next daily run counts down, until there is one.</summary>
    protected override void OnSecond() => ShowDaily(IsUnlocked(HubUI.ClassId));

    private void OnFriendsChoice(string classId) => MarkDirty();

    /// <summary>Each hero has a gloom of its own.</summary>
    private void RecallTier()
    {
        int open = OpenTiers(HubUI.ClassId);
        int? chosen = Profile.IsLoaded ? Profile.Data.Classes.GetValueOrDefault(HubUI.ClassId)?.ChosenGloom : null;
        // With no choice stored the hero gets the deepest open tier. A stored choice is held
        // within what is open: 7 with only 4 open becomes 4.
        m_Tier = Maths.Clamp(chosen ?? open, 0, open);
        MarkDirty();
    }

    private void KeepTier()
    {
        Profile.Data.GetClass(HubUI.ClassId).ChosenGloom = m_Tier;
        Profile.MarkDirty();
    }

    /// <summary>
    /// An unloaded profile or a hero without an entry has only tier 0. The clamp keeps the result
    /// within the tiers that have a button.
    /// </summary>
    private static int OpenTiers(string classId) =>
        Profile.IsLoaded && Profile.Data.Classes.TryGetValue(classId, out var hero) ? Maths.Clamp(hero.MaxGloomUnlocked, 0, HighestTier) : 0;

    private static bool IsUnlocked(string classId) =>
        CoreRefs.Guard.Ask(CoreRefs.Progression, progression => progression.IsClassUnlocked(classId), "IsClassUnlocked", neutral: true);

    private void PickTier(int tier)
    {
        // Picking the current tier again neither saves nor makes a sound.
        if (tier == m_Tier)
            return;

        m_Tier = tier;
        // KeepTier stores m_Tier, so the field has to be set first.
        KeepTier();
        Cue.UiSound("sfx.ui_tab");
        var button = m_Tiers[tier].Button.Rect;
        CorePunch.On(button).Punch(0.25f, HubUI.PunchSeconds);
        if (tier > 0)
            Burst.EmitAt(button, UITheme.Veyl, tier + 6, speed: 70f, gravity: -240f);
        // The modifier that the new tier adds is the first row, so the list goes back to the top
        // to show it.
        HubUI.ScrollToTop(m_ModifierScroll);
        MarkDirty();
    }

    private void StartNormal()
    {
        // The flag is tested here as well as in the button's state, so a click that still gets
        // through does not start a second run.
        if (m_IsStarting)
            return;

        LaunchOrAsk(RunMode.Normal);
    }

    private void StartDaily()
    {
        if (m_IsStarting)
            return;

        if (IsDailyDone)
            Deny(m_Daily.Rect);
        else
            AskForDaily(Profile.UtcDay);
    }

    /// <summary>It can be hard beyond anything that the hero has met, and there is no second try. At midnight it becomes another.</summary>
    private void AskForDaily(int day)
    {
        int tier = RunMath.DailyGloomTier(day);
        string body = Loc.T("ui.hub.runsetup.daily_body", RunMath.Roman(tier), tier * HealthPerTier, tier * DamagePerTier);
        // The day is captured with the question. If the UTC day changes before the answer, the
        // tier the player agreed to is no longer the day's, so StartDaily checks again and asks
        // about the new one. Tier 3 reads 45 for health and 30 for damage.
        Confirm(
            Loc.T("ui.hub.runsetup.daily"), body, Loc.T("ui.hub.runsetup.daily_start"),
            () =>
            {
                if (day == Profile.UtcDay)
                    LaunchOrAsk(RunMode.Daily);
                else
                    StartDaily();
            });
    }

    /// <summary>A new run ends the saved one.</summary>
    private void LaunchOrAsk(RunMode mode)
    {
        // This is asked after the daily question, so a daily run with a saved run waiting takes
        // two confirmations.
        if (HasSavedRun)
        {
            string body = Loc.T("ui.hub.runsetup.abandon_body") + FullBag.Warning(CoreRefs.Run?.SavedRun);
            Confirm(
                Loc.T("ui.hub.runsetup.abandon_title"), body, Loc.T("ui.hub.runsetup.start"),
                () => Launch(mode), danger: true);
        }
        else
        {
            Launch(mode);
        }
    }

    private void Launch(RunMode mode)
    {
        string classId = HubUI.ClassId;
        // The hero is read and checked now, not when the button was clicked, because questions may
        // have been open in between.
        if (!IsUnlocked(classId))
        {
            HubUI.Error(Loc.T("ui.hub.runsetup.class_locked"));
            return;
        }

        KeepTier();
        Leave(flow =>
        {
            Burst.EmitAt(m_Start.Rect, UITheme.Ember, 30, speed: 150f, gravity: -240f);
            CorePunch.On(m_Start).Punch(0.15f, HubUI.PunchSeconds);
            // Only a normal run carries the picked tier; a daily one is sent with 0.
            flow.StartRun(new RunConfig { ClassId = classId, Mode = mode, GloomTier = mode == RunMode.Normal ? m_Tier : 0 });
        });
    }

    private void Resume()
    {
        if (!m_IsStarting)
            Leave(static flow => flow.ContinueRun());
    }

    private void Leave(Action<IGameFlow> way)
    {
        if (CoreRefs.Flow is not { } flow)
        {
            HubUI.Error(Loc.T("ui.hub.runsetup.no_flow"));
            return;
        }

        Cue.UiSound("sfx.portal");
        // The flag takes Safe's result, so when that is false the start buttons can be used again.
        m_IsStarting = UIService.Safe(() => way(flow), "Leaving for a run");
        MarkDirty();
    }

    private void ShowDailyBoard() => new HubAccount(MarkDirty).ShowBoard(DailyBoard);
}
