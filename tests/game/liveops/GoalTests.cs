/*
 * Checks missions and achievements, which both count by listening to events on EventBus. A test
 * puts a mission on offer or looks up an achievement, publishes events, and compares progress,
 * claims and currency. Missions change only when Tick sees that midnight or the end of the week
 * has passed, so PassTime needs a Tick after it. The clock starts on a Monday at noon, which
 * explains waits of about 12 hours.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Monetization;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public class GoalTests : LiveOpsTest
{
    /// <summary>
    /// Just the first enemy of the content; the tests do not depend on which one it is.
    /// </summary>
    private static readonly EnemyDef s_Rat = ContentDB.Enemies.All[0];

    [Fact]
    public void AMissionCountsWhatItNamesAndPaysOnce()
    {
        var mission = Offer("d_flask_3");
        var potion = new PotionUsedEvent(ContentDB.Potions.All[0], Party.Own.Hero);
        for (int i = 0; i < 5; i++)
            EventBus.Publish(potion);
        Assert.Equal(0, mission.Progress);
        Assert.False(Missions.Claim(mission));

        for (int i = 0; i < 5; i++)
            EventBus.Publish(new FlaskUsedEvent(1, Party.Own.Hero));
        // Five flasks were used, but progress stops at the target of 3.
        Assert.Equal(3, mission.Progress);

        // A state with the same id and progress is refused, because only the mission on offer
        // itself can be claimed. Otherwise a copy could be paid a second time.
        Assert.False(Missions.Claim(new MissionState { MissionId = "d_flask_3", Progress = 3 }));
        Assert.True(Missions.Claim(mission));
        Assert.False(Missions.Claim(mission));
        Assert.Equal(25, Profile.Get(CurrencyType.Shards));
    }

    [Fact]
    public void ADepthIsABestValueAndDoesNotAddUp()
    {
        var mission = Offer("d_reach_6");
        foreach (int floor in (int[])[3, 4, 2])
            EventBus.Publish(new FloorStartedEvent(1, 1, floor, "crypts", IsBossFloor: false, IsRift: false));
        // The best floor was 4 and gives a depth of 5, since the event counts floors from 0. The
        // later floor 2 does not lower it, and nothing is summed.
        Assert.Equal(5, mission.Progress);
    }

    [Fact]
    public void MidnightBringsNewMissionsAndTheBonusAgain()
    {
        // Copied into a list of its own, as the offer is replaced at midnight and the old one is
        // compared with it later.
        var old = Missions.Daily.ToList();
        Assert.Equal(5, old.Select(mission => Missions.Def(mission)!.Type).Distinct().Count());
        ClaimAll();
        Assert.True(Missions.ClaimDailyBonus());
        Assert.False(Missions.ClaimDailyBonus());

        int changes = 0;
        Missions.Changed += () => changes++;
        // Just short of midnight a Tick must change nothing. The next 0.02 hours cross it, and
        // Changed is raised once for the whole new offer.
        PassTime(hours: 11.99);
        Missions.Tick();
        Assert.Equal(0, changes);
        PassTime(hours: 0.02);
        Missions.Tick();
        Assert.Equal(1, changes);

        Assert.DoesNotContain(Missions.Daily, old.Contains);
        // The bonus depends on the new missions, so it stays closed until these are claimed too.
        Assert.False(Missions.DailyBonusAvailable);
        ClaimAll();
        Assert.True(Missions.DailyBonusAvailable);

        void ClaimAll()
        {
            foreach (var mission in Missions.Daily)
            {
                // Progress is set straight to the target, so any type of mission can be claimed
                // without its events.
                mission.Progress = Missions.Def(mission)!.Target;
                Assert.True(Missions.Claim(mission));
            }
        }
    }

    [Fact]
    public void WhatWasFinishedBeforeMidnightIsPaidOnceAndTold()
    {
        var finished = Offer("d_flask_3");
        finished.Progress = 3;
        // With the bonus already taken, the shards and the toast can come only from the mission.
        Data.Daily.DailyBonusChestClaimed = true;
        // An id the content no longer knows has to be passed over without pay, and must not stop
        // the finished mission from being paid.
        Data.Daily.DailyMissions.Add(new MissionState { MissionId = "removed", Progress = 9 });
        Missions.Tick();
        Assert.Empty(UI.CallsOf("ShowToast"));

        PassTime(hours: 12.01);
        // Several ticks show that the payment happens only in the first one after midnight.
        for (int i = 0; i < 3; i++)
            Missions.Tick();
        Assert.Equal(25, Profile.Get(CurrencyType.Shards));
        Assert.False(Missions.Claim(finished));
        Assert.Single(UI.CallsOf("ShowToast"));
    }

    [Fact]
    public void WhatWasFinishedInAWeekIsPaidAtItsEnd()
    {
        Assert.NotEmpty(Missions.Weekly);
        // With no daily missions and a single weekly one, the gems can come from nothing else.
        Data.Daily.DailyMissions = [];
        Data.Daily.WeeklyMissions = [new MissionState { MissionId = "w_osric_1" }];
        Profile.ReplaceWith(Data);
        EventBus.Publish(new BossDefeatedEvent(ContentDB.Bosses["osric"], 10f, NoHit: false));
        // Six days lead to Sunday noon, when several midnights have passed but the week has not,
        // so nothing is paid yet.
        PassTime(hours: 6 * 24);
        Missions.Tick();
        Assert.Equal(0, Profile.Get(CurrencyType.Gems));

        PassTime(hours: 12.01);
        for (int i = 0; i < 3; i++)
            Missions.Tick();
        Assert.Equal(30, Profile.Get(CurrencyType.Gems));
    }

    [Fact]
    public void NobodyIsAskedToPlayALockedClass()
    {
        // Two hundred days of five missions each make it very likely that a mission allowed for
        // the player turns up. The query is lazy, so each assertion rolls them anew.
        var offered = Enumerable.Range(0, 200).SelectMany(day => MissionRoller.Roll(MissionPeriod.Daily, day, 5)).Select(mission => mission.MissionId);
        Assert.Contains("d_knight_1", offered);
        Assert.DoesNotContain("d_witch_1", offered);
    }

    [Theory]
    [InlineData(29, true)]
    [InlineData(30, false)]
    public void OnlyHeroesWhoCanRiseAreAskedTo(int level, bool isOffered)
    {
        // All classes are open and share one level, so only the distance to the maximum of 30
        // decides: at 29 a hero can still rise, at 30 none can.
        Fake.Register<IProgressionService>().Answers("IsClassUnlocked", true).Answers("MaxLevel", 30).Answers("Level", level);
        var offered = Enumerable.Range(0, 200).SelectMany(week => MissionRoller.Roll(MissionPeriod.Weekly, week, 5)).Select(mission => mission.MissionId);
        Assert.Equal(isOffered, offered.Contains("w_levelup_3"));
    }

    [Fact]
    public void AMiniBossIsAnEliteButNoLord()
    {
        var mini = ContentDB.Bosses.All.First(boss => boss.IsMiniBoss);
        EventBus.Publish(new BossDefeatedEvent(mini, 10f, NoHit: true));
        // A miniboss counts towards the elites and leaves the boss achievement locked, even
        // without a hit taken.
        Assert.False(Achievements.IsUnlocked(Achievement("first_boss")));
        Assert.Equal(1, Achievements.Progress(Achievement("elite_hunter")));

        var lord = ContentDB.Bosses.All.First(boss => boss is { IsMiniBoss: false, IsSecret: false });
        EventBus.Publish(new BossDefeatedEvent(lord, 10f, NoHit: true));
        Assert.True(Achievements.IsUnlocked(Achievement("first_boss")));
        Assert.True(Achievements.IsUnlocked(Achievement("untouchable")));
    }

    [Fact]
    public void ASecretBossCountsOnceAProfile()
    {
        var secret = ContentDB.Bosses.All.First(boss => boss.IsSecret);
        for (int i = 0; i < 3; i++)
            EventBus.Publish(new BossDefeatedEvent(secret, 10f, NoHit: false));
        // Three victories over the same secret boss leave the counter at 1.
        Assert.Equal(1, Data.Counter("mz.prog.KillBosses.secretmini_first"));
    }

    [Fact]
    public void WhatIsGivenUpOrFailsDoesNotCount()
    {
        // Each event is sent once as a failure and once as a success, so a progress of 1 means
        // that only the success counted.
        foreach (bool succeeds in (bool[])[false, true])
        {
            EventBus.Publish(new RunEndedEvent(new RunResult { ClassId = "knight", Abandoned = !succeeds }));
            EventBus.Publish(new ItemUpgradedEvent(1, 1, succeeds));
        }

        Assert.Equal(1, Achievements.Progress(Achievement("veteran")));
        Assert.Equal(1, Achievements.Progress(Achievement("smith")));
    }

    [Fact]
    public void AchievementsUnlockOnceAndPayOnce()
    {
        List<string> unlocked = [];
        EventBus.Subscribe<AchievementUnlockedEvent>(notice => unlocked.Add(notice.AchievementId));
        var first = Achievement("first_blood");
        Assert.False(Achievements.Claim(first));
        // Only the first of the three kills is an elite, so the counters end at 3 and 1. The
        // achievement is already reached by the first kill and must not be announced again by the
        // others.
        for (int i = 0; i < 3; i++)
            EventBus.Publish(new EnemyKilledEvent(s_Rat, null, default, IsElite: i == 0, IsBoss: false, null));

        Assert.Equal(["first_blood"], unlocked);
        Assert.Equal(3, Achievements.Progress(Achievement("slayer_1000")));
        Assert.Equal(1, Achievements.Progress(Achievement("elite_hunter")));
        Assert.True(Achievements.Claim(first));
        Assert.False(Achievements.Claim(first));
        Assert.Equal(10, Profile.Get(CurrencyType.Gems));
    }

    [Fact]
    public void OlderRecordsCountWithoutASignal()
    {
        // The records are written straight into the save, so no event tells the achievements about
        // them. Reconcile compares them with the targets: 1200 kills pass 1000 and show as
        // progress towards 10000.
        Data.AddCounter("kills", 1200);
        Data.GetClass("witch").Level = 60;
        Achievements.Reconcile();
        Assert.True(Achievements.IsUnlocked(Achievement("slayer_1000")));
        Assert.True(Achievements.IsUnlocked(Achievement("ascended")));
        Assert.Equal(1200, Achievements.Progress(Achievement("slayer_10000")));
    }

    [Fact]
    public void AKillAllocatesNothing()
    {
        // A kill mission is on offer, so the measured path includes the counting. The event is
        // made beforehand to keep its own creation out of the measurement.
        Offer("d_slay_120");
        var kill = new EnemyKilledEvent(s_Rat, null, default, IsElite: false, IsBoss: false, null);
        Assert.Equal(0, Allocation.Of(() => EventBus.Publish(kill)));
    }
}
