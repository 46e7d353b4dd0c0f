/*
 * Brings the game from boot to the title, and from there to the hub or, the first time, through
 * the intro into the tutorial run. BootSequence and GoToTitle both prepare the hub as a backdrop
 * and end in ShowTitleUi, which waits for OnTitleStart. The intro flag in the profile decides the
 * way on. FirstStart plays the cinematic, or the dialogue in its place, and sets that flag before
 * it asks for the run.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.Services;

namespace Veyldrift.Flow;

public sealed partial class GameFlow
{
    /// <summary>
    /// Not 0, so Sanitize keeps it and the tutorial gets the same seed each time.
    /// </summary>
    public const int TutorialSeed = 1300013;
    public const string IntroFlag = "tut.intro";

    private const string TutorialClassId = "knight";
    private const string TitleMusic = "music.title";
    private const float BootFadeInSeconds = 0.8f;

    private const float IntroBlackSeconds = 0.25f;

    // The fire burns between the name and the prompt.
    private static readonly Vector2 s_SpawnToFire = new(0f, 5.1f);

    private static readonly string[] s_IntroLines =
        ["ui.flow.intro.1", "ui.flow.intro.2", "ui.flow.intro.3", "ui.flow.intro.4", "ui.flow.intro.5"];

    private bool m_TitleStartConsumed;

    public bool IntroPlaying { get; private set; }

    /// <summary>
    /// The title UI comes after the transition has ended, because OnTitleStart refuses to start
    /// while one is running, also when it is called for want of a title screen.
    /// </summary>
    public void GoToTitle() => TransitionTo(EnterTitle, after: ShowTitleUi);

    private static void LogSignIn(bool succeeded)
    {
        if (App.IsDevelopment)
            Log.Info($"[Flow] Silent platform sign-in: {(succeeded ? "ok" : "skipped/failed")}");
    }

    private static IEnumerator<Wait> IntroDialogue()
    {
        string speaker = Loc.T("ui.flow.intro.speaker");
        var portrait = Art.TrySprite("prop.hearth_fire");
        foreach (string line in s_IntroLines)
        {
            // A new variable for each line, so a late callback from the last line cannot dismiss
            // this one.
            bool dismissed = false;
            void Show(IUIService ui) => ui.ShowDialogue(speaker, Loc.T(line), portrait, () => dismissed = true);

            // Without a dialogue no callback would come, and the wait below would never end. The
            // remaining lines are skipped.
            if (!Call<IUIService>(Show, "intro dialogue", missedFor: "intro dialogue"))
                yield break;
            yield return Wait.Until(() => dismissed);
        }
    }

    private IEnumerator<Wait> BootSequence()
    {
        yield return Wait.NextFrame;
        FlowLog.Safe(SettingsApplier.ApplyAll, "apply settings");
        FlowLog.Safe(PrepareTitleWorld, "title backdrop");
        // Reached even if the settings or the backdrop threw, since both are only logged.
        SetState(GameState.Title);
        PlayMusic(TitleMusic);

        yield return Wait.NextFrame;
        yield return Fade(0f, BootFadeInSeconds);
        Call<IConsentService>(consent => consent.RequestIfNeeded(onDone: null), "consent", missedFor: "consent");
        Call<IPlatformService>(account => account.SignIn(silent: true, LogSignIn), "IPlatformService.SignIn", missedFor: "silent sign-in");
        ShowTitleUi();
    }

    private void EnterTitle()
    {
        ResetPauses();
        ClosePanels();
        HideHud();
        PrepareTitleWorld();
        SetState(GameState.Title);
        PlayMusic(TitleMusic);
    }

    /// <summary>The title stands before the hub itself, where nobody plays yet.</summary>
    private void PrepareTitleWorld()
    {
        // If m_HubBuilt is set, EnterHub keeps this world when it comes from the title and only
        // ends the vigil.
        RebuildHubWorld();
        KeepVigil(true);
        if (FlowRuntime.Camera.Exists())
            FlowRuntime.Camera.SnapTo(m_HubSpawn + s_SpawnToFire);
        SetHubLighting();
        HideHud();
    }

    /// <summary>The heroes wait round the fire, and the camera steps closer to them.</summary>
    private void KeepVigil(bool on)
    {
        Call<IDungeonService>(dungeon => dungeon.KeepVigil(on), "IDungeonService.KeepVigil");
        FlowRuntime.Camera.OrNone()?.SetZoomIn(this, on);
    }

    private void ShowTitleUi()
    {
        // Cleared before the UI is asked, since a failing title screen calls OnTitleStart right
        // away and would be refused.
        m_TitleStartConsumed = false;
        if (!Call<IUIService>(ui => ui.ShowTitle(OnTitleStart), "IUIService.ShowTitle", missedFor: "title screen (auto-starting)"))
            OnTitleStart();
    }

    private void OnTitleStart() => Dispatch(() =>
    {
        if (m_TitleStartConsumed || State != GameState.Title || IsTransitioning)
            return;

        m_TitleStartConsumed = true;
        if (Profile.Data.HasFlag(IntroFlag))
            GoToHub();
        else
            StartRoutine(FirstStart());
    });

    private IEnumerator<Wait> FirstStart()
    {
        // While this is set, HandleBack ignores back presses.
        IntroPlaying = true;
        bool watched = false;
        if (FlowRuntime.Cinematics.Exists())
            yield return Wait.For(FlowRuntime.Cinematics.PlayIntro(holdBlack: true, played => watched = played));
        // Covers both missing cinematics and an intro that reports it was not played.
        if (!watched)
            yield return Wait.For(IntroDialogue());
        IntroPlaying = false;

        // Set before the run, so that a player who leaves in the middle of the tutorial starts in the hub next time.
        Profile.Data.SetFlag(IntroFlag);
        Profile.MarkDirty();
        StartRun(new RunConfig { ClassId = TutorialClassId, Seed = TutorialSeed, Mode = RunMode.Tutorial });

        if (!watched)
            yield break;

        // Under the intro's black the run's own fade grows dark first, or the title would show once more.
        yield return Wait.Until(() => !IsTransitioning || FlowRuntime.Overlay.OrNone() is not { Alpha: < 1f });
        // By now the overlay is fully dark, or there is none, or the transition is over, so the
        // intro's black is not held for a fade that never comes.
        if (FlowRuntime.Cinematics.Exists())
            FlowRuntime.Cinematics.ReleaseBlack(IntroBlackSeconds);
    }
}
