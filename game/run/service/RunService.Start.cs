/*
 * Starts a run, new or saved, and brings it to the point of play. StartRun ends an active run,
 * settles a leftover saved one and makes a fresh RunState from a cleaned config; ContinueSavedRun
 * joins the same path at BeginRun with the state it has read. BeginRun fills in missing plans and
 * ids, announces the run, builds the floor and hands over to play, and it stops early if the run
 * ends along the way.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Save;

namespace Veyldrift.Run;

public sealed partial class RunService
{
    private const int TutorialSeed = 15052967;
    private const int FirstBiomeSalt = 45326;
    /// <summary>
    /// Holds the hash of the biome that the last normal run began in, not a count.
    /// </summary>
    private const string FirstBiomeCounter = "run.first_biome";

    // The banner waits until the game has faded in.
    private const float FirstBannerDelay = 0.6f;

    public void StartRun(RunConfig? config)
    {
        if (InRun)
        {
            Log.Warning("[Run] StartRun during an active run: the current run is abandoned first.");
            FinishInternal(won: false, abandoned: true, presentUi: false);
        }

        // Comes before CreateRun, which reads the start level from a profile that this payout may
        // change.
        SettleOrphanedSnapshot();
        BeginRun(CreateRun(SanitizeConfig(config ?? new RunConfig())), isResumed: false);
    }

    private static RunConfig SanitizeConfig(RunConfig wish)
    {
        var config = new RunConfig
        {
            ClassId = GameFlow.ResolveClass(wish.ClassId), Seed = wish.Seed, Mode = wish.Mode, GloomTier = wish.GloomTier,
        };
        switch (config.Mode)
        {
            case RunMode.Tutorial:
                (config.Seed, config.GloomTier) = (TutorialSeed, 0);
                break;
            case RunMode.Daily:
                (config.Seed, config.GloomTier) = (RunMath.DailySeed(Profile.UtcDay), RunMath.DailyGloomTier(Profile.UtcDay));
                break;
            default:
                // A seed of 0 asks for a random one.
                config.Seed = wish.Seed == 0 ? RunMath.RandomSeed() : wish.Seed;
                int unlocked = RunMath.ClampTier(Profile.Data.Classes.GetValueOrDefault(config.ClassId)?.MaxGloomUnlocked ?? 0);
                // With tier 3 unlocked, a wish for 5 becomes 3; a class without a save has 0
                // unlocked.
                config.GloomTier = Math.Clamp(wish.GloomTier, 0, unlocked);
                if (config.GloomTier != wish.GloomTier)
                    Log.Warning($"[Run] Gloom tier {wish.GloomTier} is locked for {config.ClassId}; using {config.GloomTier}.");
                break;
        }

        return config;
    }

    private static RunState CreateRun(RunConfig config)
    {
        var data = Profile.Data;
        bool isNormal = config.Mode == RunMode.Normal;
        var seeded = new Rng(RunMath.Mix(config.Seed, FirstBiomeSalt));
        // Only normal runs look at the stored hash, so a daily run's first biome does not hang on
        // the player's history.
        var first = RunBiomes.PickFirst(config.Mode, seeded, avoidHash: isNormal ? data.Counter(FirstBiomeCounter) : 0);
        if (isNormal)
            data.Counters[FirstBiomeCounter] = RunMath.Hash(first.Id);

        var hero = RunPayout.ClassSaveOf(data, config.ClassId);
        // Counted here rather than in BeginRun, so resuming a run does not count it again.
        hero.RunsStarted++;
        data.AddCounter("runs_started", 1);
        // The first daily run of a new day wipes the old best; later ones that day keep it.
        if (config.Mode == RunMode.Daily && data.Daily.DailyChallengeDay != Profile.UtcDay)
            (data.Daily.DailyChallengeDay, data.Daily.DailyChallengeBest) = (Profile.UtcDay, 0);
        Profile.MarkDirty();

        return new RunState
        {
            Config = config,
            BiomeId = first.Id,
            BiomePath = [first.Id],
            FloorSeed = RunMath.FloorSeed(config.Seed, globalFloor: 0),
            StartLevel = RunPayout.LevelOf(config.ClassId),
        };
    }

    private void BeginRun(RunState run, bool isResumed)
    {
        ForgetRun();
        HostRun = run;
        PrepareRun(run, isResumed);

        InRun = true;
        Phase = RunPhase.Loading;
        m_LastResult = null;
        ClearDyingFlag();

        RunRefs.Tell<IDungeonService>(dungeon => dungeon.ClearHub(), "Dungeon.ClearHub");
        RunRefs.Tell<IPlayerFactory>(heroes => heroes.Despawn(), "PlayerFactory.Despawn");
        ReaperRule.ResetRun();
        EventBus.Publish(new RunStartedEvent(run, isResumed));
        // A listener may have ended the run, and then no floor must be built for it.
        if (!InRun)
            return;

        if (!isResumed)
            RefillFlask();
        BuildFloor(isResumed);
        if (!InRun)
            return;

        EnterPlay(GameServices.Get<IGameFlow>() is null ? 0f : FirstBannerDelay);
        // A run saved after its act was over goes back to the cards instead of playing the floor
        // again.
        if (run.IsActOver)
            TakeStep(ReturnToCards());
    }

    /// <summary>Older saved runs have no plans yet, and any may name weapons that no longer exist.</summary>
    private static void PrepareRun(RunState run, bool isResumed)
    {
        // A resumed run gets only hunts on its current floor or later, as isLateJoin drops those
        // behind.
        if (!run.SecretMiniPlanned)
            RunRefs.Try(() => SecretMiniPlan.Make(run, isLateJoin: isResumed), "PlanSecretMinis");
        if (!run.RiftPlanned)
            RunRefs.Try(() => RiftPlan.Make(run), "PlanRift");
        RunRefs.Try(() => WeaponRolls.SanitizeRun(run), "WeaponRolls.SanitizeRun");
        foreach (var friend in run.Friends)
            RunRefs.Try(() => WeaponRolls.SanitizeRun(friend.Run), "WeaponRolls.SanitizeRun (friend)");
        if (run.Id.Length == 0)
            run.Id = Guid.NewGuid().ToString("N");
    }
}
