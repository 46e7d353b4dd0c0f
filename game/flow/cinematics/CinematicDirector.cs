using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Run;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Flow;

/// <summary>
/// Plays the game's cinematics, one at a time, and holds the whole party meanwhile. What is shown runs as an inner routine: should it
/// fail, the scene around it still gives everything back.
/// </summary>
public sealed partial class CinematicDirector : Component, ICinematics, ICover
{
    private const float SkipDelay = 1f;
    private const float PauseSeconds = 0.6f;
    private const float LongestHabit = 2f;
    private const string SeenEndingFlag = "cine.ending.normal";
    private const string SeenTrueEndingFlag = "cine.ending.true";

    private readonly Subscriptions m_Heard = new();
    private readonly PartyHold m_Party = new();
    private CineOverlay? m_Overlay;
    private bool m_SkipRequested;
    private bool m_CanSkip;
    private bool m_HoldsInput;
    private bool m_LiesOverMenu;
    private float m_SkipFrom;
    private float m_EnterFrom;

    /// <summary>The scene shows the town in which the party stands. A host may begin the next run meanwhile.</summary>
    private bool m_NeedsTown;

    /// <summary>Where the scene began.</summary>
    private (bool IsGuest, bool IsInHostsRun) m_Place;

    /// <summary>The party had to leave before the scene was over. What has not been seen comes again.</summary>
    private bool m_IsCalledAway;

    /// <summary>What the camera follows through a scene.</summary>
    private SceneObject? m_CamTarget;

    public bool Playing { get => CinematicState.Playing; private set => CinematicState.Playing = value; }

    Cover ICover.Cover => m_HoldsInput && !IsUnderMenu ? Cover.Scene : Cover.None;

    Asked ICover.Asks => Asked.Everyone;

    UIRect? ICover.Area => Overlay.Rect;

    public bool CanRewatchEnding => GameServices.Get<IGameFlow>() is { State: GameState.Hub } && HubReady();

    private static IPlayer? Hero => Party.Own.Hero.OrNone();

    private static (bool IsGuest, bool IsInHostsRun) Place => (GuestSeat.Active, GuestSeat.InRun);

    private static GameFlow? Flow => FlowRuntime.Flow.OrNone();

    private static string Hearth => CoreText.Upper(Loc.T("ui.flow.intro.speaker"));

    /// <summary>
    /// Losing the focus can open the pause menu during a scene, which then waits unseen. A film that was started from the menu lies above it.
    /// </summary>
    private bool IsUnderMenu => IsMenuUp && !m_LiesOverMenu;

    private static bool IsMenuUp => Flow.Exists() && Flow.Paused;

    private CineOverlay Overlay => m_Overlay is { Exists: true } ? m_Overlay : m_Overlay = new CineOverlay(SceneObject, Skip);

    public bool SeenEnding(bool trueEnding) => Profile.IsLoaded && Profile.Data.HasFlag(SeenFlag(trueEnding));

    public void Rewatch(bool ending, bool trueEnding)
    {
        if (Playing || (ending && !CanRewatchEnding))
            return;

        GameServices.Get<IUIService>()?.CloseAllPanels();
        if (ending)
            StartEpilogue(trueEnding, fromResults: false);
        else
            StartRoutine(RewatchIntro());
    }

    /// <summary>Once for each ending. The one behind the secret act is the true one.</summary>
    public bool ShouldPlayEnding(RunResult result, out bool trueEnding)
    {
        trueEnding = result.Act >= RunMath.SecretAct;
        return result is { Won: true, Abandoned: false, Mode: not RunMode.Tutorial, Act: >= RunMath.LastOpenAct } && Profile.IsLoaded && !SeenEnding(trueEnding);
    }

    public void StartEpilogue(bool trueEnding, bool fromResults)
    {
        if (Playing)
            return;

        if (fromResults)
            LeaveMenu();
        StartRoutine(Epilogue(trueEnding, fromResults));
    }

    /// <summary>Each scene winds down in its own way.</summary>
    public void Skip() => m_SkipRequested |= Playing && m_CanSkip && Clock.RealTime >= m_SkipFrom;

    protected override void OnCreated() => InputFocus.Add(this);

    protected override void OnEnabled() => m_Heard.Listen<BossDyingEvent>(OnBossDying);

    protected override void OnDisabled() => m_Heard.Clear();

