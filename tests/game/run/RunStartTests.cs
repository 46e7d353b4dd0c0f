/*
 * Checks what a run begins with and what becomes of the one before it. Most tests go through the
 * Start and Resume helpers of RunTest, then compare the live run, the last RunEndedEvent and the
 * profile. Starting anew first closes a running or saved run and pays out part of it, so the order
 * of starts within a test matters. Resuming goes through the snapshot text, which brings its
 * repairs into play.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Run;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class RunStartTests : RunTest
{
    /// <summary>
    /// One minute before midnight UTC, so that adding an hour lands on the next day.
    /// </summary>
    private static readonly DateTimeOffset s_Today = new(2031, 5, 6, 23, 59, 0, TimeSpan.Zero);

    /// <summary>
    /// With tier 4 unlocked, 9 is lowered to 4 and -1 raised to 0. The tutorial keeps neither the
    /// seed nor the tier it is given.
    /// </summary>
    [Theory]
    [InlineData(RunMode.Normal, 42, 3, 42, 3)]
    [InlineData(RunMode.Normal, 42, 9, 42, 4)]
    [InlineData(RunMode.Normal, 42, -1, 42, 0)]
    [InlineData(RunMode.Tutorial, 1300013, 3, 15052967, 0)]
    public void AConfigurationIsHeldToWhatThePlayerMayPlay(RunMode mode, int seed, int tier, int usedSeed, int usedTier)
    {
        Profile.Data.GetClass("witch").MaxGloomUnlocked = 4;

        Runs.StartRun(new RunConfig { ClassId = "witch", Mode = mode, Seed = seed, GloomTier = tier });

        Assert.Equal(("witch", usedSeed, usedTier), (Run.Config.ClassId, Run.Config.Seed, Run.Config.GloomTier));
        // The hero must feel the tier that is used, not the one asked for; potions weaken only
        // from BrittleHearth upwards.
        Assert.Equal(usedTier >= (int)GloomModifier.BrittleHearth, Hero.Stats.Get(StatType.PotionPower) < 0f);
        // Either correction of a normal run is reported, even -1 to 0, but the tutorial drops its
        // tier silently.
        Assert.Equal(mode == RunMode.Normal && tier != usedTier, Warnings.Any(line => line.Contains("is locked for witch")));
    }

    [Fact]
    public void EverybodyPlaysTheSameDailyRunAndItsBestIsThatOfTheDay()
    {
        Clock.UtcNow = s_Today;
        Start(seed: 1, RunMode.Daily);
        var first = Run.Config;
        // Set between two starts on one day: the second start must leave it alone, and only the
        // change of day resets it to 0.
        Profile.Data.Daily.DailyChallengeBest = 5000;
        Start(seed: 2, RunMode.Daily);
        Assert.Equal((first.Seed, first.GloomTier, 5000L), (Run.Config.Seed, Run.Config.GloomTier, Profile.Data.Daily.DailyChallengeBest));

        Clock.UtcNow = s_Today.AddHours(1);
        // Uses the first start's seed again, so a different result can come only from the date.
        Start(seed: 1, RunMode.Daily);
        Assert.NotEqual(first.Seed, Run.Config.Seed);
        Assert.Equal((Profile.UtcDay, 0L), (Profile.Data.Daily.DailyChallengeDay, Profile.Data.Daily.DailyChallengeBest));
    }

    [Fact]
    public void TheNextRunBeginsInAnotherPlace()
    {
        string? last = null;
        for (int run = 0; run < 20; run++)
        {
            // Seed 0 asks for a seed to be chosen, which is why the run must never show 0 itself.
            Start(seed: 0);
            Assert.NotEqual(0, Run.Config.Seed);
            Assert.NotEqual(last, Run.BiomeId);
            last = Run.BiomeId;
        }

        Start(mode: RunMode.Tutorial);
        Assert.Equal("crypts", Run.BiomeId);
    }

    [Fact]
    public void StartingAnewAbandonsThePresentRunWithoutItsResults()
    {
        Start();
        Run.Gold = 101;
        Start(seed: 2);

        // Half the gold is kept, rounded down: 101 gives 50.
        Assert.Equal((true, 50, 2), (Result.Abandoned, Result.GoldKept, Run.Config.Seed));
        Assert.Equal(50, Profile.Get(CurrencyType.Gold));
        Assert.Empty(UI.CallsOf("ShowResults"));
    }

    [Fact]
    public void StartingAnewPaysTheSavedRunOnce()
    {
        // Gold is halved here too, but shards are paid in full. The second start abandons a run
        // without earnings, so totals still at 50 and 7 prove that the saved text was used up.
        Profile.Data.ActiveRunJson = """{"Gold":101,"Shards":7}""";
        Start();
        Assert.Equal((50, 7, true), (Result.GoldKept, Result.ShardsKept, Result.Abandoned));

        Start();
        Assert.Equal((50L, 7L), (Profile.Get(CurrencyType.Gold), Profile.Get(CurrencyType.Shards)));
    }

    [Theory]
    [InlineData("{\"Act\":", "msg.run.resume_failed")]
    [InlineData(null, "msg.run.resume_failed")]
    public void ARunThatCannotBeReadIsClosed(string? saved, string toast)
    {
        ExpectFault("unreadable");
        Profile.Data.ActiveRunJson = saved;
        Assert.False(Runs.HasSavedRun);

        Runs.ContinueSavedRun();

        Assert.Equal((false, null), (Runs.InRun, Profile.Data.ActiveRunJson));
        Assert.Equal(Localization.Loc.T(toast), Assert.Single(UI.CallsOf("ShowToast"))[0]);
    }

    [Fact]
    public void ASavedRunThatNamesWhatNoLongerExistsCanBePlayed()
    {
        string? weapon = null;
        // Notes the weapon at the moment of spawning, because the replacement has to be in place
        // before the hero is made.
        Heroes.Does("Spawn", call =>
        {
            weapon = ((RunState)call[2]!).WeaponIds[0];
            return FakeHero.SpawnHost();
        });
        Resume(new RunState
        {
            Config = { ClassId = "gone", Seed = 3 }, BiomeId = "gone", BiomePath = ["gone"], PotionId = "gone", Act = 3,
            Blessings = { ["gone"] = 2 }, LootBag = [new() { DefId = "gone" }], WeaponIds = ["gone", "gone"], SecretMinisMet = ["gone"],
        });

        Assert.Equal(("knight", "w_rusty_sword"), (Run.Config.ClassId, weapon));
        TakeExit();
        Runs.FinishRun(won: false);
        // The saved GlobalFloor was 0 and one exit was taken, so 10 shows that the floor count
        // follows from Act 3.
        Assert.Equal(10, Result.GlobalFloorReached);
    }

    [Fact]
    public void BoonsOutlastAQuitButNotTheRun()
    {
        // The real service has to be registered before Resume, which hands it the saved boons.
        var boons = new BlessingService();
        GameServices.Register<IBlessingService>(boons);
        Resume(new RunState { Config = { Seed = 3 }, Blessings = { ["b_ricochet"] = 1 } });
        Assert.Equal(["b_ricochet"], boons.Active.Keys);

        Start();
        Assert.Empty(boons.Active);
    }

    [Fact]
    public void TheSmithsLevelsEndWithTheRun()
    {
        var sword = new ItemInstance { Uid = 5, DefId = "helm", Upgrade = 4 };
        Profile.Data.BagOf("knight").Add(sword);
        Start();
        Run.RunUpgrades[5] = 2;
        // Differs from the run's own record of 2 on purpose: the profile's record decides, 4 - 3 =
        // 1. The second abandoned run takes nothing more off, so the record is spent once.
        Profile.Data.RunSmithLevels[5] = 3;

        Runs.AbandonRun();
        Assert.Equal(1, sword.Upgrade);
        Runs.StartRun(null);
        Runs.AbandonRun();
        Assert.Equal(1, sword.Upgrade);
    }

    [Fact]
    public void InsideARiftFoesAndGearAreStronger()
    {
        Start();
        var plain = (Runs.EnemyHealthMultiplier, Runs.EnemyDamageMultiplier, Runs.ItemLevel);
        Assert.Equal((1f, 1.35f, 1), plain);

        (Run.RiftStage, Run.BiomeId) = (RiftStage.Inside, "rift_veil");
        // The multipliers are read from the present place without a new start. The veil raises
        // health and damage by 1.45, the astral rift leaves health alone and lowers damage to 0.9,
        // and both lift the item level from 1 to 5.
        Assert.Equal((1.45f, 1.35f * 1.45f, 5), (Runs.EnemyHealthMultiplier, Runs.EnemyDamageMultiplier, Runs.ItemLevel));
        Run.BiomeId = "rift_astral";
        Assert.Equal((1f, 1.35f * 0.9f, 5), (Runs.EnemyHealthMultiplier, Runs.EnemyDamageMultiplier, Runs.ItemLevel));
    }
}
