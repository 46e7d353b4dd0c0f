/*
 * Keeps a run's state and clock while the game is played, and derives enemy strength and item
 * level from its floor, tier and rift. Bus events drive most of it while the component is enabled;
 * the tick adds played time and then serves the safety net, the vote and a due boon. Long
 * sequences go through TakeStep, which stops the step before it. ForgetRun clears what belongs to
 * one run, a pause still held included.
 */
using System.Diagnostics.CodeAnalysis;
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Run;

/// <summary>Owns a run from its start to its results.</summary>
public sealed partial class RunService : Component, IRunService
{
    private const float RiftStrength = 1.45f;
    private const float LifelineDamage = 0.9f;
    private const int RiftItemLevels = 4;

    // A stall must not count as played time.
    private const float MaxFrameSeconds = 0.25f;

    // The title has faded in by then.
    private const float NewsDelaySeconds = 1.5f;

    private readonly Subscriptions m_Heard = new();
    private readonly RunHero m_Hero = new();

    private FloorProgress m_Floor = new();
    private Rng? m_LootRng;

    // One long step at a time: the end of an act, the way into the next, a death or a fade of our own.
    private Routine? m_Step;

    /// <summary>
    /// True while a pause pushed by this service is outstanding, so that a repeated push or pop
    /// does not unbalance the time service.
    /// </summary>
    private bool m_HoldsPause;

    // How the last run ended; none during a run.
    private RunResult? m_LastResult;

    public RunState? HostRun { get; private set; }

    /// <summary>
    /// The attribute promises the compiler that HostRun is set whenever this is true, and the
    /// members below read HostRun on that promise. Set HostRun before turning this on.
    /// </summary>
    [MemberNotNullWhen(true, nameof(HostRun))]
    public bool InRun { get; private set; }

    public RunPhase Phase { get; private set; }

    /// <summary>
    /// An ordinary rift multiplies the floor's value by 1.45; a lifeline rift leaves enemy health
    /// as it is.
    /// </summary>
    public float EnemyHealthMultiplier => !InRun ? 1f :
        RunMath.EnemyHealthMultiplier(HostRun.GlobalFloor, HostRun.Config.GloomTier, HostRun.Config.Mode)
        * (InRift && !InLifeline ? RiftStrength : 1f);

    /// <summary>
    /// Unlike health, damage drops in a lifeline rift: a floor value of 2 becomes 1.8 there and 2.9
    /// in an ordinary rift.
    /// </summary>
    public float EnemyDamageMultiplier => !InRun ? 1f :
        RunMath.EnemyDamageMultiplier(HostRun.GlobalFloor, HostRun.Config.GloomTier, HostRun.Config.Mode)
        * (!InRift ? 1f : InLifeline ? LifelineDamage : RiftStrength);

    /// <summary>
    /// Lifeline rifts get the four extra levels too.
    /// </summary>
    public int ItemLevel => !InRun ? 1 :
        RunMath.ItemLevel(HostRun.GlobalFloor, HostRun.Config.GloomTier) + (InRift ? RiftItemLevels : 0);

    /// <summary>
    /// Created on first read. ForgetRun drops it, so the next read starts from a new random seed.
    /// </summary>
    public Rng LootRng => m_LootRng ??= new Rng(RunMath.RandomSeed());

    private static float FrameSeconds => MathF.Min(Clock.RealDeltaTime, MaxFrameSeconds);

    /// <summary>
    /// Without a time service the game counts as running.
    /// </summary>
    private static bool IsGamePaused => GameServices.Get<ITimeService>() is { IsPaused: true };

    private bool InLifeline => InRift && RiftTuning.IsLifeline(HostRun?.BiomeId);