    protected override void OnTick(float deltaTime)
    {
        if (!Playing)
        {
            PollTown();
            return;
        }

        // An online game may begin or end meanwhile, or the host may set out: no scene lies over what comes then.
        if (Place != m_Place || (m_NeedsTown && !HubReady()))
            m_IsCalledAway = m_SkipRequested = true;
        if (m_HoldsInput)
            m_Party.Keep();
        Overlay.Show(!IsUnderMenu);
        Overlay.TickSkip(m_CanSkip && !IsUnderMenu);
        if (InputFocus.Hears(this) && WantsToSkip())
        {
            PutOffHastySkip();
            Skip();
        }
    }

    protected override void OnDestroyed()
    {
        Playing = false;
        m_Art.OrNone()?.Destroy();
    }

    private static float Smooth(float from, float to, float time) => Maths.SmoothStep(Maths.InverseLerp(from, to, time));

    /// <summary>The hub, or for an online guest the host's, stands still with a hero in it.</summary>
    private static bool HubReady()
    {
        if (!Hero.Exists() || !Flow.Exists())
            return false;
        return GuestSeat.Active ? Flow.State == GameState.Remote && !GuestSeat.InRun : Flow.State == GameState.Hub && !Flow.IsTransitioning;
    }

    private static void Sfx(string key, float volume) => CoreRefs.PlaySfx(key, volume, pitchVariance: 0f);

    private static void ShowHud(bool on) => GameServices.Get<IUIService>()?.ShowHud(on);

    private static void ShowCinematicHud(bool on)
    {
        if (GameServices.Get<IUIService>() is UIService screens)
            screens.HudCinematic(on);
    }

    private static void Follow(Transform? target, bool snap)
    {
        if (FlowRuntime.Camera.Exists() && target.Exists())
            FlowRuntime.Camera.Follow(target, snap);
    }

    private static IEnumerator<Wait> Fade(IGraphic graphic, float to, float seconds)
    {
        float from = graphic.Color.A;
        for (float time = 0f; time < seconds; time += Clock.RealDeltaTime)
        {
            CineOverlay.SetAlpha(graphic, Maths.Lerp(from, to, Smooth(0f, seconds, time)));
            yield return Wait.NextFrame;
        }

        CineOverlay.SetAlpha(graphic, to);
    }

    /// <summary>An online guest may be in the menu when the host's game brings up a scene, which must not hide behind it.</summary>
    private static void LeaveMenu()
    {
        if (!IsMenuUp)
            return;

        GameServices.Get<IUIService>()?.CloseAllPanels();
        Flow!.SetPaused(false);
    }

    private bool WantsToSkip() =>
        IsEnterMeant() || Keyboard.WasPressed(Key.Escape)
        || PlayerDevices.WasPressed(Asked.Everyone, Deed.Back) || PlayerDevices.WasPressed(Asked.Everyone, Deed.Pause);

    /// <summary>
    /// Enter also leads on from the title and the results. Whoever taps through them has not asked to miss the film: they are heard after a
    /// pause, or when they still tap long after it has begun.
    /// </summary>
    private bool IsEnterMeant()
    {
        if (!Keyboard.WasPressed(Key.Enter) && !Keyboard.WasPressed(Key.KeypadEnter))
            return false;

        bool isMeant = Clock.RealTime >= m_EnterFrom;
        m_EnterFrom = MathF.Min(m_SkipFrom + LongestHabit, MathF.Max(m_EnterFrom, Clock.RealTime + PauseSeconds));
        return isMeant;
    }

    private void Begin()
    {
        Playing = m_CanSkip = m_HoldsInput = true;
        m_SkipRequested = m_NeedsTown = m_IsCalledAway = false;
        m_Place = Place;
        m_LiesOverMenu = IsMenuUp;
        m_SkipFrom = m_EnterFrom = Clock.RealTime + SkipDelay;
        Overlay.Reset();
        Overlay.Show(true);
        m_Party.Keep();
    }

    private void End()
    {
        FreeParty();
        m_CamTarget.OrNone()?.Destroy();
        m_CamTarget = null;
        Playing = m_CanSkip = m_SkipRequested = false;
        Overlay.Reset();
        Overlay.Show(false);
    }

    /// <summary>The last fade of a scene no longer holds anybody.</summary>
    private void FreeParty()
    {
        m_HoldsInput = false;
        m_Party.Release();
    }

    private void PlaceCamera(Vector2 point)
    {
        if (!m_CamTarget.Exists())
            m_CamTarget = new SceneObject("CinematicCamera", SceneObject);
        m_CamTarget.Transform.Position = point;
    }

    /// <summary>A scene that is skipped ends with this.</summary>
    private IEnumerator<Wait> OpenBars()
    {
        Overlay.ClearLine();
        for (float closed = 1f; closed > 0f; closed -= Clock.RealDeltaTime / 0.3f)
        {
            Overlay.SetBars(closed);
            yield return Wait.NextFrame;
        }
    }
}
