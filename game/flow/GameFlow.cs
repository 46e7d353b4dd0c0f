/*
 * Keeps the current game state and reacts to what the rest of the game reports. Begin starts the
 * boot routine once; until then OnTick does no more than drain the main queue. SetState stores a
 * new state and publishes the change, while the event handlers, subscribed only as long as the
 * component is enabled, turn run events into state changes.
 */
using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Flow;

/// <summary>Carries the game from boot to title, hub, run and results, and owns the world that each of them builds.</summary>
public sealed partial class GameFlow : Component, IGameFlow, ICover
{
    private bool m_Started;

    public GameState State { get; private set; }

    public void Begin()
    {
        if (m_Started)
            return;

        // Set before the routine starts, so that a call to Begin from within the boot returns
        // early.
        m_Started = true;
        StartRoutine(BootSequence());
    }

    protected override void OnCreated()
    {
        EnsureWorld();
        InputFocus.Add(this);
    }

    protected override void OnEnabled()
    {
        EventBus.Subscribe<RunStartedEvent>(OnRunStarted);
        EventBus.Subscribe<RunEndedEvent>(OnRunEnded);
        EventBus.Subscribe<PlayerSpawnedEvent>(OnPlayerSpawned);
        EventBus.Subscribe<SettingsChangedEvent>(OnSettingsChanged);
        Profile.Loaded += OnProfileLoaded;
    }

    /// <summary>
    /// Mirrors OnEnabled line by line: a handler left subscribed here could run twice per event
    /// after the next enabling.
    /// </summary>
    protected override void OnDisabled()
    {
        EventBus.Unsubscribe<RunStartedEvent>(OnRunStarted);
        EventBus.Unsubscribe<RunEndedEvent>(OnRunEnded);
        EventBus.Unsubscribe<PlayerSpawnedEvent>(OnPlayerSpawned);
        EventBus.Unsubscribe<SettingsChangedEvent>(OnSettingsChanged);
        Profile.Loaded -= OnProfileLoaded;
    }

    protected override void OnTick(float deltaTime)
    {
        DrainMainQueue();
        if (!m_Started)
            return;

        if (GamePlatform.IsDesktop)
            SettingsApplier.TickDesktop();
        TickMenuPause();
        WatchPad();
        ReadBackAndPause();
    }

    private void SetState(GameState state)
    {
        if (state == State)
            return;

        var from = State;
        State = state;
        // Reads State, so it follows the assignment. Run and Remote both keep the display awake,
        // and both only while not paused. The event goes out last, when subscribers already find
        // the new state.
        UpdateSleep();
        EventBus.Publish(new GameStateChangedEvent(from, state));
    }

    /// <summary>Most systems do not count a gamepad as a sign of life.</summary>
    private void UpdateSleep() => Display.KeepAwake = State is GameState.Run or GameState.Remote && !Paused;

    /// <summary>The run service may also start a run on its own, outside any transition.</summary>
    private void OnRunStarted(RunStartedEvent notice)
    {
        if (!IsTransitioning)
            SetState(GameState.Run);
    }

    private void OnRunEnded(RunEndedEvent notice)
    {
        // The pause is lifted in any state, but the results follow only from Run: a run that ends
        // once the flow is elsewhere does not pull them up.
        SetPaused(false);
        if (State == GameState.Run)
            SetState(GameState.Results);
    }

    private void OnPlayerSpawned(PlayerSpawnedEvent notice) => EnsureCameraOn(notice.Player);

    private void OnSettingsChanged(SettingsChangedEvent notice)
    {
        SettingsApplier.ApplyAll();
        UpdateSleep();
    }

    private void OnProfileLoaded() => Dispatch(SettingsApplier.ApplyAll);
}