    protected override void OnEnabled()
    {
        m_Heard.Listen<EnemyKilledEvent>(OnEnemyKilled);
        m_Heard.Listen<XpGainedEvent>(OnXpGained);
        m_Heard.Listen<LootPickedEvent>(OnLootPicked);
        m_Heard.Listen<ItemFoundEvent>(OnItemFound);
        m_Heard.Listen<ItemSalvagedEvent>(OnItemSalvaged);
        m_Heard.Listen<RoomClearedEvent>(OnRoomCleared);
        m_Heard.Listen<SecretFoundEvent>(OnSecretFound);
        m_Heard.Listen<DamageTakenEvent>(OnDamageTaken);
        m_Heard.Listen<EntityDiedEvent>(OnEntityDied);
        m_Heard.Listen<PlayerDiedEvent>(OnPlayerDiedEvent);
        m_Heard.Listen<PlayerSpawnedEvent>(OnPlayerSpawned);
        m_Heard.Listen<BossDefeatedEvent>(OnBossDefeated);
        m_Heard.Listen<LevelUpEvent>(OnLevelUp);
        m_Heard.Listen<GameStateChangedEvent>(OnGameStateChanged);
        m_Heard.Listen<BossSpawnedEvent>(OnBossSpawned);
        m_Heard.Listen<RiftEnteredEvent>(OnRiftEntered);
        // These two events are static and would go on calling a disabled service, so OnDisabled
        // has to take both handlers off again.
        Profile.Loaded += CatchUp;
        Party.SeatClosed += ForgetAsking;
    }

    protected override void OnDisabled()
    {
        m_Heard.Clear();
        Profile.Loaded -= CatchUp;
        Party.SeatClosed -= ForgetAsking;
        PopPause();
    }

    /// <summary>
    /// The boot loads the profile before it installs the services, so that load is over before this
    /// one can hear of it.
    /// </summary>
    protected override void OnStart() => CatchUp();

    protected override void OnTick(float deltaTime)
    {
        if (!InRun)
            return;

        bool isPaused = IsGamePaused;
        if (Phase == RunPhase.Playing && !isPaused)
            HostRun.ElapsedSeconds += FrameSeconds;
        TickActSafetyNet(isPaused);
        TickVote();
        TickDueBoon();
    }

    /// <summary>A run may have been cut off in the middle, here or on another device.</summary>
    private void CatchUp()
    {
        // The run is tested first, so a profile loaded during a run does not settle the session
        // being played.
        if (!InRun && SettleLastSession() is { } news)
            StartRoutine(TellAtTitle(news));
    }

    private static IEnumerator<Wait> TellAtTitle(string news)
    {
        // A missing flow service also ends the wait, since null does not match the pattern.
        yield return Wait.Until(static () => GameServices.Get<IGameFlow>() is not { State: GameState.Boot });
        yield return Wait.RealSeconds(NewsDelaySeconds);
        Cue.Toast(Loc.T(news));
    }

    private static IEnumerator<Wait> WaitUnpaused(float seconds)
    {
        // Paused frames add nothing. With the cap of 0.25 a wait of one second takes at least four
        // frames, and a wait of zero ends without yielding.
        for (float waited = 0f; waited < seconds; waited += IsGamePaused ? 0f : FrameSeconds)
            yield return Wait.NextFrame;
    }

    /// <summary>Lets go of all that belongs to one run. Its state and its result stay to be read.</summary>
    private void ForgetRun()
    {
        // The step goes first, so that it cannot act on state that is cleared below.
        StopStep();
        PopPause();
        StopAmbient();
        m_Hero.Free();
        m_Hero.Bind(null);
        m_HasHero = false;
        m_Floor = new FloorProgress();
        m_FloorSnapshotJson = null;
        m_Transition = null;
        m_LootRng = null;
        m_FriendOffer = null;
        ForgetDeath();
        RunRefs.Tell<IBlessingService>(boons => boons.ClearRun(), "Blessings.ClearRun");
    }

    /// <summary>Whoever's action leads here, the step is the host's.</summary>
    private void TakeStep(IEnumerator<Wait> step)
    {
        StopStep();
        using (Party.Act(Party.Own))
            StartRoutine(step, out m_Step);
    }

    private void StopStep()
    {
        m_Step?.Stop();
        m_Step = null;
    }

    private void PushPause()
    {
        // Keeps the answer of Tell: after a false one the next call tries again, and PopPause has
        // nothing to take back.
        if (!m_HoldsPause)
            m_HoldsPause = RunRefs.Tell<ITimeService>(time => time.PushPause(this), "Time.PushPause");
    }

    private void PopPause()
    {
        if (m_HoldsPause)
            RunRefs.Tell<ITimeService>(time => time.PopPause(this), "Time.PopPause");
        m_HoldsPause = false;
    }
}
